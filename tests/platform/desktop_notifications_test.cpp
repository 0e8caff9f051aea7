/*
 * Runs the notification center against a real D-Bus daemon with a small desktop service on it,
 * apart from the session of the machine. PrivateBus starts the daemon, Desktop takes the
 * well-known notification name there and answers each Notify with an id and a click, and Ear
 * writes down what the delegate is told. The fixture sets the environment before it installs the
 * services, and ends the engine before the bus.
 */
#include <dbus/dbus.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <mutex>
#include <thread>

#include "engine/system/atomic_file.h"
#include "services/install_services.h"
#include "services/orvis/notifications/orvis_notification_center.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

using namespace std::chrono_literals;
using Orvis::OrvisNotification;
using Orvis::OrvisNotificationCenter;

/// A session bus of its own, where the system puts it.
class PrivateBus {
 public:
  // Turns a child process into dbus-daemon and returns once the daemon has printed its address, so
  // the bus already listens when the test goes on. If the program cannot be run, the pipe ends
  // without a line and the address stays empty.
  explicit PrivateBus(const std::string& folder) {
    // The socket is called "bus" because clients look for that name in XDG_RUNTIME_DIR when no
    // address is set.
    const std::string place = "--address=unix:path=" + folder + "/bus";
    int ends[2];
    if (pipe(ends) != 0) throw std::runtime_error("no pipe");
    daemon = fork();
    if (daemon == 0) {
      dup2(ends[1], STDOUT_FILENO);
      close(STDERR_FILENO);  // It complains of machines that limit it.
      // With --nofork the daemon keeps the process id that fork returned, which the destructor
      // needs to end it.
      execlp("dbus-daemon", "dbus-daemon", "--session", "--nofork", "--print-address", place.c_str(), nullptr);
      // Unlike exit, this runs none of the exit handlers that the child has copied from the test
      // program.
      _exit(1);
    }
    // While this end stayed open here, the read below would never see the end of the pipe, and a
    // daemon that failed would hang the test.
    close(ends[1]);
    for (char letter = 0; read(ends[0], &letter, 1) == 1 && letter != '\n';) address += letter;
    close(ends[0]);
  }
  ~PrivateBus() {
    kill(daemon, SIGTERM);
    // Waiting leaves no zombie behind and makes sure that the bus is gone when the destructor
    // returns.
    waitpid(daemon, nullptr, 0);
  }

  std::string address;

 private:
  pid_t daemon = 0;
};

/// Shows nothing, remembers all, and clicks on each at once.
class Desktop {
 public:
  explicit Desktop(const std::string& address) {
    // A private connection is not shared with other users of libdbus in this process, and only
    // such a connection may be closed by its owner.
    bus = dbus_connection_open_private(address.c_str(), nullptr);
    dbus_bus_register(bus, nullptr);
    // Keeps libdbus from ending the whole test process when the bus goes away.
    dbus_connection_set_exit_on_disconnect(bus, false);
    dbus_bus_request_name(bus, "org.freedesktop.Notifications", 0, nullptr);
    // Started last, when the name has been requested. It waits 10 milliseconds at a time, so a
    // stop is noticed soon, and it also ends when the connection is lost.
    thread = std::jthread([this](const std::stop_token& stop) {
      while (!stop.stop_requested() && dbus_connection_read_write(bus, 10))
        while (DBusMessage* message = dbus_connection_pop_message(bus)) {
          Answer(message);
          dbus_message_unref(message);
        }
    });
  }
  ~Desktop() {
    // Assigning an empty jthread asks the old one to stop and joins it, so nobody uses the
    // connection when it is closed.
    thread = {};
    dbus_connection_close(bus);
    dbus_connection_unref(bus);
  }
  std::string Shown() {
    std::lock_guard guard(lock);
    return shown;
  }

 private:
  void Answer(DBusMessage* message) {
    const std::string method = dbus_message_get_member(message) ? dbus_message_get_member(message) : "";
    // The bus also sends messages of its own, such as signals about names, which need no reply.
    if (method != "GetCapabilities" && method != "Notify") return;
    DBusMessage* reply = dbus_message_new_method_return(message);
    if (method == "GetCapabilities") {
      // Whoever offers body-markup gets its text as markup, which is why the first test expects &
      // and < to arrive escaped.
      const char* names[] = {"body", "body-markup"};
      const char** first = names;
      dbus_message_append_args(reply, DBUS_TYPE_ARRAY, DBUS_TYPE_STRING, &first, 2, DBUS_TYPE_INVALID);
      Send(reply);
      return;
    }
    // The signature covers all eight arguments, while only the first five are read below. The
    // strings point into the message and are valid until it is released.
    EXPECT_STREQ(dbus_message_get_signature(message), "susssasa{sv}i");
    const char *program, *icon, *title, *text;
    dbus_uint32_t replaced;
    dbus_message_get_args(message, nullptr, DBUS_TYPE_STRING, &program, DBUS_TYPE_UINT32, &replaced, DBUS_TYPE_STRING,
                          &icon, DBUS_TYPE_STRING, &title, DBUS_TYPE_STRING, &text, DBUS_TYPE_INVALID);
    {
      std::lock_guard guard(lock);
      shown += std::string(title) + ": " + text + "\n";
    }
    // The reply goes out before the click, as the caller learns from it which id the click will
    // name. The first id is 41, unlike the game's own 3 and 4, so mixing them up would show.
    ++last;
    dbus_message_append_args(reply, DBUS_TYPE_UINT32, &last, DBUS_TYPE_INVALID);
    Send(reply);
    DBusMessage* click =
        dbus_message_new_signal("/org/freedesktop/Notifications", "org.freedesktop.Notifications", "ActionInvoked");
    const char* action = "default";
    dbus_message_append_args(click, DBUS_TYPE_UINT32, &last, DBUS_TYPE_STRING, &action, DBUS_TYPE_INVALID);
    Send(click);
  }
  void Send(DBusMessage* message) {
    // The connection holds its own reference to a queued message, so the one of the caller is
    // given up here.
    dbus_connection_send(bus, message, nullptr);
    dbus_message_unref(message);
  }

  DBusConnection* bus;
  dbus_uint32_t last = 40;
  // Guards the shown text, which the thread writes and the test reads.
  std::mutex lock;
  std::string shown;
  std::jthread thread;
};

struct Ear : Orvis::IOrvisNotificationCenterDelegate {
  void OnNotificationReceive(const OrvisNotification& notification) override { Hear("received", notification); }
  void OnNotificationClick(const OrvisNotification& notification) override { Hear("clicked", notification); }
  void Hear(const std::string& what, const OrvisNotification& notification) {
    heard += what + " " + notification.Identifier + notification.DeveloperPayload.dump() + "\n";
  }
  std::string heard;
};

class DesktopNotificationsTest : public engine::EngineTest {
 protected:
  ~DesktopNotificationsTest() override {
    engine.reset();  // Before the bus ends.
    for (const char* variable : {"DBUS_SESSION_BUS_ADDRESS", "XDG_RUNTIME_DIR"}) unsetenv(variable);
  }
  /// Installed with the bus of that address, or else the one of the test's folder.
  OrvisNotificationCenter& Center(const std::string& address = "") {
    setenv("XDG_RUNTIME_DIR", folder.c_str(), true);
    // Without an address the variable is removed, or else the bus of the machine could be used
    // instead of the one in the folder.
    address.empty() ? unsetenv("DBUS_SESSION_BUS_ADDRESS") : setenv("DBUS_SESSION_BUS_ADDRESS", address.c_str(), true);
    InstallServiceBindings(engine->services);
    OrvisNotificationCenter::getInstance().SetDelegate(ear);
    return OrvisNotificationCenter::getInstance();
  }
  static bool Allowed() {
    bool allowed = false;
    OrvisNotificationCenter::getInstance().isNotificationsEnabledWithCompletion([&](bool value) { allowed = value; });
    return allowed;
  }
  template <class Condition>
  void WaitUntil(const Condition& condition) {
    // Goes on for at least ten seconds before it gives up, and runs a frame each time so that the
    // game can handle what has arrived.
    for (int i = 0; i < 1000 && !condition(); ++i) {
      std::this_thread::sleep_for(10ms);
      Frames(1);
    }
    EXPECT_TRUE(condition());
  }
  static void Add(const std::string& title, const std::string& text, int id, int64_t seconds) {
    auto notification = OrvisNotification::Create(title, text, id, seconds);
    notification.DeveloperPayload = {{"Id", title}};
    OrvisNotificationCenter::getInstance().addNotification(notification);
  }

  std::shared_ptr<Ear> ear = std::make_shared<Ear>();
};

TEST_F(DesktopNotificationsTest, ShowsWhatIsDueAndReportsTheClick) {
  const PrivateBus bus(folder);
  {
    Desktop desktop(bus.address);
    OrvisNotificationCenter& center = Center(bus.address);
    WaitUntil(Allowed);
    Add("Gifts", "Cake & <coffee>", 3, 0);
    // Due in a day, so it must never be shown, and the removal below has to take it off the
    // pending list.
    Add("Later", "Tomorrow", 4, 86400);
    WaitUntil([&] { return !desktop.Shown().empty(); });
    center.removeAllPendingNotifications();
    WaitUntil([&] { return ear->heard.find("clicked") != std::string::npos; });
    EXPECT_EQ(desktop.Shown(), "Gifts: Cake &amp; &lt;coffee&gt;\n");
    // Both reports carry the game's identifier 3 and the payload, though the desktop knew the
    // notification as 41.
    EXPECT_EQ(ear->heard, "received 3{\"Id\":\"Gifts\"}\nclicked 3{\"Id\":\"Gifts\"}\n");
    center.getPendingNotificationsWithCompletionHandler([](const auto& pending) { EXPECT_TRUE(pending.empty()); });
  }
}

TEST_F(DesktopNotificationsTest, WithoutABusOnlyTheJournalHasThem) {
  Center("unix:path=" + folder + "/no-bus");
  Add("Gifts", "Cake", 3, 0);
  // The delegate hears of the notification even though there is no desktop to show it.
  WaitUntil([&] { return !ear->heard.empty(); });
  EXPECT_FALSE(Allowed());
  EXPECT_NE(engine::ReadFile(folder + "/player/notifications.txt").find(" Gifts: Cake"), std::string::npos);
}

TEST_F(DesktopNotificationsTest, TheGameOutlivesTheBus) {
  {
    const PrivateBus bus(folder);
    Desktop desktop(bus.address);
    Center();
    WaitUntil(Allowed);
  }
  // Desktop and bus have ended with the block above, and permission has to go with them while the
  // game keeps running frames.
  WaitUntil([] { return !Allowed(); });
}

}  // namespace
}  // namespace Corvane

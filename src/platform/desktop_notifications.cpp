/*
 * Talks to the desktop's notification service over D-Bus without waiting for replies. The
 * constructor asks what the service can do, and only when Listen has read that reply does Show
 * send anything. A click handler first waits in `asked` under the number of its call, moves to
 * `shown` once the reply brings the service's id, and runs when a signal names that id. Replies
 * and clicks are read only inside Listen, so the owner has to call it again and again.
 */
#include "platform/desktop_notifications.h"

#include <dbus/dbus.h>
#include <fmt/format.h>

#include <cstdlib>
#include <memory>
#include <string_view>
#include <thread>

#include "engine/base/unicode.h"

namespace Corvane {

static constexpr const char* Service = "org.freedesktop.Notifications";
static constexpr const char* Path = "/org/freedesktop/Notifications";
static constexpr const char* OpenGame = "default";  ///< What a click on the message itself is called.

namespace {

struct LetGo {
  void operator()(DBusMessage* message) const { dbus_message_unref(message); }
};
using Message = std::unique_ptr<DBusMessage, LetGo>;

Message CallOf(const char* method) { return Message(dbus_message_new_method_call(Service, Path, Service, method)); }

std::string BusAddress() {
  if (const char* address = std::getenv("DBUS_SESSION_BUS_ADDRESS")) return address;
  const char* folder = std::getenv("XDG_RUNTIME_DIR");  // Where the system puts it.
  return fmt::format("unix:path={}/bus", folder ? folder : "");
}

std::string Escaped(std::string_view text) {
  std::string escaped;
  for (const char letter : text)
    if (letter == '&')
      escaped += "&amp;";
    else if (letter == '<')
      escaped += "&lt;";
    else if (letter == '>')
      escaped += "&gt;";
    else
      escaped += letter;
  return escaped;
}

}  // namespace

DesktopNotifications::DesktopNotifications(std::string name) : program(std::move(name)) {
  bus = dbus_connection_open_private(BusAddress().c_str(), nullptr);
  // If either step fails, `available` stays false and Show does nothing. A bus that was opened but
  // not registered is still closed by the destructor.
  if (!bus || !dbus_bus_register(bus, nullptr)) return;
  dbus_connection_set_exit_on_disconnect(bus, false);  // The game goes on without it.
  // Given no error to fill, libdbus sends the rule without waiting for the bus to confirm it.
  dbus_bus_add_match(bus, "type='signal',interface='org.freedesktop.Notifications',member='ActionInvoked'", nullptr);
  dbus_connection_send(bus, CallOf("GetCapabilities").get(), &capabilitiesAsked);
}

DesktopNotifications::~DesktopNotifications() {
  if (!bus) return;
  // libdbus wants a private connection closed before its last reference is let go.
  dbus_connection_close(bus);
  dbus_connection_unref(bus);
}

void DesktopNotifications::Show(const std::string& title, const std::string& text, Clicked clicked) {
  if (!available) return;
  const std::string cleanTitle = engine::CleanUtf8(title), cleanText = engine::CleanUtf8(text);
  // Only the body may hold marks, so the title goes out as it is. A service without markup would
  // show the escapes as plain text.
  const std::string body = markup ? Escaped(cleanText) : cleanText;
  const char *name = program.c_str(), *icon = "", *summary = cleanTitle.c_str(), *words = body.c_str();
  // Actions come in pairs of a key and a label, hence two entries for one action.
  const char* actions[] = {OpenGame, ""};
  const char** firstAction = actions;
  // 0 replaces no earlier message, and -1 below leaves the time on screen to the service.
  const dbus_uint32_t replaced = 0;
  const dbus_int32_t usualTime = -1;

  const Message call = CallOf("Notify");
  dbus_message_append_args(call.get(), DBUS_TYPE_STRING, &name, DBUS_TYPE_UINT32, &replaced, DBUS_TYPE_STRING, &icon,
                           DBUS_TYPE_STRING, &summary, DBUS_TYPE_STRING, &words, DBUS_TYPE_ARRAY, DBUS_TYPE_STRING,
                           &firstAction, 2, DBUS_TYPE_INVALID);
  DBusMessageIter end, hints;
  // The hints are a dictionary, which the call above cannot append. Even empty it has to be opened
  // and closed, and the time must follow it, as Notify expects its arguments in this order.
  dbus_message_iter_init_append(call.get(), &end);
  dbus_message_iter_open_container(&end, DBUS_TYPE_ARRAY, "{sv}", &hints);
  dbus_message_iter_close_container(&end, &hints);
  dbus_message_iter_append_basic(&end, DBUS_TYPE_INT32, &usualTime);

  uint32_t number = 0;
  // The reply is read only in a later Listen, so the handler is in place before it can be looked
  // up.
  if (dbus_connection_send(bus, call.get(), &number)) asked[number] = std::move(clicked);
}

void DesktopNotifications::Listen(std::chrono::milliseconds longest) {
  if (!bus || !dbus_connection_read_write(bus, int(longest.count()))) {
    available = false;
    // Without a connection the call would return at once; sleeping keeps a loop around it from
    // spinning.
    std::this_thread::sleep_for(longest);
    return;
  }
  while (const Message message{dbus_connection_pop_message(bus)}) Read(message.get());
}

void DesktopNotifications::Read(DBusMessage* message) {
  const uint32_t answers = dbus_message_get_reply_serial(message);
  const bool refused = dbus_message_get_type(message) == DBUS_MESSAGE_TYPE_ERROR;
  uint32_t id = 0;
  const char* action = nullptr;
  if (answers != 0 && answers == capabilitiesAsked) {
    if (!refused) ReadCapabilities(message);
  } else if (const auto known = asked.extract(answers)) {
    // The entry has left `asked` already, so a refused message is forgotten together with its
    // handler.
    if (!refused && dbus_message_get_args(message, nullptr, DBUS_TYPE_UINT32, &id, DBUS_TYPE_INVALID))
      shown[id] = std::move(known.mapped());
  } else if (dbus_message_is_signal(message, Service, "ActionInvoked") &&
             dbus_message_get_args(message, nullptr, DBUS_TYPE_UINT32, &id, DBUS_TYPE_STRING, &action,
                                   DBUS_TYPE_INVALID)) {
    // Taken out before it runs, so a handler runs at most once. The signal may also concern other
    // programs' messages, whose ids are not found here.
    if (const auto clicked = shown.extract(id)) clicked.mapped()();
  }
}

void DesktopNotifications::ReadCapabilities(DBusMessage* reply) {
  char** names = nullptr;
  int count = 0;
  if (!dbus_message_get_args(reply, nullptr, DBUS_TYPE_ARRAY, DBUS_TYPE_STRING, &names, &count, DBUS_TYPE_INVALID))
    return;
  // Any list will do, even an empty one: it proves that a service is there. The names only decide
  // about markup.
  available = true;
  for (int i = 0; i < count; ++i) markup = markup || std::string_view(names[i]) == "body-markup";
  dbus_free_string_array(names);
}

}  // namespace Corvane

/*
 * Keeps local notifications by id and, when their time comes, writes them to a journal and tells
 * the delegate that was set. The constructor fills a table of methods by name, through which
 * pushes are added, looked up and removed. ShowDue takes the due ones out of pending under the
 * lock and handles them outside it. It is driven by a thread on the real clock, or by a component
 * in each frame when the clock is simulated; only the thread shows them on the desktop.
 */
#include "platform/orvis/local_notification_center.h"

#include <algorithm>

#include "engine/program/window_events.h"
#include "engine/scene/scenes.h"
#include "engine/system/application.h"
#include "engine/time/clock.h"
#include "platform/desktop_notifications.h"
#include "platform/orvis/local_values.h"

namespace Corvane {

using namespace std::chrono_literals;

namespace {

// By the SDK's numbers
constexpr int32_t AllKinds = 1, LocalOnes = 2, RemoteOnes = 3;

// Kind 1 stands for both others and becomes the set of 2 and 3, while 3 gives just itself. So
// after 1 is disabled, enabling 3 leaves 2 switched off.
std::set<int32_t> KindsOf(const JavaArguments& given) {
  const auto kind = std::get<int32_t>(given.at(0));
  return kind == AllKinds ? std::set{LocalOnes, RemoteOnes} : std::set{kind};
}

class ByTheClock : public engine::Component {
 public:
  void OnFrame() override {
    // The pointer is weak so that the component does not keep the center alive; once it is gone,
    // frames do nothing.
    if (const auto known = center.lock()) known->ShowDue(engine::UtcNow());
  }
  std::weak_ptr<LocalNotificationCenter> center;
};

std::string TextOf(const JavaObject& push, const std::string& getter) {
  return push.Call<std::optional<std::string>>(getter).value_or("");
}

}  // namespace

std::shared_ptr<LocalNotificationCenter> LocalNotificationCenter::Make(std::filesystem::path journal) {
  const auto center = std::make_shared<LocalNotificationCenter>(std::move(journal));
  if (engine::Clock::Get().Simulated()) {
    engine::SceneObject& host = engine::SceneObject::Make("notifications");
    engine::Scenes::Get().Outlive(host);
    host.Add<ByTheClock>().center = center;
  } else {
    // The thread gets a plain pointer: a shared one would keep the center alive, and its
    // destruction, which stops and joins the thread, would never come. The program's name is read
    // before the thread starts.
    center->thread = std::jthread([self = center.get(), program = engine::Application::Get().Name()](
                                      const std::stop_token& stop) { self->ShowInTime(stop, program); });
  }
  return center;
}

LocalNotificationCenter::LocalNotificationCenter(std::filesystem::path file) : journal(std::move(file)) {
  const auto number = [](const JavaArguments& given) { return std::get<int32_t>(given.at(0)); };
  methods = {
      {"addLocalPush",
       [this](const JavaArguments& given) {
         const auto push = std::get<JavaObject>(given.at(0));
         std::lock_guard guard(lock);
         pending[push.Call<int32_t>("getId")] = push;
         return JavaValue();
       }},
      {"getAllLocalPushes",
       [this](const JavaArguments&) {
         std::lock_guard guard(lock);
         JavaArguments all;
         for (const auto& [id, push] : pending) all.push_back(push);
         return JavaValue(std::make_shared<LocalList>(std::move(all)));
       }},
      {"getLocalPush",
       [this, number](const JavaArguments& given) {
         std::lock_guard guard(lock);
         const auto found = pending.find(number(given));
         return found == pending.end() ? JavaValue() : JavaValue(found->second);
       }},
      {"removeLocalPush",
       [this, number](const JavaArguments& given) {
         std::lock_guard guard(lock);
         pending.erase(number(given));
         return JavaValue();
       }},
      {"setLocalDelegate",
       [this](const JavaArguments& given) {
         std::lock_guard guard(lock);
         // Null may come as an empty variant, which std::get would refuse; here it gives an empty
         // object, and Tell then stays silent.
         delegate = JavaValueAs<JavaObject>(given.at(0), "delegate");
         return JavaValue();
       }},
      {"setRemoteDelegate", Always({})},
      {"areNotificationsEnabled", [this](const JavaArguments&) { return JavaValue(allowed.load()); }},
      {"enableNotifications",
       [this](const JavaArguments& given) {
         std::lock_guard guard(lock);
         for (const int32_t kind : KindsOf(given)) switchedOff.erase(kind);
         return JavaValue();
       }},
      {"disableNotifications",
       [this](const JavaArguments& given) {
         std::lock_guard guard(lock);
         switchedOff.merge(KindsOf(given));
         return JavaValue();
       }},
      {"isNotificationsEnabled",
       [this](const JavaArguments& given) {
         std::lock_guard guard(lock);
         return JavaValue(
             std::ranges::none_of(KindsOf(given), [&](int32_t kind) { return switchedOff.contains(kind); }));
       }},
  };
  AddChannelMethods("NotificationChannel", channels);
  AddChannelMethods("NotificationChannelGroup", groups);
}

// Adds three methods for one kind, such as "createNotificationChannel", "getNotificationChannels"
// and "deleteNotificationChannel". They hold a reference to kept, which must live as long as they
// do. What to create or delete is the second argument.
void LocalNotificationCenter::AddChannelMethods(const std::string& kind, Channels& kept) {
  methods["create" + kind] = [&kept](const JavaArguments& given) {
    const auto made = std::get<JavaObject>(given.at(1));
    kept[made.Get<std::string>("Id")] = made;
    return JavaValue();
  };
  methods["get" + kind + "s"] = [&kept](const JavaArguments&) {
    JavaArguments all;
    for (const auto& [id, channel] : kept) all.push_back(channel);
    return JavaValue(std::make_shared<LocalList>(std::move(all)));
  };
  methods["delete" + kind] = [&kept](const JavaArguments& given) {
    kept.erase(std::get<std::string>(given.at(1)));
    return JavaValue();
  };
}

void LocalNotificationCenter::ShowInTime(const std::stop_token& stop, const std::string& program) {
  DesktopNotifications desktop(program);
  while (!stop.stop_requested()) {
    desktop.Listen(100ms);
    allowed = desktop.Available();
    ShowDue(std::chrono::floor<engine::Ticks>(std::chrono::system_clock::now()), &desktop);
  }
}

void LocalNotificationCenter::ShowDue(engine::UtcTime now, DesktopNotifications* desktop) {
  // Rounded down, so a push for second 100 is not yet due at 99.9 but is at 100.0.
  const auto seconds = std::chrono::floor<std::chrono::seconds>(now);
  for (const JavaObject& push : TakeDue(seconds.time_since_epoch().count())) {
    const std::string title = TextOf(push, "getTitle"), text = TextOf(push, "getMessage");
    journal.Write(fmt::format("{} {}: {}", push.Call<int64_t>("getUnixTimeStamp"), title, text));
    // There is none under a simulated clock. The click's handler holds its own copy of the push,
    // as it can run after this loop has ended.
    if (desktop)
      desktop->Show(title, text, [this, push] {
        engine::WindowEvents::AskForWindow();
        Tell("clickOnNotification", push);
      });
    Tell("receivedNotification", push);
  }
}

/// Earlier ones first.
std::vector<JavaObject> LocalNotificationCenter::TakeDue(int64_t now) {
  std::vector<std::pair<int64_t, JavaObject>> due;
  {
    std::lock_guard guard(lock);
    // The predicate both collects and removes, so a push is handed out once.
    std::erase_if(pending, [&](const auto& entry) {
      const auto time = entry.second.template Call<int64_t>("getUnixTimeStamp");
      if (time <= now) due.emplace_back(time, entry.second);
      return time <= now;
    });
    // Those that fall due while local ones are switched off are dropped for good, as they have
    // already left pending.
    if (switchedOff.contains(LocalOnes)) due.clear();
  }
  std::ranges::stable_sort(due, {}, [](const auto& entry) { return entry.first; });
  std::vector<JavaObject> pushes;
  for (auto& [time, push] : due) pushes.push_back(std::move(push));
  return pushes;
}

void LocalNotificationCenter::Tell(const std::string& news, const JavaObject& push) {
  JavaObject listener;
  {
    std::lock_guard guard(lock);
    // Copied, so that the call below runs without the lock and the delegate may use the center's
    // methods in turn.
    listener = delegate;
  }
  if (!listener) return;
  listener.Call(news, push.Call<int32_t>("getId"), TextOf(push, "getTitle"), TextOf(push, "getMessage"),
                push.Call<JavaObject>("getDeveloperPayload"), true);
}

}  // namespace Corvane

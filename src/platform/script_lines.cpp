/*
 * Lets scripts steer and inspect what lies outside the game. `behave` finds a service by name in
 * `Controllable` and calls its function, and `purse` sets the play money; both throw when the
 * words do not fit. The checks are functions, so they give the state at the time they are asked.
 */
#include "platform/script_lines.h"

#include <fmt/format.h>

#include <stdexcept>

#include "engine/base/read_text.h"
#include "engine/system/application.h"
#include "platform/advertisements/rewarded_videos.h"
#include "platform/controlled_service.h"
#include "platform/local_backend.h"
#include "platform/login/local_accounts.h"
#include "platform/panels/panel.h"
#include "platform/store/local_store.h"

namespace Corvane {

using engine::Services;

namespace {

using Words = engine::ScriptLines::Words;

template <class Service>
void Control(Behaviour behaviour, float secondsLate) {
  // The cast throws when the registered service is not a controlled one.
  auto& service = dynamic_cast<ControlledService&>(Services::Get().Find<Service>());
  service.behaviour = behaviour;
  service.secondsLate = secondsLate;
}

// The seconds are there to fit the table's signature and have no effect here.
void ControlBackend(Behaviour behaviour, float) { Services::Get().Find<LocalBackend>().Behave(behaviour); }

// Knows two states: any behaviour other than `Ready` cuts the connection.
void ControlNetwork(Behaviour behaviour, float) {
  engine::Application::Get().SetReachability(behaviour == Behaviour::Ready ? engine::Reachability::Lan
                                                                           : engine::Reachability::None);
}

struct Controlled {
  std::string_view name;
  void (*control)(Behaviour behaviour, float secondsLate);
};
constexpr Controlled Controllable[] = {{"backend", &ControlBackend},
                                       {"login", &Control<SocialNetwork>},
                                       {"network", &ControlNetwork},
                                       {"store", &Control<Store>},
                                       {"videos", &Control<RewardedVideos>}};

engine::Routine Behave(Words words) {
  Behaviour behaviour{};
  float secondsLate = 0;
  // The size is tested before the words are read. With two words `secondsLate` stays 0, so "store
  // ready" also ends an earlier delay.
  const bool understood = (words.size() == 2 || (words.size() == 3 && engine::ReadNumber(words[2], secondsLate))) &&
                          engine::ReadEnum(words[1], behaviour);
  // Without words it searches for an empty name, which is not in the table, and so ends in the
  // error below.
  const auto* service = std::ranges::find(Controllable, words.empty() ? "" : words[0], &Controlled::name);
  if (!understood || service == std::end(Controllable))
    throw std::runtime_error("expected a service, its behaviour and perhaps seconds, such as: store ready 120");
  service->control(behaviour, secondsLate);
  co_return;
}

// Throws when the store is not the local one, which holds the play money.
Purse& MyPurse() { return dynamic_cast<LocalStore&>(Store::Get()).MyPurse(); }

engine::Routine FillPurse(Words words) {
  engine::Decimal money;
  if (words.size() != 1 || !engine::Decimal::Read(words[0], money)) throw std::runtime_error("expected an amount");
  MyPurse().SetMoney(money);
  co_return;
}

std::string OrNone(const std::string& name) { return name.empty() ? "none" : name; }

std::string LastPage() {
  const std::string& address = engine::Application::Get().OpenedAddress();
  // Keeps what follows the last slash, so "a/b/vote" gives "vote". Without a slash, `rfind` gives
  // `npos`, which plus 1 wraps to 0 and keeps the whole text. Nothing after the slash reads as
  // "none".
  return OrNone(address.substr(address.rfind('/') + 1));
}

}  // namespace

void AddPlatformLines(engine::ScriptLines& lines) {
  lines.Add("behave", &Behave);
  lines.Add("purse", &FillPurse);
}

void AddPlatformChecks(engine::Checks& checks) {
  checks.AddValue("panel", [] { return Panel::Front() ? Panel::Front()->Object().Name() : "none"; });
  checks.AddValue("purse", [] { return MyPurse().Money().Text(); });
  checks.AddValue("account", [] { return OrNone(LocalAccounts::Name()); });
  checks.AddValue("page", &LastPage);
}

}  // namespace Corvane

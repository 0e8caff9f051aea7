/*
 * Gives scripts named words for the state of the game, read from its controllers at the moment of
 * asking. A value is a function without arguments that returns the present state as text. A check
 * receives the script's words and returns empty text when they hold, or else a reason with what
 * was found instead. Functions that go straight through Instance() need that controller to exist
 * by then.
 */
#include "start/game_checks.h"

#include <fmt/ranges.h>

#include <set>

#include "boosters/boosters_controller.h"
#include "boosters/buffs/buff_controller.h"
#include "engine/base/services.h"
#include "engine/base/text.h"
#include "engine/program/checks.h"
#include "engine/scene/scenes.h"
#include "engine/system/application.h"
#include "engine/system/atomic_file.h"
#include "hotel/camera/bounded_camera.h"
#include "hotel/comments/bark_bubble.h"
#include "level/objectives/objectives_controller.h"
#include "menu/settings/settings_controller.h"
#include "player/lives/lives_controller.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"
#include "shop/offers/offers_controller.h"
#include "streak/win_streak_controller.h"
#include "upgrades/upgrade_shop.h"
#include "windows/window_manager.h"

namespace Corvane {

// The getter comes as a member pointer, so one function serves both music and sounds.
static std::string Switch(bool (SettingsController::*setting)() const) {
  return (engine::Services::Get().Find<SettingsController>().*setting)() ? "on" : "off";
}

static std::string TopWindow() {
  // Having no window manager and having no current window give the same answer, "none".
  WindowController* top = WindowManager::Exists() ? WindowManager::Instance().CurrentWindow() : nullptr;
  return top ? top->Object().Name() : "none";
}

/// How much of the hotel is seen, or that something beyond it is.
static std::string View() {
  const BoundedCamera* camera = BoundedCamera::Instance();
  if (!camera) return "none";
  constexpr float rounding = 0.1f;
  const engine::Box view = camera->CameraBounds();
  // Inside the hotel all these differences are zero or more, and the smallest of the four tells
  // the worst side. If the hotel begins at x = -5 and the view at -5.3, below.x is -0.3, less than
  // -0.1, so the view is beyond; at -5.05 it still passes.
  const engine::Vec3 below = view.Min() - camera->OuterBounds().Min(), above = camera->OuterBounds().Max() - view.Max();
  if (std::min({below.x, below.y, above.x, above.y}) < -rounding) return "beyond the hotel";
  // The facade is asked first, so "front" wins even when the interior is visible too; "close"
  // means that neither is.
  if (camera->IsLayerVisible(CameraLayer::Facade)) return "front";
  return camera->IsLayerVisible(CameraLayer::Interior) ? "wide" : "close";
}

/// The words are an upgrade of the loaded hotel and its tier, counted from 1; 0 is one that was not received.
static std::string Upgrade(const engine::Checks::Words& words) {
  // The number of words is tested first, so words[0] is not read from an empty list.
  if (words.size() != 2 || !UpgradeShop::FindItem(words[0])) return "there is no such upgrade";
  // TierNow counts from 0, so its -1 becomes the 0 of an upgrade that was not received.
  const std::string tier = std::to_string(UpgradeShop::TierNow(words[0]) + 1);
  // The comparison is one of texts: "02" does not match tier 2.
  return tier == words[1] ? "" : "its tier is " + tier;
}

/// The words are an upgrade of the loaded hotel and how many coins its next tier costs.
static std::string Price(const engine::Checks::Words& words) {
  UpgradeShop::Item* item = words.size() == 2 ? UpgradeShop::FindItem(words[0]) : nullptr;
  if (!item) return "there is no such upgrade";
  const std::string price = std::to_string(item->Next().PriceCoins);
  return price == words[1] ? "" : "it costs " + price;
}

/// The words are a booster's name and how many of it the player has.
static std::string Booster(const engine::Checks::Words& words) {
  BoosterName name{};
  // ReadEnum fills in the name when it knows the word; otherwise the count is not asked for.
  if (words.size() != 2 || !engine::ReadEnum(words[0], name)) return "there is no such booster";
  const std::string count = std::to_string(BoostersController::Instance()->GetBoosterCount(name));
  return count == words[1] ? "" : "there are " + count;
}

/// The minutes left, of which the last one counts whole.
static std::string ImmortalMinutes() {
  BuffController& buffs = *BuffController::Instance();
  const bool active = buffs.IsBuffActive(BuffName::Immortality);
  // A buff that is not active gives 0, whatever its timer holds.
  return std::to_string(active ? int(std::ceil(buffs.BuffTimer(BuffName::Immortality).Sec() / 60)) : 0);
}

/// All that run.
static std::string Offers() {
  const OffersController& offers = *OffersController::Instance();
  std::string names;
  if (offers.OfferIsActive()) names += " " + offers.OfferId();
  if (offers.SpecialOfferIsActive()) names += " " + offers.SpecialOfferId();
  if (offers.HolidayOfferIsActive()) names += " " + offers.HolidayOfferId();
  // Each name was added with a space before it, so the first character is dropped: " a b" becomes
  // "a b".
  return names.empty() ? "none" : names.substr(1);
}

/// What somebody in the hotel talks of just now.
static std::string TalkedOf() {
  const auto* bubble = engine::Scenes::Get().First<BarkBubble>();
  // The part after the first slash is taken, so "Guests/Golden" gives "Golden". A bubble's term
  // must therefore have a slash.
  return bubble ? std::string(engine::Split(bubble->Term(), '/')[1]) : "none";
}

/// By the analytics, the first visit to the menu that had more than one window which sold or asked for something.
static std::string PushyVisit() {
  // The transparent std::less<> lets contains() look up a string_view without making a string of
  // it.
  static const std::set<std::string, std::less<>> pushy = {
      "AdditionalWindow", "ExchangeWindow", "JournalWindow",      "NewUpdateWindow", "OfferRejectWindow", "OfferWindow",
      "RateUsWindow",     "ShopWindow",     "SaveProgressWindow", "TelevisorWindow", "VoteUsWindow"};
  const std::string told = engine::ReadFile(engine::Application::Get().DataFolder() / "analytics.txt");
  // These are views into the text read above, which must outlive them. Being a set, it counts a
  // window shown twice once and lists the names in alphabetical order.
  std::set<std::string_view> seen;
  for (std::string_view line : engine::Split(told, '\n')) {
    constexpr std::string_view shown = "Facebook WindowShow window=";
    // A new arrival at the menu or the start of a level ends the visit, so windows of different
    // visits are not added up.
    if (line == "Facebook ScreenShown screen=MainMenu" || line.starts_with("Facebook level_start")) seen.clear();
    if (line.starts_with(shown) && pushy.contains(line.substr(shown.size()))) seen.insert(line.substr(shown.size()));
    // Returns at the second different window, so the answer has exactly two names, as in
    // "OfferWindow ShopWindow", even if more followed.
    if (seen.size() > 1) return fmt::format("{}", fmt::join(seen, " "));
  }
  return "none";
}

void AddGameChecks(engine::Checks& checks) {
  checks.AddValue("music", [] { return Switch(&SettingsController::MusicOn); });
  checks.AddValue("sounds", [] { return Switch(&SettingsController::SoundsOn); });
  checks.AddValue("window", &TopWindow);
  checks.AddValue("view", &View);
  checks.AddValue("level", [] { return ProgressController::Instance()->LevelId().String(); });
  checks.AddValue("coins", [] { return std::to_string(BalanceController::Instance()->Coins()); });
  checks.AddValue("crystals", [] { return std::to_string(BalanceController::Instance()->Cryst()); });
  checks.AddValue("served", [] { return std::to_string(ObjectivesController::GuestsObjective->GuestsServed()); });
  checks.AddValue("lives", [] { return std::to_string(LivesController::Instance()->Lives()); });
  checks.AddValue("immortal", &ImmortalMinutes);
  checks.AddValue("comment", &TalkedOf);
  checks.AddValue("offer", &Offers);
  checks.AddValue("pushy", &PushyVisit);
  checks.AddValue("streak", [] { return engine::EnumName(WinStreakController::Instance()->CurrentState()); });
  checks.Add("booster", &Booster);
  checks.Add("upgrade", &Upgrade);
  checks.Add("price", &Price);
}

}  // namespace Corvane

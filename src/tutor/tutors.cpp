/*
 * Lessons as coroutines that wait for a window to open, play steps over it and end early when what
 * they need is not there. Top tells whether a window of the wanted type is the current one.
 * Windows are kept in engine::Ref across waits, since they may close meanwhile. The table maps
 * names to the functions that start the lessons. SmileGoalTutor leads from the goal to the play
 * button; TokensTutor takes over a chest window and decides itself when the tokens flip and the
 * button appears.
 */
#include "tutor/tutors.h"

#include <algorithm>

#include "boosters/boosters_controller.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/window_events.h"
#include "level/hud/objective_icon.h"
#include "level/windows/play_window.h"
#include "menu/main_menu_controller.h"
#include "rewards/chests/chest_reward_place_holder.h"
#include "rewards/chests/chest_window.h"
#include "tutor/hold.h"
#include "windows/window_manager.h"

namespace Corvane {

using engine::RealSeconds;
using Anchor = Talker::Anchor;
using Direction = Talker::Direction;

const engine::OrderedMap<std::string, FocusActivity> Tutors::tutors{
    {"DeskUpgradeTutor", &DeskUpgradeTutor},    {"SofaUpgradeTutor", &SofaUpgradeTutor},
    {"SmileGoalTutor", &SmileGoalTutorStarter}, {"SandwichTutor", &SandwicherTutor},
    {"SwitchRegionTutor", &SwitchRegionTutor},  {"TokensTutor", &TokensTutor}};

// A window of that type with another one over it counts as absent.
static WindowController* Top(WindowType type) {
  WindowController* top = WindowManager::Exists() ? WindowManager::Instance().CurrentWindow() : nullptr;
  return top && top->Type == type ? top : nullptr;
}

// Smiles

static engine::Button* PlayButtonOf(const WindowController* window) {
  if (!window) return nullptr;
  // Found by the object's name, so renaming the button drops the last step without a word.
  for (engine::Button* button : window->Object().AllInChildren<engine::Button>())
    if (button->Object().Name() == "PlayButton") return button;
  return nullptr;
}

engine::Routine Tutors::SmileGoalTutorStarter() {
  // Handed to the menu to run, so that this activity is over at once and does not wait for the
  // window.
  MainMenuController::Instance()->Start(SmileGoalTutor());
  co_return;
}

engine::Routine Tutors::SmileGoalTutor() {
  co_await EventManager::WaitFor<Window_Show>(
      [](const Window_Show& event) { return event.Window && event.Window->Type == WindowType::PlayWindow; });
  // Released wherever the coroutine ends, an early co_return included.
  const Hold hold;
  co_await engine::NextFrame();
  const engine::Ref<WindowController> window = Top(WindowType::PlayWindow);
  if (window) window->Get<PlayWindow>()->Speak(false);
  co_await RealSeconds(1);
  const auto* goal = window ? window->InChildren<ObjectiveIcon>() : nullptr;
  if (!goal) co_return;
  co_await Play({.targets = {{*goal->Object().Parent()}},
                 .term = "Tutorials/Smiles/1",
                 .portrait = Talker::Portrait::Felix,
                 .anchor = Anchor::BottomLeft,
                 .noFingers = true,
                 .showTapToContinue = true});
  // `window` may have gone during the step; PlayButtonOf then gives null and the lesson ends.
  const engine::Ref<engine::Button> play = PlayButtonOf(window.Get());
  if (play)
    co_await Play({.targets = {{play->Object()}},
                   .term = "Tutorials/Smiles/2",
                   .portrait = Talker::Portrait::Felix,
                   .anchor = Anchor::TopRight,
                   .direction = Direction::Left});
}

// Tokens

/// Those that the lesson is about. Once their bar is full, they wait for it.
static ChestRewardPlaceHolder* TokensIn(const ChestWindow& window) {
  const auto& slots = window.Placeholders();
  const auto found = std::ranges::find_if(slots, [](const auto& slot) { return slot->isSuperStaffToken; });
  if (found == slots.end()) return nullptr;
  (*found)->SetWaitActivationUntilTutorEvent(true);
  return found->Get();
}

/// The bar fills up, and the booster comes out of it before anybody speaks of it.
static engine::Routine ExplainTokens(engine::Ref<ChestWindow> window, engine::Ref<ChestRewardPlaceHolder> tokens) {
  window->FlipTokens();
  co_await RealSeconds(2);
  // The wait that TokensIn set ends with this event, after two seconds for the bar.
  EventManager::Fire(Tutor_TokensActivateToken{});
  window->ShowGetBtn();
  co_await RealSeconds(1);
  co_await Play({.targets = {{tokens->Object(), {1.5f, 1.5f}}},
                 .term = "Tokens/Tutor/1",
                 .anchor = Anchor::BottomLeft,
                 .noFingers = true,
                 .showTapToContinue = true});
}

engine::Routine Tutors::TokensTutor() {
  co_await engine::Until([] { return Top(WindowType::ChestWindow) != nullptr; });
  WindowController* controller = Top(WindowType::ChestWindow);
  const engine::Ref<ChestWindow> window = controller->Get<ChestWindow>();
  // With this set, both ways below call FlipTokens and ShowGetBtn themselves.
  window->TutorControl = true;
  controller->HideAction = WindowController::HideActionType::Destroy;
  // A window that goes before it has opened ends this wait as well, which would otherwise never
  // finish.
  co_await engine::Until([window] { return !window || window->OpenedOnce(); });
  if (!window) co_return;
  {
    // The hold ends with this block, before the last wait, which needs the chest to close.
    const Hold hold;
    co_await RealSeconds(1.5f);
    const engine::Ref<ChestRewardPlaceHolder> tokens = TokensIn(*window);
    if (!tokens) {
      engine::Log::Warning("Cannot find token placeholder");
      // Whoever opened the chest wants to have what is in it.
      window->FlipTokens();
      window->ShowGetBtn();
      co_return;
    }
    co_await ExplainTokens(window, tokens);
    // Reached only after the explanation; a chest without the tokens does not count as watched.
    BoostersController::Instance()->TokensTutorWatched();
  }
  co_await engine::Until([] { return !Top(WindowType::ChestWindow); });
}

}  // namespace Corvane

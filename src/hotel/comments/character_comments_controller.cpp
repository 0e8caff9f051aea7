/*
 * Makes people talk outside levels in two ways, which meet in the ShowComment that takes a
 * character and a key. Trackers enter the ready queue through a callback; TryGetActivity offers
 * the next one once the pauses are over and no window is open, and its routine then picks a
 * speaker from the pack. A tap goes through ShowForcedComment, which skips those pauses. Both ways
 * share the history of speakers, the time of the last comment and the map of active bubbles.
 */
#include "hotel/comments/character_comments_controller.h"

#include <algorithm>

#include "configuration/confs_controller.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "engine/scene/scenes.h"
#include "engine/text/localization.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/comments/bark_controller.h"
#include "hotel/people/character.h"
#include "save/game_state.h"
#include "windows/window_manager.h"

namespace Corvane {

using engine::Clock;

static constexpr size_t SpeakersHistoryLength = 2;
static constexpr double MenuOpenedDelayTarget = 1.5;

static CommentsConfig& Configs() { return ConfsController::Instance()->characterComments; }

static std::string LowerName(const Character& character) { return engine::LowerCase(character.Name()); }

void CharacterCommentsController::Init() {
  EventManager::Subscribe(this, &CharacterCommentsController::HandleMenuOpened);
  EventManager::Subscribe(this, &CharacterCommentsController::HandleLevelPrepare);
  // The callback keeps a pointer to this controller, which owns the trackers.
  for (TrackedCommentConfig& config : Configs().trackedComments)
    trackedComments.push_back(
        std::make_unique<TrackedComment>(config, [this](TrackedComment& comment) { readyComments.Enqueue(comment); }));
}

void CharacterCommentsController::Stop() {
  for (const auto& comment : trackedComments) comment->Stop();
}

// Init must have made the trackers before, or there is nothing to load into. If the node has no
// such child, pugixml hands each tracker an empty node.
void CharacterCommentsController::Load(pugi::xml_node node) {
  for (const auto& comment : trackedComments) comment->Load(node.child("trackers"));
}

void CharacterCommentsController::Save(pugi::xml_node element) {
  pugi::xml_node trackers = element.append_child("trackers");
  for (const auto& comment : trackedComments) comment->Save(trackers);
}

void CharacterCommentsController::HandleMenuOpened(const Game_MainMenuControllerEnabled&) {
  menuOpenedTime = Clock::Get().RealTime();
  isLevelInProgress = false;
}

void CharacterCommentsController::HandleLevelPrepare(const Level_Prepare&) {
  isLevelInProgress = true;
  GiveWay();
  forcedCommentsCount.Clear();
  // Remarks that were ready but not yet made are dropped when a level begins.
  readyComments.Clear();
}

// What the menu shows by itself

bool CharacterCommentsController::TryGetActivity(std::function<engine::Routine()>& activity) {
  const double now = Clock::Get().RealTime();
  // Answers to taps and GiveWay set lastCommentTime too, so they also put off the next remark.
  if (readyComments.Empty() || isLevelInProgress || now - lastCommentTime < Configs().timeBetweenComments ||
      now - menuOpenedTime < MenuOpenedDelayTarget || WindowManager::Instance().HasWindows())
    return false;
  // Nothing leaves the queue until the routine runs, so an offer that is not taken up costs no
  // comment.
  activity = [this] { return ShowComment(); };
  return true;
}

engine::Routine CharacterCommentsController::ShowComment() {
  TrackedComment* comment = readyComments.Dequeue();
  Owner.Save();  // Or the same might be said again after the next start.
  if (comment) ShowComment(comment->Config.commentsPack);
  co_return;
}

int CharacterCommentsController::SpokenBefore(const std::string& speaker) const {
  // Finds the oldest entry that contains the name. With "anna" and "ben" in the history, ben gives
  // 1, anna 2 and anybody else -1.
  const auto spoke =
      std::ranges::find_if(speakersHistory, [&](const std::string& name) { return name.find(speaker) != name.npos; });
  return spoke == speakersHistory.end() ? -1 : int(speakersHistory.end() - spoke);
}

/// The first one who has not spoken lately, or else the one who did so longest ago.
void CharacterCommentsController::ShowComment(CommentsPack& pack) {
  std::vector<Character*> people = engine::Scenes::Get().All<Character>();
  if (speakersHistory.empty()) engine::Random::Get().Shuffle(people);
  Character* speaker = nullptr;
  std::string key;
  int spokenBefore = 0;
  for (const auto& [name, lines] : pack.commentDecks) {
    const int before = SpokenBefore(name);
    // A higher number means longer ago, so a lower one can't replace the choice. If ben (1) was
    // chosen first, anna (2) takes over; somebody with -1 gets past this check and, given a line,
    // ends the search below.
    if (before >= 0 && speaker && before < spokenBefore) continue;
    const auto found = std::ranges::find_if(
        people, [&name](const Character* one) { return LowerName(*one).find(name) != std::string::npos; });
    if (found == people.end()) continue;  // Lives in another hotel.
    const std::string line = pack.GetVariant(name);
    if (line.empty()) continue;
    speaker = *found, key = line, spokenBefore = before;
    if (before < 0) break;
  }
  if (speaker) ShowComment(*speaker, key);
}

void CharacterCommentsController::ShowComment(Character& character, const std::string& key) {
  const std::string term = "CharacterComments/" + key;
  // The translation serves only to reckon how long the bubble stays; the bubble itself is given
  // the term. Without a translation the term is measured instead.
  const std::string text = engine::Localization::Get().Translate(term).value_or(term);
  TryHideComment(character);
  BarkBubble& bubble =
      BarkController::Instance()->Play(*character.bubblePin, term, false, BarkController::HideAction::TapBark, false,
                                       float(Clock::Get().Time()) + Configs().commentsLifetime.GetLifeTime(text));
  // It may be one that somebody else has done with.
  for (auto& [other, said] : activeBarks)
    if (said == &bubble) said = nullptr;
  // Set after the loop, which would otherwise clear it as well. Without that loop, a tap on the
  // person who had this pooled bubble before would hide the new speaker's words.
  activeBarks[character] = bubble;
  speakersHistory.push_back(LowerName(character));
  if (speakersHistory.size() > SpeakersHistoryLength) speakersHistory.erase(speakersHistory.begin());
  lastCommentTime = Clock::Get().RealTime();
}

// Answers to a tap

bool CharacterCommentsController::TryHideComment(Character& character) {
  const auto* said = activeBarks.Find(character);
  // Copied before Remove, because the pointer leads into the map.
  const engine::Ref<BarkBubble> bubble = said ? *said : nullptr;
  activeBarks.Remove(character);
  // A bubble that has already ended by itself counts as not speaking, so the tap can bring a new
  // answer.
  if (!bubble || !bubble->Object().Active()) return false;
  bubble->Hide();
  return true;
}

void CharacterCommentsController::GiveWay() {
  for (const auto& [character, bubble] : activeBarks)
    if (bubble && bubble->Object().Active()) bubble->Hide();
  activeBarks.Clear();
  lastCommentTime = Clock::Get().RealTime();
}

void CharacterCommentsController::ShowForcedComment(Character& character) {
  const std::string name = LowerName(character);
  const int* count = forcedCommentsCount.Find(name);
  // With a maximum of 3, the first three taps find no count, 1 and 2 and draw on forcedComments;
  // the fourth finds 3 and gets letsWorkComments. HandleLevelPrepare starts the count afresh.
  const bool often = count && *count >= Configs().forcedCommentsMaxCount;
  const std::string key = (often ? Configs().letsWorkComments : Configs().forcedComments).GetVariant(name);
  if (!key.empty()) ShowComment(character, key);
  ++forcedCommentsCount[name];
}

}  // namespace Corvane

/*
 * Reads from XML what hotel characters may say, picks a speaker's next line and works out how long
 * it stays. CommentsConfig::Load drives the other loaders, down to a deck of lines per speaker in
 * each pack. Locks are tested against the player's current level at the moment of asking, so
 * answers change as the player moves on. Picking a line alters the pack; counting lines does not.
 */
#include "hotel/comments/comments_config.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/base/unicode.h"
#include "values/game_answers.h"
#include "values/xml_utils.h"

namespace Corvane {

using XmlUtils::GetAttrValue;

// Both ranges include their ends and are tested separately: regions 1 to 2 with locations 3 to 4
// lock region 2, location 3, but not region 1, location 5.
bool TrackedCommentLocationLock::IsLocked() const {
  const LevelId now = GameAnswers::Get().currentLevel();
  return firstRegion <= now.region && now.region <= lastRegion && firstLocation <= now.location &&
         now.location <= lastLocation;
}

TrackedCommentLocationLock& TrackedCommentLocationLock::Load(pugi::xml_node node) {
  firstRegion = GetAttrValue(node, "first_region", 0);
  lastRegion = GetAttrValue(node, "last_region", 0);
  firstLocation = GetAttrValue(node, "first_location", 0);
  lastLocation = GetAttrValue(node, "last_location", 0);
  return *this;
}

bool Comment::IsLocked() const {
  return std::ranges::any_of(locks, [](const auto& lock) { return lock->IsLocked(); });
}

Comment& Comment::Load(pugi::xml_node node) {
  commentKey = GetAttrValue(node, "key", "");
  locks.clear();
  for (pugi::xml_node child : node.children("lock")) {
    if (GetAttrValue(child, "type", "") != "location_lock") continue;
    auto lock = std::make_shared<TrackedCommentLocationLock>();
    lock->Load(child);
    locks.push_back(lock);
  }
  return *this;
}

// Draws at most once per option, so it ends even when all are locked. A draw equal to the last key
// is only a fallback: after A, drawing A and then B gives B, but with B locked A is repeated.
// Speakers of one pack share the last key.
std::string CommentsPack::GetVariant(const std::string& speakerName) {
  engine::Deck<Comment>* deck = commentDecks.Find(speakerName);
  const size_t count = deck ? deck->GetOptions().size() : 0;
  std::string repeated;
  for (size_t i = 0; i < count; ++i) {
    const Comment comment = deck->GetOption();
    if (comment.IsLocked()) continue;
    if (comment.commentKey != lastVariant) return lastVariant = comment.commentKey;
    repeated = lastVariant;
  }
  return repeated;
}

int CommentsPack::GetVariantsCount(const std::string& speakerName) const {
  const engine::Deck<Comment>* deck = commentDecks.Find(speakerName);
  return deck ? int(std::ranges::count_if(deck->GetOptions(), [](const Comment& one) { return !one.IsLocked(); })) : 0;
}

// Names are lowered here but not when looked up, so callers must pass them in lower case.
CommentsPack& CommentsPack::Load(pugi::xml_node node) {
  for (pugi::xml_node list : node.children("comments_list"))
    commentDecks[engine::LowerCase(GetAttrValue(list, "character_name", ""))].SetOptions(
        XmlUtils::LoadNodeList<Comment>(list, "comment"));
  return *this;
}

float CommentLifetimeConfig::GetLifeTime(std::string_view text) const {
  // Length is counted in UTF-16 units, not bytes. With 2 to 6 seconds for 10 to 50 characters, a
  // text of 30 gives 20 / 40 = 0.5 and so 4 seconds. Equal character limits would divide by zero,
  // so they make a step from minTime to maxTime instead.
  const float over = float(engine::ToUtf16(text).size()) - float(minChars), range = float(maxChars - minChars);
  const float share = range != 0 ? over / range : over > 0 ? 1.0f : 0.0f;
  return float(minTime) + float(maxTime - minTime) * std::clamp(share, 0.0f, 1.0f);
}

CommentLifetimeConfig& CommentLifetimeConfig::Load(pugi::xml_node node) {
  if (!node) engine::Log::Error("CommentLifetimeConfig loading failed, node == null!");
  minTime = GetAttrValue(node, "min_time", 0);
  maxTime = GetAttrValue(node, "max_time", 0);
  minChars = GetAttrValue(node, "min_chars", 0);
  maxChars = GetAttrValue(node, "max_chars", 0);
  return *this;
}

TrackedCommentConfig& TrackedCommentConfig::Load(pugi::xml_node node) {
  id = GetAttrValue(node, "id", "");
  if (pugi::xml_node tracker = node.child("tracker_config")) {
    // A pugixml node is only a handle into its document, so the element is copied to outlive the
    // loaded file.
    auto document = std::make_shared<pugi::xml_document>();
    document->append_copy(tracker);
    trackerConfig = document;
  }
  priority = GetAttrValue(node, "priority", 0);
  saveProgress = GetAttrValue(node, "save_progress", false);
  resetOnTriggered = GetAttrValue(node, "reset_on_triggered", false);
  commentsPack.Load(node.child("comments_pack"));
  expiration = GetAttrValue(node, "expiration", expiration);
  const std::string resetList = engine::Without(GetAttrValue(node, "reset_list", ""), ' ');
  resetCommentsList.clear();
  if (!resetList.empty())
    for (std::string_view one : engine::Split(resetList, ',')) resetCommentsList.emplace_back(one);
  return *this;
}

CommentsConfig& CommentsConfig::Load(pugi::xml_node node) {
  timeBetweenComments = XmlUtils::GetDirectNode(node, "time_between_comments_sec", 0);
  forcedCommentsMaxCount = XmlUtils::GetDirectNode(node, "forced_comments_max_count", 0);
  letsWorkCommentsMaxCount = XmlUtils::GetDirectNode(node, "lets_work_comments_max_count", 0);
  forcedComments.Load(node.child("forced_comments"));
  letsWorkComments.Load(node.child("lets_work_comments"));
  // Serves as the starting value of the tracked comments, whose Load keeps the present expiration
  // as its default; it must be filled before they are read.
  TrackedCommentConfig usual;
  usual.expiration = XmlUtils::GetDirectNode(node, "comment_expiration_sec", 0);
  trackedComments =
      XmlUtils::LoadNodeList(node.child("tracked_comments"), "tracked_comment", [&](int) { return usual; });
  commentsLifetime.Load(node.child("comments_lifetime"));
  return *this;
}

}  // namespace Corvane

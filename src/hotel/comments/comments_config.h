#pragma once

#include <memory>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/collections/deck.h"

namespace Corvane {

/// A reason why a comment cannot be said now.
class ITrackedCommentLock {
 public:
  virtual ~ITrackedCommentLock() = default;
  virtual bool IsLocked() const = 0;
};

/// Holds a comment back while the player is in one of these regions and one of these locations.
class TrackedCommentLocationLock : public ITrackedCommentLock {
 public:
  int firstRegion = 0, lastRegion = 0, firstLocation = 0, lastLocation = 0;

  bool IsLocked() const override;
  TrackedCommentLocationLock& Load(pugi::xml_node node);
};

/// One line that a character may say; its text is the term "CharacterComments/" and the key.
class Comment {
 public:
  std::string commentKey;
  std::vector<std::shared_ptr<const ITrackedCommentLock>> locks;

  bool IsLocked() const;
  Comment& Load(pugi::xml_node node);
};

/// The lines for one occasion, by the lower-case name of who says them.
class CommentsPack {
 public:
  engine::OrderedMap<std::string, engine::Deck<Comment>> commentDecks;

  /// The key of the speaker's next line that is not locked, and none twice in a row if there is another; empty when
  /// there is none.
  std::string GetVariant(const std::string& speakerName);
  int GetVariantsCount(const std::string& speakerName) const;

  CommentsPack& Load(pugi::xml_node node);

 private:
  std::string lastVariant;
};

/// How long a line stays, by its length.
class CommentLifetimeConfig {
 public:
  int minTime = 0, maxTime = 0;  ///< Seconds.
  int minChars = 0, maxChars = 0;

  float GetLifeTime(std::string_view text) const;
  CommentLifetimeConfig& Load(pugi::xml_node node);
};

/// Comments that a progress tracker calls for.
class TrackedCommentConfig {
 public:
  std::string id;
  int priority = 0;                                         ///< Higher ones come first.
  std::shared_ptr<const pugi::xml_document> trackerConfig;  ///< The element "tracker_config"; null when there is none.
  CommentsPack commentsPack;
  bool saveProgress = false;
  bool resetOnTriggered = false;
  std::vector<std::string> resetCommentsList;  ///< The comments that this one cancels.
  int expiration = 0;                          ///< Seconds after which it is no longer said.

  TrackedCommentConfig& Load(pugi::xml_node node);
};

/// When characters comment on the player's progress, and what they say.
class CommentsConfig {
 public:
  std::vector<TrackedCommentConfig> trackedComments;
  CommentsPack forcedComments;    ///< Answers to a tap on a character.
  CommentsPack letsWorkComments;  ///< Answers once it was tapped often enough.
  CommentLifetimeConfig commentsLifetime;
  int forcedCommentsMaxCount = 0;
  int letsWorkCommentsMaxCount = 0;
  int timeBetweenComments = 0;  ///< Seconds.

  CommentsConfig& Load(pugi::xml_node node);
};

}  // namespace Corvane

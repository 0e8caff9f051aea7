#pragma once

#include <initializer_list>
#include <string>
#include <vector>

#include "engine/scene/ref.h"

namespace Corvane {

class BarkBubble;
class Character;

/// What the player is told at a desk: one thing at a time. A term that ends with "/" stands for its whole group.
class DeskTalk {
 public:
  static constexpr float readingTime = 2.8f;  ///< In seconds.

  /// At once where that answers a tap, and otherwise when nobody else speaks.
  void Say(const std::string& term, const Character& who, bool isAnswer = true);
  bool IsHeard() const;
  /// There may be no room for the words yet.
  bool IsSeen() const;
  /// In this level, and for long enough to be read.
  bool WasSaid(const char* term) const;
  /// If one of these was said last. What has just been said can still be read.
  void Hush(std::initializer_list<const char*> terms);

 private:
  std::vector<std::string> said;  ///< The terms.
  engine::Ref<BarkBubble> words;  ///< Has the last one.
};

}  // namespace Corvane

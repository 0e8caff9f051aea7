/*
 * Lets characters speak at a desk, hiding the former words first, and remembers the terms. Say
 * adds a term, and Hush takes it off again if it was not read, so that WasSaid no longer finds it.
 */
#include "level/rooms/desk_talk.h"

#include <algorithm>

#include "hotel/comments/bark_bubble.h"
#include "hotel/comments/bark_controller.h"
#include "hotel/people/character.h"

namespace Corvane {

void DeskTalk::Say(const std::string& term, const Character& who, bool isAnswer) {
  if (IsHeard()) words->Hide();
  said.emplace_back(term);
  BarkController* barks = BarkController::Instance();
  if (!barks || !who.bubblePin) return;
  words = barks->PlayFor(readingTime, *who.bubblePin, term);
  words->comesAtOnce = isAnswer;
}

// By now somebody else may speak in the same bubble.
bool DeskTalk::IsHeard() const { return words && words->ActiveAndEnabled() && words->Term() == said.back(); }

bool DeskTalk::IsSeen() const { return IsHeard() && words->IsSeen(); }

bool DeskTalk::WasSaid(const char* term) const {
  return std::ranges::any_of(said, [term](const std::string& one) { return one.starts_with(term); });
}

// IsHeard() has to be asked first: only then is said.back() sure to exist. Emptying words makes it
// false at once.
void DeskTalk::Hush(std::initializer_list<const char*> terms) {
  const auto wasLast = [this](const char* term) { return said.back().starts_with(term); };
  if (!IsHeard() || std::ranges::none_of(terms, wasLast)) return;
  if (!words->IsRead()) said.pop_back();
  std::exchange(words, nullptr)->HideSoon();
}

}  // namespace Corvane

#pragma once

#include <string>
#include <vector>

#include "engine/describe/operation.h"
#include "engine/input/pointer.h"
#include "engine/scene/at_work.h"
#include "engine/scene/component.h"
#include "engine/tree/task.h"
#include "hotel/places/scene_position.h"
#include "level/staff/servant_role.h"

namespace Corvane {

class Character;
class Guest;
class Servant;
struct ItemType;
struct Level_Reset;
struct Level_Started;

/// Something in a level that the player taps to send a servant there: a desk, a station, a thing that lies about.
///
/// A tap puts it into the queue of the role that serves it. The servant asks `CanStart`; when that allows it, `OnStart`
/// and then, every frame while it is running, `OnUpdate` follow. `OnEnd` always comes last, also after a refusal.
class Interactable : public engine::Component, public engine::PointerDownHandler, public IStandPoint {
 public:
  /// Why something cannot be done: the key of what is missing, and over whose head that is shown.
  struct HintParams {
    std::string Hint;
    engine::Ref<Corvane::Character> Character;
  };
  using HintList = std::vector<HintParams>;

  struct CanStartResult {
    bool IsReadyToStart = false;
    std::string Hint;
    engine::Ref<Character> HintCharacter;
    bool IsUpToHands = false;  ///< Refused for what the servant carries, which only another tap can change.
  };

  static void Describe(engine::Type<Interactable>& type);

  /// The first one at work that is of that kind and that the condition holds for, or null.
  template <class Kind, class Condition>
  static Interactable* First(const Condition& condition) {
    return engine::AtWork<Interactable>::First([&](Interactable& one) {
      const auto* kind = dynamic_cast<const Kind*>(&one);
      return kind && condition(*kind);
    });
  }

  /// The hints of the last refusal. Whoever fills it shows or reads them before anything else is asked.
  static HintList HintBuffer;
  /// At that place, or over whoever is concerned.
  static void PingHintBuffer(engine::SceneObject* place = nullptr);

  /// What a tap does.
  void Invoke();
  /// With what the servant carries just now, which only another task can change.
  bool WouldBeInVain(Servant& servant) { return CanStart(&servant, nullptr).IsUpToHands; }
  /// The servant has nothing else to do first, and nothing in hand for this.
  bool IsInVain();
  /// Shows right there what is missing, since nobody walks there.
  void Refuse(Servant& servant);
  /// How often it was tapped since the last tap on anything else, as far as that is still to be done.
  int TimesAsked() const;
  double SecondsSinceTap() const;
  /// Tells the event to everyone who waits for it by that name; for content.
  void FireEvent(const std::string& id);

  /// `hints`, if given, is emptied first and then holds the reasons of a refusal.
  virtual CanStartResult CanStart(Servant* servant, HintList* hints);
  virtual void OnStart(Servant&) {}
  virtual engine::TaskStatus OnUpdate(Servant&) { return engine::TaskStatus::Success; }
  virtual void OnEnd(Servant* servant, engine::TaskStatus status);
  /// A tap where nobody of the staff is needed.
  virtual void OnTappedAlone() {}
  /// It takes no time, so the servant does not begin to work.
  virtual bool IsInstant() const { return true; }
  /// Somebody is on the way there, and the servant waits for them.
  virtual bool IsExpecting() const { return false; }
  /// What is to be had there is still being made, so that other tasks come first.
  virtual bool ComesLater() const { return false; }
  /// It will never become possible, so the servant does not wait for that.
  virtual bool IsTakenBack() const { return false; }
  /// A second tap asks for nothing more.
  virtual bool IsDoneOnce() const { return false; }
  /// One sees there what somebody wants to have brought.
  virtual bool HasWish() const { return false; }
  virtual void Reset() {}
  /// At the party after the goal the staff need not come: the guest has what it waits for here as soon as it is tapped.
  /// False where that can't be.
  virtual bool ServeAtOnce(Guest&) { return false; }

  engine::SceneObject* StandPoint() const override { return targetPosition.Get(); }
  const std::string& OperatingAnimation() const { return operatingAnimation; }
  /// Where markers, hints and bubbles belong.
  engine::SceneObject& MarkerPoint() const { return markerTransform ? *markerTransform : Object(); }

  void OnPointerDown(engine::PointerEvent&) override { Invoke(); }
  void OnActivate() override;
  void OnStart() override;
  void OnDeactivate() override;

  bool isQueued = false;  ///< A tap was accepted and its task has not ended yet.
  ServantRole servantRole = ServantRole::Bellboy;
  engine::Ref<engine::SceneObject> markerTransform;

 protected:
  static CanStartResult Ready() { return {true, {}, {}}; }
  static CanStartResult Refused(std::string hint = {}, Character* character = nullptr);
  static void AddHintToBuffer(const std::string& hint, Character* character, HintList* hints);
  /// Empties the list, puts the result's hint into it and returns the result.
  static CanStartResult WithHint(CanStartResult result, HintList* hints);
  /// Refuses for want of these: the first one appears over the servant, of the others only the places flash.
  static CanStartResult Lacking(const std::vector<ItemType>& things, Servant* servant, HintList* hints);
  /// Ready when the servant can take such a thing along, also in place of one that nobody wants. Without a kind only a
  /// free hand will do.
  static CanStartResult WithFreeHand(const ItemType& thing, Servant* servant, HintList* hints);

 private:
  void OnLevelReset(const Level_Reset&) { Reset(); }
  /// Whatever was tapped while the goals still flew to their places counts now.
  void OnLevelStarted(const Level_Started&);

  engine::Ref<engine::SceneObject> targetPosition;
  std::string operatingAnimation = "job";
  double tappedAt = -1;
};

}  // namespace Corvane

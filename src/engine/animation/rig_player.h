#pragma once

#include <deque>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/animations.h"
#include "engine/animation/rig.h"
#include "engine/describe/operation.h"
#include "engine/scene/component.h"

namespace engine {

struct Ink;
class Painter;
class Target;

/// A clip on one track of a rig. It may be changed as long as it plays.
class RigEntry {
 public:
  const Rig::Clip* clip = nullptr;  ///< None lets the bones go back.
  bool loop = false;
  float timeScale = 1;
  float delay = 0;  ///< Seconds that are still to pass before it begins.
  float end = 0;    ///< When it begins anew or is over; after the clip's length it rests on its last moment.
  float mix = 0;    ///< Seconds in which it takes over.

  float Time() const { return time; }
  /// For one that has not begun yet: where in the clip it does.
  void BeginAt(float seconds) { time = called = seconds; }
  bool Over() const { return !loop && time >= end; }

 private:
  friend class RigPlayer;
  float time = 0;
  float after = 0;    ///< Seconds from the beginning of the one before it; 0 waits for that one's end.
  float age = 0;      ///< Seconds since it began.
  float called = -1;  ///< Up to where its events have been told.
  bool begun = false;
};

/// Brings a rig to life, in the world together with a `RigRenderer`, in the interface with a `RigGraphic`. Clips play
/// on tracks; what a higher one moves wins over the lower ones. It works without being drawn, and on inactive objects
/// only time stands still. Disabled, it stays as it is.
class RigPlayer : public Component, public Animated {
 public:
  static void Describe(Type<RigPlayer>& type);

  /// Its bones, skins and clips with their durations.
  const Rig* Data() const { return rig; }
  void SetRig(const Rig* value);

  // Clips: an unknown one throws, and nothing changes

  using Entry = std::shared_ptr<RigEntry>;
  Entry Play(size_t track, std::string_view clip, bool loop);
  /// Plays it after what is on the track now: `delay` seconds after that has begun or, with 0, when it is over.
  Entry Queue(size_t track, std::string_view clip, bool loop, float delay = 0);
  /// Plays it on the lowest track, then the one that the rig began with.
  void PlayOnce(const std::string& clip);
  /// Goes back to the clip that the rig began with.
  void Rest();
  /// Plays it for ever over whatever the lowest track does; without a name that ends.
  void PlayOver(const std::string& clip);
  /// Plays it once over all of that; without a name that ends.
  void Gesture(const std::string& clip);
  /// Takes the track's clip away within `mix` seconds.
  Entry Empty(size_t track, float mix);
  /// What is on the track, or none.
  Entry Current(size_t track) const;

  // Looks

  /// Puts on a skin, or several of which the later ones win where they say the same.
  void SetSkin(const std::string& name) { SetSkins({{name}}); }
  const std::string& Skin() const { return skin; }
  void SetSkins(std::span<const std::string_view> names);
  /// The slot of that name, or -1.
  int FindSlot(std::string_view name) const;
  void SetSlotColor(int slot, const Color& color);
  /// Shows a picture in the slot, whatever its skin has there, until it is given none.
  void SetSlotSprite(int slot, const Sprite* sprite, const Joint& place = {});
  /// The picture in the slot just now; null when it is empty.
  const Sprite* Shows(std::string_view slot) const;
  /// Slots get back their own colours and pictures.
  void ResetSlots();

  // Moments

  /// Moves on by that time, also when its turn has not come.
  void Advance(float seconds);
  /// Where a bone is in the object's own space; the root's place for unknown ones.
  const Affine& Bone(std::string_view name) const;
  /// How the skin's build has a bone before any clip moves it; as it is drawn for unknown ones.
  Joint Built(std::string_view name) const;
  /// All that it shows, in the object's own space.
  Rect Area() const;
  void Draw(Painter& painter, const Affine& place, const Ink& ink) const;

  float speed = 1;
  bool unscaled = false;        ///< Goes on while the game is paused.
  Signal<std::string> onEvent;  ///< A clip came past one of its events.

  void OnActivate() override;
  void OnDeactivate() override { CeaseToMove(); }
  void Animate() override;

 private:
  struct Track {
    Entry now, before;  ///< The one before goes on until the present one begins.
    std::deque<Entry> queue;

    const RigEntry* Shown() const { return now && now->begun ? now.get() : before.get(); }
  };
  /// How a bone stands, and what is left of the way it stood when another clip took over.
  struct Pose {
    Joint joint, offset;
    float left = 0, mix = 0;
    bool takenOver = false;
    Vec2 hungAt;  ///< Where a loose one's joint was in the world.
    float sway = 0, swaying = 0;
  };
  struct Slot {
    std::string_view shows, wanted;
    const engine::Sprite* sprite = nullptr;
    const engine::Sprite* own = nullptr;  ///< Put on at run time.
    Joint ownPlace;
    Color color;

    const Sprite* Shown() const { return own ? own : sprite; }
  };

  bool Prepare();
  Entry MakeEntry(std::string_view clip, bool loop) const;
  /// The entry takes the place of the present one, which is still seen until the new one begins.
  void Put(size_t track, Entry entry);
  void AdvanceTrack(size_t index, float seconds);
  void Begin(Track& track);
  bool Step(RigEntry& entry, float seconds);
  void TakeOver(const RigEntry* entry, float mix);
  void UpdatePoses(float seconds);
  void Sway(size_t bone, float seconds);
  void FindSprite(size_t slot);
  template <class Visit>
  void EachPicture(const Visit& visit) const;
  void DrawParts(Painter& painter, const Affine& place, const Ink& ink) const;
  void DrawFaded(Painter& painter, const Affine& place, const Ink& ink) const;

  const Rig* rig = nullptr;
  std::string skin;   ///< The names of those that it wears.
  std::string build;  ///< Takes the place of that of any skin.
  std::string first;  ///< The clip that it begins with.
  std::vector<Track> tracks;
  std::vector<Pose> poses;
  std::vector<Joint> rest;    ///< The bones as the skin's build has them.
  std::vector<Joint> wanted;  ///< What the clips ask of the bones.
  std::vector<Affine> bones;  ///< In the object's space.
  std::vector<Slot> slots;
  Rig::Words words;                       ///< Of all skins that it wears.
  mutable std::shared_ptr<Target> faded;  ///< Its picture while it is seen through.
  bool posed = false;                     ///< It has been seen in a pose that the next clip is to begin from.
};

}  // namespace engine

#pragma once

#include <string>
#include <vector>

#include "engine/animation/object_field.h"
#include "engine/describe/operation.h"
#include "engine/describe/value.h"
#include "engine/time/easing.h"

namespace engine {

/// What a track of a clip changes: a described field of a component, or something that every object has.
struct TrackTarget {
  std::string text;  ///< As it is written: "Body/Arm:SpriteRenderer.color"
  std::string path;  ///< The object, seen from the one that plays the clip.
  const Field* field = nullptr;
  const ObjectField* objectField = nullptr;
};

/// One value that changes while a clip plays. Numbers, points and colours go from key to key; others jump.
struct Track {
  struct Key {
    float time = 0;
    Value value;
    Easing easing = Easing::InOutSine;  ///< Of the way to this key.
  };

  TrackTarget target;
  bool flows = false;     ///< There are values between two keys.
  std::vector<Key> keys;  ///< By time, never empty.

  /// The last key that has come by then, or the first one.
  size_t KeyAt(float time) const;
  Value At(float time) const;
};

/// A short animation of an object and what is below it: tracks, and calls at certain times.
///
///     <Clip name="appear" length="0.4">
///       <track of="scale" keys="0: 0; 0.25 out-back: 1"/>
///       <track of="Glow:Image.color" keys="0: #ffffff00; 0.4: #ffffff"/>
///       <event time="0.4" call="GuestBubble.BubbleBecomeServable"/>
///     </Clip>
///
/// Of an object itself a track changes its position, x, y, rotation, scale, active or, within its parent's rectangle,
/// anchored. A word after a key's time says how the way there is eased.
class Clip : public Described, public ReadsItself {
 public:
  struct Event {
    static void Describe(Type<Event>& type);
    float time = 0;
    Operation call;
  };

  static void Describe(Type<Clip>& type);
  void Read(const ContentPlace& place) override;

  static constexpr float ShortestLoop = 0.01f;
  std::string name;
  float length = 0;  ///< Without one in the content, the time of the last key or event.
  bool loop = false;
  std::vector<Track> tracks;
  std::vector<Event> events;  ///< By time.

 private:
  void ReadTrack(const ContentPlace& place);
};

}  // namespace engine

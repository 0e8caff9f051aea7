#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/curve.h"
#include "engine/base/math.h"
#include "engine/describe/assets.h"

namespace engine {

class Sprite;

/// How a bone stands within the one that it hangs on, or how far it has moved from there.
struct Joint {
  static void Describe(Type<Joint>& type);
  Affine Place() const { return Affine::Of(at, turn, scale); }

  Vec2 at;
  float turn = 0;
  Vec2 scale{1, 1};
};

/// A cut-out figure: pictures on bones, clips that move them, and skins that say what the pictures look like.
///
///     <rig>
///       <bone name="hips" at="0 54"/>
///       <bone name="head" on="hips" at="0 92"/>
///       <slot name="head" bone="head" sprite="people/head-{skin}"/>
///       <slot name="eyes" bone="head" at="1 40" sprite="people/eyes-{}[-{eyes}]" shows="open"/>
///       <build name="tall"><bone name="hips" at="0 64"/></build>
///       <skin name="anna" skin="tan" eyes="lashes" build="tall"/>
///       <clip name="nod" length="0.6">
///         <move bone="head" turn="0 0  0.3 -8  0.6 0"/> <show slot="eyes" keys="0 open  0.3 closed"/>
///         <event time="0.3" name="nodded"/>
///       </clip>
///     </rig>
///
/// Slots are drawn in their order. In a sprite's name, {} is what the slot shows just then (a lone dot is nothing),
/// other brackets hold words that the skin gives; where a word is missing, or there is no such sprite, the slot is
/// empty. What stands in [] is left out where no sprite is called so. A skin's `build` is the only word with a meaning
/// of its own: it has other joints. A clip that is `like` another begins with all that the other does. Curves are
/// written as times and values: x, y and turn are added to the bone's own place, and width and height multiply it.
class Rig : public Asset, public ReadsItself {
 public:
  struct Bone : Joint {
    static void Describe(Type<Bone>& type);
    std::string name, on;
    int parent = -1;  ///< It stands before this one in the list.
    /// Degrees that it hangs back when its joint moves by 100 a second, as hair and skirts do.
    float loose = 0;
  };
  struct Slot : Joint {
    static void Describe(Type<Slot>& type);
    std::string name, bone, sprite, shows;
    size_t boneIndex = 0;
  };
  /// What stands in for the words in the names of sprites.
  using Words = std::map<std::string, std::string, std::less<>>;
  struct Build {
    std::string name;
    std::vector<std::pair<size_t, Joint>> joints;  ///< Of the bones that stand otherwise.
  };
  struct Skin {
    std::string name;
    Words words;
  };
  enum class Way { X, Y, Turn, Width, Height };
  struct Move {
    size_t bone = 0;
    Way way = Way::X;
    Curve curve;
  };
  struct Show {
    size_t slot = 0;
    std::vector<std::pair<float, std::string>> keys;  ///< By time, never empty.
  };
  struct Event {
    static void Describe(Type<Event>& type);
    float time = 0;
    std::string name;
  };
  struct Clip {
    static void Describe(Type<Clip>& type);
    std::string name, like;
    float length = 0;
    bool loop = false;
    float mix = 0.15f;  ///< Seconds in which it takes over from what was there before.
    std::vector<Move> moves;
    std::vector<Show> shows;
    std::vector<Event> events;
  };

  void Read(const ContentPlace& place) override;

  /// Null when there is none of that name.
  const Clip* FindClip(std::string_view name) const;
  const Skin* FindSkin(std::string_view name) const;
  const Build* FindBuild(std::string_view name) const;
  /// The length of a clip; throws when there is none of that name.
  float Duration(std::string_view clip) const;

  std::vector<Bone> bones;
  std::vector<Slot> slots;  ///< From the back to the front.
  std::vector<Build> builds;
  std::vector<Skin> skins;
  std::vector<Clip> clips;

 private:
  void ReadBone(const ContentPlace& place);
  void ReadSlot(const ContentPlace& place);
  void ReadBuild(const ContentPlace& place);
  void ReadSkin(const ContentPlace& place);
  void ReadClip(const ContentPlace& place);
  void ReadMoves(Clip& clip, const ContentPlace& place) const;
  void ReadShow(Clip& clip, const ContentPlace& place) const;
};

}  // namespace engine

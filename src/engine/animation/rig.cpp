/*
 * Reads a rig from its content and finds its parts by name. Read hands each child element to the
 * method for its kind, in document order. Names of bones and slots are turned into indices right
 * away, so what is referred to has to stand earlier; an unknown name is reported and falls back to
 * index 0. The rig's own lists are only appended to here, which keeps those indices valid.
 */
#include "engine/animation/rig.h"

#include <algorithm>
#include <stdexcept>

#include "engine/animation/clip.h"

namespace engine {

static constexpr std::pair<const char*, Rig::Way> ways[] = {{"x", Rig::Way::X},
                                                            {"y", Rig::Way::Y},
                                                            {"turn", Rig::Way::Turn},
                                                            {"width", Rig::Way::Width},
                                                            {"height", Rig::Way::Height}};

void Joint::Describe(Type<Joint>& type) {
  type.Field("at", &Joint::at).Field("turn", &Joint::turn).Field("scale", &Joint::scale);
}

void Rig::Bone::Describe(Type<Bone>& type) {
  type.Base<Joint>().Field("name", &Bone::name).Field("on", &Bone::on).Field("loose", &Bone::loose);
}

void Rig::Slot::Describe(Type<Slot>& type) {
  type.Base<Joint>()
      .Field("name", &Slot::name)
      .Field("bone", &Slot::bone)
      .Field("sprite", &Slot::sprite)
      .Field("shows", &Slot::shows);
}

void Rig::Event::Describe(Type<Event>& type) { type.Field("time", &Event::time).Field("name", &Event::name); }

void Rig::Clip::Describe(Type<Clip>& type) {
  type.Field("name", &Clip::name)
      .Field("like", &Clip::like)
      .Field("length", &Clip::length)
      .Field("loop", &Clip::loop)
      .Field("mix", &Clip::mix);
}

// Of two with the same name the first one counts.
template <class List>
static auto* FindNamed(List& list, std::string_view name) {
  auto found = std::ranges::find_if(list, [&](const auto& one) { return one.name == name; });
  return found == list.end() ? nullptr : &*found;
}

/// The place of what `name` names in the list; an error, and 0, when nothing there is called so.
template <class List>
static size_t IndexOf(const List& list, std::string_view name, const ContentPlace& place) {
  if (const auto* found = FindNamed(list, name)) return size_t(found - list.data());
  place.Error("\"{}\" is not known here", name);
  return 0;
}

void Rig::Read(const ContentPlace& place) {
  static constexpr std::pair<std::string_view, void (Rig::*)(const ContentPlace&)> parts[] = {
      {"bone", &Rig::ReadBone},
      {"slot", &Rig::ReadSlot},
      {"build", &Rig::ReadBuild},
      {"skin", &Rig::ReadSkin},
      {"clip", &Rig::ReadClip}};
  // The root comes first, so index 0 is a bone even when nothing else has been read, and bones
  // without `on` have something to hang on.
  bones.emplace_back().name = "root";
  for (pugi::xml_node node : place.node.children()) {
    if (node.type() != pugi::node_element) continue;
    const auto* part =
        std::ranges::find(parts, std::string_view(node.name()), [](const auto& one) { return one.first; });
    if (part != std::end(parts))
      (this->*part->second)(place.At(node));
    else
      place.At(node).Error("a rig is made of bones, slots, builds, skins and clips");
  }
}

void Rig::ReadBone(const ContentPlace& place) {
  Bone bone;
  ReadItem(bone, place);
  // The bone itself is not in the list yet, so its parent has a smaller index and can be placed
  // before it in a single pass. With the root at 0, hips without `on` get parent 0, and a head on
  // these hips gets 1.
  bone.parent = bone.on.empty() ? 0 : int(IndexOf(bones, bone.on, place));
  bones.push_back(std::move(bone));
}

void Rig::ReadSlot(const ContentPlace& place) {
  Slot slot;
  ReadItem(slot, place);
  slot.boneIndex = slot.bone.empty() ? 0 : IndexOf(bones, slot.bone, place);
  slots.push_back(std::move(slot));
}

void Rig::ReadBuild(const ContentPlace& place) {
  Build& build = builds.emplace_back();
  build.name = place.node.attribute("name").value();
  for (pugi::xml_node node : place.node.children("bone")) {
    const size_t index = IndexOf(bones, node.attribute("name").value(), place.At(node));
    // Starting from a copy keeps whatever the build leaves unsaid. Only the Joint part goes into
    // the list afterwards, so a build cannot change what a bone hangs on or how loose it is.
    Bone bone = bones[index];
    ReadItem(bone, place.At(node));
    build.joints.emplace_back(index, bone);
  }
}

void Rig::ReadSkin(const ContentPlace& place) {
  Skin& skin = skins.emplace_back();
  for (pugi::xml_attribute attribute : place.node.attributes()) {
    if (std::string_view(attribute.name()) == "name")
      skin.name = attribute.value();
    else
      skin.words[attribute.name()] = attribute.value();
  }
}

void Rig::ReadClip(const ContentPlace& place) {
  Clip clip;
  // Everything is copied before this clip's own attributes are read, so those replace the copied
  // ones and the rest stays, moves and events included. Only clips that stand earlier are found.
  if (pugi::xml_attribute like = place.node.attribute("like"))
    if (const Clip* other = FindClip(like.value())) clip = *other;
  ReadAttributes(&clip, TypeOf<Clip>(), place);
  // The index is not needed; the call is there to report a name that the lookup above did not
  // find.
  if (!clip.like.empty()) IndexOf(clips, clip.like, place);
  for (pugi::xml_node node : place.node.children()) {
    // Text and comments have no name, so they match none of the first three cases, and the last
    // one passes over them without an error.
    std::string_view is = node.name();
    if (is == "move")
      ReadMoves(clip, place.At(node));
    else if (is == "show")
      ReadShow(clip, place.At(node));
    else if (is == "event")
      ReadItem(clip.events.emplace_back(), place.At(node));
    else if (node.type() == pugi::node_element)
      place.At(node).Error("a clip holds <move>, <show> and <event>");
  }
  // This comes after the copy, so a clip that is like another needs no length of its own.
  if (clip.length < engine::Clip::ShortestLoop) {
    place.Error("a clip needs a length of at least {} seconds", engine::Clip::ShortestLoop);
    clip.length = engine::Clip::ShortestLoop;
  }
  clips.push_back(std::move(clip));
}

void Rig::ReadMoves(Clip& clip, const ContentPlace& place) const {
  size_t bone = IndexOf(bones, place.node.attribute("bone").value(), place);
  for (pugi::xml_attribute attribute : place.node.attributes()) {
    std::string_view is = attribute.name();
    if (is == "bone") continue;
    const auto* way = std::ranges::find(ways, is, [](const auto& one) { return std::string_view(one.first); });
    std::vector<Vec2> points;
    if (way == std::end(ways))
      place.Error("a bone moves by x, y, turn, width and height, not by \"{}\"", is);
    else if (!ReadPoints(points, attribute.value()))
      place.Error("expected pairs of time and value, found \"{}\"", attribute.value());
    else {
      // What the clip has taken over from another one makes room.
      std::erase_if(clip.moves, [&](const Move& one) { return one.bone == bone && one.way == way->second; });
      // `loop` was read with the attributes, before the children, and decides whether the two ends
      // of the curve share one slope.
      clip.moves.push_back({bone, way->second, Curve::Through(points, clip.loop)});
    }
  }
}

void Rig::ReadShow(Clip& clip, const ContentPlace& place) const {
  Show show{IndexOf(slots, place.node.attribute("slot").value(), place), {}};
  if (slots.empty()) return;  // Nor is there a first one in its place.
  std::vector<std::string_view> words = engine::Words(place.node.attribute("keys").value());
  if (words.empty() || words.size() % 2) return place.Error("expected keys such as \"0 open  0.5 closed\"");
  for (size_t i = 0; i < words.size(); i += 2) {
    // Each pair of words is a time and what to show: `0 open  0.5 closed` gives (0, open) and
    // (0.5, closed). The time is put in as 0 and then read in place.
    auto& [time, shown] = show.keys.emplace_back(0.0f, words[i + 1]);
    ReadValue(time, words[i], place);
  }
  // A clip's own keys for a slot replace the copied ones altogether instead of being mixed with
  // them.
  std::erase_if(clip.shows, [&](const Show& one) { return one.slot == show.slot; });
  clip.shows.push_back(std::move(show));
}

const Rig::Clip* Rig::FindClip(std::string_view name) const { return FindNamed(clips, name); }
const Rig::Skin* Rig::FindSkin(std::string_view name) const { return FindNamed(skins, name); }
const Rig::Build* Rig::FindBuild(std::string_view name) const { return FindNamed(builds, name); }

float Rig::Duration(std::string_view name) const {
  if (const Clip* clip = FindClip(name)) return clip->length;
  throw std::runtime_error(fmt::format("the rig {} has no clip \"{}\"", Path(), name));
}

}  // namespace engine

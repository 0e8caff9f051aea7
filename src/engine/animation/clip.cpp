/*
 * Reads clips from XML and works out the value of a track at a moment. Clip::Read gathers tracks
 * and events and settles the length; ReadTrack resolves the target with a TargetReader, which then
 * reads the value of each key in the type of that target. KeyAt and At depend on what the reading
 * ensures: a track has at least one key, and its keys are sorted by time.
 */
#include "engine/animation/clip.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/describe/assets.h"
#include "engine/describe/bound_field.h"
#include "engine/scene/template.h"

namespace engine {

// Gives the last key at or before the time, or the first when the time is earlier still: with keys
// at 0 and 0.2, a time of 0.1 gives 0 and 0.2 gives 1.
size_t Track::KeyAt(float time) const {
  auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
  return next == keys.begin() ? 0 : size_t(next - keys.begin()) - 1;
}

Value Track::At(float time) const {
  size_t index = KeyAt(time);
  const Key& key = keys[index];
  if (!flows || index + 1 == keys.size() || time <= key.time) return key.value;
  const Key& next = keys[index + 1];
  // The easing is that of the key ahead. The divisor is above 0, because KeyAt picks the last of
  // several keys with the same time.
  return Between(key.value, next.value, Ease(next.easing, (time - key.time) / (next.time - key.time)));
}

namespace {

/// Finds what "Body/Arm:SpriteRenderer.color" means, and reads values of its type.
class TargetReader {
 public:
  explicit TargetReader(const ContentPlace& place) : place(place) {}

  bool Find(TrackTarget& target) {
    size_t colon = target.text.rfind(':');
    if (colon != std::string::npos) target.path = target.text.substr(0, colon);
    // Without a colon, npos + 1 wraps to 0, so the whole text is the name and the path stays
    // empty.
    std::string name = target.text.substr(colon + 1);
    if (size_t dot = name.find('.'); dot != std::string::npos)
      return FindField(target, name.substr(0, dot), name.substr(dot + 1));
    objectField = target.objectField = ObjectField::Find(name);
    if (!objectField) place.Error("\"{}\": an object has {}, or name Class.field", target.text, ObjectField::Names());
    return objectField;
  }

  Value Read(std::string_view text) const {
    return objectField ? objectField->read(text, place) : field.Read(text, place);
  }

 private:
  /// Values are read with the help of a component that no one else sees.
  bool FindField(TrackTarget& target, const std::string& className, const std::string& fieldName) {
    if (!Types::Get().Find(className))
      return place.Error("\"{}\": there is no class {}", target.text, className), false;
    auto helper = std::make_shared<Template>();
    ContentFile file("the component of a track", "<object><" + className + "/></object>");
    helper->Read({file, file.Root(), nullptr});
    for (const auto& component : helper->Root().Components()) {
      if (component->Description().name != className) continue;
      field = BoundField(*component, fieldName);
      if (!field) place.Error("\"{}\": {} has {}", target.text, className, component->Description().FieldNames());
    }
    // References are filled in when the whole file has been read.
    place.file.Later([helper] {});
    // The target keeps only what describes the field; BoundClip uses it to find the component in
    // the real object.
    target.field = field.What();
    return bool(field);
  }

  ContentPlace place;
  BoundField field;
  const ObjectField* objectField = nullptr;
};

// Cuts off the text before the divider and returns it: "0: 1; 0.2: 1.5" at ';' gives "0: 1".
// Without a divider everything is taken, which ends the loop in ReadTrack.
std::string_view Part(std::string_view& text, char divider) {
  size_t end = std::min(text.find(divider), text.size());
  std::string_view part = text.substr(0, end);
  text.remove_prefix(std::min(end + 1, text.size()));
  return Trimmed(part);
}

}  // namespace

void Clip::Describe(Type<Clip>& type) {
  type.Field("name", &Clip::name).Field("length", &Clip::length).Field("loop", &Clip::loop);
}

void Clip::Event::Describe(Type<Event>& type) { type.Field("time", &Event::time).Field("call", &Event::call); }

void Clip::Read(const ContentPlace& place) {
  ReadAttributes(this, TypeOf<Clip>(), place);
  for (pugi::xml_node node : place.node.children()) {
    std::string_view is = node.name();
    if (is == "track")
      ReadTrack(place.At(node));
    else if (is == "event")
      ReadItem(events.emplace_back(), place.At(node));
    else if (node.type() == pugi::node_element)
      place.At(node).Error("a clip holds <track> and <event>");
  }
  // Events at the same time keep their order in the file, and are called in it.
  std::ranges::stable_sort(events, {}, &Event::time);
  // Without a length of its own the clip lasts until its latest key or event: keys up to 0.3 and
  // an event at 0.5 make 0.5.
  if (length <= 0) {
    for (const Track& track : tracks) length = std::max(length, track.keys.back().time);
    for (const Event& event : events) length = std::max(length, event.time);
  }
  // CallEvents divides by the length of a looping clip and goes through its rounds one by one, so
  // a shorter clip is played only once.
  if (!loop || length >= ShortestLoop) return;
  loop = false;
  place.Error("a clip that loops needs a length of at least {} seconds", ShortestLoop);
}

void Clip::ReadTrack(const ContentPlace& place) {
  Track track;
  track.target.text = place.node.attribute("of").value();
  TargetReader reader(place);
  if (!reader.Find(track.target)) return;
  std::string_view rest = place.node.attribute("keys").value();
  while (!Trimmed(rest).empty()) {
    std::string_view value = Part(rest, ';'), when = Part(value, ':');
    std::vector<std::string_view> words = Words(when);
    if (words.empty() || words.size() > 2)
      return place.Error("expected keys such as \"0: 1; 0.2 out-back: 1.5\", found \"{}\"", when);
    Track::Key& key = track.keys.emplace_back();
    ReadValue(key.time, words[0], place);
    if (words.size() > 1) ReadValue(key.easing, words[1], place);
    key.value = reader.Read(Trimmed(value));
  }
  if (track.keys.empty()) return place.Error("a track needs keys");
  // KeyAt searches by halves and needs this order. Of two keys with the same time the one written
  // later wins, which makes a sudden jump.
  std::ranges::stable_sort(track.keys, {}, &Track::Key::time);
  track.flows = Flows(track.keys.front().value);
  tracks.push_back(std::move(track));
}

}  // namespace engine

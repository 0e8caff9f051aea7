#include "engine/animation/bound_clip.h"

#include <cmath>
#include <limits>

#include "engine/base/log.h"
#include "engine/scene/component.h"

namespace engine {

/// The component whose class, or a base of it, has the field.
static Component* OwnerOf(const Field& field, const SceneObject& object) {
  for (const auto& component : object.Components())
    for (const auto& known : component->Description().fields)
      if (known.what.get() == &field) return component.get();
  return nullptr;
}

BoundClip::BoundClip(const Clip& clip, SceneObject& root) : clip(clip), root(root) {
  for (const Track& track : clip.tracks) {
    const TrackTarget& wanted = track.target;
    Target target;
    target.track = &track;
    target.object = root.Find(wanted.path);
    if (wanted.field && target.object) target.component = OwnerOf(*wanted.field, *target.object);
    if (target.component) target.field = BoundField(*target.component, wanted.field->Name());
    if (target.Lives())
      targets.push_back(std::move(target));
    else
      Log::Error("{} has no {} for its clip {}", root.Path(), wanted.text, clip.name);
  }
}

Value BoundClip::Target::Get() const {
  const ObjectField* objectField = track->target.objectField;
  return objectField ? objectField->get(*object) : field.Get();
}

void BoundClip::Target::Set(const Value& value) const {
  if (const ObjectField* objectField = track->target.objectField)
    objectField->set(*object, value);
  else
    field.Set(value);
}

void BoundClip::Target::Change(const Value& value) {
  if (!changed) before = Get();
  changed = true;
  Set(value);
}

void BoundClip::Show(float time, float blend) {
  if (clip.loop && clip.length > 0) time = std::fmod(time, clip.length);
  bool active = root.Active();
  for (Target& target : targets) {
    // A clip may switch off its own object.
    if (active && !root.Active()) return;
    if (!target.Lives()) continue;
    const Track& track = *target.track;
    if (track.flows) {
      Value now = track.At(time);
      target.Change(blend < 1 ? Between(target.blendFrom, now, blend) : now);
      continue;
    }
    // Written only when it changes: it may have been set otherwise since.
    size_t key = track.KeyAt(time);
    if (std::exchange(target.key, key) != key) target.Change(track.keys[key].value);
  }
}

void BoundClip::Begin() {
  for (Target& target : targets) {
    target.key = size_t(-1);
    if (target.Lives() && target.track->flows) target.blendFrom = target.Get();
  }
}

void BoundClip::CallEvents(float from, float to, SceneObject& caller, const std::function<bool()>& stopped) const {
  if (clip.events.empty()) return;
  const float length = clip.loop ? clip.length : std::numeric_limits<float>::infinity();
  // Whole rounds are counted, so that none is lost to rounding when a clip plays for hours.
  for (auto round = int64_t(std::max(from, 0.0f) / length); round == 0 || float(round) * length <= to; ++round) {
    const float start = round ? float(round) * length : 0;
    for (const Clip::Event& event : clip.events) {
      const float at = start + event.time;
      if (at <= from || at > to) continue;
      event.call.Invoke(caller);
      if (stopped()) return;
    }
  }
}

void BoundClip::Restore() {
  for (Target& target : targets) {
    if (!std::exchange(target.changed, false) || !target.Lives()) continue;
    // What has just been switched off by its own clip stays off.
    if (target.object == &root && !target.track->flows && !target.component) continue;
    target.Set(target.before);
  }
}

}  // namespace engine

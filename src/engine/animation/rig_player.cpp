/*
 * Plays clips on numbered tracks and turns them into bone places and slot sprites. Advance() first
 * steps the tracks, which tells events and begins waiting entries, then UpdatePoses() writes what
 * the shown entries ask over the rest pose, lower tracks first. A change of clip does not evaluate
 * two clips side by side: the affected bones are marked, and the offset from their last pose fades
 * out. Skins supply the words from which slot sprites are found, and the build that shapes the
 * rest pose. Prepare() fills these arrays on first need, and SetRig() empties them again.
 */
#include "engine/animation/rig_player.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/base/log.h"
#include "engine/draw/sprites.h"
#include "engine/time/clock.h"
#include "engine/time/easing.h"

namespace engine {

void RigPlayer::Describe(Type<RigPlayer>& type) {
  type.Field("rig", &RigPlayer::rig)
      .Field("skin", &RigPlayer::skin)
      .Field("build", &RigPlayer::build)
      .Field("clip", &RigPlayer::first)
      .Field("speed", &RigPlayer::speed)
      .Field("unscaled", &RigPlayer::unscaled)
      .Field("event", &RigPlayer::onEvent)
      .Call("PlayOnce", &RigPlayer::PlayOnce)
      .Call("PlayOver", &RigPlayer::PlayOver)
      .Call("Gesture", &RigPlayer::Gesture)
      .Call("SetSkin", &RigPlayer::SetSkin);
}

void RigPlayer::SetRig(const Rig* value) {
  // The same rig again keeps everything playing.
  if (value == rig) return;
  rig = value;
  // Entries point at clips of the old rig, so they go with it. Empty `poses` are what tells
  // Prepare() to build anew.
  tracks.clear();
  poses.clear();
  slots.clear();
  posed = false;
}

bool RigPlayer::Prepare() {
  if (!rig) return false;
  if (!poses.empty()) return true;
  poses.resize(rig->bones.size());
  bones.resize(rig->bones.size());
  slots.resize(rig->slots.size());
  rest.assign(rig->bones.begin(), rig->bones.end());
  // Has to come before SetSkins(), which looks up sprites by what each slot wants, and that is
  // filled in here.
  UpdatePoses(0);
  // The pose just made was only a preparation, so the first clip takes effect at once instead of
  // blending out of it.
  posed = false;
  SetSkins(engine::Words(skin));
  return true;
}

void RigPlayer::OnActivate() {
  BeginToMove(Turn::Rigs);
  // A track that already has an entry goes on where it was, so activating again does not restart
  // the clip.
  if (!Prepare() || first.empty() || Current(0)) return;
  const Rig::Clip* clip = rig->FindClip(first);
  Play(0, first, clip && clip->loop);
  // Begins the clip and poses the bones now, without waiting for the first Animate().
  Advance(0);
}

void RigPlayer::Animate() {
  const Clock& clock = Clock::Get();
  Advance(unscaled ? clock.RealDelta() : clock.Delta());
}

// Clips

RigPlayer::Entry RigPlayer::MakeEntry(std::string_view name, bool loop) const {
  // Callers make the entry before they touch a track, so a throw from here leaves the tracks as
  // they were.
  if (!rig) throw std::runtime_error(Object().Path() + " has no rig");
  auto entry = std::make_shared<RigEntry>();
  entry->clip = rig->FindClip(name);
  entry->end = rig->Duration(name);
  entry->mix = entry->clip->mix;
  entry->loop = loop;
  return entry;
}

void RigPlayer::Put(size_t index, Entry entry) {
  if (index >= tracks.size()) tracks.resize(index + 1);
  Track& track = tracks[index];
  track.queue.clear();
  // Only an entry that has begun was ever seen. One still waiting is dropped, and the older
  // `before` stays as the one to blend from.
  if (track.now && track.now->begun) track.before = std::move(track.now);
  track.now = std::move(entry);
}

RigPlayer::Entry RigPlayer::Play(size_t track, std::string_view clip, bool loop) {
  Entry entry = MakeEntry(clip, loop);
  // Somewhere in the middle, or all who stand together would breathe and blink as one. What is played over that begins
  // at its beginning.
  constexpr float secondsApart = 0.037f;
  const float own = std::abs(Object().Position().x) * secondsApart;
  // At x = 100 the offset is 3.7 seconds, so a clip of 2 seconds begins at 1.7. An `end` of 0 is
  // left out because fmod() by it gives no number.
  if (loop && track == 0 && own > 0 && entry->end > 0) entry->BeginAt(std::fmod(own, entry->end));
  Put(track, entry);
  return entry;
}

void RigPlayer::PlayOnce(const std::string& clip) {
  Play(0, clip, false);
  // Play() has just filled the track, so this one lands in the queue and waits for the end of the
  // clip.
  if (!first.empty()) Queue(0, first, true);
}

void RigPlayer::Rest() {
  if (!first.empty()) Play(0, first, true);
}

void RigPlayer::PlayOver(const std::string& clip) {
  constexpr float mix = 0.2f;
  if (clip.empty())
    Empty(1, mix);
  else
    Play(1, clip, true);
}

void RigPlayer::Gesture(const std::string& clip) {
  constexpr size_t track = 2;
  if (clip.empty()) return void(Empty(track, 0));
  Play(track, clip, false);
  // An entry without a clip follows the gesture, so that its bones ease back within 0.2 seconds
  // once it is over. It is queued by hand because Queue() needs the name of a clip.
  auto end = std::make_shared<RigEntry>();
  end->mix = 0.2f;
  tracks[track].queue.push_back(end);
}

RigPlayer::Entry RigPlayer::Queue(size_t track, std::string_view clip, bool loop, float delay) {
  Entry entry = MakeEntry(clip, loop);
  // On a busy track the delay counts from the beginning of the entry before it; on a free one it
  // counts down from now.
  if (Current(track)) {
    entry->after = delay;
    tracks[track].queue.push_back(entry);
  } else {
    entry->delay = delay;
    Put(track, entry);
  }
  return entry;
}

RigPlayer::Entry RigPlayer::Empty(size_t track, float mix) {
  auto entry = std::make_shared<RigEntry>();
  entry->mix = mix;
  Put(track, entry);
  return entry;
}

RigPlayer::Entry RigPlayer::Current(size_t track) const { return track < tracks.size() ? tracks[track].now : nullptr; }

void RigPlayer::Advance(float seconds) {
  if (!Prepare()) return;
  // What hears of an event may start clips, also on new tracks.
  for (size_t i = 0; i < tracks.size(); ++i) AdvanceTrack(i, seconds * speed);
  UpdatePoses(seconds * speed);
}

void RigPlayer::AdvanceTrack(size_t index, float seconds) {
  // A copy of the pointer keeps the entry alive while listeners of its events replace it or make
  // `tracks` grow.
  Entry now = tracks[index].now;
  if (!now) return;
  if (!now->begun) {
    // Until the delay has run out the previous entry goes on. The step in which the new one begins
    // does not move its time yet.
    now->delay -= seconds;
    if (now->delay <= 0)
      Begin(tracks[index]);
    else if (Entry before = tracks[index].before)
      Step(*before, seconds);
    return;
  }
  bool ended = Step(*now, seconds);
  // A listener has put something else on the track, and that begins with its own next step.
  if (Current(index) != now) return;
  // Taken only after Step(), since new tracks made by a listener may move the vector's contents.
  Track& track = tracks[index];
  if (track.queue.empty()) {
    // An entry without a clip has done its work once begun, as the fading lives in the poses. A
    // clip stays on the track even after its end.
    if (!now->clip) track.now = nullptr;
    return;
  }
  float after = track.queue.front()->after;
  // With `after` at 1.5 the next one begins in the first step that brings `age` to 1.5 or more,
  // whatever the time scale. With 0 it waits for the end, which for a loop is the next time
  // around.
  if (after > 0 ? now->age < after : !ended) return;
  track.before = std::move(track.now);
  track.now = std::move(track.queue.front());
  track.queue.pop_front();
  Begin(track);
}

// Marks the bones of both entries: those that only the old one moved ease back, those that only
// the new one moves ease in. The old entry can go at once, because the blend needs just the last
// pose.
void RigPlayer::Begin(Track& track) {
  track.now->begun = true;
  TakeOver(track.before.get(), track.now->mix);
  TakeOver(track.now.get(), track.now->mix);
  track.before = nullptr;
}

/// What the entry moves passes smoothly from how it stands now to what comes.
void RigPlayer::TakeOver(const RigEntry* entry, float mix) {
  // Only marks the bones; UpdatePoses() measures the offset. If several entries begin in one step,
  // the last to mark a bone sets its `mix`.
  if (!entry || !entry->clip) return;
  for (const Rig::Move& move : entry->clip->moves) {
    poses[move.bone].takenOver = true;
    poses[move.bone].mix = mix;
  }
}

/// Returns whether it has come to its end, or once around, in this step.
bool RigPlayer::Step(RigEntry& entry, float seconds) {
  entry.age += seconds;
  entry.time += seconds * entry.timeScale;
  // `called` starts at -1, so that an event at time 0 is told as well.
  float from = entry.called, to = entry.time;
  bool ended = to >= entry.end;
  if (entry.loop && ended && entry.end > 0) entry.time = std::fmod(to, entry.end);
  entry.called = entry.time;
  if (!entry.clip) return ended;
  for (const Rig::Event& event : entry.clip->events)
    for (float at = event.time; at <= to; at += entry.end) {
      if (at > from) onEvent.Invoke(Object(), event.name);
      if (!entry.loop || entry.end <= 0) break;
    }
  return ended;
}

// Poses

/// How far `a` is from `b`. What is mirrored or flat in only one of them changes at once, or it would be seen
/// flattened.
static Joint Offset(const Joint& a, const Joint& b) {
  Vec2 scale = a.scale - b.scale;
  if (a.scale.x * b.scale.x <= 0) scale.x = 0;
  if (a.scale.y * b.scale.y <= 0) scale.y = 0;
  return {a.at - b.at, a.turn - b.turn, scale};
}
// With `part` at 1 the bone stands where it did when the offset was taken, with 0 where the clips
// want it. An offset of 20 at a part of 0.5 adds 10.
static Joint Moved(const Joint& joint, const Joint& offset, float part) {
  return {joint.at + offset.at * part, joint.turn + offset.turn * part, joint.scale + offset.scale * part};
}

// Places and turns are added to the rest pose, sizes multiply it. Each way is set from `rest` and
// not from the joint, so a higher track replaces a lower one only in the ways that it moves
// itself.
static void Apply(Joint& joint, const Joint& rest, Rig::Way way, float value) {
  switch (way) {
    case Rig::Way::X:
      joint.at.x = rest.at.x + value;
      break;
    case Rig::Way::Y:
      joint.at.y = rest.at.y + value;
      break;
    case Rig::Way::Turn:
      joint.turn = rest.turn + value;
      break;
    case Rig::Way::Width:
      joint.scale.x = rest.scale.x * value;
      break;
    case Rig::Way::Height:
      joint.scale.y = rest.scale.y * value;
      break;
  }
}

void RigPlayer::UpdatePoses(float seconds) {
  wanted = rest;
  for (size_t i = 0; i < slots.size(); ++i) slots[i].wanted = rig->slots[i].shows;
  for (const Track& track : tracks) {
    const RigEntry* entry = track.Shown();
    if (!entry || !entry->clip) continue;
    for (const Rig::Move& move : entry->clip->moves)
      Apply(wanted[move.bone], rest[move.bone], move.way, move.curve.At(entry->time));
    for (const Rig::Show& show : entry->clip->shows) {
      // Finds the first key later than now; the one before it holds. With keys at 0 and 1.5, a
      // time of 1.2 takes the key at 0. Before the first key, that one already counts. The keys
      // have to be in order of time.
      auto next = std::ranges::upper_bound(show.keys, entry->time, {}, [](const auto& key) { return key.first; });
      slots[show.slot].wanted = next == show.keys.begin() ? next->second : next[-1].second;
    }
  }
  for (size_t i = 0; i < poses.size(); ++i) {
    Pose& pose = poses[i];
    pose.left = std::max(pose.left - seconds, 0.0f);
    // The exchange comes first, so a mark set before the first pose is dropped and not kept for
    // later. `pose.joint` still holds the last pose, including a blend under way, so an
    // interrupted blend goes on from where it stood.
    if (std::exchange(pose.takenOver, false) && posed) {
      pose.offset = Offset(pose.joint, wanted[i]);
      pose.left = pose.mix;
    }
    // A mix of 0 leaves nothing in `left`, so there is no division by it and the change is
    // immediate.
    float part = pose.left > 0 ? Ease(Easing::InOutSine, pose.left / pose.mix) : 0;
    pose.joint = Moved(wanted[i], pose.offset, part);
    int parent = rig->bones[i].parent;
    // Reads the parent's place from this same pass, so parents have to come before their children
    // in the rig.
    bones[i] = parent < 0 ? pose.joint.Place() : bones[size_t(parent)] * pose.joint.Place();
    // Before the children are placed, so that they swing along.
    if (rig->bones[i].loose != 0) Sway(i, seconds);
  }
  posed = true;
  for (size_t i = 0; i < slots.size(); ++i)
    if (slots[i].wanted != slots[i].shows) FindSprite(i);
}

/// What hangs loosely follows late, and swings on for a while.
void RigPlayer::Sway(size_t index, float seconds) {
  constexpr float pull = 180, friction = 8, longestStep = 0.05f, furthest = 14;
  Pose& pose = poses[index];
  const Affine& world = Object().World();
  // Remembered even when nothing swings yet, or the next step would take its speed from an
  // outdated place.
  const Vec2 before = std::exchange(pose.hungAt, world.Point(bones[index].origin));
  if (posed && seconds > 0) {
    const float speed = world.Inverse().Direction(pose.hungAt - before).x / seconds;
    // Moving at 50 units a second with a looseness of 20 aims for -10; at 200 it would be -40 and
    // is held at -14.
    const float back = std::clamp(-speed * rig->bones[index].loose / 100, -furthest, furthest);
    // A damped spring drawn towards `back`. After a long frame it moves on by 0.05 seconds at
    // most, as larger steps could make it overshoot more and more.
    const float step = std::min(seconds, longestStep);
    pose.swaying += ((back - pose.sway) * pull - pose.swaying * friction) * step;
    pose.sway += pose.swaying * step;
  }
  const bool mirrored = bones[index].Determinant() < 0;
  // In a mirrored bone a turn shows the other way round, so its sign is changed to keep the swing
  // trailing the movement.
  bones[index] = bones[index] * Affine::Of({}, mirrored ? -pose.sway : pose.sway, {1, 1});
}

const Affine& RigPlayer::Bone(std::string_view name) const {
  static const Affine nowhere;
  if (bones.empty()) return nowhere;
  auto found = std::ranges::find(rig->bones, name, &Rig::Bone::name);
  // The reference points into `bones`, so it shows later poses too; copy it to keep a moment.
  return bones[found == rig->bones.end() ? 0 : size_t(found - rig->bones.begin())];
}

Joint RigPlayer::Built(std::string_view name) const {
  if (rest.empty()) return {};
  auto found = std::ranges::find(rig->bones, name, &Rig::Bone::name);
  return found == rig->bones.end() ? Joint{} : rest[size_t(found - rig->bones.begin())];
}

// Looks

void RigPlayer::SetSkins(std::span<const std::string_view> names) {
  if (!Prepare()) return;
  words.clear();
  std::string worn;
  for (std::string_view name : names) {
    // The names may be views into `skin` itself, as when Prepare() passes them, so the new text is
    // gathered apart. An unknown skin is logged but stays in it.
    worn.append(worn.empty() ? "" : " ").append(name);
    if (const Rig::Skin* found = rig->FindSkin(name))
      for (const auto& [word, meaning] : found->words) words[word] = meaning;
    else
      Log::Error("the rig {} has no skin \"{}\"", rig->Path(), name);
  }
  // Set after all skins, so it wins over a build that one of them names.
  if (!build.empty()) words["build"] = build;
  skin = std::move(worn);
  // Starts from the rig's own bones, or joints of an earlier build would remain where the new one
  // has none.
  rest.assign(rig->bones.begin(), rig->bones.end());
  if (const auto build = words.find("build"); build != words.end()) {
    if (const Rig::Build* found = rig->FindBuild(build->second))
      for (const auto& [bone, joint] : found->joints) rest[bone] = joint;
    else
      Log::Error("the rig {} has no build \"{}\"", rig->Path(), build->second);
  }
  // The words may have changed although the slots show the same, so each sprite is looked up
  // again.
  for (size_t i = 0; i < slots.size(); ++i) FindSprite(i);
}

/// Fills in what stands in brackets; empty when the skin has no such word.
static std::string SpriteName(std::string_view pattern, std::string_view shows, const Rig::Words& words) {
  std::string name;
  while (true) {
    size_t open = std::min(pattern.find('{'), pattern.size()), close = pattern.find('}', open);
    name += pattern.substr(0, open);
    if (close == std::string_view::npos) return name;
    std::string_view word = pattern.substr(open + 1, close - open - 1);
    auto meaning = words.find(word);
    if (word.empty())
      name += shows == "." ? "" : shows;
    else if (meaning != words.end())
      name += meaning->second;
    else
      return {};
    pattern.remove_prefix(close + 1);
  }
}

// A part in square brackets is optional: "arm[_{}]" with "2" shown tries "arm_2" first, then
// "arm".
static const Sprite* FindSpriteFor(std::string_view pattern, std::string_view shows, const Rig::Words& words) {
  const auto named = [&](std::string_view form) { return Sprites::Get().Find(SpriteName(form, shows, words)); };
  const size_t open = pattern.find('['), close = pattern.find(']');
  if (open == std::string_view::npos || close == std::string_view::npos) return named(pattern);
  const std::string before(pattern.substr(0, open)), after(pattern.substr(close + 1));
  const Sprite* special = named(before + std::string(pattern.substr(open + 1, close - open - 1)) + after);
  return special ? special : named(before + after);
}

void RigPlayer::FindSprite(size_t index) {
  Slot& slot = slots[index];
  // Noted even if no sprite is found, so that UpdatePoses() does not search again at each step.
  slot.shows = slot.wanted;
  slot.sprite = FindSpriteFor(rig->slots[index].sprite, slot.shows, words);
}

int RigPlayer::FindSlot(std::string_view name) const {
  if (!rig) return -1;
  auto found = std::ranges::find(rig->slots, name, &Rig::Slot::name);
  return found == rig->slots.end() ? -1 : int(found - rig->slots.begin());
}

void RigPlayer::SetSlotColor(int slot, const Color& color) {
  // A slot of -1 turns into a huge number here and fails the comparison, so what FindSlot()
  // returns can be passed on unchecked.
  if (Prepare() && size_t(slot) < slots.size()) slots[size_t(slot)].color = color;
}

void RigPlayer::SetSlotSprite(int slot, const Sprite* sprite, const Joint& place) {
  if (!Prepare() || size_t(slot) >= slots.size()) return;
  // Only the pointer is kept, so the sprite has to live until it is replaced or reset.
  slots[size_t(slot)].own = sprite;
  slots[size_t(slot)].ownPlace = place;
}

const Sprite* RigPlayer::Shows(std::string_view name) const {
  size_t index = size_t(FindSlot(name));
  return index < slots.size() ? slots[index].Shown() : nullptr;
}

void RigPlayer::ResetSlots() {
  for (Slot& slot : slots) {
    slot.color = {};
    // `sprite` was kept up to date underneath, so the skin's picture is back without a search.
    slot.own = nullptr;
  }
}

}  // namespace engine

/*
 * Joins a clip to the objects below a root, poses them for a given time and puts them back. The
 * constructor resolves the paths, fields and calls, so a wrong name fails there and not during
 * play. The first Pose keeps each target's look at rest, later ones start from that look, and Rest
 * writes it back and forgets it. Targets stand in the order of the clip's tracks, and calls in the
 * order of its calls, so both are matched by index.
 */
#include "engine/animation/bound_clip.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/authored_reader.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"

namespace engine {
namespace {

// Before the first key its value holds, and after the last key that one's. Linear keys of 10 at 1
// second and 20 at 3 seconds give 12.5 at 1.5, a share of 0.25.
template <class T>
T ValueAt(const std::vector<ClipKey<T>>& keys, float time, const T& withoutKeys) {
  if (keys.empty()) return withoutKeys;
  // This finds the first key later than the time, so of several keys at one time the last counts,
  // and the division below is never by 0. It relies on the keys being sorted.
  const auto next = std::ranges::upper_bound(keys, time, {}, &ClipKey<T>::time);
  if (next == keys.begin()) return next->value;
  const ClipKey<T>& last = *std::prev(next);
  // Sprites can't be blended and hold until the next key. Bools must be named, since they would
  // multiply as numbers.
  if constexpr (!std::is_same_v<T, bool> && requires { last.value* time; }) {
    if (next != keys.end()) {
      return last.value + (next->value - last.value) * Eased(next->ease, (time - last.time) / (next->time - last.time));
    }
  }
  return last.value;
}

}  // namespace

Object& AnimatedObject(Object& root, const std::string& path) {
  Object* object = path.empty() ? &root : root.FindChild(path);
  if (!object) throw Error("there is no " + path + " to animate below " + root.Path());
  return *object;
}

template <class T>
BoundClip::BoundField<T> BoundClip::BindField(const Object& object, const std::string& name,
                                              const std::vector<ClipKey<T>>& keys) {
  // Split at the last dot: the type's name stands before it, the field's after.
  const size_t dot = name.rfind('.');
  for (const auto& component : object.Components()) {
    const Type* type = component->GetType();
    if (!type || dot == name.npos || type->name != name.substr(0, dot)) continue;
    const Field* field = type->FindField(name.substr(dot + 1));
    // The first component of that type decides. If its field is missing or of another type, no
    // later component is tried.
    if (!field || field->type != &TypeFor<T>()) break;
    // The cast gives the start of the whole object, whichever base the pointer refers to. The keys
    // stay in the clip, which BoundClip keeps alive.
    return {component.get(), static_cast<T*>(field->In(dynamic_cast<void*>(component.get()))), &keys};
  }
  throw Error(object.Path() + " has no " + (std::is_same_v<T, bool> ? "bool" : "float") + " field " + name +
              " to animate");
}

template <class T>
void BoundClip::BoundField<T>::Pose(float time) {
  // The value lies inside the component, so it may be touched only while the component is there.
  if (!component) return;
  if (!atRest) atRest = *value;
  *value = ValueAt(*keys, time, *atRest);
}

template <class T>
void BoundClip::BoundField<T>::Rest() {
  // Forgetting the value makes a second Rest do nothing and the next Pose read afresh.
  if (component && atRest) *value = *std::exchange(atRest, {});
}

BoundClip::BoundClip(std::shared_ptr<engine::Clip> bound, Object& root) : clip(std::move(bound)) {
  if (!clip) throw Error("a clip is missing");
  for (const ClipTrack& track : clip->Tracks()) {
    Object& object = AnimatedObject(root, track.target);
    targets.push_back(
        {object, object.Get<CanvasGroup>(), object.Get<Graphic>(), object.Get<Image>(), object.Get<SpriteRenderer>()});
    for (const auto& [name, keys] : track.numbers) numbers.push_back(BindField(object, name, keys));
    for (const auto& [name, keys] : track.flags) flags.push_back(BindField(object, name, keys));
  }
  for (const ClipCall& timed : clip->Calls()) {
    // Operations are looked up from this root, so each player of a shared clip calls its own
    // objects.
    AuthoredReader(&root).Read(TypeFor<SceneEvent<>>(), &calls.emplace_back(), timed.call);
  }
}

void BoundClip::Pose(double time) {
  const float length = clip->Length();
  // A loop of 2 seconds shows 1 at time 5. A looping clip of length 0 takes the other branch, as
  // fmod by 0 gives no number.
  const auto at =
      static_cast<float>(clip->Loops() && length > 0 ? std::fmod(time, length) : std::min<double>(time, length));
  for (std::size_t i = 0; i < targets.size(); ++i) {
    const ClipTrack& track = clip->Tracks()[i];
    Target& target = targets[i];
    if (!target.object) continue;
    if (!target.atRest) target.atRest = target.Read();

    // Starting from rest keeps factors from piling up: a scale of 2 under a key of 1.5 is 3 at
    // each pose, not 3 and then 4.5.
    Look look = *target.atRest;
    if (!track.rotation.empty()) look.rotation = Quat::FromEuler(ValueAt(track.rotation, at, {}));
    look.scale = Scaled(look.scale, ValueAt(track.stretch, at, {1, 1, 1})) * ValueAt(track.scale, at, 1.f);
    // With opacity keys alone, the present color is used and only its alpha replaced, so a color
    // set meanwhile survives.
    look.color = ValueAt(track.color, at, track.opacity.empty() ? look.color : target.Read().color);
    float& opacity = target.group ? look.groupOpacity : look.color.a;
    opacity = ValueAt(track.opacity, at, opacity);
    // The values given here for a track without keys don't reach the object, since Write passes
    // over such properties.
    look.sprite = ValueAt(track.sprite, at, {});
    look.active = ValueAt(track.active, at, true);
    target.Write(track, look, ValueAt(track.offset, at, {}));
  }
  for (auto& number : numbers) number.Pose(at);
  for (auto& flag : flags) flag.Pose(at);
}

void BoundClip::Rest() {
  for (std::size_t i = 0; i < targets.size(); ++i) {
    Target& target = targets[i];
    // An offset of zero makes Write take back the offset last added.
    if (target.object && target.atRest) target.Write(clip->Tracks()[i], *std::exchange(target.atRest, {}), {});
  }
  for (auto& number : numbers) number.Rest();
  for (auto& flag : flags) flag.Rest();
}

void BoundClip::CallBetween(double from, double to) const {
  if (calls.empty() || to < from) return;
  const double length = clip->Length();
  const bool loops = clip->Loops() && length > 0;
  // A call may well destroy or rebind the player that holds this clip.
  std::vector<SceneEvent<>> due;
  // Starts one round early when from falls on a boundary: with length 2 and from 4 the first round
  // starts at 2, so a call at its very end, 2 + 2, is still found.
  for (double start = loops ? std::max(0.0, std::ceil(from / length) - 1) * length : 0; start <= to; start += length) {
    for (std::size_t i = 0; i < calls.size(); ++i) {
      const double time = start + clip->Calls()[i].time;
      // A call exactly at the end of the span is left to the next step, which begins there, so it
      // isn't made twice. A clip that doesn't loop has no such step once it ends, so the rest are
      // made now.
      if (from <= time && (time < to || (!loops && to >= length))) due.push_back(calls[i]);
    }
    // This also ends the loop for a clip of length 0, where start would never move on.
    if (!loops) break;
  }
  for (const SceneEvent<>& call : due) Guarded(clip->Name(), [&] { call.Raise(); });
}

BoundClip::Look BoundClip::Target::Read() const {
  Look look{.rotation = object->LocalRotation(), .scale = object->LocalScale(), .active = object->IsActiveSelf()};
  if (group) look.groupOpacity = group->Opacity();
  if (graphic) look.color = graphic->Color();
  if (image) look.sprite = image->Sprite();
  // Where there is a sprite renderer too, its color and sprite take precedence over those of the
  // graphic and image.
  if (renderer) look.color = renderer->Color(), look.sprite = renderer->Sprite();
  return look;
}

// Writes only properties that have keys. For the offset, an object at 10 whose offset goes from 1
// to 3 moves to 12; the 9 beneath may change in between.
void BoundClip::Target::Write(const ClipTrack& track, const Look& look, Vec3 newOffset) {
  // By the difference, so that the object may be moved meanwhile, as by its anchors.
  if (!track.offset.empty())
    object->SetLocalPosition(object->LocalPosition() + newOffset - std::exchange(offset, newOffset));
  if (!track.rotation.empty()) object->SetLocalRotation(look.rotation);
  if (!track.scale.empty() || !track.stretch.empty()) object->SetLocalScale(look.scale);
  if (!track.opacity.empty() && group) group->SetOpacity(look.groupOpacity);
  // Without a canvas group the opacity is the color's alpha, so opacity keys alone also write the
  // color.
  if (!track.color.empty() || (!track.opacity.empty() && !group)) {
    if (graphic) graphic->SetColor(look.color);
    if (renderer) renderer->SetColor(look.color);
  }
  if (!track.sprite.empty()) {
    if (image) image->SetSprite(look.sprite);
    if (renderer) renderer->SetSprite(look.sprite);
  }
  if (!track.active.empty()) object->SetActive(look.active);
}

}  // namespace engine

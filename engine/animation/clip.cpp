/*
 * Reads clips, checks the order of their keys and calls, and provides the easing curves. Measure
 * runs once a clip is read and settles its length. BoundClip then searches the keys by time, which
 * works only because of that check.
 */
#include "engine/animation/clip.h"

#include <algorithm>

#include "engine/base/errors.h"
#include "engine/draw/sprite.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

// Equal times are allowed, and an empty list ends at 0.
template <class Timed>
float EndOf(const std::vector<Timed>& keys) {
  if (!std::ranges::is_sorted(keys, {}, &Timed::time)) throw Error("keys and calls must stand in order of time");
  return keys.empty() ? 0 : keys.back().time;
}

}  // namespace

// Every curve gives 0 at share 0 and 1 at share 1, so a value meets its keys exactly.
float Eased(Ease ease, float share) {
  const float left = 1 - share;
  switch (ease) {
    case Ease::Smooth:
      return share * share * (3 - 2 * share);
    case Ease::Linear:
      return share;
    case Ease::In:
      return share * share;
    case Ease::Out:
      return 1 - left * left;
    case Ease::Overshoot:
      // Passes 1 when left drops below 1.7 / 2.7, about 0.63: at share 0.8 it gives 1.0464, and
      // then it settles back to 1.
      return 1 - left * left * (2.7f * left - 1.7f);
    case Ease::Jump:
      break;
  }
  // The earlier value holds until the key itself is reached.
  return share < 1 ? 0 : 1;
}

template <class T>
void ClipKey<T>::Describe(TypeOf<ClipKey>& type) {
  type.Field("time", &ClipKey::time).Field("value", &ClipKey::value).Field("ease", &ClipKey::ease);
}

// A new kind of key needs a line in Measure as well, or its order goes unchecked and its end
// doesn't count towards the length.
void ClipTrack::Describe(TypeOf<ClipTrack>& type) {
  type.Field("target", &ClipTrack::target)
      .Field("offset", &ClipTrack::offset)
      .Field("rotation", &ClipTrack::rotation)
      .Field("scale", &ClipTrack::scale)
      .Field("stretch", &ClipTrack::stretch)
      .Field("color", &ClipTrack::color)
      .Field("opacity", &ClipTrack::opacity)
      .Field("sprite", &ClipTrack::sprite)
      .Field("active", &ClipTrack::active)
      .Field("numbers", &ClipTrack::numbers)
      .Field("flags", &ClipTrack::flags);
}

void ClipCall::Describe(TypeOf<ClipCall>& type) {
  type.ShortForm([](ClipCall& timed, const Json& json) {
    if (json.Items().size() != 2) throw Error("a clip's call is written [time, call]");
    // The call is kept as Json, because what it refers to depends on the object that plays the
    // clip.
    timed = {static_cast<float>(json.Items()[0].AsNumber()), json.Items()[1]};
  });
}

void Clip::Measure() {
  float end = EndOf(calls);
  for (const ClipTrack& track : tracks) {
    // EndOf runs over each list even when a length is written, since it checks the order too.
    end = std::max({end, EndOf(track.offset), EndOf(track.rotation), EndOf(track.scale), EndOf(track.stretch),
                    EndOf(track.color), EndOf(track.opacity), EndOf(track.sprite), EndOf(track.active)});
    for (const auto& [field, keys] : track.numbers) end = std::max(end, EndOf(keys));
    for (const auto& [field, keys] : track.flags) end = std::max(end, EndOf(keys));
  }
  // A written length wins even if it is shorter: with 0.5 and keys up to 1, a clip that doesn't
  // loop stops halfway.
  if (length <= 0) length = end;
}

void Clip::Describe(TypeOf<Clip>& type) {
  type.Base<Asset>()
      .Field("length", &Clip::length)
      .Field("loop", &Clip::loop)
      .Field("tracks", &Clip::tracks)
      .Field("calls", &Clip::calls)
      .AfterRead(&Clip::Measure);
}
static const Registered<Clip> registered;

}  // namespace engine

/*
 * Plays one of its bound clips at a time. The ways to play meet in Begin, which makes the clip
 * current, poses its start at once and asks for steps; Advance then moves the time, poses and
 * makes the calls. Stopping only clears isPlaying, and the next Advance declines further steps.
 */
#include "engine/animation/clip_player.h"

#include <algorithm>

#include "engine/animation/animation_step.h"
#include "engine/scene/component_life.h"
#include "engine/types/describe.h"

namespace engine {

void ClipPlayer::SetDefaultClip(const std::shared_ptr<Clip>& value) {
  BoundClip& added = Bound(value);
  // Compares with the old default, so clip must be assigned after this. An idle player showing
  // that default changes to the new one, while a playing clip goes on.
  if (!current || (!isPlaying && current->Clip() == clip)) MakeCurrent(added);
  clip = value;
}

void ClipPlayer::AddClip(const std::shared_ptr<Clip>& added) { Bound(added); }

// Without a default clip this throws, because BoundClip refuses a null one.
void ClipPlayer::Play() { Begin(Bound(clip)); }

void ClipPlayer::Play(std::string_view clipName) {
  // Only clips already bound are searched, and the first of that name is taken.
  const auto named = std::ranges::find(bound, clipName, [](const BoundClip& known) { return known.Clip()->Name(); });
  if (named == bound.end()) throw Error(NameInLog() + " has no clip " + std::string(clipName) + ".");
  Begin(*named);
}

void ClipPlayer::Begin(BoundClip& next) {
  MakeCurrent(next);
  isPlaying = true;
  // An object that is switched on just now may be drawn before the next step: never at the clip's end.
  PoseNow();
  ComponentLife::Want(*this, FrameStep::Advance);
}

void ClipPlayer::MakeCurrent(BoundClip& next) {
  // The clip before puts its objects back; playing the same clip again keeps what it read at rest.
  if (current && current != &next) current->Rest();
  current = &next;
  time = 0;
}

float ClipPlayer::Length() const { return current ? current->Clip()->Length() : 0; }

void ClipPlayer::PoseNow() {
  if (current) current->Pose(time);
}

void ClipPlayer::WhenEnabled() {
  if (playOnEnable) Play();
}

void ClipPlayer::Advance() {
  if (!isPlaying) return ComponentLife::Decline(*this, FrameStep::Advance);
  const double from = time;
  time += AnimationStep(unscaledTime);
  if (!current->Clip()->Loops() && time >= Length()) {
    // Held at the end, so that Time and PoseNow stay there: 1.9 and a step of 0.2 give 2 for a
    // length of 2.
    time = Length();
    // Cleared before the calls, so that one which plays a clip again isn't undone.
    isPlaying = false;
  }
  // Kept apart from the members, so that the calls match the clip and time posed here even if
  // posing changes those.
  BoundClip& played = *current;
  const double to = time;
  played.Pose(to);
  // SetTime may have gone past the end: from 3 with length 2 becomes 2, and the calls at the end
  // are still made.
  played.CallBetween(std::min(from, to), to);
}

void ClipPlayer::BindClips() {
  // The default goes first, so that it becomes current.
  if (clip) SetDefaultClip(clip);
  for (const std::shared_ptr<Clip>& other : otherClips) AddClip(other);
}

BoundClip& ClipPlayer::Bound(const std::shared_ptr<Clip>& wanted) {
  const auto known = std::ranges::find(bound, wanted, &BoundClip::Clip);
  // The deque matters: adding at its end leaves references to its elements valid, and current
  // points to one. A clip already known isn't bound twice.
  return known != bound.end() ? *known : bound.emplace_back(wanted, Owner());
}

void ClipPlayer::Describe(TypeOf<ClipPlayer>& type) {
  type.Base<Component>()
      .Field("clip", &ClipPlayer::clip)
      .Field("otherClips", &ClipPlayer::otherClips)
      .Field("playOnEnable", &ClipPlayer::playOnEnable)
      .Field("unscaledTime", &ClipPlayer::unscaledTime)
      .AfterRead(&ClipPlayer::BindClips)
      .Operation("Play", [](ClipPlayer& player) { player.Play(); })
      .Operation("Play", [](ClipPlayer& player, std::string_view clipName) { player.Play(clipName); })
      .Operation("Stop", &ClipPlayer::Stop);
}
static const Registered<ClipPlayer> registered;

}  // namespace engine

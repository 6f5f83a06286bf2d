#include "engine/animation/sequence_player.h"

#include <algorithm>
#include <span>

#include "engine/animation/animation_step.h"
#include "engine/draw/object_renderer.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {

void SequencePlayer::Play() {
  if (isPlaying || !sequence || !IsActiveAndEnabled()) return;
  isPlaying = true;
  ++plays;
  PoseNow();
}

void SequencePlayer::Stop() {
  time = 0;
  if (std::exchange(isPlaying, false)) onStopped.Raise();
}

void SequencePlayer::SetTime(float seconds) { time = std::clamp(seconds, 0.f, Duration()); }

void SequencePlayer::PoseNow() {
  if (!sequence) return;
  PoseClips();
  PoseMaterials();
}

void SequencePlayer::WhenEnabled() {
  if (playOnEnable) Play();
}

void SequencePlayer::Advance() {
  if (!isPlaying) return;
  const int play = plays;
  const double from = time;
  const double to = time = std::clamp<double>(time + AnimationStep(unscaledTime) * speed, 0, Duration());
  PoseNow();
  CallBetween(from, to);
  // A call may have stopped this play, or begun another.
  if (to < Duration() || !isPlaying || play != plays) return;
  if (loop) {
    time = 0;
  } else {
    Stop();
  }
}

void SequencePlayer::PoseClips() {
  const std::span<const SequenceClip> placed = sequence->clips;
  // Later clips are laid over earlier ones, so they are taken off first.
  for (std::size_t i = clips.size(); i-- > 0;) {
    if (time < placed[i].start) clips[i].Rest();
  }
  for (std::size_t i = 0; i < clips.size(); ++i) {
    if (time >= placed[i].start || std::ranges::count(placed.first(i), placed[i].target, &SequenceClip::target) == 0) {
      clips[i].Pose(std::max(0.0, time - placed[i].start));
    }
  }
}

void SequencePlayer::PoseMaterials() const {
  for (std::size_t i = 0; i < renderers.size(); ++i) {
    const MaterialTrack& track = sequence->materials[i];
    Vec4 sum;
    float weights = 0;
    for (const MaterialSpan& span : track.spans) {
      const float weight = span.WeightAt(Time());
      sum = sum + span.value * weight;
      weights += weight;
    }
    if (renderers[i] && weights >= 0.5f) renderers[i]->OwnMaterial()->SetVector(PropertyId(track.property), sum);
  }
}

void SequencePlayer::CallBetween(double from, double to) const {
  // In floats, as the duration was added up, so that the end of the last clip is the end of the sequence.
  for (std::size_t i = 0; i < clips.size(); ++i) {
    const float start = sequence->clips[i].start;
    const float length = clips[i].Clip()->Length();
    const float end = start + length;
    const auto within = [&](double at) { return at == end ? length : at - start; };
    const bool isFirstStep = from == 0 && to > 0;  // Which a clip of no length at the very beginning hasn't had yet.
    const bool wasOver = !clips[i].Clip()->Loops() && from >= end && end < Duration() && !isFirstStep;
    if (to >= start && !wasOver) clips[i].CallBetween(within(from), within(to));
  }
}

void SequencePlayer::Bind() {
  if (!sequence) return;
  for (const SequenceClip& placed : sequence->clips) {
    clips.emplace_back(placed.clip, AnimatedObject(Owner(), placed.target));
  }
  for (const MaterialTrack& track : sequence->materials) {
    renderers.emplace_back(AnimatedObject(Owner(), track.target).Require<ObjectRenderer>());
  }
}

void SequencePlayer::Describe(TypeOf<SequencePlayer>& type) {
  type.Base<Component>()
      .Field("sequence", &SequencePlayer::sequence)
      .Field("playOnEnable", &SequencePlayer::playOnEnable)
      .Field("loop", &SequencePlayer::loop)
      .Field("unscaledTime", &SequencePlayer::unscaledTime)
      .Field("speed", &SequencePlayer::speed)
      .Field("onStopped", &SequencePlayer::onStopped)
      .AfterRead(&SequencePlayer::Bind)
      .Operation("Play", &SequencePlayer::Play)
      .Operation("Stop", &SequencePlayer::Stop);
}
static const Registered<SequencePlayer> registered;

}  // namespace engine

/*
 * Moves a clock through a sequence, poses the targets for the new time and then makes the calls
 * that the step passed. A Binding ties the sequence to its objects, and SetSequence and Bind make
 * it anew. Advance poses before it calls, so callbacks see the objects where the step left them. A
 * callback may stop, restart or swap the play, hence the local copies of the binding and the count
 * in `plays`.
 */
#include "engine/animation/sequence_player.h"

#include <algorithm>
#include <span>

#include "engine/animation/animation_step.h"
#include "engine/animation/bound_clip.h"
#include "engine/draw/object_renderer.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {

// Index i in `clips` and `renderers` belongs to index i in the sequence's own lists, so those must
// keep their order while bound.
struct SequencePlayer::Binding {
  Binding(std::shared_ptr<engine::Sequence> bound, Object& root);

  void PoseClips(double time);
  void PoseMaterials(float time) const;
  void CallBetween(double from, double to) const;

  std::shared_ptr<engine::Sequence> sequence;
  std::vector<BoundClip> clips;
  std::vector<Ref<ObjectRenderer>> renderers;  // One a material track.
};

void SequencePlayer::SetSequence(std::shared_ptr<engine::Sequence> value) {
  Stop();
  if (value == sequence) return;
  // Made before anything is swapped, so an error while binding leaves the old sequence and its
  // binding in place.
  const auto next = value ? std::make_shared<Binding>(value, Owner()) : nullptr;
  sequence = std::move(value);
  if (const auto old = std::exchange(binding, next)) {
    std::for_each(old->clips.rbegin(), old->clips.rend(), std::mem_fn(&BoundClip::Rest));
  }
}

void SequencePlayer::Play() {
  if (IsPlaying() || !sequence || !IsActiveAndEnabled()) return;
  if (status == Status::Ended) time = 0;
  status = Status::Playing;
  ++plays;
  PoseNow();
}

void SequencePlayer::Play(std::shared_ptr<engine::Sequence> value) {
  SetSequence(std::move(value));
  Play();
}

void SequencePlayer::Pause() {
  if (IsPlaying()) status = Status::Paused;
}

void SequencePlayer::Stop() {
  // Reset before the event, so that a handler that sets the time isn't undone.
  time = 0;
  EndPlay(Status::Stopped);
}

void SequencePlayer::EndPlay(Status next) {
  // The new status stands before the event goes out, so a handler that calls Stop doesn't raise it
  // a second time.
  const Status before = std::exchange(status, next);
  if (before == Status::Playing || before == Status::Paused) onStopped.Raise();
}

void SequencePlayer::SetTime(float seconds) {
  time = std::clamp(seconds, 0.f, Duration());
  // Otherwise Play would take it for ended and go back to 0 instead of starting from here.
  if (status == Status::Ended && time < Duration()) status = Status::Stopped;
}

void SequencePlayer::PoseNow() {
  const std::shared_ptr<Binding> posed = binding;
  if (!posed) return;
  posed->PoseClips(time);
  posed->PoseMaterials(Time());
}

void SequencePlayer::WhenEnabled() {
  if (playOnEnable) Play();
}

void SequencePlayer::Advance() {
  if (!IsPlaying()) return;
  const int play = plays;
  const std::shared_ptr<Binding> played = binding;
  const double from = time;
  const double to = time = std::clamp<double>(time + AnimationStep(unscaledTime) * speed, 0, Duration());
  PoseNow();
  played->CallBetween(from, to);
  // A call may have stopped this play, or begun another.
  if (to < Duration() || !IsPlaying() || play != plays) return;
  if (loop) {
    // The clamp has dropped what ran past the end. Starting from exactly 0 lets CallBetween know a
    // first step.
    time = 0;
  } else {
    EndPlay(Status::Ended);
  }
}

void SequencePlayer::Bind() { binding = sequence ? std::make_shared<Binding>(sequence, Owner()) : nullptr; }

SequencePlayer::Binding::Binding(std::shared_ptr<engine::Sequence> bound, Object& root) : sequence(std::move(bound)) {
  for (const SequenceClip& placed : sequence->clips)
    clips.emplace_back(placed.clip, AnimatedObject(root, placed.target));
  for (const ShaderTrack& track : sequence->materials) {
    renderers.emplace_back(AnimatedObject(root, track.target).Require<ObjectRenderer>());
  }
}

void SequencePlayer::Binding::PoseClips(double time) {
  const std::span<const SequenceClip> placed = sequence->clips;
  // Later clips are laid over earlier ones, so they are taken off first.
  for (std::size_t i = clips.size(); i-- > 0;) {
    if (time < placed[i].start) clips[i].Rest();
  }
  for (std::size_t i = 0; i < clips.size(); ++i) {
    // With A at 0 and B at 2 on one target, time 1 poses A alone, and time 3 lays B at 1 over A at
    // 3.
    if (time >= placed[i].start || std::ranges::count(placed.first(i), placed[i].target, &SequenceClip::target) == 0) {
      clips[i].Pose(std::max(0.0, time - placed[i].start));
    }
  }
}

void SequencePlayer::Binding::PoseMaterials(float time) const {
  for (std::size_t i = 0; i < renderers.size(); ++i) {
    const ShaderTrack& track = sequence->materials[i];
    const std::optional<Vec4> mix = track.MixAt(time);
    // Without a mix the property keeps what was last written.
    if (renderers[i] && mix) renderers[i]->OwnMaterial()->SetVector(PropertyId(track.ShaderVarName), *mix);
  }
}

void SequencePlayer::Binding::CallBetween(double from, double to) const {
  // In floats, as the duration was added up, so that the end of the last clip is the end of the sequence.
  for (std::size_t i = 0; i < clips.size(); ++i) {
    const float start = sequence->clips[i].start;
    const float length = clips[i].Clip()->Length();
    const float end = start + length;
    // Taking start from the end again may round to something other than length, so the end is
    // matched exactly.
    const auto within = [&](double at) { return at == end ? length : at - start; };
    const bool isFirstStep = from == 0 && to > 0;  // Which a clip of no length at the very beginning hasn't had yet.
    // A clip from 1 to 2 in a sequence of 5 gets the step from 1.9 to 2.1, but not the next. One
    // that ends with the sequence isn't over, so a jump to the end still reaches its last calls.
    const bool wasOver = !clips[i].Clip()->Loops() && from >= end && end < sequence->duration && !isFirstStep;
    if (to >= start && !wasOver) clips[i].CallBetween(within(from), within(to));
  }
}

// Play is overloaded, so its bare address would be ambiguous; the lambda picks one.
void SequencePlayer::Describe(TypeOf<SequencePlayer>& type) {
  type.Base<Component>()
      .Field("sequence", &SequencePlayer::sequence)
      .Field("playOnEnable", &SequencePlayer::playOnEnable)
      .Field("loop", &SequencePlayer::loop)
      .Field("unscaledTime", &SequencePlayer::unscaledTime)
      .Field("speed", &SequencePlayer::speed)
      .Field("onStopped", &SequencePlayer::onStopped)
      .AfterRead(&SequencePlayer::Bind)
      .Operation("Play", [](SequencePlayer& player) { player.Play(); })
      .Operation("Pause", &SequencePlayer::Pause)
      .Operation("JumpToEnd", &SequencePlayer::JumpToEnd)
      .Operation("SetSpeed", &SequencePlayer::SetSpeed)
      .Operation("Stop", &SequencePlayer::Stop);
}
static const Registered<SequencePlayer> registered;

}  // namespace engine

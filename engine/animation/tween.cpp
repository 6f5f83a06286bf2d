/*
 * Runs timed steps that move values from where they stand to a goal. Play puts a Run on the
 * `playing` list, whose shared pointers keep it alive, and AdvanceAll moves the listed runs each
 * frame until they stop or lose their owner. Within a run, Begin claims the property and reads its
 * starting value, then Move writes and finishes. Stop clears a flag, and AdvanceAll later takes
 * the run off the list.
 */
#include "engine/animation/tween.h"

#include <algorithm>
#include <list>

#include "engine/animation/animation_step.h"
#include "engine/base/errors.h"
#include "engine/base/static.h"
#include "engine/loop/hooks.h"

namespace engine {

struct Tween::Run {
  enum class Phase { Waiting, Moving, TakenOver, Done };
  struct Placed {
    float start = 0;
    TweenStep step;
    Phase phase = Phase::Waiting;
    Vec4 from;
  };

  void Rewind();
  void Advance();
  void Begin(Placed& placed);
  void Move(Placed& placed);

  Ref<const Trackable> owner;
  // Inserting into a list leaves intact the reference that Advance holds while callbacks run.
  std::list<Placed> steps;  // In order of start. A callback may add one.
  float lastStart = 0;
  float length = 0;
  bool loops = false;
  bool unscaledTime = false;

  bool isPlaying = false;
  int plays = 0;
  double time = 0;
};

namespace {

// A step of a tenth of a second is over after six frames of a sixtieth, whatever the rounding.
constexpr double kSlack = 1e-5;

constinit Static<std::vector<std::shared_ptr<Tween::Run>>> playing;

void AdvanceAll() {
  if (!playing.IfMade() || playing->empty()) return;
  // Goes over a copy, since a callback that plays another tween adds to the list.
  for (const auto& run : std::vector(*playing)) {
    if (!run->owner) run->isPlaying = false;
    if (run->isPlaying && !Guarded(run->owner.Get(), [&] { run->Advance(); })) run->isPlaying = false;
  }
  std::erase_if(*playing, [](const auto& run) { return !run->isPlaying; });
}
const FrameTask task(FramePhase::Advance, &AdvanceAll);

}  // namespace

void Tween::Run::Rewind() {
  for (Placed& placed : steps) placed.phase = Phase::Waiting;
}

void Tween::Run::Advance() {
  // A callback may stop this play, or begin another.
  const auto goesOn = [this, play = plays] { return isPlaying && plays == play; };
  time += AnimationStep(unscaledTime);
  for (Placed& placed : steps) {
    // Steps are sorted by start, so the rest aren't due either.
    if (time + kSlack < placed.start) return;
    if (placed.phase == Phase::Waiting) Begin(placed);
    if (goesOn() && placed.phase != Phase::Done) Move(placed);
    if (!goesOn()) return;
  }
  if (time + kSlack < length) return;
  isPlaying = loops;
  // A loop keeps the overshoot: 2.03 of length 2 goes on from 0.03. The slack can end a pass
  // slightly early, hence the lower bound.
  time = std::clamp<double>(time - length, 0, length);
  Rewind();
}

void Tween::Run::Begin(Placed& placed) {
  const TweenStep& step = placed.step;
  for (const auto& run : *playing) {
    for (Placed& other : run->steps) {
      const bool isRival = other.step.target == step.target && other.step.property == step.property;
      // A step taken over still runs its time and calls `done`; Move merely stops writing.
      if (isRival && other.phase == Phase::Moving) other.phase = Phase::TakenOver;
    }
  }
  placed.phase = Phase::Moving;
  step.started();
  // Read after `started`, so a value set by that callback is where the step sets out from.
  if (step.target) placed.from = step.read();
}

void Tween::Run::Move(Placed& placed) {
  const TweenStep& step = placed.step;
  const bool writes = placed.phase == Phase::Moving && step.target;
  // A step of 0 seconds doesn't get in here, as Advance has already seen its start reached, so
  // nothing is divided by 0.
  if (time + kSlack < placed.start + step.seconds) {
    const float share = Clamp01(static_cast<float>(time - placed.start) / step.seconds);
    if (writes) step.write(placed.from + (step.to - placed.from) * Eased(step.ease, share));
    return;
  }
  // Set before `done`, which may play the tween again and rewind this phase.
  placed.phase = Phase::Done;
  if (writes) step.write(step.to);
  step.done();
}

TweenStep TweenStep::Eased(Ease value) && {
  ease = value;
  return std::move(*this);
}

TweenStep TweenStep::WhenStarted(Action<> action) && {
  started = std::move(action);
  return std::move(*this);
}

TweenStep TweenStep::WhenDone(Action<> action) && {
  done = std::move(action);
  return std::move(*this);
}

Tween::Tween(const Trackable& owner) : run(std::make_shared<Run>()) { run->owner = owner; }

Tween::Run& Tween::Own() const {
  if (!run) throw Error("A tween needs an owner.");
  return *run;
}

Tween& Tween::Then(TweenStep step) { return At(Own().length, std::move(step)); }

Tween& Tween::With(TweenStep step) { return At(Own().lastStart, std::move(step)); }

Tween& Tween::At(float second, TweenStep step) {
  Run& own = Own();
  own.lastStart = second;
  // Then with 0.4 seconds, With with 0.2 and Then with 0.2 start at 0, 0 and 0.4, and the length
  // becomes 0.6.
  own.length = std::max(own.length, second + step.seconds);
  own.steps.insert(std::ranges::upper_bound(own.steps, second, {}, &Run::Placed::start), {second, std::move(step)});
  return *this;
}

Tween& Tween::Loop() {
  Own().loops = true;
  return *this;
}

Tween& Tween::InUnscaledTime() {
  Own().unscaledTime = true;
  return *this;
}

Tween& Tween::Play() {
  Run& own = Own();
  own.isPlaying = true;
  ++own.plays;
  own.time = 0;
  own.Rewind();
  // A run stopped this frame may still be listed, and a second entry would advance it twice a
  // frame.
  if (std::ranges::count(*playing, run) == 0) playing->push_back(run);
  return *this;
}

void Tween::Stop() {
  if (run) run->isPlaying = false;
}

// The flag outlives a lost owner until the next AdvanceAll, so the owner is asked too.
bool Tween::IsPlaying() const { return run && run->isPlaying && run->owner; }

}  // namespace engine

/*
 * Each component notes the time of the latest Activate, and its EachFrame switches it off once
 * `maxDelay` has passed since then. Repeated calls only push that moment back. They differ in what
 * being on means: an opacity fade, a pair of events, or a stream of particles.
 */
#include "game/ui/parts/triggers/kept_alive.h"

#include "engine/animation/particles.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas_group.h"

namespace Game::UI {

using engine::Particles;
using engine::Time;

void CanvasGroupAutoFadeInOut::Activate() {
  lastUpdate = Time::Now();
  transitioning = true;
  // std::exchange returns the old flag, so the event is raised only on going from off to on.
  if (!std::exchange(active, true)) onActivate.Raise();
}

void CanvasGroupAutoFadeInOut::EachFrame() {
  // Comes before the test of `active`, because the fade out runs after the component has gone off.
  if (transitioning) Fade();
  // With a delay of 1, calls at 10.0 and 10.6 keep it on until the first frame at 11.6 or later.
  if (!active || Time::Now() < lastUpdate + maxDelay) return;
  onDeactivate.Raise();
  active = false;
  transitioning = true;
}

void CanvasGroupAutoFadeInOut::Fade() {
  const float target = active ? 1 : 0;
  // `fadeRate` is opacity per second: at 4, a full fade takes a quarter of a second. A change of
  // direction goes on from the present opacity, without a jump.
  currentLerp = engine::MoveTowards(currentLerp, target, fadeRate * Time::Delta());
  transitioning = std::abs(currentLerp - target) >= 0.001f;
  if (!transitioning) currentLerp = target;
  Owner().Require<engine::CanvasGroup>().SetOpacity(currentLerp);
}

void CanvasGroupAutoFadeInOut::Describe(engine::TypeOf<CanvasGroupAutoFadeInOut>& type) {
  type.Base<engine::Component>()
      .Field("maxDelay", &CanvasGroupAutoFadeInOut::maxDelay)
      .Field("fadeRate", &CanvasGroupAutoFadeInOut::fadeRate)
      .Field("onActivate", &CanvasGroupAutoFadeInOut::onActivate)
      .Field("onDeactivate", &CanvasGroupAutoFadeInOut::onDeactivate)
      .Operation("Activate", &CanvasGroupAutoFadeInOut::Activate);
}
static const engine::Registered<CanvasGroupAutoFadeInOut> canvasGroupAutoFadeInOut;

void DelayDeactivateEvent::Activate() {
  lastUpdate = Time::Now();
  lastUpdateFrame = Time::FrameCount();
  if (!std::exchange(active, true)) onActivate.Raise();
}

void DelayDeactivateEvent::EachFrame() {
  // The frame test guards against one long frame using up the whole delay: after a call in frame
  // 100, the earliest end is frame 102.
  if (!active || Time::Now() < lastUpdate + maxDelay || Time::FrameCount() <= lastUpdateFrame + 1) return;
  onDeactivate.Raise();
  active = false;
}

void DelayDeactivateEvent::Describe(engine::TypeOf<DelayDeactivateEvent>& type) {
  type.Base<engine::Component>()
      .Field("maxDelay", &DelayDeactivateEvent::maxDelay)
      .Field("onActivate", &DelayDeactivateEvent::onActivate)
      .Field("onDeactivate", &DelayDeactivateEvent::onDeactivate)
      .Operation("Activate", &DelayDeactivateEvent::Activate);
}
static const engine::Registered<DelayDeactivateEvent> delayDeactivateEvent;

void ParticleAutoStartStop::WhenStarted() {
  // Stop ends the emission, and Clear removes particles already out, so nothing shows before the
  // first Activate.
  Owner().Require<Particles>().Stop();
  Owner().Require<Particles>().Clear();
}

void ParticleAutoStartStop::Activate() {
  active = true;
  lastUpdate = Time::Now();
  Owner().Require<Particles>().Play();
}

void ParticleAutoStartStop::EachFrame() {
  if (!active) return;
  auto& particles = Owner().Require<Particles>();
  // Comes before the time test, so the last frame emits too. The density follows the frame rate:
  // 60 a second at 60 frames.
  particles.Emit(1);
  if (Time::Now() < lastUpdate + maxDelay) return;
  particles.Stop();
  active = false;
}

void ParticleAutoStartStop::Describe(engine::TypeOf<ParticleAutoStartStop>& type) {
  type.Base<engine::Component>()
      .Field("maxDelay", &ParticleAutoStartStop::maxDelay)
      .Operation("Activate", &ParticleAutoStartStop::Activate);
}
static const engine::Registered<ParticleAutoStartStop> particleAutoStartStop;

}  // namespace Game::UI

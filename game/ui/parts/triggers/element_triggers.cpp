/*
 * Independent triggers for taps, particles and sequences. The tap trigger remembers one earlier
 * tap and compares times; the other two act on a component given in the scene or, failing that, on
 * one found on their own object and then kept.
 */
#include "game/ui/parts/triggers/element_triggers.h"

#include "engine/animation/particles.h"
#include "engine/animation/sequence_player.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/ui/screens/ui_screen.h"

namespace Game::UI {

void DoubleTapEventTrigger::WhenClicked(const engine::PointerEvent&) {
  const float now = engine::Time::UnscaledNow();
  // A tap that comes too late falls through and counts as a new first tap. With a delay of 0.5,
  // taps at 1.0, 1.4 and 1.6 raise the event once, at 1.4; the third starts a new pair.
  if (awaitingSecondInput && now <= lastInput + maxDelay) {
    awaitingSecondInput = false;
    return onDoubleTap.Raise();
  }
  awaitingSecondInput = true;
  lastInput = now;
}

void DoubleTapEventTrigger::Describe(engine::TypeOf<DoubleTapEventTrigger>& type) {
  type.Base<engine::Component>()
      .Field("onDoubleTap", &DoubleTapEventTrigger::onDoubleTap)
      .Field("maxDelay", &DoubleTapEventTrigger::maxDelay);
}
static const engine::Registered<DoubleTapEventTrigger> doubleTapEventTrigger;

void ImageEmitterExtension::Burst(engine::Particles& emitter, int count) {
  // The count is set before Play so that this run uses it.
  emitter.SetFirstBurst(count);
  emitter.Play();
}

void ImageEmitterBurstRequest::Burst(int count) {
  if (!emitter) emitter = Owner().Require<engine::Particles>();
  ImageEmitterExtension::Burst(*emitter, count);
}

void ImageEmitterBurstRequest::Describe(engine::TypeOf<ImageEmitterBurstRequest>& type) {
  type.Base<engine::Component>()
      .Field("emitter", &ImageEmitterBurstRequest::emitter)
      .Operation("Burst", &ImageEmitterBurstRequest::Burst);
}
static const engine::Registered<ImageEmitterBurstRequest> imageEmitterBurstRequest;

void ResetDirectorTimeOnStart::WhenStarted() {
  if (!player) player = Owner().Require<engine::SequencePlayer>();
  Rewind();
  // The screen is optional, and is searched for among inactive objects too. Without one, only the
  // rewind at the start happens.
  if (auto* screen = Owner().GetAbove<Zorv::UI::UiScreen>(engine::Include::Inactive)) {
    screen->screenTransitionInStartAction += {this, [this](bool) { Rewind(); }};
  }
}

void ResetDirectorTimeOnStart::Rewind() {
  player->SetTime(0);
  // Applies the pose at once, so that the new time shows without waiting for playback.
  player->PoseNow();
}

void ResetDirectorTimeOnStart::Describe(engine::TypeOf<ResetDirectorTimeOnStart>& type) {
  type.Base<engine::Component>().Field("player", &ResetDirectorTimeOnStart::player);
}
static const engine::Registered<ResetDirectorTimeOnStart> resetDirectorTimeOnStart;

}  // namespace Game::UI

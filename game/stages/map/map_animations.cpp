/*
 * Plays a sequence when the map's manager announces a transition, and jumps to its end when the
 * player asks to skip. The handler remembers both ends of the move, because the sequence's cues
 * carry no numbers, and adds them when it passes a cue on. The skip behaviour only turns two taps
 * into a request; whether there is anything to skip is decided by the handler.
 */
#include "game/stages/map/map_animations.h"

#include "engine/animation/sequence_player.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/graphic.h"
#include "game/stages/map/mine_progression_map_manager.h"

namespace Gameplay::Stages {

using SkipRequest = MineProgressionAnimationSkipRequestBehaviour;

constexpr float kPromptFadeSeconds = 0.5f;

void MineProgressAnimationHandler::WhenStarted() {
  MineProgressionMapManager::OnTransition() += {this, &MineProgressAnimationHandler::HandleTransition};
  SkipRequest::OnRequestSkip() += {this, &MineProgressAnimationHandler::RequestSkip};
}

// A move to 0 plays the new mine's sequence and leaves the cached indices alone, so it raises no
// unlock of its own.
void MineProgressAnimationHandler::HandleTransition(int from, int to) {
  if (to != 0) {
    cachedInitialIndex = from;
    cachedTargetIndex = to;
    waitingToTriggerUnlock = true;
  }
  currentSequence = to == 0 ? newMineSequence : floorSequence;
  currentSequence->Play();
}

void MineProgressAnimationHandler::CueLevelUnlock() {
  // The flag is cleared before the event goes out, so a move unlocks its target once, whether the
  // sequence's cue or a skip gets here first.
  if (std::exchange(waitingToTriggerUnlock, false)) OnCueLevelUnlock().Raise(cachedTargetIndex);
}

void MineProgressAnimationHandler::RequestSkip() {
  // There is no sequence before the first transition, and one that has reached its end has nothing
  // left to skip.
  if (!currentSequence || currentSequence->Time() >= currentSequence->Duration()) return;
  currentSequence->Play();
  currentSequence->JumpToEnd();
  // Called by hand, so that the unlock doesn't depend on the jump running the cue. If the cue did
  // run, this call does nothing.
  CueLevelUnlock();
  OnAnimationSkipped().Raise();
}

void MineProgressAnimationHandler::Describe(engine::TypeOf<MineProgressAnimationHandler>& type) {
  using Self = MineProgressAnimationHandler;
  type.Base<engine::Component>()
      .Field("floorSequence", &Self::floorSequence)
      .Field("newMineSequence", &Self::newMineSequence)
      .Operation("CueLevelComplete", &Self::CueLevelComplete)
      .Operation("CueLevelUnlock", &Self::CueLevelUnlock);
}
static const engine::Registered<MineProgressAnimationHandler> registeredHandler;

void MineProgressionAnimationSkipRequestBehaviour::WhenStarted() { confirmSkip->FadeOpacity(0, 0); }

void MineProgressionAnimationSkipRequestBehaviour::Tap() {
  // The flag stays set after a skip request, so a further tap before the prompt times out asks
  // again.
  if (std::exchange(hasTapped, true)) return OnRequestSkip().Raise();
  timeSinceLastTap = 0;
  confirmSkip->FadeOpacity(1, kPromptFadeSeconds);
}

void MineProgressionAnimationSkipRequestBehaviour::EachFrame() {
  if (!hasTapped) return;
  // Unscaled time keeps the prompt's life the same when the game is slowed or paused. It counts
  // from the first tap; later ones don't extend it.
  timeSinceLastTap += engine::Time::UnscaledDelta();
  if (timeSinceLastTap < maxDelayBetweenTaps) return;
  hasTapped = false;
  confirmSkip->FadeOpacity(0, kPromptFadeSeconds);
}

void MineProgressionAnimationSkipRequestBehaviour::Describe(engine::TypeOf<SkipRequest>& type) {
  type.Base<engine::Component>()
      .Field("confirmSkip", &SkipRequest::confirmSkip)
      .Field("maxDelayBetweenTaps", &SkipRequest::maxDelayBetweenTaps)
      .Operation("Tap", &SkipRequest::Tap);
}
static const engine::Registered<SkipRequest> registeredSkip;

}  // namespace Gameplay::Stages

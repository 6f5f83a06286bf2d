/*
 * Moves a panel between its hidden and shown heights while its canvas group fades, with one
 * sequence for each direction. A sequence is built at its first use and replayed after that. Each
 * play stops the opposite sequence first, as both move the same target, and sets the panel to its
 * starting height.
 */
#include "game/earnhub/offers/earn_hub_tween_animator.h"

#include "engine/types/describe.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/ui_rect.h"

namespace Zorv::EarningHub::UI {

namespace Tweens = engine::Tweens;

void EarnHubTweenAnimator::PlayInTween() {
  outSequence.Stop();
  GenerateInTween();
  target->SetAnchoredPosition({0, startYPosition});
  inSequence.Play();
}

void EarnHubTweenAnimator::PlayOutTween() {
  inSequence.Stop();
  GenerateOutTween();
  target->SetAnchoredPosition({0, targetYPosition});
  outSequence.Play();
}

void EarnHubTweenAnimator::GenerateInTween() {
  // The sequence keeps the heights, bounces and speed it was built with, so changing those fields
  // after the first play has no effect on it.
  if (std::exchange(hasInSequence, true)) return;
  // With a target of 0 and the default bounces the panel goes to 80, -50, 10, -10 and 0, in 0.4 s
  // at speed 2. The fade needs 0.1 s, so the panel takes input before it has settled.
  inSequence =
      engine::Tween(*this)
          .Then(MoveTo(targetYPosition + bounceA, 0.4F))
          .With(Tweens::Opacity(*canvasGroup, 1, 0.2F / speedMulti).WhenDone({this, [this] { SetOpen(true); }}))
          .Then(MoveTo(targetYPosition + bounceB, 0.08F))
          .Then(MoveTo(targetYPosition + bounceC, 0.06F))
          .Then(MoveTo(targetYPosition + bounceD, 0.06F))
          .Then(MoveTo(targetYPosition, 0.2F))
          .Call({this, [this] { InTweenCompletedAction.Raise(); }});
}

void EarnHubTweenAnimator::GenerateOutTween() {
  if (std::exchange(hasOutSequence, true)) return;
  // At speed 2 the small hop lasts 0.05 s, but the fall is set at 0.015 s and so cuts into it.
  outSequence =
      engine::Tween(*this)
          .Then(MoveTo(targetYPosition + bounceC, 0.1F))
          .At(0, Tweens::Opacity(*canvasGroup, 0, 0.45F / speedMulti).WhenStarted({this, [this] { SetOpen(false); }}))
          .At(0.03F / speedMulti, MoveTo(startYPosition, 0.6F))
          .Call({this, [this] { OutTweenCompletedAction.Raise(); }});
}

void EarnHubTweenAnimator::SetOpen(bool isOpen) {
  canvasGroup->SetInteractable(isOpen);
  canvasGroup->SetBlocksInput(isOpen);
}

engine::TweenStep EarnHubTweenAnimator::MoveTo(float y, float seconds) const {
  return Tweens::Move(*target, {0, y}, seconds / speedMulti);
}

void EarnHubTweenAnimator::Describe(engine::TypeOf<EarnHubTweenAnimator>& type) {
  using Self = EarnHubTweenAnimator;
  type.Base<engine::Component>()
      .Field("canvasGroup", &Self::canvasGroup)
      .Field("target", &Self::target)
      .Field("startYPosition", &Self::startYPosition)
      .Field("targetYPosition", &Self::targetYPosition)
      .Field("bounceA", &Self::bounceA)
      .Field("bounceB", &Self::bounceB)
      .Field("bounceC", &Self::bounceC)
      .Field("bounceD", &Self::bounceD)
      .Field("speedMulti", &Self::speedMulti);
}
static const engine::Registered<EarnHubTweenAnimator> registered;

}  // namespace Zorv::EarningHub::UI

#include "game/ui/transitions/transition_canvas_group_fade.h"

#include "engine/math/scalar.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas_group.h"

namespace Zorv::UI {

bool TransitionCanvasGroupFade::IsTransitioning() const {
  return !engine::Approximately(canvasGroup->Opacity(), targetAlpha);
}

void TransitionCanvasGroupFade::UpdateAlpha(float alpha) { canvasGroup->SetOpacity(alpha); }

void TransitionCanvasGroupFade::MakeInteractable(bool interactable) {
  canvasGroup->SetInteractable(interactable);
  canvasGroup->SetBlocksInput(interactable);
}

void TransitionCanvasGroupFade::WhenCreated() {
  BaseTransition::WhenCreated();
  targetAlpha = canvasGroup->Opacity();
}

void TransitionCanvasGroupFade::StartTransitionIn(bool instant, engine::Action<> onComplete) {
  MakeInteractable(true);
  FadeTo(1, instant, std::move(onComplete));
}

void TransitionCanvasGroupFade::StartTransitionOut(bool instant, engine::Action<> onComplete) {
  if (instant) MakeInteractable(false);
  FadeTo(0, instant, std::move(onComplete));
}

void TransitionCanvasGroupFade::FadeTo(float alpha, bool instant, engine::Action<> onComplete) {
  targetAlpha = alpha;
  completeAction = instant ? nullptr : std::move(onComplete);
  if (instant) return UpdateAlpha(alpha);
  if (!IsTransitioning()) Arrive();
}

void TransitionCanvasGroupFade::EachFrame() {
  if (!IsTransitioning()) return;
  const float step = transitionSpeed * engine::Time::UnscaledDelta();
  UpdateAlpha(engine::MoveTowards(canvasGroup->Opacity(), targetAlpha, step));
  if (!IsTransitioning()) Arrive();
}

void TransitionCanvasGroupFade::Arrive() {
  const engine::Action<> complete = std::exchange(completeAction, nullptr);
  if (engine::Approximately(targetAlpha, 1)) {
    transitionedFullyInAction.Raise();
  } else {
    // Before anybody is told: a listener may show it again.
    MakeInteractable(false);
    transitionedFullyOutAction.Raise();
  }
  complete();
}

void TransitionCanvasGroupFade::Describe(engine::TypeOf<TransitionCanvasGroupFade>& type) {
  type.Base<BaseTransition>()
      .Field("canvasGroup", &TransitionCanvasGroupFade::canvasGroup)
      .Field("transitionSpeed", &TransitionCanvasGroupFade::transitionSpeed)
      .Operation("UpdateAlpha", &TransitionCanvasGroupFade::UpdateAlpha)
      .Operation("MakeInteractable", &TransitionCanvasGroupFade::MakeInteractable);
}
static const engine::Registered<TransitionCanvasGroupFade> registered;

}  // namespace Zorv::UI

// Shows and hides by fading a canvas group.
#include "engine/math/scalar.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas_group.h"
#include "game/ui/transitions/base_transition.h"

namespace Zorv::UI {

// On unscaled time. The group takes input from the first moment of a fade in to the last of a fade out.
class TransitionCanvasGroupFade : public BaseTransition {
 public:
  // Judged by the opacity and not by a flag, so an UpdateAlpha from outside also sets a fade
  // going, back to targetAlpha.
  bool IsTransitioning() const { return !engine::Approximately(canvasGroup->Opacity(), targetAlpha); }
  void UpdateAlpha(float alpha) { canvasGroup->SetOpacity(alpha); }
  void MakeInteractable(bool interactable) {
    canvasGroup->SetInteractable(interactable);
    canvasGroup->SetBlocksInput(interactable);
  }

  engine::Event<> transitionedFullyInAction;
  engine::Event<> transitionedFullyOutAction;

  static void Describe(engine::TypeOf<TransitionCanvasGroupFade>& type) {
    type.Base<BaseTransition>()
        .Field("canvasGroup", &TransitionCanvasGroupFade::canvasGroup)
        .Field("transitionSpeed", &TransitionCanvasGroupFade::transitionSpeed)
        .Operation("UpdateAlpha", &TransitionCanvasGroupFade::UpdateAlpha)
        .Operation("MakeInteractable", &TransitionCanvasGroupFade::MakeInteractable);
  }

 private:
  void WhenCreated() override {
    BaseTransition::WhenCreated();
    // Without this the target would be 0, and a group that begins visible would fade out unasked.
    targetAlpha = canvasGroup->Opacity();
  }
  void EachFrame() override {
    if (!IsTransitioning()) return;
    // At the default speed of 3, a frame of 0.1 s moves the opacity by 0.3, and a whole fade takes
    // a third of a second.
    const float step = transitionSpeed * engine::Time::UnscaledDelta();
    UpdateAlpha(engine::MoveTowards(canvasGroup->Opacity(), targetAlpha, step));
    if (!IsTransitioning()) Arrive();
  }
  void StartTransitionIn(bool instant, engine::Action<> onComplete) override {
    MakeInteractable(true);
    FadeTo(1, instant, std::move(onComplete));
  }
  void StartTransitionOut(bool instant, engine::Action<> onComplete) override {
    // A gradual fade out goes on taking input until Arrive.
    if (instant) MakeInteractable(false);
    FadeTo(0, instant, std::move(onComplete));
  }
  void FadeTo(float alpha, bool instant, engine::Action<> onComplete) {
    targetAlpha = alpha;
    // A newer fade replaces the action of the one it overtakes. An instant one keeps none, because
    // the base class completes it, and it doesn't raise the two events for having arrived.
    completeAction = instant ? nullptr : std::move(onComplete);
    if (instant) return UpdateAlpha(alpha);
    // With the opacity already at the target, EachFrame would find nothing to do and the action
    // would never be called.
    if (!IsTransitioning()) Arrive();
  }
  void Arrive() {
    // Taken out first, since a listener may begin another fade, which stores its own action here.
    const engine::Action<> complete = std::exchange(completeAction, nullptr);
    if (engine::Approximately(targetAlpha, 1)) {
      transitionedFullyInAction.Raise();
    } else {
      // Before anybody is told: a listener may show it again.
      MakeInteractable(false);
      // If a listener shows the group again, the call below belongs to an overtaken start and the
      // base class ignores it.
      transitionedFullyOutAction.Raise();
    }
    complete();
  }

  engine::Ref<engine::CanvasGroup> canvasGroup;
  float transitionSpeed = 3;  // Of the opacity, in a second.

  float targetAlpha = 0;
  engine::Action<> completeAction;
};
static const engine::Registered<TransitionCanvasGroupFade> registered;

}  // namespace Zorv::UI

// Shows the nest while a condition holds.
#include <utility>

#include "engine/types/describe.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/ui/transitions/transition_animation_forward_backward.h"

namespace Gameplay::Pets {

using Zorv::Conditions::ConditionManager;

// Mirrors one condition in the view: isDisplaying holds what was last shown, and a change of the
// condition reaches SetShown through the subscription.
class PetEggHatchQueueStateController : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PetEggHatchQueueStateController>& type) {
    using Self = PetEggHatchQueueStateController;
    type.Base<engine::Component>()
        .Field("conditionId", &Self::conditionId)
        .Field("defaultDisplayState", &Self::isDisplaying)
        .Field("animationHandler", &Self::animationHandler);
  }

 private:
  // The default state goes to the view first, so that isDisplaying and the view agree before
  // SetShown compares with it. The call after the subscription takes over the condition's present
  // state, without waiting for its next change.
  void WhenStarted() override {
    isDisplaying ? animationHandler->TransitionIn(true) : animationHandler->TransitionOut(true);
    ConditionManager::SubscribeToConditionEnableStateChange(conditionId,
                                                            {this, &PetEggHatchQueueStateController::SetShown});
    SetShown(ConditionManager::IsConditionEnabled(conditionId));
  }

  void SetShown(bool isShown) {
    // The exchange stores the new state and yields the old one, so a repeated state starts no
    // second transition.
    if (std::exchange(isDisplaying, isShown) != isShown) animationHandler->EventFriendlyTransition(isShown);
  }

  std::string conditionId;
  bool isDisplaying = false;
  engine::Ref<Zorv::UI::TransitionAnimationForwardBackward> animationHandler;
};
static const engine::Registered<PetEggHatchQueueStateController> registered;

}  // namespace Gameplay::Pets

// The last screen of the first week: whatever was earned and not collected, in one go.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "game/events/starter/starter_event_manager.h"
#include "game/events/starter/starter_event_payloads.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/rewards/requests/reward_display.h"
#include "game/ui/screens/ui_screen.h"

namespace Game::StarterEvent {

using Zorv::Conditions::ConditionManager;
using Zorv::StarterEvent::StarterEventManager;
namespace ConditionIdConstants = Zorv::Conditions::ConditionIdConstants;

// Fills the screen with one display per unclaimed reward when it begins to show, and claims them
// all with a single button. The displays are built once and kept until a change of the sats
// condition makes them stale.
class StarterEventConcludedScreenHandler : public engine::Component {
  using Self = StarterEventConcludedScreenHandler;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("screen", &Self::screen)
        .Field("unclaimedRewardParent", &Self::unclaimedRewardParent)
        .Field("displayTemplate", &Self::displayTemplate)
        .Field("claimButton", &Self::claimButton)
        .Operation("RequestDisplay", &Self::RequestDisplay);
  }

 private:
  void WhenCreated() override {
    screen->beginDisplayAction += {this, &Self::SetUpDisplay};
    claimButton->OnClick() += {this, &Self::Claim};
    ConditionManager::SubscribeToConditionEnableStateChange(ConditionIdConstants::SatsSystemEnabled,
                                                            {this, &Self::RenewDisplay});
  }

  void RequestDisplay() { screen->Display(/*instant=*/false); }

  void SetUpDisplay() {
    // Only the first showing builds the displays; without this, each later one would add the same
    // rewards again.
    if (std::exchange(isDisplaySetup, true)) return;
    for (const Zorv::RewardSystem::RewardInfo& reward : StarterEventManager::GetAllUnclaimedRewards()) {
      auto& display =
          displayTemplate->Owner().Copy(unclaimedRewardParent.Get()).Require<Zorv::RewardSystem::RewardDisplay>();
      // Switched on explicitly, so that the template itself can stay inactive in the scene.
      display.Owner().SetActive(true);
      display.Setup(reward);
    }
  }

  // A prize of sats may have turned into gems.
  void RenewDisplay() {
    // If nothing is built yet there is nothing to renew, and the first showing will ask for the
    // rewards as they are then. Clearing the flag is also what lets SetUpDisplay run again below.
    if (!std::exchange(isDisplaySetup, false)) return;
    // Removes every child, so the parent may hold nothing but these copies; a template placed
    // under it would be destroyed as well.
    for (const auto& display : unclaimedRewardParent->Children()) display->Destroy();
    SetUpDisplay();
  }

  // The requester carries the button's position but asks for no animation. It is a local passed by
  // pointer, so it is valid only until Claim returns.
  void Claim() {
    const MarrowfenStarterEventRewardRequesterInfo requester(claimButton->Owner().Position(), /*shouldAnimate=*/false);
    StarterEventManager::ClaimAllUnclaimedRewards(&requester, {"starter_event", "concluded_screen"});
    screen->Hide(/*instant=*/false);
  }

  engine::Ref<Zorv::UI::UiScreen> screen;
  engine::Ref<engine::Object> unclaimedRewardParent;
  engine::Ref<Zorv::RewardSystem::RewardDisplay> displayTemplate;
  engine::Ref<engine::Button> claimButton;
  bool isDisplaySetup = false;
};
static const engine::Registered<StarterEventConcludedScreenHandler> registered;

}  // namespace Game::StarterEvent

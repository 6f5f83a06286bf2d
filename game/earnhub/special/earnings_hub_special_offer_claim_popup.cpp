// The popup in which the special offer's reward is claimed.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/analytics/analytics_manager.h"
#include "game/earnhub/analytics/earn_hub_events.h"
#include "game/earnhub/special/earnings_hub_special_offer_handler.h"
#include "game/framework/platform/dialog.h"
#include "game/ui/screens/ui_screen.h"

namespace Zorv::EarningHub::SpecialOffer {

// Shows the amount of the waiting reward and has the handler pay it on a press. Only a payment
// that went through raises onClaimed, sends the event and closes the popup.
class EarningsHubSpecialOfferClaimPopup : public Zorv::UI::UiScreen {
 public:
  // For the popup's animation.
  void ScalePanel(float factor) { panelContainerObj->SetLocalScale({factor, factor, factor}); }

  static void Describe(engine::TypeOf<EarningsHubSpecialOfferClaimPopup>& type) {
    type.Base<Zorv::UI::UiScreen>()
        .Field("panelContainerObj", &EarningsHubSpecialOfferClaimPopup::panelContainerObj)
        .Field("rewardAmountLabel", &EarningsHubSpecialOfferClaimPopup::rewardAmountLabel)
        .Field("claimButton", &EarningsHubSpecialOfferClaimPopup::claimButton)
        .Field("onClaimed", &EarningsHubSpecialOfferClaimPopup::onClaimed)
        .Operation("ScalePanel", &EarningsHubSpecialOfferClaimPopup::ScalePanel);
  }

 private:
  void WhenStarted() override {
    // The override replaces the base's start, so it has to be called by hand.
    UiScreen::WhenStarted();
    claimButton->OnClick() += {this, &EarningsHubSpecialOfferClaimPopup::Claim};
  }

  void OnDisplay() override {
    // Read at each display, as another reward may be waiting than the last time. With none the
    // label shows 0.
    const auto reward = EarningsHubSpecialOfferHandler::PendingReward();
    rewardAmountLabel->SetText(std::to_string(reward ? reward->RewardValue() : 0));
  }

  // A second press finds nothing to claim. What can't be paid now still waits.
  void Claim() {
    // Fetched before the claim, which clears the saved reward. This pointer keeps the offer's id
    // and amount alive for the analytics event further down.
    const auto reward = EarningsHubSpecialOfferHandler::PendingReward();
    if (!reward) return;
    // False when the claim threw an error. The handler pays before it clears anything, so the
    // reward is still pending, and the popup stays open for another press.
    if (!engine::Guarded(this, &EarningsHubSpecialOfferHandler::ClaimOfferReward)) {
      return NativeDialog::Dialog::DisplayGenericSomethingWentWrongCheckInternetDialog();
    }
    onClaimed.Raise();
    Analytics::AnalyticsManager::SendAnalyticEvent(
        AnalyticsEventEarnHubInteraction::SpecialOfferClaimed(reward->OfferId(), reward->RewardValue()));
    Hide(/*instant=*/false);
  }

  engine::Ref<engine::Object> panelContainerObj;
  engine::Ref<engine::Label> rewardAmountLabel;
  engine::Ref<engine::Button> claimButton;
  engine::SceneEvent<> onClaimed;
};
static const engine::Registered<EarningsHubSpecialOfferClaimPopup> registered;

}  // namespace Zorv::EarningHub::SpecialOffer

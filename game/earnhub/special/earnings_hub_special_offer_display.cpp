// The special offer's banner in the hub: an invitation, and then the wait for its reward.
#include <cmath>
#include <optional>

#include "engine/base/static.h"
#include "engine/platform/system_links.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/analytics/analytics_manager.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/earnhub/analytics/earn_hub_events.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/log_categories.h"
#include "game/earnhub/special/earnings_hub_special_offer_handler.h"
#include "game/earnhub/special/special_offer_reward_time_handler.h"
#include "game/framework/logging/category_log.h"
#include "game/localisation/formats/timer_display.h"

namespace Zorv::EarningHub::SpecialOffer {
namespace {

using Handler = EarningsHubSpecialOfferHandler;

constexpr Debugging::CategoryLog<EarningHubLogs> kLog;

// Kept outside the component, so a banner that is created anew still knows of the press. It isn't
// saved, so the next run starts without one.
struct State {
  std::optional<std::string> pressedOfferId;  // In this run.
};
constinit engine::Static<State> state;

// Shows one of two containers, the invitation or the countdown, or neither when there is no offer.
// Refresh works everything out afresh from the handler and the timer, so it can be called at any
// time and in any order. The only state of its own is the id of the last offer pressed.
class EarningsHubSpecialOfferDisplay : public engine::Component {
  using Self = EarningsHubSpecialOfferDisplay;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("actualButton", &Self::actualButton)
        .Field("rewardAmountValueLabel", &Self::rewardAmountValueLabel)
        .Field("ctaButtonValueLabel", &Self::ctaButtonValueLabel)
        .Field("timerCtaButtonValueLabel", &Self::timerCtaButtonValueLabel)
        .Field("avilContainer", &Self::avilContainer)
        .Field("timerContainer", &Self::timerContainer)
        .Field("timerDisplay", &Self::timerDisplay);
  }

 private:
  void WhenCreated() override {
    actualButton->OnClick() += {this, &Self::OnPressed};
    EarningHubManager::Initialized() += {this, &Self::Refresh};
    // Another offer may come while the banner is there.
    RemoteConfig::RemoteConfigManager::FetchValuesCompleteAction() += {this, &Self::Refresh};
    Handler::OfferClaimedAction() += {this, &Self::Refresh};
    // A tick changes only the number. Swapping the containers takes a Refresh, which is why the
    // timer's completion is subscribed to that instead.
    SpecialOfferRewardTimeHandler::RewardTimerTickedAction() += {this, &Self::ShowTimeLeft};
    SpecialOfferRewardTimeHandler::RewardTimerCompletedAction() += {this, &Self::Refresh};
  }
  // Brings the banner up to date as it appears, without waiting for one of the events.
  void WhenEnabled() override { Refresh(); }

  void Refresh() {
    const auto promised = Handler::PendingReward();
    // A promised reward goes before the offer's present amount. If 500 was promised and the
    // settings now say 300, the labels show 500 until it is claimed.
    const std::string reward =
        std::to_string(promised ? promised->RewardValue() : Handler::SpecialOfferData()->SatsRewardAmount());
    // All three get the amount, whichever container is shown afterwards.
    for (const auto& label : {rewardAmountValueLabel, ctaButtonValueLabel, timerCtaButtonValueLabel}) {
      label->SetText(reward);
    }
    // Both containers need an offer to show, so a disabled or claimed one hides the countdown too,
    // even while the timer runs.
    const bool hasOffer = Handler::HasOfferToShow();
    const bool waits = SpecialOfferRewardTimeHandler::IsTimerActive();
    avilContainer->SetActive(hasOffer && !waits);
    timerContainer->SetActive(hasOffer && waits);
    // Sets the countdown at once instead of at the next tick. Rounding up turns 12.3 into 13, so 0
    // doesn't appear while any time is left.
    if (waits) ShowTimeLeft(static_cast<int>(std::ceil(SpecialOfferRewardTimeHandler::TimeLeftDuration())));
  }

  void ShowTimeLeft(int seconds) { timerDisplay->UpdateDisplay(seconds); }

  // A press either asks for the claim popup, when a reward is ready, or opens the offer's address.
  void OnPressed() {
    // First what the last press has earned.
    if (Handler::ShouldShowClaimPopup()) return Handler::OfferClaimRequestedAction().Raise();
    const auto offer = Handler::SpecialOfferData();
    // The exchange stores the new id and gives back the old one. The first press of "a" finds
    // nothing stored and goes on, a second finds "a" and ends here, and a press of "b" goes on
    // again.
    if (std::exchange(state->pressedOfferId, offer->OfferId()) == offer->OfferId()) return;
    const std::string url = offer->Url();
    kLog.Info("Opening special offer with url: " + url);
    Analytics::AnalyticsManager::SendAnalyticEvent(
        AnalyticsEventEarnHubInteraction::SpecialOfferPressed(offer->OfferId()));
    // Announced before the address opens, since that can take the player out of the app.
    Handler::RaiseOfferButtonPressedEvt();
    engine::Platform::Get<engine::SystemLinks>().OpenAddress(url);
    Refresh();
  }

  engine::Ref<engine::Button> actualButton;
  engine::Ref<engine::Label> rewardAmountValueLabel;
  engine::Ref<engine::Label> ctaButtonValueLabel;
  engine::Ref<engine::Label> timerCtaButtonValueLabel;
  engine::Ref<engine::Object> avilContainer;
  engine::Ref<engine::Object> timerContainer;
  engine::Ref<Timing::TimerDisplay> timerDisplay;
};
const engine::Registered<EarningsHubSpecialOfferDisplay> registered;

}  // namespace
}  // namespace Zorv::EarningHub::SpecialOffer

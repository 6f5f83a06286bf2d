// The special offer: a page to look at, a wait, and sats. Each is paid once.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/earnhub/special/special_offer_data.h"

namespace Zorv::UI {
class OnDemand;
}

namespace Zorv::EarningHub::SpecialOffer {

// Stands in each scene that can show the claim popup. That opens for a reward that is ready, once the hub may be shown.
class EarningsHubSpecialOfferHandler : public engine::Component {
 public:
  // The offer that is served now.
  static std::shared_ptr<EarningHub::SpecialOffer::SpecialOfferData> SpecialOfferData();
  static bool HasOfferToShow();
  static bool HasClaimedOffer(const std::string& offerId);
  static const std::vector<std::string>& ClaimedOfferUids();
  // Whether it is the id of the offer that was pressed last and isn't claimed.
  static bool IsIdValid(const std::string& offerId);

  // What the player waits for, or may claim; null if nothing.
  static std::shared_ptr<SaveDataEarnHubSpecialOffer> PendingReward();
  static void SetPendingReward(SaveDataEarnHubSpecialOffer reward);
  static bool ShouldShowClaimPopup();
  // Nothing is marked as claimed before it is paid.
  static void ClaimOfferReward();
  static void AddCurrentToClaimed(const std::string& offerId);

  static void RaiseOfferButtonPressedEvt() { OfferButtonPressedAction().Raise(); }
  static inline engine::StaticEvent<> OfferButtonPressedAction;
  static inline engine::StaticEvent<int> OfferRewardRedeemAction;  // With the sats paid.
  static inline engine::StaticEvent<> OfferClaimedAction;
  // Raised by whoever the player has asked for a reward that is ready: its popup opens at once.
  static inline engine::StaticEvent<> OfferClaimRequestedAction;

  static void Describe(engine::TypeOf<EarningsHubSpecialOfferHandler>& type);

 private:
  void WhenStarted() override;
  void OnCanShowChanged(bool canShow);
  void OnOfferButtonPressed();
  void RequestPopup();
  void TakeTurn();
  void OpenPopup();

  engine::Ref<Zorv::UI::OnDemand> claimPopup;
  bool isPopupRequested = false;
};

}  // namespace Zorv::EarningHub::SpecialOffer

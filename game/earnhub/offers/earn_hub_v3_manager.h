// The life of the hub's own offers: opened, timed, collected.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "game/earnhub/i_earn_hub_initializer.h"
#include "game/earnhub/offers/earn_hub_offer_status_data.h"

namespace Zorv::EarningHub::V3 {

// Something in a scene that shows how a reward of the hub is collected.
class IEarnHubOfferClaimVisual {
 public:
  virtual ~IEarnHubOfferClaimVisual() = default;
  virtual void OnOfferClaimed(int totalReward, engine::Vec3 startPosition) = 0;
};

// A step of the hub's start, which waits for the receipts.
class EarnHubV3Manager : public engine::Component, public IEarnHubInitializer {
 public:
  // Whoever heard nothing for so long is told that the claim failed. An answer that still comes pays.
  static constexpr float kClaimSeconds = 15;

  void OnEarnHubInitialized(engine::Action<> onCompleted) override;

  // Saved: how far the player is with each offer, and the offers as they were first listed.
  static const std::vector<EarnHubOfferStatusData>& StatusInfo();
  static const std::vector<EarnHubOfferData>& SavedOfferMetaData();
  // Whether a clock runs, or a reward waits.
  static bool HasAnyOfferBeingClaimed();

  // Leaves the game for the offer's page.
  static void OpenOfferTarget(const EarnHubOfferData& offer, bool startTimer);
  // Pays through whoever the hub's settings name, once for the account.
  static void ClaimOffer(const EarnHubOfferData& offer, engine::Vec3 rewardVisualStartPosition);
  static void ClearFromActive(const std::string& uid);
  // Drops those that were never begun and that the remote list no longer has.
  static void ClearOldOffersNotClaiming();
  // Sets the second from which on a reward can be collected.
  static void SetClaimTime(const std::string& uid, double timestamp);

  // When one was collected: the sats are there already.
  static inline engine::StaticEvent<> AnyOfferClaimed;
  static inline engine::StaticEvent<std::string> OfferClaimed;
  static inline engine::StaticEvent<std::string> OfferClaimedFailed;
  static void RaiseOfferRedeemed() { AnyOfferClaimed().Raise(); }
  static void TriggerAllGameRewardEffects(int totalReward, engine::Vec3 startPosition);

  // For this run. One that is shown by force needs no other to be collected before; one that is hidden shows once
  // begun.
  static const std::vector<std::string>& ForceShownUids();
  static const std::vector<std::string>& ForceHiddenUids();
  static void AddToForceShowUids(const std::vector<std::string>& uids);
  static void RemoveFromForceShowUids(const std::vector<std::string>& uids);
  static void AddToForceHideUids(const std::vector<std::string>& uids);
  static void RemoveFromForceHideUids(const std::vector<std::string>& uids);
  static inline engine::StaticEvent<> OfferOverridesUpdated;

  static void Describe(engine::TypeOf<EarnHubV3Manager>& type);

 private:
  void OnReceipts();

  engine::Action<> onInitialized;
};

class AnalyticsHandlerEarnHubV3Interaction {
 public:
  static void SendOfferOpened(const EarnHubOfferData& offer);
  static void SendOfferRewardClaimed(const EarnHubOfferData& offer);
};

}  // namespace Zorv::EarningHub::V3

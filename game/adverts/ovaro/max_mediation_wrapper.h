// The Ovaro layer's door to the mediation service, behind an interface so that a caller can hand in another.
#pragma once

#include "engine/platform/ad_mediation.h"

namespace Zorv::Adverts {

// The events of each type of advert. Only the rewarded one's ever tell of a reward.
using IMaxMediationInterstitialWrapper = engine::AdEvents;
using IMaxMediationRewardedWrapper = engine::AdEvents;

class IMaxMediationWrapper {
 public:
  virtual ~IMaxMediationWrapper() = default;

  virtual void LoadInterstitial(const std::string& adUnitId) = 0;
  virtual void ShowInterstitial(const std::string& adUnitId) = 0;
  virtual bool IsInterstitialReady(const std::string& adUnitId) = 0;
  virtual IMaxMediationInterstitialWrapper& Interstitial() = 0;

  virtual void LoadRewardedAd(const std::string& adUnitId) = 0;
  virtual void ShowRewardedAd(const std::string& adUnitId) = 0;
  virtual bool IsRewardedAdReady(const std::string& adUnitId) = 0;
  virtual IMaxMediationRewardedWrapper& Rewarded() = 0;

  virtual void SetInterstitialExtraParameter(const std::string& adUnitId, const std::string& key,
                                             const std::string& value) = 0;
  virtual void SetRewardedAdExtraParameter(const std::string& adUnitId, const std::string& key,
                                           const std::string& value) = 0;
};

// Raises again whatever its sources raise, for as long as it lives.
class AdEventRelay : public engine::AdEvents, public engine::Trackable {
 public:
  void Follow(engine::AdEvents& source);
};

// Filters nothing: its events also tell of the ad units that others have loaded.
class MaxMediationWrapper : public IMaxMediationWrapper {
 public:
  MaxMediationWrapper();

  void LoadInterstitial(const std::string& adUnitId) override;
  void ShowInterstitial(const std::string& adUnitId) override;
  bool IsInterstitialReady(const std::string& adUnitId) override;
  IMaxMediationInterstitialWrapper& Interstitial() override { return interstitial; }

  void LoadRewardedAd(const std::string& adUnitId) override;
  void ShowRewardedAd(const std::string& adUnitId) override;
  bool IsRewardedAdReady(const std::string& adUnitId) override;
  IMaxMediationRewardedWrapper& Rewarded() override { return rewarded; }

  void SetInterstitialExtraParameter(const std::string& adUnitId, const std::string& key,
                                     const std::string& value) override;
  void SetRewardedAdExtraParameter(const std::string& adUnitId, const std::string& key,
                                   const std::string& value) override;

 private:
  AdEventRelay interstitial;
  AdEventRelay rewarded;
};

}  // namespace Zorv::Adverts

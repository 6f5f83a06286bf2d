// One loaded advert, as its platform reports it.
#pragma once

#include <string>

#include "game/adverts/ad_type.h"

namespace Zorv::Adverts {

struct AdInstanceInfo {
  Adverts::AdType AdType = Adverts::AdType::Interstitial;
  std::string PlacementId;
  std::string Sdk;
  std::string Network;
  double Revenue = 0;     // What showing it is expected to earn.
  float RequestTime = 0;  // Seconds, from an AdRequestTimeCalculator.
  bool HasSetRewardedToInterstitialValueFallback = false;
  // An interstitial that was chosen for a rewarded request, because it pays more.
  bool RewardedToInterstitialValueFallback = false;

  void SetRewardedToInterstitialValueFallback(bool value) {
    RewardedToInterstitialValueFallback = value;
    HasSetRewardedToInterstitialValueFallback = true;
  }

  // All adverts of one ad unit are equal.
  bool operator==(const AdInstanceInfo& other) const {
    return AdType == other.AdType && PlacementId == other.PlacementId;
  }
  std::size_t GetHashCode() const;
  std::string ToString() const;
};

}  // namespace Zorv::Adverts

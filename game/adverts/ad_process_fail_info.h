// A request or a display of an advert that failed.
#pragma once

#include <string>

#include "game/adverts/ad_instance_info.h"

namespace Zorv::Adverts {

struct AdProcessFailInfo {
  static constexpr int kNoCode = -1;

  Adverts::AdType AdType = Adverts::AdType::Interstitial;
  std::string Sdk;
  std::string PlacementId;
  int ErrorCode = kNoCode;
  std::string ErrorMessage;
  std::string AdNetwork;
  int AdNetworkErrorCode = 0;
  bool IsInternalError = false;  // The game's own, not a platform's.

  static AdProcessFailInfo Of(const AdInstanceInfo& advert, int errorCode, const std::string& errorMessage,
                              int adNetworkErrorCode) {
    return {advert.AdType, advert.Sdk, advert.PlacementId, errorCode, errorMessage, advert.Network, adNetworkErrorCode};
  }
};

}  // namespace Zorv::Adverts

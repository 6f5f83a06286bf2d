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
};

}  // namespace Zorv::Adverts

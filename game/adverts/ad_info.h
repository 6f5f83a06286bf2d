// One ad unit that a platform can request.
#pragma once

#include <string>

#include "game/adverts/ad_type.h"

namespace engine {
template <class T>
class TypeOf;
}

namespace Zorv::Adverts {

// Asset files write it ["VideoReward", "the unit's id"].
class AdInfo {
 public:
  AdInfo() = default;
  AdInfo(Adverts::AdType adType, const std::string& placementId)
      : adType(adType), placementId(placementId), noPlacementId(placementId.empty()) {}

  Adverts::AdType AdType() const { return adType; }
  bool NoPlacementId() const { return noPlacementId; }
  std::string PlacementId() const { return noPlacementId ? "" : placementId; }

  bool operator==(const AdInfo& other) const;
  std::size_t GetHashCode() const;
  std::string ToString() const;

  static void Describe(engine::TypeOf<AdInfo>& type);

 private:
  Adverts::AdType adType = Adverts::AdType::Interstitial;
  std::string placementId;
  bool noPlacementId = false;
  std::string displayName;
};

}  // namespace Zorv::Adverts

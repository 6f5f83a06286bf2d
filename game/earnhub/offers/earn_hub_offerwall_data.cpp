/*
 * Finds the platform object that the configured offerwall names, and tells whether the entry suits
 * this phone and player.
 */
#include "game/earnhub/offers/earn_hub_offerwall_data.h"

#include "engine/types/describe.h"
#include "game/earnhub/offers/earn_hub_offer_data.h"
#include "game/earnhub/platforms/earning_hub_platform_manager.h"

namespace Zorv::EarningHub::V3 {

EarningHubPlatform* DropdownOfferwallPlatforms::GetPlatformType() const {
  for (const auto& platform : EarningHubPlatformManager::AllPossiblePlatforms()) {
    // The match is on the full class name, so renaming a platform class or moving it to another
    // namespace breaks configurations that name it. The caller gets a bare pointer and doesn't own
    // the platform.
    if (engine::Any::Sharing(platform).GetType()->fullName == Value()) return platform.get();
  }
  return nullptr;
}

bool EarnHubOfferwallData::Enabled() const { return enabled && FitsPlatform(platforms) && FitsCountry(countries); }

void EarnHubOfferwallData::Describe(engine::TypeOf<EarnHubOfferwallData>& type) {
  using Self = EarnHubOfferwallData;
  type.Field("enabled", &Self::enabled)
      .Field("targetOfferwall", &Self::targetOfferwall)
      .Field("bodyCopy", &Self::bodyCopy)
      .Field("ctaCopy", &Self::ctaCopy)
      .Field("iconUrl", &Self::iconUrl)
      .Field("platforms", &Self::platforms)
      .Field("countries", &Self::countries)
      .Field("isStaticPlacement", &Self::isStaticPlacement);
}

}  // namespace Zorv::EarningHub::V3

// One loaded advert, as its platform reports it.
#pragma once

namespace Zorv::Adverts {

enum class AdType { Interstitial, VideoReward, Banner };

// TODO(adverts): it has no placement, network or revenue.
struct AdInstanceInfo {
  Adverts::AdType AdType = Adverts::AdType::Interstitial;
};

}  // namespace Zorv::Adverts

// The kinds of advert, and where a banner can lie.
#pragma once

#include <array>

namespace Zorv::Adverts {

enum class AdType { Interstitial, VideoReward, Banner };
inline constexpr std::array kAdTypes{AdType::Interstitial, AdType::VideoReward, AdType::Banner};

enum class BannerPosition { BottomCenter, TopCenter, BottomLeft, BottomRight, TopLeft, TopRight, Center };

}  // namespace Zorv::Adverts

// One clip that is playing.
#pragma once

#include <memory>
#include <vector>

namespace Brumvels {

struct HapticInfo {
  float Duration() const { return T.back(); }
  float EndTime() const { return AddedTime + Duration(); }

  // The points, index by index: seconds from the clip's start, intensities and sharpnesses. There is at least one.
  std::vector<float> T;
  std::vector<float> Intens;
  std::vector<float> Sharp;

  // A vibrator that is only on or off runs from about this intensity up or, inverted, up to it.
  float NoAmplitudeAndroidThreshold = 0;
  bool InvertThreshold = false;

  float AddedTime = 0;  // On the player's clock.
};

using HapticHandle = std::shared_ptr<const HapticInfo>;

}  // namespace Brumvels

// A clip's points as Apple's haptic pattern (AHAP): sharp taps, and a continuous curve of the rest.
#pragma once

#include <string>
#include <vector>

namespace Brumvels {

// A tap is a point that is strong or sharp, between two that are quiet.
struct IOSTransientFilter {
  float PEAK_I = 0.35F;
  float VALLEY_I = 0.25F;
  float SHARP_HI = 0.8F;
};

// The three lists go together, index by index. A pattern with nothing in it is an empty text.
namespace AhapGenerator {

using Values = std::vector<float>;

std::vector<int> ClassifyPeaks(const Values& times, const Values& intensities, const Values& sharpnesses,
                               const IOSTransientFilter& filter = {});
std::string BuildContinuousAHAP(const Values& times, const Values& intensities, const Values& sharpnesses,
                                const std::vector<int>& transients);
std::string BuildTransientAHAP(const Values& times, const Values& intensities, const Values& sharpnesses,
                               const std::vector<int>& transients);

}  // namespace AhapGenerator
}  // namespace Brumvels

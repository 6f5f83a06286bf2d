/*
 * Writes a clip's points as two AHAP patterns. ClassifyPeaks chooses the indices of the taps,
 * BuildTransientAHAP writes those points and BuildContinuousAHAP writes the others. Both builders
 * need the same list of taps, or a point would be played twice or not at all.
 */
#include "game/device/brumvel/ahap_generator.h"

#include <algorithm>

#include "engine/text/strings.h"
#include "engine/text/values.h"

namespace Brumvels::AhapGenerator {
namespace {

using engine::ToText;

// Written by hand, since the format wants some of its numbers as "1.0".
std::string Pattern(const std::vector<std::string>& entries) {
  return R"({"Version":1.0,"Pattern":[)" + engine::Join(entries, ",") + "]}";
}

// The first argument is a piece of JSON: the quoted type, then the event's times. Intensity comes
// as text so that a caller can pass "1.0" as it stands.
std::string Event(const std::string& typeAndTimes, const std::string& intensity, float sharpness) {
  return R"({"Event":{"EventType":)" + typeAndTimes +
         R"(,"EventParameters":[{"ParameterID":"HapticIntensity","ParameterValue":)" + intensity +
         R"(},{"ParameterID":"HapticSharpness","ParameterValue":)" + ToText(sharpness) + "}]}}";
}

std::string Curve(const std::string& id, const Values& times, const Values& values, const std::vector<int>& kept) {
  std::vector<std::string> points;
  for (const int point : kept) {
    points.push_back(R"({"Time":)" + ToText(times.at(point)) + R"(,"ParameterValue":)" + ToText(values.at(point)) +
                     "}");
  }
  return R"({"ParameterCurve":{"ParameterID":")" + id + R"(","Time":0,"ParameterCurveControlPoints":[)" +
         engine::Join(points, ",") + "]}}";
}

}  // namespace

std::vector<int> ClassifyPeaks(const Values& times, const Values& intensities, const Values& sharpnesses,
                               const IOSTransientFilter& filter) {
  std::vector<int> peaks;
  // The first and last points have only one neighbour, so they can't be taps. The size is signed,
  // so an empty list gives no rounds.
  for (int point = 1; point < std::ssize(times) - 1; ++point) {
    const bool isAlone = intensities.at(point - 1) < filter.VALLEY_I && intensities.at(point + 1) < filter.VALLEY_I;
    // With the default filter, intensities of 0.1, 0.5 and 0.2 make the middle point a tap. At 0.3
    // it would need a sharpness of at least 0.8.
    const bool standsOut = intensities.at(point) >= filter.PEAK_I || sharpnesses.at(point) >= filter.SHARP_HI;
    if (isAlone && standsOut) peaks.push_back(point);
  }
  return peaks;
}

std::string BuildContinuousAHAP(const Values& times, const Values& intensities, const Values& sharpnesses,
                                const std::vector<int>& transients) {
  std::vector<int> kept;
  for (int point = 0; point < std::ssize(times); ++point) {
    if (std::ranges::count(transients, point) == 0) kept.push_back(point);
  }
  if (kept.empty()) return "";
  // One event lasts from 0 to the time of the last kept point. It has full intensity because the
  // control curve scales it down from there.
  return Pattern({Event(R"("HapticContinuous","Time":0,"EventDuration":)" + ToText(times[kept.back()]), "1.0",
                        sharpnesses.at(kept.front())),
                  Curve("HapticIntensityControl", times, intensities, kept),
                  Curve("HapticSharpnessControl", times, sharpnesses, kept)});
}

std::string BuildTransientAHAP(const Values& times, const Values& intensities, const Values& sharpnesses,
                               const std::vector<int>& transients) {
  std::vector<std::string> taps;
  for (const int point : transients) {
    taps.push_back(Event(R"("HapticTransient","Time":)" + ToText(times.at(point)), ToText(intensities.at(point)),
                         sharpnesses.at(point)));
  }
  return taps.empty() ? "" : Pattern(taps);
}

}  // namespace Brumvels::AhapGenerator

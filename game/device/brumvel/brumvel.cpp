/*
 * Turns a clip into JSON and back by way of the fields named in the Describe functions. FromJson
 * checks the curve before it hands out a clip, so code that plays one it has read needn't look for
 * endless times or values. ToJson writes the data without that check.
 */
#include "game/device/brumvel/brumvel.h"

#include <cmath>

#include "engine/json/plain_record.h"

namespace Brumvels {

Brumvel Brumvel::FromJson(std::string_view json) {
  Brumvel clip{engine::FromPlainJson<HapticData>(json)};
  for (const CurvePoint& point : clip.data.curve) {
    // The sum isn't finite if either number is infinite or NaN, so one test covers both. A time
    // that is NaN fails the comparison. An empty curve passes.
    const bool isPlayable = std::abs(point.time) <= kMostSeconds && std::isfinite(point.intensity + point.sharpness);
    // One bad point refuses the whole clip.
    if (!isPlayable) throw engine::Error("A point of the curve is out of range.");
  }
  return clip;
}

std::string Brumvel::ToJson() const { return engine::ToPlainJson(data); }

void CurvePoint::Describe(engine::TypeOf<CurvePoint>& type) {
  type.Field("time", &CurvePoint::time)
      .Field("intensity", &CurvePoint::intensity)
      .Field("sharpness", &CurvePoint::sharpness);
}

void HapticEditorSettings::Describe(engine::TypeOf<HapticEditorSettings>& type) {
  using Self = HapticEditorSettings;
  type.Field("clipPath", &Self::clipPath)
      .Field("waveformDetail", &Self::waveformDetail)
      .Field("showAudioWaveform", &Self::showAudioWaveform)
      .Field("minPointCount", &Self::minPointCount)
      .Field("maxPointCount", &Self::maxPointCount)
      .Field("curveResolution", &Self::curveResolution)
      .Field("intensityMax", &Self::intensityMax)
      .Field("noAmplitudeControlAndroidThreshold", &Self::noAmplitudeControlAndroidThreshold)
      .Field("forceSmoothIOS", &Self::forceSmoothIOS)
      .Field("sharpnessBaseline", &Self::sharpnessBaseline)
      .Field("sharpnessMax", &Self::sharpnessMax)
      .Field("sharpnessMode", &Self::sharpnessMode)
      .Field("constantSharpnessValue", &Self::constantSharpnessValue);
}

void HapticData::Describe(engine::TypeOf<HapticData>& type) {
  type.Field("curve", &HapticData::curve).Field("settings", &HapticData::settings);
}

}  // namespace Brumvels

// A haptic clip: a curve of intensities and sharpnesses, as its JSON file has it.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/types/type_of.h"

namespace Brumvels {

struct CurvePoint {
  float time = 0;  // Seconds from the clip's start.
  float intensity = 0;
  float sharpness = 0;

  static void Describe(engine::TypeOf<CurvePoint>& type);
};

// Playback reads only the threshold and the constant sharpness; the rest is the authoring tool's.
struct HapticEditorSettings {
  static constexpr int kConstantSharpnessMode = 1;

  std::string clipPath;
  float waveformDetail = 0;
  bool showAudioWaveform = false;
  float minPointCount = 0;
  float maxPointCount = 0;
  float curveResolution = 0;
  float intensityMax = 0;
  float noAmplitudeControlAndroidThreshold = 0;
  bool forceSmoothIOS = false;
  float sharpnessBaseline = 0;
  float sharpnessMax = 0;
  int sharpnessMode = 0;
  float constantSharpnessValue = 0;

  static void Describe(engine::TypeOf<HapticEditorSettings>& type);
};

struct HapticData {
  std::vector<CurvePoint> curve;  // In the order of time.
  std::optional<HapticEditorSettings> settings = HapticEditorSettings();

  static void Describe(engine::TypeOf<HapticData>& type);
};

struct Brumvel {
  // The player makes a sample of every millisecond, so no clip may be endless.
  static constexpr float kMostSeconds = 600;

  // A malformed text is an error, and so is a point that no vibrator could play.
  static Brumvel FromJson(std::string_view json);
  std::string ToJson() const;

  HapticData data;
};

}  // namespace Brumvels

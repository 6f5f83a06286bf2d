// A vibrator that keeps and draws what it is handed.
#pragma once

#include "engine/platform/vibrator.h"
#include "services/stand_in.h"

namespace services {

// Each waveform is drawn as a line of vibrations.jsonl in the outside folder. Failing, the phone has no vibrator.
class VibratorStandIn : public engine::Vibrator, public StandIn {
 public:
  using Interface = engine::Vibrator;

  struct Waveform {
    Milliseconds timings;
    std::vector<int> amplitudes;  // None in an on/off pattern.

    bool operator==(const Waveform&) const = default;
  };

  bool IsPresent() const override { return !Failure(); }
  bool HasAmplitudeControl() const override { return hasAmplitudeControl; }
  void Cancel() override;
  void PlayWaveform(const Milliseconds& timings, const std::vector<int>& amplitudes) override;
  void PlayOnOffWaveform(const Milliseconds& timings) override { Play("OnOffWaveform", {timings}); }
  void PlayLegacyPattern(const Milliseconds& timings) override { Play("LegacyPattern", {timings}); }
  void PlayPredefined(int effect) override;

  // The latest waveform, until it is cancelled.
  const std::optional<Waveform>& Playing() const { return playing; }

  bool hasAmplitudeControl = true;

 private:
  void Play(std::string_view call, Waveform waveform);

  std::optional<Waveform> playing;
};

}  // namespace services

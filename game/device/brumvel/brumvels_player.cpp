/*
 * Keeps the playing clips in one list and hands the vibrator a single mixed waveform, worked out
 * anew when the list gains or loses a clip. A clip to be played becomes a HapticInfo and enters
 * through AddHapticInfo, which stamps it with the shared time, announces it and regenerates the
 * waveform. RunClock advances that time in fixed ticks and sends finished clips to StopHaptic, the
 * one way out of the list. The clock is subscribed when the first clip enters and dropped when the
 * last one leaves. Predefined effects bypass all this.
 */
#include "game/device/brumvel/brumvels_player.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/platform/app_facts.h"
#include "engine/text/strings.h"
#include "engine/time/clock.h"
#include "game/device/brumvel/android_waveform.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"

namespace Brumvels {
namespace {

using Hub = Zorv::Lifecycle::LifecycleEventBroadcaster;

constexpr float kTickSeconds = 0.01F;
constexpr float kTapSeconds = 0.05F;
constexpr float kEdgeSeconds = 0.001F;
constexpr float kThresholdWithoutSettings = 0.5F;
constexpr int kApiLevelOfWaveforms = 26;
constexpr int kApiLevelOfPredefinedEffects = 30;

struct State {
  float playbackTime = 0;
  std::vector<HapticHandle> hapticInfos;  // In the order added.
  double nextTick = 0;                    // In unscaled seconds.
};
constinit engine::Static<State> state;

engine::Vibrator& Vibrator() { return engine::Platform::Get<engine::Vibrator>(); }
int ApiLevel() { return engine::Platform::Get<engine::AppFacts>().apiLevel; }
// A NaN fails the comparison and becomes 0, where std::clamp would let it through.
float Clamp01(float value) { return value > 0 ? std::min(value, 1.F) : 0; }

void RegenerateAndroidWaveform() {
  if (!Vibrator().IsPresent()) return;
  if (state->hapticInfos.empty()) return Vibrator().Cancel();

  const bool hasAmplitudeControl = BrumvelsPlayer::HasAmplitudeControl();
  const auto envelope = AndroidWaveform::Mix(state->hapticInfos, state->playbackTime, hasAmplitudeControl);
  // This return comes before Cancel, so an empty mix leaves the vibrator with what it was last
  // given.
  if (envelope.empty()) return;
  Vibrator().Cancel();
  if (hasAmplitudeControl) {
    const auto [timings, amplitudes] = AndroidWaveform::ToAmplitudeRuns(envelope);
    return Vibrator().PlayWaveform(timings, amplitudes);
  }
  const auto timings = AndroidWaveform::ToOnOffPattern(envelope);
  // A pattern opens with an off span, as in {0, 300}, so a lone entry is nothing but silence. The
  // Cancel above has already ended the old waveform.
  if (timings.size() == 1) return;
  ApiLevel() >= kApiLevelOfWaveforms ? Vibrator().PlayOnOffWaveform(timings) : Vibrator().PlayLegacyPattern(timings);
}

// Makes up for every tick since the last frame. It is subscribed only while clips play.
void RunClock() {
  // A frame of 105 ms runs ten ticks here, not one. The list is tested again on each round because
  // the stops below may empty it.
  while (!state->hapticInfos.empty() && state->nextTick <= engine::Clock::UnscaledSeconds()) {
    state->nextTick += kTickSeconds;
    // The copy keeps this tick's time, since stopping the last clip sets playbackTime back to 0.
    const float now = state->playbackTime += kTickSeconds;
    // Walks a copy, because StopHaptic erases from the list and its event may lead to further
    // changes.
    for (const HapticHandle& clip : std::vector(state->hapticInfos)) {
      if (clip->EndTime() <= now) BrumvelsPlayer::StopHaptic(clip);
    }
  }
}

HapticHandle AddHapticInfo(HapticInfo info) {
  if (state->hapticInfos.empty()) {
    // The first tick is due one full step from now, so the idle time before this clip isn't made
    // up for.
    state->nextTick = engine::Clock::UnscaledSeconds() + kTickSeconds;
    Hub::UpdateAction() += &RunClock;
  }
  // Must be set before the info becomes const. EndTime and the mix both count from it.
  info.AddedTime = state->playbackTime;
  HapticHandle handle = std::make_shared<const HapticInfo>(std::move(info));
  state->hapticInfos.push_back(handle);
  // Raised before the waveform is made, so clips that a handler adds or stops are already in the
  // final mix.
  BrumvelsPlayer::OnHapticStarted().Raise(handle);
  RegenerateAndroidWaveform();
  return handle;
}

}  // namespace

HapticHandle BrumvelsPlayer::PlayBrumvel(std::string_view json) {
  if (engine::IsBlank(json)) return nullptr;
  Brumvel clip;
  try {
    clip = Brumvel::FromJson(json);
  } catch (const std::exception& error) {
    engine::Log::Error(std::string("[PlayBrumvel] Failed to parse Brumvel JSON: ") + error.what());
    return nullptr;
  }
  return PlayBrumvel(clip);
}

HapticHandle BrumvelsPlayer::PlayBrumvel(const std::shared_ptr<engine::TextAsset>& file) {
  return file ? PlayBrumvel(file->text) : nullptr;
}

HapticHandle BrumvelsPlayer::PlayBrumvel(const Brumvel& clip) {
  const auto& [curve, settings] = clip.data;
  // HapticInfo::Duration reads T.back(), so a clip without points must not enter the list.
  if (curve.empty()) return nullptr;
  const bool hasConstantSharpness = settings && settings->sharpnessMode == HapticEditorSettings::kConstantSharpnessMode;

  HapticInfo info;
  for (const CurvePoint& point : curve) {
    info.T.push_back(point.time);
    info.Intens.push_back(Clamp01(point.intensity));
    info.Sharp.push_back(Clamp01(hasConstantSharpness ? settings->constantSharpnessValue : point.sharpness));
  }
  info.NoAmplitudeAndroidThreshold =
      settings ? Clamp01(settings->noAmplitudeControlAndroidThreshold) : kThresholdWithoutSettings;
  return AddHapticInfo(std::move(info));
}

HapticHandle BrumvelsPlayer::PlayFlat(float duration, float intensity, float sharpness) {
  // A duration of 0, a negative one or a NaN becomes one tick of 10 ms, and the top is 600 s.
  const float seconds = duration > kTickSeconds ? std::min(duration, Brumvel::kMostSeconds) : kTickSeconds;
  const float level = Clamp01(intensity);
  HapticInfo info{
      .T = {0, seconds}, .Intens = {level, level}, .NoAmplitudeAndroidThreshold = 1, .InvertThreshold = true};
  if (!HasAmplitudeControl()) {
    // Without amplitude control the level stands only at the two ends: 0.8 for 0.3 s becomes 0.8,
    // 0, 0, 0.8 at 0, 0.001, 0.299 and 0.3 s. A level of 0.01 or less goes up by 0.01 inside
    // instead. The inverted threshold of 1 counts either shape as on throughout. The least
    // duration of 10 ms keeps the four times in order.
    const float inner = level > 0.01F ? 0 : level + 0.01F;
    info.T = {0, kEdgeSeconds, seconds - kEdgeSeconds, seconds};
    info.Intens = {level, inner, inner, level};
  }
  info.Sharp.assign(info.T.size(), Clamp01(sharpness));
  return AddHapticInfo(std::move(info));
}

HapticHandle BrumvelsPlayer::PlaySimpleTap(float intensity, float sharpness) {
  return PlayFlat(kTapSeconds, intensity, sharpness);
}

void BrumvelsPlayer::StopHaptic(const HapticHandle& handle) {
  const HapticHandle stopped = handle;  // The caller's may lie in a list that the event changes.
  // A handle that is unknown, empty or already stopped ends here, with no event and no new
  // waveform. Erasing before the event also makes a second stop from a handler harmless.
  if (std::erase(state->hapticInfos, stopped) == 0) return;
  if (state->hapticInfos.empty()) {
    Hub::UpdateAction() -= &RunClock;
    state->playbackTime = 0;
  }
  OnHapticEnded().Raise(stopped);
  RegenerateAndroidWaveform();
}

void BrumvelsPlayer::PlayPredefinedHaptic(iOSPredefinedEffect /*iosEffect*/, AndroidPredefinedEffect androidEffect) {
  PlayAndroidPredefined(static_cast<int>(androidEffect));
}

void BrumvelsPlayer::PlayAndroidPredefined(int effectCode) {
  if (ApiLevel() >= kApiLevelOfPredefinedEffects && Vibrator().IsPresent())
    return Vibrator().PlayPredefined(effectCode);
  engine::Log::Info("VibrationEffect not available on this Android version.");
}

bool BrumvelsPlayer::HasAmplitudeControl() {
  // The level is tested first, so older systems never get to the vibrator's own answer.
  return ApiLevel() >= kApiLevelOfWaveforms && Vibrator().HasAmplitudeControl();
}

float BrumvelsPlayer::PlaybackTime() { return state->playbackTime; }

}  // namespace Brumvels

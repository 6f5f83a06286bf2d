// Plays haptics through the BrumvelsPlayer: the types as the system's own effects, the named ones from their table.
#include <algorithm>
#include <array>

#include "engine/text/values.h"
#include "engine/types/enums.h"
#include "game/data/store/data_accessor.h"
#include "game/device/brumvel/brumvels_player.h"
#include "game/device/haptics/brumvels_settings.h"
#include "game/device/haptics/haptic_controller.h"
#include "game/device/log_categories.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/logging/debug_logger.h"

namespace Zorv::Haptic {
namespace {

using Brumvels::BrumvelsPlayer;
using Brumvels::HapticHandle;
using Debugging::DebugLogger;
using Android = Brumvels::AndroidPredefinedEffect;
using Ios = Brumvels::iOSPredefinedEffect;

struct Preset {
  HapticType type;
  Ios ios;
  Android android;
};

// Rows are found by type, so their order is free, but a type without a row makes Haptic throw. The
// player uses only the Android column, so Selection and Light, both Click, feel the same there.
// The 9 has to match the rows, as too few would leave zeroed ones at the end.
constexpr std::array<Preset, 9> kPresets{{
    {HapticType::Selection, Ios::SelectionFeedback, Android::Click},
    {HapticType::Success, Ios::NotificationSuccess, Android::Pop},
    {HapticType::Warning, Ios::NotificationWarning, Android::HeavyClick},
    {HapticType::Failure, Ios::NotificationError, Android::Thud},
    {HapticType::Light, Ios::ImpactLight, Android::Click},
    {HapticType::Medium, Ios::ImpactMedium, Android::HeavyClick},
    {HapticType::Heavy, Ios::ImpactHeavy, Android::Thud},
    {HapticType::Rigid, Ios::ImpactRigid, Android::HeavyClick},
    {HapticType::Soft, Ios::ImpactSoft, Android::Tick},
}};

constexpr Debugging::CategoryLog<HapticLogs> kLog("HapticControllerBrumvels");

}  // namespace

// Turns the manager's requests into calls of the player and keeps the handles of the clips it
// started. StopAllHaptic therefore leaves alone clips that others began through the player.
// Predefined effects have no handle and can't be stopped this way.
class HapticControllerBrumvels : public HapticController {
 public:
  void Initialize() override {
    hapticSettingData = Zorv::Data::DataAccessor::GetData<BrumvelsSettings>();
    // Clips also end by themselves on the player's clock, and without this their handles would
    // stay in the list.
    BrumvelsPlayer::OnHapticEnded() += {this, &HapticControllerBrumvels::OnHapticEnded};
    isInitialized = true;
  }

  void SetHapticEnabled(bool enabled) override {
    // Until Initialize has run, the switch stays off, and with it all the requests below.
    if (!isInitialized) return;
    hapticsEnabled = enabled;
    kLog.Info("Brumvels haptics enabled: " + engine::ToText(enabled));
  }

  void Haptic(HapticType hapticType) override {
    if (!hapticsEnabled) return;
    const auto preset = std::ranges::find(kPresets, hapticType, &Preset::type);
    // Only a type missing from kPresets gets here, which is a mistake in the code and not in the
    // data, so it throws where an unknown ID is merely logged.
    if (preset == kPresets.end()) throw engine::Error("There is no such type of haptic.");
    BrumvelsPlayer::PlayPredefinedHaptic(preset->ios, preset->android);
    kLog.Info("Play haptic preset: " + engine::EnumName(hapticType));
  }

  void Haptic(std::string_view hapticId) override {
    if (!hapticsEnabled) return;
    // Types and IDs take different ways: an ID leads to a row of the table, and the row's dataType
    // decides which of its values are used.
    const DataBrumvelsHaptic* haptic = Find(hapticId);
    if (!haptic) return DebugLogger::LogError<HapticLogs>("Haptic ID not found: " + std::string(hapticId));

    const std::string idAndAmplitude = haptic->presetId + ". Amplitude: " + engine::ToText(haptic->amplitude);
    switch (haptic->dataType) {
      case HapticDataType::Clip:
        kLog.Info("Play haptic clip from data: " + haptic->presetId);
        // An unplayable clip gives an empty handle, which Keep drops.
        return Keep(BrumvelsPlayer::PlayBrumvel(haptic->clip));
      case HapticDataType::Continuous:
        kLog.Info("Play continuous from data: " + idAndAmplitude);
        // Goes through the public method, so its clip is kept for StopAllHaptic just as a direct
        // request is.
        return StartContinuousHaptic(haptic->amplitude, haptic->frequency, haptic->duration);
      case HapticDataType::Transient:
        kLog.Info("Play transient from data: " + idAndAmplitude);
        return TransientHaptic(haptic->amplitude, haptic->frequency);
    }
  }

  void TransientHaptic(float amplitude, float frequency) override {
    // The frequency serves as the player's sharpness, so both values are cut to the range from 0
    // to 1.
    if (hapticsEnabled) Keep(BrumvelsPlayer::PlaySimpleTap(amplitude, frequency));
  }

  void StartContinuousHaptic(float amplitude, float frequency, float duration) override {
    // The player takes the duration first, unlike this method. All three are floats, so the
    // compiler wouldn't notice a mix-up.
    if (hapticsEnabled) Keep(BrumvelsPlayer::PlayFlat(duration, amplitude, frequency));
  }

  // The list is taken out first, since each stop comes back as OnHapticEnded.
  void StopAllHaptic() override {
    if (!hapticsEnabled) return;
    for (const HapticHandle& handle : std::exchange(currentlyPlaying, {})) BrumvelsPlayer::StopHaptic(handle);
  }

  static void Describe(engine::TypeOf<HapticControllerBrumvels>& type) { type.Base<HapticController>(); }

 private:
  const DataBrumvelsHaptic* Find(std::string_view hapticId) const {
    // The table is null until Initialize has fetched it, and an ID then counts as not found.
    if (!hapticSettingData) return nullptr;
    const auto& rows = hapticSettingData->Data();
    const auto row = std::ranges::find(rows, hapticId, &DataBrumvelsHaptic::presetId);
    // Points into the table's own rows and is meant for use within the call only. Where two rows
    // share an ID, the first one wins.
    return row == rows.end() ? nullptr : &*row;
  }

  void Keep(const HapticHandle& handle) {
    if (handle) currentlyPlaying.push_back(handle);
  }
  // The event reports other callers' clips too. Those aren't in the list, and erasing them changes
  // nothing.
  void OnHapticEnded(const HapticHandle& handle) { std::erase(currentlyPlaying, handle); }

  bool isInitialized = false;
  bool hapticsEnabled = false;
  const BrumvelsSettings* hapticSettingData = nullptr;
  std::vector<HapticHandle> currentlyPlaying;
};
static const engine::Registered<HapticControllerBrumvels> registered;

}  // namespace Zorv::Haptic

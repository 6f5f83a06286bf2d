// Components that let a scene vibrate the phone, or play one of several sounds.

#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/device/haptics/haptic_manager.h"

using namespace engine;
using Zorv::Haptic::HapticManager;
using Zorv::Haptic::HapticType;

// Plays one haptic, chosen by its fields, at the start or whenever the registered operation is
// called.
class QuickHapticPlayer : public Component {
 public:
  // useCustom decides alone: when it is set, customHapticId is played and hapticType is ignored,
  // and otherwise the reverse.
  void PlayHaptic() { useCustom ? HapticManager::Haptic(customHapticId) : HapticManager::Haptic(hapticType); }

  static void Describe(TypeOf<QuickHapticPlayer>& type) {
    type.Base<Component>()
        .Field("playOnStart", &QuickHapticPlayer::playOnStart)
        .Field("useCustom", &QuickHapticPlayer::useCustom)
        .Field("hapticType", &QuickHapticPlayer::hapticType)
        .Field("customHapticId", &QuickHapticPlayer::customHapticId)
        .Operation("PlayHaptic", &QuickHapticPlayer::PlayHaptic);
  }

 private:
  void WhenStarted() override {
    // This goes through PlayHaptic, so the start makes the same choice between id and type as a
    // later call.
    if (playOnStart) PlayHaptic();
  }

  bool playOnStart = false;
  bool useCustom = false;
  HapticType hapticType = HapticType::Light;
  std::string customHapticId;
};
static const Registered<QuickHapticPlayer> quickHapticPlayer;

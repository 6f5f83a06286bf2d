// Shows each thing that the BrumvelsPlayer can play.
#include <cctype>

#include "engine/base/log.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "engine/ui/label.h"
#include "game/device/brumvel/brumvels_player.h"

namespace Brumvels::Samples {

// "HeavyClick" is "Heavy Click".
static std::string SplitIntoWords(std::string_view name) {
  std::string words;
  for (const char letter : name) {
    // The cast is needed because std::isupper is undefined for a negative char. The first letter
    // gets no space, since words is still empty then.
    if (!words.empty() && std::isupper(static_cast<unsigned char>(letter))) words += ' ';
    words += letter;
  }
  return words;
}

// A panel of demonstrations: each operation first writes to the label what it is about to play,
// then calls the player with the values of the fields. The handles are dropped, so a clip runs to
// its end.
class UIManager : public engine::Component {
 public:
  void PlayClip() {
    Show(brumvelFile ? brumvelFile->Name() : "No Brumvel File Selected");
    if (!brumvelFile) return engine::Log::Warning("No Brumvel file selected.");
    BrumvelsPlayer::PlayBrumvel(brumvelFile);
  }

  void PlayPredefined() {
    Show(SplitIntoWords(engine::EnumName(androidEffect)) + " / " + SplitIntoWords(engine::EnumName(iosEffect)));
    BrumvelsPlayer::PlayPredefinedHaptic(iosEffect, androidEffect);
  }

  void PlayFlat() {
    Show(engine::FormatInvariant("{0:F2} s at {1:F2}, sharpness {2:F2}", duration, intensity, sharpness));
    // The player would quietly turn a duration of 0 into 10 ms and a negative intensity into 0, so
    // such values are refused here. Those above 1 go through and are cut to 1 by the player.
    if (duration <= 0 || intensity < 0 || sharpness < 0) return engine::Log::Warning("Invalid flat haptic settings.");
    BrumvelsPlayer::PlayFlat(duration, intensity, sharpness);
  }

  void PlayTap() {
    Show(engine::FormatInvariant("A tap at {0:F2}, sharpness {1:F2}", intensity, sharpness));
    BrumvelsPlayer::PlaySimpleTap(intensity, sharpness);
  }

  static void Describe(engine::TypeOf<UIManager>& type) {
    // The names are strings of their own, so renaming a member doesn't change them.
    type.Base<engine::Component>()
        .Field("brumvelFile", &UIManager::brumvelFile)
        .Field("androidEffect", &UIManager::androidEffect)
        .Field("iosEffect", &UIManager::iosEffect)
        .Field("duration", &UIManager::duration)
        .Field("intensity", &UIManager::intensity)
        .Field("sharpness", &UIManager::sharpness)
        .Field("label", &UIManager::label)
        .Operation("PlayClip", &UIManager::PlayClip)
        .Operation("PlayPredefined", &UIManager::PlayPredefined)
        .Operation("PlayFlat", &UIManager::PlayFlat)
        .Operation("PlayTap", &UIManager::PlayTap);
  }

 private:
  static constexpr float kLeastSeconds = 0.1F;

  // Raises a shorter duration once, at the start: 0.05 becomes 0.1. A later change isn't raised,
  // only tested in PlayFlat.
  void WhenStarted() override { duration = std::max(duration, kLeastSeconds); }
  void Show(const std::string& text) const { label->SetText(text); }

  std::shared_ptr<engine::TextAsset> brumvelFile;
  AndroidPredefinedEffect androidEffect = AndroidPredefinedEffect::HeavyClick;
  iOSPredefinedEffect iosEffect = iOSPredefinedEffect::ImpactMedium;
  float duration = 0.3F;
  float intensity = 0.8F;
  float sharpness = 0.5F;
  // Must be set before an operation runs, as Show uses it without a test.
  engine::Ref<engine::Label> label;
};
static const engine::Registered<UIManager> registered;

}  // namespace Brumvels::Samples

// What happens when the run's time is up.
#pragma once

#include <memory>

#include "game/cavern/run/cc_gameplay_handler.h"

namespace engine {
class AudioClip;
class Particles;
}  // namespace engine
namespace Zorv::UI {
class BaseTransition;
}

namespace Events::CrystalCavern {

class CCCompleteScreen;
class CCDiggerItemCollectedFXHandler;

class CCGameplayHandlerComplete : public CCGameplayHandler {
 public:
  void Initialize() override;
  void OnGameplayComplete() override;

  static void Describe(engine::TypeOf<CCGameplayHandlerComplete>& type);

 private:
  void OnCompleteScreenPressedContinue();
  void OnCompleteScreenPressedRejectContinue() { requestExitGameplay.Raise(); }
  void OnPressedEndRun();

  engine::Ref<CCCompleteScreen> completeScreen;
  engine::Ref<engine::Particles> completeParticles;
  std::shared_ptr<engine::AudioClip> completeClip;
  engine::Ref<CCDiggerItemCollectedFXHandler> refuelFXHandler;
  engine::Ref<Zorv::UI::BaseTransition> hcOverlayTransition;  // The player's gems, while they can be spent.
};

}  // namespace Events::CrystalCavern

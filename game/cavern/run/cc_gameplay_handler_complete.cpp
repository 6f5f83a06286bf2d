#include "game/cavern/run/cc_gameplay_handler_complete.h"

#include "engine/animation/particles.h"
#include "engine/sound/audio_clip.h"
#include "engine/types/describe.h"
#include "game/cavern/digger/cc_digger_item_collected_fx_handler.h"
#include "game/cavern/run/cc_complete_screen.h"
#include "game/ui/audio/audio_manager.h"

namespace Events::CrystalCavern {

using namespace engine;

void CCGameplayHandlerComplete::Initialize() {
  completeScreen->onPressedContinue += {this, &CCGameplayHandlerComplete::OnCompleteScreenPressedContinue};
  completeScreen->onPressedQuit += {this, &CCGameplayHandlerComplete::OnCompleteScreenPressedRejectContinue};
  completeScreen->onPressedEndRun += {this, &CCGameplayHandlerComplete::OnPressedEndRun};
}

void CCGameplayHandlerComplete::OnGameplayComplete() {
  Game::Audio::AudioManager::Instance()->Play(completeClip);
  completeScreen->Display(false);
  completeParticles->Play();
  hcOverlayTransition->TransitionIn(false);
}

void CCGameplayHandlerComplete::OnCompleteScreenPressedContinue() {
  completeScreen->Hide(false);
  requestResumeGameplay.Raise();
  completeParticles->Stop();
  refuelFXHandler->PlayCollectedFX();
  hcOverlayTransition->TransitionOut(false);
}

void CCGameplayHandlerComplete::OnPressedEndRun() { hcOverlayTransition->TransitionOut(false); }

void CCGameplayHandlerComplete::Describe(TypeOf<CCGameplayHandlerComplete>& type) {
  type.Base<CCGameplayHandler>()
      .Field("completeScreen", &CCGameplayHandlerComplete::completeScreen)
      .Field("completeParticles", &CCGameplayHandlerComplete::completeParticles)
      .Field("completeClip", &CCGameplayHandlerComplete::completeClip)
      .Field("refuelFXHandler", &CCGameplayHandlerComplete::refuelFXHandler)
      .Field("hcOverlayTransition", &CCGameplayHandlerComplete::hcOverlayTransition);
}
static const Registered<CCGameplayHandlerComplete> registered;

}  // namespace Events::CrystalCavern

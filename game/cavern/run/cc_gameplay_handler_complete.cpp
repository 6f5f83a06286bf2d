// What happens when the run's time is up.
#include <memory>

#include "engine/animation/particles.h"
#include "engine/scene/object.h"
#include "engine/sound/audio_clip.h"
#include "engine/types/describe.h"
#include "game/cavern/digger/cc_digger_item_collected_fx_handler.h"
#include "game/cavern/run/cc_complete_screen.h"
#include "game/cavern/run/cc_gameplay_handler.h"
#include "game/ui/audio/audio_manager.h"

namespace Events::CrystalCavern {

using namespace engine;

// Links the complete screen to the stages of the run: the end of play brings it up, and its three
// events lead back into the run, out of it, or on to the tally. It changes no stage itself, but
// raises requests for that.
class CCGameplayHandlerComplete : public CCGameplayHandler {
 public:
  void Initialize() override {
    completeScreen->onPressedContinue += {this, &CCGameplayHandlerComplete::OnCompleteScreenPressedContinue};
    completeScreen->onPressedQuit += {this, &CCGameplayHandlerComplete::OnCompleteScreenPressedRejectContinue};
    completeScreen->onPressedEndRun += {this, &CCGameplayHandlerComplete::OnPressedEndRun};
  }
  void OnGameplayComplete() override {
    Game::Audio::AudioManager::Instance()->Play(completeClip);
    completeScreen->Display(false);
    completeParticles->Play();
    hcOverlayTransition->TransitionIn(false);
  }

  static void Describe(TypeOf<CCGameplayHandlerComplete>& type) {
    type.Base<CCGameplayHandler>()
        .Field("completeScreen", &CCGameplayHandlerComplete::completeScreen)
        .Field("completeParticles", &CCGameplayHandlerComplete::completeParticles)
        .Field("completeClip", &CCGameplayHandlerComplete::completeClip)
        .Field("refuelFXHandler", &CCGameplayHandlerComplete::refuelFXHandler)
        .Field("hcOverlayTransition", &CCGameplayHandlerComplete::hcOverlayTransition);
  }

 private:
  // Takes back what OnGameplayComplete() put up, namely the screen, the particles and the gem
  // overlay, and asks for the run to resume.
  void OnCompleteScreenPressedContinue() {
    completeScreen->Hide(false);
    requestResumeGameplay.Raise();
    completeParticles->Stop();
    refuelFXHandler->PlayCollectedFX();
    hcOverlayTransition->TransitionOut(false);
  }
  // The finds aren't touched here; the collecting handlers register theirs when they hear of the
  // exit.
  void OnCompleteScreenPressedRejectContinue() { requestExitGameplay.Raise(); }
  // Only the overlay goes, since the offer to spend gems is over. The screen stays up for the
  // tally, and no exit is requested until the player quits.
  void OnPressedEndRun() { hcOverlayTransition->TransitionOut(false); }

  Ref<CCCompleteScreen> completeScreen;
  Ref<Particles> completeParticles;
  std::shared_ptr<AudioClip> completeClip;
  Ref<CCDiggerItemCollectedFXHandler> refuelFXHandler;
  Ref<Zorv::UI::BaseTransition> hcOverlayTransition;  // The player's gems, while they can be spent.
};
static const Registered<CCGameplayHandlerComplete> registered;

}  // namespace Events::CrystalCavern

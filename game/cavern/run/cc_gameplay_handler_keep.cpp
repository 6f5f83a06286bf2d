// Keeps what a run has found when the phone may end the game: as its tank runs dry, and as another app comes in front.
#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/cavern/cc_fuel_handler.h"
#include "game/cavern/rewards/cc_minigame_reward_controller.h"
#include "game/cavern/run/cc_collected_handlers.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"

namespace Events::CrystalCavern {

using Zorv::Lifecycle::LifecycleEventBroadcaster;
using Zorv::Lifecycle::SceneLoader;

class CCGameplayHandlerKeep : public CCGameplayHandler {
 public:
  void Initialize() override {
    LifecycleEventBroadcaster::ApplicationFocusAction() += {this, [](bool hasFocus) {
                                                              if (!hasFocus) Note();
                                                            }};
  }
  void OnEnterGameplay() override { CCFuelHandler::NoteRunBegan(); }
  void OnGameplayComplete() override { Note(); }
  // By now it is handed over, or left behind.
  void OnRequestExitGameplay() override {
    CCMinigameRewardController::NoteRun({});
    CCFuelHandler::GiveBackUnused();
  }

  static void Describe(engine::TypeOf<CCGameplayHandlerKeep>& type) { type.Base<CCGameplayHandler>(); }

 private:
  static void Note() {
    const CCGameplayStage stage = CurrentGameplayStage();
    if (stage < CCGameplayStage::ActiveGameplay || stage > CCGameplayStage::Concluded) return;
    CCMinigameRewardController::NoteRun(CCCollectedHandler::AllFound());
  }
};
static const engine::Registered<CCGameplayHandlerKeep> registered;

static const engine::StartupHook hook([] {
  SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += [] {
    const CCCollectedHandler::Finds found = CCMinigameRewardController::TakeNotedRun();
    if (found.empty()) return;
    CCCollectedHandler::TakeHome(found);
    // The next run has a name of its own, also after one without sats, which another phone may still be digging in.
    CCMinigameRewardController::NoteRun({});
  };
});

}  // namespace Events::CrystalCavern

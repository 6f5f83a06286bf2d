// The stage-complete screen, whose showing is what moves the player on by a stage.
#include "engine/animation/sequence_player.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/economy/place/stage_manager.h"
#include "game/floor/stations/item_station.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "game/ui/screens/ui_screen_manager.h"
#include "game/ui/services/pause_gameplay_manager.h"
#include "loc_ids/level_complete.h"

namespace Gameplay::Stages {

class StageCompleteDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StageCompleteDisplay>& type) {
    type.Base<engine::Component>()
        .Field("levelNameLabel", &StageCompleteDisplay::levelNameLabel)
        .Field("animationHandler", &StageCompleteDisplay::animationHandler)
        .Operation("ShowLevelComplete", &StageCompleteDisplay::ShowLevelComplete);
  }

 private:
  void ShowLevelComplete() {
    // A purchase behind the screen reaches the total again, and would skip a stage.
    if (std::exchange(hasCompleted, true)) return;
    levelNameLabel->AssignText(LocIdsLevelComplete::HeaderPopupLevelcomplete);
    StageManager::OnStageChanged() += {this, &StageCompleteDisplay::HaltOldFloor};
    StageManager::ApplyStageComplete();
    Owner().SetActive(true);
    CloseAllBehind();
    animationHandler->Play();
  }

  // The list of upgrades would go on with the next stage's.
  void CloseAllBehind() {
    for (const auto& screen : std::vector(Zorv::UI::UiScreenManager::ActiveUiScreens())) {
      if (&screen->Owner() != &Owner() && screen->IsDisplaying()) screen->Hide(/*instant=*/false);
    }
  }

  // Any save of everything changes the stage from now on, and the floor behind the screen would work by the next one's
  // tables, which may lack its products.
  void HaltOldFloor() {
    hasHalted = true;
    Game::UI::PauseGameplayManager::Pause(true);
    ItemStation::ItemStationClickedEvent().Raise(nullptr);  // The panel that sold the last star may still be open.
  }

  void WhenDestroyed() override {
    if (hasHalted) Game::UI::PauseGameplayManager::Pause(false);
  }

  engine::Ref<Zorv::Localization::LocalizationHandlerText> levelNameLabel;
  engine::Ref<engine::SequencePlayer> animationHandler;
  bool hasCompleted = false;
  bool hasHalted = false;
};
static const engine::Registered<StageCompleteDisplay> registeredDisplay;

}  // namespace Gameplay::Stages

// The screen that tells how far the stage has come, and what completing it wins.
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/stages/reward_slots.h"
#include "game/stages/stars/star_texts.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Stages {

// Reads stage, stars and rewards anew at each update and keeps no copy of them, so UpdateDisplay
// may be called at any time and as often as needed.
class StageProgressDisplay : public Zorv::UI::UiScreen {
 public:
  static void Describe(engine::TypeOf<StageProgressDisplay>& type) {
    type.Base<UiScreen>()
        .Field("currentStageLabel", &StageProgressDisplay::currentStageLabel)
        .Field("nextStageLabel", &StageProgressDisplay::nextStageLabel)
        .Field("starProgressLabel", &StageProgressDisplay::starProgressLabel)
        .Field("rewardIcons", &StageProgressDisplay::rewardIcons)
        .Operation("UpdateDisplay", &StageProgressDisplay::UpdateDisplay);
  }

 private:
  // From here on a change of stars refreshes the screen. The direct call fills it for the first
  // time, without waiting for such a change.
  void WhenStarted() override {
    UiScreen::WhenStarted();
    StageStarHandling::OnCurrentStarsUpdated() += {this, &StageProgressDisplay::UpdateDisplay};
    UpdateDisplay();
  }

  // The event tells of stars only, so the stage's name and rewards are read again whenever the
  // screen is shown.
  void OnDisplay() override { UpdateDisplay(); }

  void UpdateDisplay() {
    currentStageLabel->SetText(StageManager::GetLocationName(StageManager::CurrentStage()));
    starProgressLabel->SetText(StarsOfTotal(StageStarHandling::CurrentStars()));

    // All icons go off first, or one from an earlier update could stay on for a reward that is now
    // skipped.
    for (const auto& icon : rewardIcons) icon->SetActive(false);
    const auto rewards = Economy::CurrentLevelPropertiesAccessor::GetStageRewardData();
    for (std::size_t i = 0; i < rewards.size(); ++i) {
      // A skipped reward leaves its own icon dark and the others don't move up: with none at 0 and
      // a key at 1, only icon 1 is handed to TryShow. The scene must therefore supply an icon for
      // the index of each reward that passes this test, as at() throws beyond the list.
      if (rewards[i].RewardType() == Castle::CastleRewardType::none || !MayBeShown(rewards[i])) continue;
      TryShow(rewards[i], *rewardIcons.at(i));
    }
  }

  engine::Ref<engine::Label> currentStageLabel;
  engine::Ref<engine::Label> nextStageLabel;  // Its text is the scene's.
  engine::Ref<engine::Label> starProgressLabel;
  std::vector<engine::Ref<Castle::CastleRewardDisplay>> rewardIcons;
};
static const engine::Registered<StageProgressDisplay> registered;

}  // namespace Gameplay::Stages

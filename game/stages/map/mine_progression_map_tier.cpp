/*
 * Shows one floor as locked, active or completed and passes each change on to scene events. Setup
 * applies a whole look, while the Signal methods play a single step and note the state it leads
 * to. That noted state is what a skipped animation falls back on, through another Setup.
 */
#include "game/stages/map/mine_progression_map_tier.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/ui_rect.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/mine_level_mapping.h"
#include "game/economy/place/stage_manager.h"
#include "game/stages/map/map_animations.h"
#include "game/stages/map/mine_progression_map_manager.h"

namespace Gameplay::Stages {

void MineProgressionMapTier::Setup(int index, MineTierState state) {
  // Raised ahead of the new look, so that a reset can't undo what the events below set.
  onReset.Raise();
  cachedState = state;
  cachedIndex = index;
  completedObject->SetActive(state == MineTierState::Completed);
  onSetUnlocked.Raise(state != MineTierState::Locked);
  onSetHighlighted.Raise(state == MineTierState::Active);
  // Uses cachedIndex, so it has to follow the assignment above.
  ShowStage(MineProgressionMapManager::Instance()->CurrentMineIndex());
  // Setup runs again on each change of the unlocked index and on each skip; without this check
  // every run would subscribe once more, and signals would arrive several times.
  if (std::exchange(setup, true)) return;

  using Self = MineProgressionMapTier;
  MineProgressionMapManager::OnSetUnlockedIndex() += {this, &Self::HandleHighestUnlockedIndexChange};
  MineProgressionMapManager::OnSetMineIndex() += {this, &Self::ShowStage};
  MineProgressionMapManager::OnCueComplete() += {this, &Self::SignalComplete};
  MineProgressAnimationHandler::OnCueLevelUnlock() += {this, &Self::SignalUnlock};
  MineProgressAnimationHandler::OnCueLevelComplete() += {this, &Self::SignalComplete};
  MineProgressAnimationHandler::OnAnimationSkipped() += {this, &Self::SignalSkipped};
}

engine::UiRect& MineProgressionMapTier::TransformComponent() const { return Owner().Require<engine::UiRect>(); }

void MineProgressionMapTier::ShowStage(int mineIndex) const {
  // Counted from 1 over all mines: with five stages to a mine, index 1 of mine 2 shows 2 * 5 + 1 +
  // 1 = 12.
  const int stage = mineIndex * StageManager::MineData().MineLevelCount() + cachedIndex + 1;
  if (stageNumber) stageNumber->SetText(std::to_string(stage));
  if (ore) ore->SetSprite(Economy::CurrentLevelPropertiesAccessor::GetFirstProductSprite(mineIndex, cachedIndex));
}

void MineProgressionMapTier::SignalUnlock(int index) {
  // The signals reach all tiers, and each picks out its own index.
  if (index != cachedIndex) return;
  onSetUnlocked.Raise(true);
  onSetHighlighted.Raise(true);
  onUnlock.Raise();
  // Noted so that a skip after this point sets the tier up as active, not as locked again.
  cachedState = MineTierState::Active;
}

void MineProgressionMapTier::SignalComplete(int index) {
  if (index != cachedIndex) return;
  onComplete.Raise();
  // The completed object isn't switched on here; that happens in the next Setup, which reads this
  // state after a skip.
  cachedState = MineTierState::Completed;
}

void MineProgressionMapTier::Describe(engine::TypeOf<MineProgressionMapTier>& type) {
  using Self = MineProgressionMapTier;
  // SelectTier is described as an operation, so it can be called by its name.
  type.Base<engine::Component>()
      .Field("completedObject", &Self::completedObject)
      .Field("stageNumber", &Self::stageNumber)
      .Field("ore", &Self::ore)
      .Field("onSetUnlocked", &Self::onSetUnlocked)
      .Field("onSetHighlighted", &Self::onSetHighlighted)
      .Field("onUnlock", &Self::onUnlock)
      .Field("onComplete", &Self::onComplete)
      .Field("onReset", &Self::onReset)
      .Operation("SelectTier", &Self::SelectTier);
}
static const engine::Registered<MineProgressionMapTier> registered;

}  // namespace Gameplay::Stages

/*
 * Keeps a mount's level in step with the levels its rider gains. The condition's state and each
 * counted level-up both end in RefreshEquipState, which takes the item off, works out its level
 * from the saved count and puts it on again.
 */
#include "game/cosmetics/wardrobe/davizede_cosmetic_handler.h"

#include "engine/types/describe.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/stages/player/player_level_manager.h"

namespace Gameplay::Cosmetics {

using Zorv::Conditions::ConditionManager;

void DavizedeCosmeticHandler::WhenStarted() {
  ConditionManager::SubscribeToConditionEnableStateChange(DavizedeEnabledConditionId,
                                                          {this, &DavizedeCosmeticHandler::RefreshEquipState}, true);
  Stages::PlayerLevelManager::OnIncrementPlayerLevel() += {this, &DavizedeCosmeticHandler::OnRiderLevelUp};
}

void DavizedeCosmeticHandler::RefreshEquipState(bool equipEnabled) {
  // Comes before the check, so a condition that turns off leaves the item off.
  virtualCosmeticHandler->UnequipVirtualCosmetic();
  if (!equipEnabled) return;
  // Whole division: with riderLevelsForEach at 5, 12 counted levels give level 2. It's set before
  // the equip because SetLevel itself tells nobody.
  virtualCosmeticHandler->SetLevel(riderLevels->Value() / riderLevelsForEach);
  virtualCosmeticHandler->EquipVirtualCosmetic();
  onLevelSet.Raise(InstanceData().level);
}

void DavizedeCosmeticHandler::OnRiderLevelUp(int levels) {
  if (!ConditionManager::IsConditionEnabled(DavizedeEnabledConditionId)) return;
  // Levels gained while the condition is off are never added later.
  riderLevels->SetValue(riderLevels->Value() + levels);
  RefreshEquipState(true);
}

void DavizedeCosmeticHandler::Describe(engine::TypeOf<DavizedeCosmeticHandler>& type) {
  type.Base<engine::Component>()
      .Field("virtualCosmeticHandler", &DavizedeCosmeticHandler::virtualCosmeticHandler)
      .Field("riderLevelsForEach", &DavizedeCosmeticHandler::riderLevelsForEach)
      .Field("onLevelSet", &DavizedeCosmeticHandler::onLevelSet)
      .Field("riderLevels", &DavizedeCosmeticHandler::riderLevels,
             Zorv::Save::ManagedSaveValueAttribute("Davizede Rider Levels"));
}
static const engine::Registered<DavizedeCosmeticHandler> registered;

}  // namespace Gameplay::Cosmetics

#include "game/cosmetics/wardrobe/davizede_cosmetic_handler.h"

#include "engine/types/describe.h"
#include "game/framework/conditions/condition_manager.h"

namespace Gameplay::Cosmetics {

using Zorv::Conditions::ConditionManager;

void DavizedeCosmeticHandler::WhenStarted() {
  ConditionManager::SubscribeToConditionEnableStateChange(DavizedeEnabledConditionId,
                                                          {this, &DavizedeCosmeticHandler::RefreshEquipState}, true);
}

void DavizedeCosmeticHandler::RefreshEquipState(bool equipEnabled) {
  if (!equipEnabled) return virtualCosmeticHandler->UnequipVirtualCosmetic();
  virtualCosmeticHandler->EquipVirtualCosmetic();
  onLevelSet.Raise(InstanceData().level);
}

void DavizedeCosmeticHandler::Describe(engine::TypeOf<DavizedeCosmeticHandler>& type) {
  type.Base<engine::Component>()
      .Field("virtualCosmeticHandler", &DavizedeCosmeticHandler::virtualCosmeticHandler)
      .Field("onLevelSet", &DavizedeCosmeticHandler::onLevelSet);
}
static const engine::Registered<DavizedeCosmeticHandler> registered;

}  // namespace Gameplay::Cosmetics

// The davizede: a mount that the game puts on whoever has earned its condition.
#pragma once

#include "engine/scene/scene_event.h"
#include "game/cosmetics/wardrobe/virtual_cosmetic_handler.h"

namespace Gameplay::Cosmetics {

class DavizedeCosmeticHandler : public engine::Component {
 public:
  static constexpr std::string_view DavizedeEnabledConditionId = "DavizedeEnabled";

  void RefreshEquipState(bool equipEnabled);
  const CosmeticInstanceData& InstanceData() const { return *virtualCosmeticHandler->CosmeticInstance(); }

  static void Describe(engine::TypeOf<DavizedeCosmeticHandler>& type);

 private:
  void WhenStarted() override;

  engine::Ref<VirtualCosmeticHandler> virtualCosmeticHandler;
  engine::SceneEvent<int> onLevelSet;  // Each time it is put on.
};

}  // namespace Gameplay::Cosmetics

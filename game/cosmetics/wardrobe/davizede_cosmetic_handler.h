// The davizede: a mount that the game puts on whoever has earned its condition.
#pragma once

#include "engine/scene/scene_event.h"
#include "game/cosmetics/wardrobe/virtual_cosmetic_handler.h"
#include "game/save/saved.h"

namespace Gameplay::Cosmetics {

// It grows with its rider: whoever gains levels while they have it makes it better.
class DavizedeCosmeticHandler : public engine::Component {
 public:
  static constexpr std::string_view DavizedeEnabledConditionId = "DavizedeEnabled";

  void RefreshEquipState(bool equipEnabled);
  const CosmeticInstanceData& InstanceData() const { return *virtualCosmeticHandler->CosmeticInstance(); }

  static void Describe(engine::TypeOf<DavizedeCosmeticHandler>& type);

 private:
  void WhenStarted() override;
  void OnRiderLevelUp(int levels);

  engine::Ref<VirtualCosmeticHandler> virtualCosmeticHandler;
  int riderLevelsForEach = 1;
  engine::SceneEvent<int> onLevelSet;  // Each time it is put on.

  Zorv::Save::Saved<Zorv::Save::SaveValueInt> riderLevels;
};

}  // namespace Gameplay::Cosmetics

// The davizede: a mount that the game equips without the player owning it.
#pragma once

#include "engine/scene/component.h"
#include "game/cosmetics/cosmetic_instance_data.h"

namespace Gameplay::Cosmetics {

// TODO(cosmetics): it equips nothing, and never gains a level.
class DavizedeCosmeticHandler : public engine::Component {
 public:
  CosmeticInstanceData InstanceData() const { return {"cosmetic_mount_davizede"}; }

  static void Describe(engine::TypeOf<DavizedeCosmeticHandler>& type);
};

}  // namespace Gameplay::Cosmetics

// Shows what a building grants: in the offer, and over the building once it stands.
#pragma once

#include "engine/scene/scene_event.h"
#include "game/castle/view/castle_display_components.h"

namespace Gameplay::Castle {

class CastleBaseBonusRewardDisplayHandler;
class CastleSection;
struct DataCastleConstructionOrder;

// It has a handler for each kind of bonus, and the one that fits shows itself.
class CastleBonusRewardDisplay : public engine::Component {
 public:
  void SetupBonusDisplay(const DataCastleConstructionOrder& row) const;

  static void Describe(engine::TypeOf<CastleBonusRewardDisplay>& type);

 private:
  std::vector<engine::Ref<CastleBaseBonusRewardDisplayHandler>> displayHandlers;
};

class CastleDisplayBonusRewardComponent : public CastleDisplayTrackingComponent {
 public:
  void SetupForSection(CastleSection& section);

  static void Describe(engine::TypeOf<CastleDisplayBonusRewardComponent>& type);

 private:
  engine::Ref<CastleBonusRewardDisplay> rewardDisplay;
  engine::SceneEvent<> onBuilt;  // Only before the player's eyes.
};

}  // namespace Gameplay::Castle

// The investor's figure on the floor.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/scene_event.h"

namespace Gameplay::Economy {

// Hidden between visits. What takes the tap is the collider of its visualHolder.
class InvestorPromptObject : public engine::Component {
 public:
  void SpawnInvestor();
  void TimeoutInvestor();
  void OnRegisterTapped();

  static inline engine::StaticEvent<InvestorPromptObject&> OnInvestorPromptClicked;

  static void Describe(engine::TypeOf<InvestorPromptObject>& type);

 private:
  void WhenStarted() override;
  void OnRaycastHit(const std::vector<engine::Object*>& hits);

  engine::Ref<engine::Object> visualHolder;
  engine::SceneEvent<> onSpawn;
  engine::SceneEvent<> onDespawn;
};

}  // namespace Gameplay::Economy

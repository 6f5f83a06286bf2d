// A gem for a completed goal, up to a number in each stage.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/save/saved.h"

namespace Gameplay::Stages {

// For scenes that bind it themselves: the goal sequence's rewards come from the GoalRewardManager.
class GoalCompleteGemRewardHandler : public engine::Component {
 public:
  bool GemAvailable() const { return count->Value() < capPerLevel; }
  void AwardGems();
  void ResetCount() { count->SetValue(0); }

  static void Describe(engine::TypeOf<GoalCompleteGemRewardHandler>& type);

 private:
  void WhenStarted() override;

  int capPerLevel = 0;
  Zorv::Save::Saved<Zorv::Save::SaveValueInt> count;
  engine::SceneEvent<> onGemsAwarded;
};

}  // namespace Gameplay::Stages

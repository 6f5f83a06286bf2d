// The line that tells what a station gained at a milestone, and fades.
#pragma once

#include "engine/ui/label.h"
#include "game/economy/data/stage_rows.h"
#include "game/framework/objects/object_pool.h"
#include "game/ui/transitions/base_transition.h"

namespace Gameplay {

class LevelUpRewardPopup : public engine::Component, public Zorv::Helper::IPoolObject {
 public:
  // For that many seconds of game time.
  void ShowLevelReward(const Stages::LevelRewardInfo& info, float displayTime);
  void OnReturnToPool() override { Owner().SetActive(false); }

  static void Describe(engine::TypeOf<LevelUpRewardPopup>& type);

 private:
  void WhenCreated() override { Owner().SetLocalRotation({}); }
  void WhenDisabled() override;
  engine::Routine FadeAfter(float seconds);

  engine::Ref<engine::Label> rewardLabel;
  engine::Ref<Zorv::UI::BaseTransition> fader;
  bool isShown = false;
};

}  // namespace Gameplay

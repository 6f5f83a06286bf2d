// A slot that shows one reward: "rewards/Slot".
#pragma once

#include "engine/scene/object.h"
#include "game/rewards/castle_reward_info.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace Gameplay::Castle {

class CastleRewardInfoOverrideData;

class CastleRewardDisplay : public engine::Component {
 public:
  void Setup(const CastleRewardInfo& info, const CastleReward& reward);
  void SetActive(bool active) { Owner().SetActive(active); }

  static void Describe(engine::TypeOf<CastleRewardDisplay>& type);

 private:
  void WhenStarted() override;
  void WhenEnabled() override { ShowAmount(); }  // Coins are worth more with each look.
  void ShowAmount() const;

  engine::Ref<engine::Image> displayIcon;
  engine::Ref<engine::Label> displayAmount;
  engine::Ref<engine::Button> infoExpandButton;  // May be none.
  bool useInfoOverrides = false;
  std::shared_ptr<CastleRewardInfoOverrideData> infoData;
  bool hideAmountWhenOne = false;
  engine::Ref<engine::Object> doublePacksActiveLabel;  // May be none.

  const CastleRewardInfo* shownInfo = nullptr;
  CastleReward shown;
};

}  // namespace Gameplay::Castle

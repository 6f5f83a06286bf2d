// What the slots of events and of offers share: one reward, drawn by the icon that suits its kind.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "game/economy/data/castle_reward.h"

namespace engine {
class Button;
class Image;
class Sprite;
}  // namespace engine

namespace Gameplay::Castle {

// For a component below an icon that has more to show of its reward, such as a rarity.
class IRewardDisplayMetaHandler {
 public:
  virtual ~IRewardDisplayMetaHandler() = default;
  virtual void SetRewardData(const CastleReward& reward) = 0;
};

// A sprite in place of the usual one, for rewards that have the condition's kind and notes.
struct RewardConditionalSprite {
  CastleReward rewardCondition;
  std::shared_ptr<engine::Sprite> icon;

  static void Describe(engine::TypeOf<RewardConditionalSprite>& type);
};

// The first that suits the reward, or else its usual picture.
std::shared_ptr<engine::Sprite> SpriteFor(const CastleReward& reward,
                                          const std::vector<RewardConditionalSprite>& special);

class RewardSlotIcon : public engine::Component {
 public:
  void SetActive(bool active) { Owner().SetActive(active); }
  void Setup(const CastleReward& reward);

  static void Describe(engine::TypeOf<RewardSlotIcon>& type);

 private:
  void WhenEnabled() override;
  void ShowCount() const;

  std::optional<CastleReward> shown;
  engine::Ref<engine::Image> icon;
  engine::SceneEvent<std::string> onSetRewardCount;
  engine::SceneEvent<int> onSetRewardCountInt;
  bool useConditionalSprites = false;
  std::vector<RewardConditionalSprite> conditionalSprites;
};

// An icon for some kinds of reward.
struct RewardConditionalIcon {
  // Draws the reward or hides, and answers which.
  bool CheckShouldEnable(const CastleReward& reward) const;

  std::vector<CastleRewardType> validRewardTypes;
  engine::Ref<RewardSlotIcon> rewardDisplayIcon;

  static void Describe(engine::TypeOf<RewardConditionalIcon>& type);
};

class RewardSlot : public engine::Component {
 public:
  void SetActive(bool active) { Owner().SetActive(active); }
  // The first icon for its kind draws it, or else the default one.
  void SetReward(const CastleReward& reward);

  static void Describe(engine::TypeOf<RewardSlot>& type);

 private:
  std::vector<RewardConditionalIcon> conditionalIcons;
  engine::Ref<RewardSlotIcon> defaultIcon;
};

// Lets a button open what the reward's kind has to tell, or hides it if that is nothing.
void SetupInfoButton(engine::Button& button, const CastleReward& reward);

}  // namespace Gameplay::Castle

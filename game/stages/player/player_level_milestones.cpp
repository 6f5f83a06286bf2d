/*
 * Turns a row of the level table into the list of rewards that its level gives, and grants such a
 * list through the reward manager. The row type also describes its fields by name here, and the
 * asset that holds the rows is registered.
 */
#include "game/stages/player/player_level_milestones.h"

#include "engine/types/describe.h"
#include "game/rewards/castle_reward_manager.h"

void Gameplay::Stages::PlayerLevelUpRewardCollection::Reward() const {
  Castle::CastleRewardManager::Instance()->Reward(rewards, {});
}

namespace Data {

Gameplay::Stages::PlayerLevelUpRewardCollection DataPlayerLevelMilestones::GetRewards() const {
  Gameplay::Stages::PlayerLevelUpRewardCollection collection;
  for (const auto& [type, value] :
       {std::pair(reward1Type, reward1Value), {reward2Type, reward2Value}, {reward3Type, reward3Value}}) {
    // A slot of type none is left out, so the list has from zero to three entries, in slot order.
    // The value isn't looked at: a slot with a type and 0 is kept.
    if (type != RewardType::none) collection.rewards.emplace_back(type, value);
  }
  return collection;
}

void DataPlayerLevelMilestones::Describe(engine::TypeOf<DataPlayerLevelMilestones>& type) {
  using Row = DataPlayerLevelMilestones;
  type.Field("level", &Row::level)
      .Field("xpTotal", &Row::xpTotal)
      .Field("reward1Type", &Row::reward1Type)
      .Field("reward1Value", &Row::reward1Value)
      .Field("reward2Type", &Row::reward2Type)
      .Field("reward2Value", &Row::reward2Value)
      .Field("reward3Type", &Row::reward3Type)
      .Field("reward3Value", &Row::reward3Value)
      .Field("isActive", &Row::isActive)
      .Field("defaultBuilt", &Row::defaultBuilt);
}
static const engine::Registered<DataAssetPlayerLevelMilestones> registered;

}  // namespace Data

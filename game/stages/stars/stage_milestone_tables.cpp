/*
 * Turns the rows of the two milestone tables into rewards and checks each row's values. Both
 * tables share the checks on the reward itself; the custom one adds those on the stage and on the
 * place along the bar.
 */
#include "game/stages/stars/stage_milestone_tables.h"

#include "engine/types/describe.h"
#include "game/rewards/castle_data_accessor.h"
#include "ids/data_ids_stage_id.h"

namespace Data {

using namespace Gameplay::Castle;
using Zorv::Data::Require;

// The amount and the alias make the reward, and the opening flags are then added as text, whatever
// kind of reward it is.
std::optional<CastleReward> DataStageMilestone::GetReward() const {
  auto reward = CastleDataAccessor::TryGenerateCastleReward(rewardType, static_cast<float>(rewardAmount));
  if (!reward) return std::nullopt;
  reward->AddMetaData({"openInstant", "False"});
  reward->AddMetaData({"instant", "False"});
  reward->AddMetaData({"waitToOpen", "True"});
  return reward;
}

// Makes the reward only to see whether the alias is known, and drops it. An amount of 0 is refused
// as well.
static void CheckMilestone(const DataStageMilestone& milestone) {
  Require(milestone.GetReward() && milestone.rewardAmount > 0, "a milestone names a reward, and some of it");
}

void DataAssetStageMilestones::CheckRow(const DataStageMilestone& milestone) const { CheckMilestone(milestone); }

void DataAssetCustomStageMilestones::CheckRow(const DataCustomStageMilestone& milestone) const {
  CheckMilestone(milestone);
  Require(DataIdsStageID::IndexOf(milestone.stageId) >= 0, "a milestone belongs to one of the stages");
  // A share of the stage's stars: 0.5 is halfway, 1 is the full bar, and 0 is refused.
  Require(milestone.progress > 0 && milestone.progress <= 1, "a milestone's progress is above 0 and at most 1");
}

void DataStageMilestone::Describe(engine::TypeOf<DataStageMilestone>& type) {
  type.Field("rewardType", &DataStageMilestone::rewardType).Field("rewardAmount", &DataStageMilestone::rewardAmount);
}

// Names no base, so the two inherited reward fields are listed here again.
void DataCustomStageMilestone::Describe(engine::TypeOf<DataCustomStageMilestone>& type) {
  type.Field("stageId", &DataCustomStageMilestone::stageId)
      .Field("progress", &DataCustomStageMilestone::progress)
      .Field("rewardType", &DataCustomStageMilestone::rewardType)
      .Field("rewardAmount", &DataCustomStageMilestone::rewardAmount);
}

static const engine::Registered<DataAssetStageMilestones> registeredMilestones;
static const engine::Registered<DataAssetCustomStageMilestones> registeredCustomMilestones;

}  // namespace Data

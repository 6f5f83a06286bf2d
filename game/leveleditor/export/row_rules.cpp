/*
 * Holds the numbers and tag readings from which a stage's rows are made. The functions keep no
 * state: the place, star or number comes from the caller, who counts.
 */
#include "game/leveleditor/export/row_rules.h"

#include <algorithm>

#include "engine/text/strings.h"
#include "ids/data_ids_level_reward_id.h"

namespace LevelEditor {

float GetTimeModifierAtLevel(int place) {
  constexpr float kStartTimeModifier = 1;
  constexpr float kTimeModifierStep = 0.2f;
  // Place 2 gives 1 + 0.2 * 2 = 1.4, and there is no upper limit.
  return kStartTimeModifier + kTimeModifierStep * static_cast<float>(place);
}

float GetUnlockTimeAtLevel(int place) {
  constexpr float kStandardUnlockTimes[] = {0, 60, 120, 300, 600};
  // Places past the table keep its last time, so place 7 gets 600. The 4 is the table's last index
  // and has to change with its length.
  return kStandardUnlockTimes[std::clamp(place, 0, 4)];
}

Data::DataStageLevelReward::Infos RewardsOfStar(int star, int lastStar) {
  using Reward = Data::DataIdsLevelRewardID;
  // With three processors, stars 1 and 2 add one each and star 3 brings speed.
  if (star == lastStar) return {{Reward::SpeedBoost, 0.5}};
  return {{Reward::ProcessorAdd, 1}, {Reward::ValueBoost, 1}};
}

std::optional<std::string> TextOf(const LevelEditorPlaceableData& object, std::string_view tag) {
  const LevelEditorMetaData* entry = object.GetHasMetaData(tag);
  return entry ? std::optional(entry->serializedValue) : std::nullopt;
}

std::optional<bool> IsBuiltFromTheStart(const LevelEditorPlaceableData& counter) {
  const LevelEditorMetaData* entry = counter.GetHasMetaData(Tags::kDefaultBuilt);
  // A tag whose value can't be read as a bool counts as false, while a missing tag gives none.
  return entry ? std::optional(entry->TryGetBoolValue().value_or(false)) : std::nullopt;
}

std::vector<std::string> ProcessorsOf(const LevelEditorPlaceableData& station) {
  const std::string ids = TextOf(station, Tags::kProcessors).value_or("");
  // An empty text means no processors, not one with an empty id.
  return ids.empty() ? std::vector<std::string>() : engine::Split(ids, ',');
}

std::string NameOfUnlock(const std::string& stageId, std::string_view upgradeId, int number) {
  const std::string digits = std::to_string(number);
  // Pads to two digits: 2 becomes "02", while 12 and 100 stay.
  return stageId + "_" + engine::ToLower(upgradeId) + (digits.size() < 2 ? "0" : "") + digits;
}

}  // namespace LevelEditor

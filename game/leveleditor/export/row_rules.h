// What the rows of a drawn stage are reckoned from, for its sheets and for playing it without any.
#pragma once

#include <map>
#include <optional>

#include "game/economy/data/stage_rows.h"
#include "game/leveleditor/level/level_editor_level_data.h"

namespace LevelEditor {

inline constexpr int kRecurringUnlockLevel = 25;  // A product gets a star each time it has risen so far.

// By a product's place in the level, from 0: it takes a little longer to make than the one before, and its first
// spawner takes so many seconds to build.
float GetTimeModifierAtLevel(int place);
float GetUnlockTimeAtLevel(int place);
// What a star of a product brings, from 1: another place to work at, and the last one makes all of them quicker.
Data::DataStageLevelReward::Infos RewardsOfStar(int star, int lastStar);

// None for an object without that tag.
std::optional<std::string> TextOf(const LevelEditorPlaceableData& object, std::string_view tag);
// None for a counter that doesn't say.
std::optional<bool> IsBuiltFromTheStart(const LevelEditorPlaceableData& counter);
// The unique ids of a station's places to work at.
std::vector<std::string> ProcessorsOf(const LevelEditorPlaceableData& station);

// "mine_mouth_staffadd02" for the second.
std::string NameOfUnlock(const std::string& stageId, std::string_view upgradeId, int number);

// Visits each object with its number among its type, from 1. Counters that stand from the start have none of their own.
template <class Visit>
void ForEachNumbered(const LevelEditorLevelData& level, Visit visit) {
  std::map<std::string_view, int> counts;
  for (const LevelEditorPlaceableData& object : level.objectsData) {
    int& before = counts[object.objectType];
    visit(object, before + 1);
    const bool isCounted = object.objectType != ObjectTypes::kCounter || !IsBuiltFromTheStart(object).value_or(false);
    if (isCounted) ++before;
  }
}

}  // namespace LevelEditor

/*
 * Answers questions about goals from maps that are keyed by kind or by alias and shared by all
 * callers. Aliases and display rows are read once, while the options and the sequence are read
 * again whenever either of their tables reports a remote change. Initialise, run by the startup
 * hook, subscribes to those changes and passes on the event that the castle data is ready. An
 * unknown key gives null or an empty result, not an error.
 */
#include "game/goals/goal_data_accessor.h"

#include <map>

#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "game/data/store/rows_of.h"
#include "game/goals/goal_tables.h"
#include "game/rewards/castle_data_accessor.h"

namespace Gameplay::Goals {
namespace {

using Zorv::Data::DataAccessor;
using Zorv::Data::RowsOf;

// The result points into the map itself, so it is valid only until that entry is erased. For the
// options that happens at the next ReadOptions.
template <class Key, class Row>
const Row* Find(const std::map<Key, Row>& rows, const Key& key) {
  const auto found = rows.find(key);
  return found == rows.end() ? nullptr : &found->second;
}

struct Tables {
  Tables() {
    ReadOptions();
    for (const auto& row : RowsOf<DataAssetGoalAlias>()) aliasLookup.emplace(row.Alias(), row);
    for (const auto& row : RowsOf<DataAssetGoalDisplayInfo>()) displayInfo.emplace(row.GoalType(), row);
  }

  // Runs on construction and after each remote change, so it must work on maps that are already
  // filled.
  void ReadOptions() {
    // emplace never overwrites. Without this, the rows of the previous read would win over the new
    // ones.
    optionsLookup.clear();
    if (const auto* table = DataAccessor::GetData<DataAssetGoalSelectionOption>()) {
      // The current rows go in first and so take precedence. A kind that is in both lists keeps
      // its own allowGenerate, because the second emplace below does nothing for it.
      for (const auto& row : table->Data()) optionsLookup.emplace(row.GoalType(), row);
      // What remote rows leave out is no goal any more. Tasks still ask for it.
      for (auto row : table->OriginalData()) {
        // The loop variable is a copy, so the table's original row keeps its flag.
        row.allowGenerate = false;
        optionsLookup.emplace(row.GoalType(), row);
      }
    }
    // If the table can't be had, the sequence read before stays, or none if there was none.
    if (const auto* table = DataAccessor::GetData<DataAssetGoalSequence>()) sequence = table->Data();
  }

  std::map<GoalType, DataGoalSelectionOption> optionsLookup;
  std::map<std::string, DataGoalAlias> aliasLookup;
  std::map<GoalType, DataGoalDisplayInfo> displayInfo;
  std::optional<DataGoalSequence> sequence;
};
constinit engine::Static<Tables> tables;

void FollowOptionsIn(Zorv::Data::BaseDataAsset* table) {
  // One reaction serves both tables, since ReadOptions reads the options and the sequence
  // together.
  if (table) table->DetectedRemoteDataChangeAction += [] { tables->ReadOptions(); };
}

}  // namespace

void GoalDataAccessor::Initialise() {
  FollowOptionsIn(DataAccessor::GetData<DataAssetGoalSelectionOption>());
  FollowOptionsIn(DataAccessor::GetData<DataAssetGoalSequence>());
  Castle::CastleDataAccessor::OnInitialised() += [] { OnInitialised().Raise(); };
}
static const engine::StartupHook hook(&GoalDataAccessor::Initialise);

bool GoalDataAccessor::Initialised() { return DataAccessor::IsInitialized(); }

const DataGoalSequence* GoalDataAccessor::Sequence() { return tables->sequence ? &*tables->sequence : nullptr; }

const DataGoalSelectionOption* GoalDataAccessor::TryGetGoalConfig(GoalType type) {
  return Find(tables->optionsLookup, type);
}

const DataGoalAlias* GoalDataAccessor::TryGetGoalByAlias(const std::string& alias) {
  return Find(tables->aliasLookup, alias);
}

std::optional<DataGoal> GoalDataAccessor::TryGenerateGoal(const std::string& alias, float magnitude,
                                                          const GoalDetails& additional) {
  // An empty alias is treated like an unknown one and isn't looked up at all.
  const DataGoalAlias* row = alias.empty() ? nullptr : TryGetGoalByAlias(alias);
  if (!row) return std::nullopt;
  return row->GenerateGoal(magnitude, additional);
}

engine::Ref<engine::Object> GoalDataAccessor::TryGetIconTemplateForGoal(GoalType type) {
  const DataGoalDisplayInfo* row = Find(tables->displayInfo, type);
  return row ? row->DisplayIcon() : nullptr;
}

engine::Ref<engine::Object> GoalDataAccessor::TryGetIconTemplate(const std::string& alias) {
  const DataGoalAlias* row = TryGetGoalByAlias(alias);
  return row ? row->OverrideIconTemplate() : nullptr;
}

}  // namespace Gameplay::Goals

#include "game/goals/goal_data_accessor.h"

#include <map>

#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "game/data/store/rows_of.h"
#include "game/goals/goal_tables.h"
#include "game/rewards/castle_data_accessor.h"

namespace Gameplay::Goals {
namespace {

using Castle::CastleDataAccessor;
using Zorv::Data::DataAccessor;
using Zorv::Data::RowsOf;

struct State {
  bool initialised = false;
  std::map<GoalType, DataGoalSelectionOption> optionsLookup;
  std::map<std::string, DataGoalAlias> aliasLookup;
  std::map<GoalType, DataGoalDisplayInfo> displayInfo;
  std::optional<DataGoalSequence> sequence;
};
constinit engine::Static<State> state;

template <class Key, class Row>
const Row* Find(const std::map<Key, Row>& rows, const Key& key) {
  const auto found = rows.find(key);
  return found == rows.end() ? nullptr : &found->second;
}

void RebuildOptions() {
  state->optionsLookup.clear();
  for (const auto& row : RowsOf<DataAssetGoalSelectionOption>()) state->optionsLookup.emplace(row.GoalType(), row);
  if (const auto* table = DataAccessor::GetData<DataAssetGoalSequence>()) state->sequence = table->Data();
}

void RebuildOnChangeOf(Zorv::Data::BaseDataAsset* table) {
  if (table) table->DetectedRemoteDataChangeAction += &RebuildOptions;
}

void Load() {
  CastleDataAccessor::OnInitialised() -= &Load;
  RebuildOptions();
  RebuildOnChangeOf(DataAccessor::GetData<DataAssetGoalSelectionOption>());
  RebuildOnChangeOf(DataAccessor::GetData<DataAssetGoalSequence>());
  for (const auto& row : RowsOf<DataAssetGoalAlias>()) state->aliasLookup.emplace(row.Alias(), row);
  for (const auto& row : RowsOf<DataAssetGoalDisplayInfo>()) state->displayInfo.emplace(row.GoalType(), row);
  GoalDataAccessor::OnInitialised().Raise();
  state->initialised = true;
}

}  // namespace

void GoalDataAccessor::Initialise() {
  CastleDataAccessor::OnInitialised() += &Load;
  if (CastleDataAccessor::IsInitialised()) Load();
}
static const engine::StartupHook hook(&GoalDataAccessor::Initialise);

bool GoalDataAccessor::Initialised() { return state->initialised; }

const DataGoalSequence* GoalDataAccessor::Sequence() { return state->sequence ? &*state->sequence : nullptr; }

const DataGoalSelectionOption* GoalDataAccessor::TryGetGoalConfig(GoalType type) {
  return Find(state->optionsLookup, type);
}

const DataGoalAlias* GoalDataAccessor::TryGetGoalByAlias(const std::string& alias) {
  return Find(state->aliasLookup, alias);
}

std::optional<DataGoal> GoalDataAccessor::TryGenerateGoal(const std::string& alias, float magnitude,
                                                          const GoalDetails& additional) {
  const DataGoalAlias* row = alias.empty() ? nullptr : TryGetGoalByAlias(alias);
  if (!row) return std::nullopt;
  return row->GenerateGoal(magnitude, additional);
}

engine::Ref<engine::Object> GoalDataAccessor::TryGetIconTemplateForGoal(GoalType type) {
  const DataGoalDisplayInfo* row = Find(state->displayInfo, type);
  return row ? row->DisplayIcon() : nullptr;
}

engine::Ref<engine::Object> GoalDataAccessor::TryGetIconTemplate(const std::string& alias) {
  const DataGoalAlias* row = TryGetGoalByAlias(alias);
  return row ? row->OverrideIconTemplate() : nullptr;
}

}  // namespace Gameplay::Goals

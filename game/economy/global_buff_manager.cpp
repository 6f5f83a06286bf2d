/*
 * Keeps two sets of shares for each buff, one for buffs and one for debuffs, each a map from
 * source to value. Applying or removing a share changes the map and then raises OnBuffsModified,
 * so listeners already read the new state. Nothing combined is stored: each read multiplies or
 * adds the shares afresh, as the buff's row in the stacking table says.
 */
#include "game/economy/global_buff_manager.h"

#include <map>

#include "engine/base/log.h"
#include "engine/loop/hooks.h"
#include "game/data/store/data_accessor.h"
#include "game/economy/data/buff_tables.h"

namespace Gameplay::Economy {
namespace {

using Sources = std::map<std::string, double, std::less<>>;
using SourcesByBuff = std::array<Sources, BuffID::AllValues.size()>;

// Products start at 1.
struct State {
  // Gives each multiplicative buff a source "BaseValue" of 1, which leaves the product as it is
  // but can be read like any other source. Additive buffs get none.
  State() {
    for (std::size_t i = 0; buffStackingData && i < BuffID::AllValues.size(); ++i) {
      const ::Data::DataBuffStacking* stacking = buffStackingData->GetFirstDataForItemOrNull(BuffID::AllValues[i]);
      if (!stacking || stacking->StackingType() != BuffStackingType::Multiplicative) continue;
      buffDictionary[i]["BaseValue"] = debuffDictionary[i]["BaseValue"] = 1;
    }
  }

  // Must stay a member with its own initialiser, as the constructor's body already reads it. It
  // may be null; then no base values are set, and GetBuffStackingType throws.
  const ::Data::DataAssetBuffStackingDefinitions* buffStackingData =
      Zorv::Data::DataAccessor::GetData<::Data::DataAssetBuffStackingDefinitions>();
  SourcesByBuff buffDictionary;
  SourcesByBuff debuffDictionary;
};
constinit engine::Static<State> state;

// The index must match the order of BuffID::AllValues, by which the constructor fills the maps.
Sources& SourcesOf(SourcesByBuff& dictionary, std::string_view buffId) {
  const int index = BuffID::IndexOf(buffId);
  if (index < 0) throw engine::Error("There is no buff " + std::string(buffId) + ".");
  return dictionary[index];
}

const ::Data::DataBuffStacking* StackingOf(std::string_view buffId) {
  return state->buffStackingData ? state->buffStackingData->GetFirstDataForItemOrNull(buffId) : nullptr;
}

double Stack(BuffStackingType stacking, double first, double second) {
  return stacking == BuffStackingType::Additive ? first + second : first * second;
}

// For a stacking type that is neither of the two, it logs the message and returns 0.
double Combined(const Sources& sources, BuffStackingType stacking, const char* failure) {
  if (stacking != BuffStackingType::Additive && stacking != BuffStackingType::Multiplicative) {
    engine::Log::Error(failure);
    return 0;
  }
  double combined = stacking == BuffStackingType::Additive ? 0 : 1;
  for (const auto& source : sources) combined = Stack(stacking, combined, source.second);
  return combined;
}

}  // namespace

void GlobalBuffManager::Initialise() { OnBuffsModified().Raise(); }
static const engine::StartupHook hook(&GlobalBuffManager::Initialise);

BuffStackingType GlobalBuffManager::GetBuffStackingType(std::string_view buffId) {
  const ::Data::DataBuffStacking* stacking = StackingOf(buffId);
  if (!stacking) throw engine::Error("The buff " + std::string(buffId) + " has no stacking row.");
  return stacking->StackingType();
}

double GlobalBuffManager::GetBuff(std::string_view buffId, bool includeDebuffs) {
  const BuffStackingType stacking = GetBuffStackingType(buffId);
  const double buff = Combined(SourcesOf(state->buffDictionary, buffId), stacking, "Could not get buff for id.");
  // The debuffs join by the same rule as the buffs: 6 and 0.5 give 3 when multiplied, 5 and 0.5
  // give 5.5 when added.
  return includeDebuffs ? Stack(stacking, buff, GetDebuff(buffId)) : buff;
}

double GlobalBuffManager::GetDebuff(std::string_view debuffId) {
  return Combined(SourcesOf(state->debuffDictionary, debuffId), GetBuffStackingType(debuffId),
                  "Could not get debuff for id.");
}

double GlobalBuffManager::GetBuffFromSource(std::string_view buffId, std::string_view source) {
  // Must come first, since SourcesOf throws for an unknown id.
  if (BuffID::IndexOf(buffId) < 0) return 0;
  const Sources& sources = SourcesOf(state->buffDictionary, buffId);
  const auto found = sources.find(source);
  return found == sources.end() ? 0 : found->second;
}

void GlobalBuffManager::ApplyBuff(std::string_view buffId, std::string_view sourceId, double value) {
  SourcesOf(state->buffDictionary, buffId)[std::string(sourceId)] = value;
  OnBuffsModified().Raise();
}

void GlobalBuffManager::ApplyDebuff(std::string_view debuffId, std::string_view sourceId, double value) {
  SourcesOf(state->debuffDictionary, debuffId)[std::string(sourceId)] = value;
  OnBuffsModified().Raise();
}

// Takes away the buff only; a debuff from the same source stays. The event is raised even if the
// source had no share.
void GlobalBuffManager::RemoveBuff(std::string_view buffId, std::string_view sourceId) {
  SourcesOf(state->buffDictionary, buffId).erase(std::string(sourceId));
  OnBuffsModified().Raise();
}

}  // namespace Gameplay::Economy

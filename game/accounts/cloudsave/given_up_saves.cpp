#include "game/accounts/cloudsave/given_up_saves.h"

#include "engine/loop/hooks.h"
#include "engine/storage/guid.h"
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/save/saved.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::CloudSave::GivenUpSaves {
namespace {

using Save::StaticSaved;

// For each mine the seconds that it had been played for.
using PlayTimes = Save::SaveValueDictionaryStringDouble::ValueType;

constexpr const char* kMineKey = "CloudSaveMine";
constexpr const char* kGivenUpKey = "CloudSaveGivenUp";
const Save::SaveCategoryAttribute kCategory{"CloudSave"};
StaticSaved<CloudSaveManager, Save::SaveValueString> mineHere(kMineKey, kCategory, Save::SaveOnChange());
StaticSaved<CloudSaveManager, Save::SaveValueDictionaryStringDouble> givenUpHere(kGivenUpKey, kCategory,
                                                                                 Save::SaveOnChange());

const engine::StartupHook nameNewMine([] {
  if (!mineHere->Value()) mineHere->SetValue(engine::Guid::New().ToString());
});

template <class T>
T ValueIn(const CloudSaveState& record, std::string_view key) {
  const auto& entries = record.saveState.value().saveStateEntries;
  const auto found = entries.find(key);
  return found == entries.end() ? T() : Serialization::Serializer::Convert<T>(found->second);
}
// None in what an earlier version of the game has written.
std::string MineIn(const CloudSaveState& record) { return ValueIn<std::string>(record, kMineKey); }
PlayTimes GivenUpIn(const CloudSaveState& record) { return ValueIn<PlayTimes>(record, kGivenUpKey); }

std::string MineHere() { return mineHere->Value().value_or(""); }

double Of(const std::string& mine, const PlayTimes& givenUp) {
  const auto found = givenUp.find(mine);
  return found == givenUp.end() ? 0 : found->second;
}

}  // namespace

void Add(const CloudSaveState& record) {
  PlayTimes all = givenUpHere->Value();
  for (const auto& [mine, playTime] : GivenUpIn(record)) all[mine] = playTime;
  all[MineIn(record)] = record.playTime;
  all.erase(MineHere());
  all.erase("");
  givenUpHere->SetValue(all);
}

double PlayTimeToMatch(const CloudSaveState& record) {
  // Where each was once chosen over the other, the later choice is the one that got into the cloud.
  if (const double playTime = Of(MineHere(), GivenUpIn(record))) return record.playTime + playTime;
  return record.playTime - Of(MineIn(record), givenUpHere->Value());
}

bool HoldsChosen(const CloudSaveState& record) { return MineIn(record) == MineHere() && !GivenUpIn(record).empty(); }

}  // namespace Zorv::CloudSave::GivenUpSaves

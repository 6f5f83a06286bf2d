#include "game/accounts/cloudsave/given_up_saves.h"

#include <optional>

#include "engine/loop/hooks.h"
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/analytics/stats/player_stat_start_date.h"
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

// A mine is named after the second in which it was begun, which older records have too. The name stays when that date
// is put right: an old phone may have any date when it is switched on again.
std::string NameOf(const Serialization::SerializableDateTime& start) { return start.ToString(); }
std::string MineHere() {
  if (!mineHere->Value()) {
    mineHere->SetValue(NameOf(Serialization::SerializableDateTime(PlayerStats::PlayerStatStartDate::DateStart())));
  }
  return *mineHere->Value();
}
const engine::StartupHook nameNewMine([] { MineHere(); });

// None where it isn't of that type: thrown on, this would end the download, and nothing would be uploaded any more.
template <class T>
std::optional<T> TryRead(const CloudSaveState& record, std::string_view key) {
  const auto& entries = record.saveState.value().saveStateEntries;
  const auto found = entries.find(key);
  if (found == entries.end()) return std::nullopt;
  try {
    return Serialization::Serializer::Convert<T>(found->second);
  } catch (const std::exception&) {
    return std::nullopt;
  }
}
std::string MineIn(const CloudSaveState& record) {
  return TryRead<std::string>(record, kMineKey).value_or(NameOf(record.startDate));
}
PlayTimes GivenUpIn(const CloudSaveState& record) {
  return TryRead<PlayTimes>(record, kGivenUpKey).value_or(PlayTimes());
}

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
  givenUpHere->SetValue(all);
}

double PlayTimeToMatch(const CloudSaveState& record) {
  // Where each was once chosen over the other, the later choice is the one that got into the cloud.
  if (const double playTime = Of(MineHere(), GivenUpIn(record))) return record.playTime + playTime;
  return record.playTime - Of(MineIn(record), givenUpHere->Value());
}

bool HoldsChosen(const CloudSaveState& record) { return MineIn(record) == MineHere() && !GivenUpIn(record).empty(); }

}  // namespace Zorv::CloudSave::GivenUpSaves

#include "game/accounts/cloudsave/given_up_saves.h"

#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/analytics/stats/player_stat_start_date.h"
#include "game/save/saved.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::CloudSave::GivenUpSaves {
namespace {

// For each mine the seconds that it had been played for.
using PlayTimes = Save::SaveValueDictionaryStringDouble::ValueType;

constexpr const char* kKey = "CloudSaveGivenUp";
Save::StaticSaved<CloudSaveManager, Save::SaveValueDictionaryStringDouble> givenUpHere(
    kKey, Save::SaveCategoryAttribute{"CloudSave"}, Save::SaveOnChange());

// A mine is known by the second in which it was begun: that goes with its save to every phone.
std::string MineIn(const CloudSaveState& record) { return record.startDate.ToString(); }
std::string MineHere() {
  return Serialization::SerializableDateTime(PlayerStats::PlayerStatStartDate::DateStart()).ToString();
}

PlayTimes GivenUpIn(const CloudSaveState& record) {
  const auto& entries = record.saveState.value().saveStateEntries;
  const auto found = entries.find(kKey);
  if (found == entries.end()) return {};
  try {
    return Serialization::Serializer::Convert<PlayTimes>(found->second);
  } catch (const std::exception&) {
    return {};  // Thrown on, it would end the download without a word, and nothing would be uploaded any more.
  }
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

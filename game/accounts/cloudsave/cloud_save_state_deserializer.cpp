#include "game/accounts/cloudsave/cloud_save_state_deserializer.h"

#include <cmath>

#include "engine/base/static.h"
#include "game/accounts/log_categories.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/types/assembly_helper.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::CloudSave {
namespace {

constexpr Debugging::CategoryLog<Debugging::CloudSaveLogs> kLog;

struct State {
  std::vector<std::shared_ptr<IPreDeserializeCloudSaveStateFixer>> preDeserializeCloudSaveStateTamperers =
      Helper::AssemblyHelper::CreateInstancesOf<IPreDeserializeCloudSaveStateFixer>();
};
constinit engine::Static<State> state;

// Members may be missing, so any JSON object would pass for the record of somebody who has never played.
CloudSaveState Read(std::string_view text) {
  auto record = Serialization::Serializer::Deserialize<CloudSaveState>(text);
  if (!record.saveState) throw engine::Error("It holds no save state.");
  if (!std::isfinite(record.playTime)) throw engine::Error("Its play time is no number.");
  for (const auto& [key, entry] : record.saveState->saveStateEntries) {
    if (!entry) throw engine::Error("There is nothing under " + key + ".");
  }
  record.saveDate.DateTime();  // Fields that form no date are an error here, and not for whoever shows them.
  return record;
}

}  // namespace

std::optional<CloudSaveState> CloudSaveStateDeserializer::TryDeserializeCloudSaveState(std::string serializedState) {
  const auto& fixers = state->preDeserializeCloudSaveStateTamperers;
  try {
    for (const auto& fixer : fixers) {
      if (fixer->ShouldFix()) serializedState = fixer->FixSerializedState(std::move(serializedState));
    }
    CloudSaveState record = Read(serializedState);
    for (const auto& fixer : fixers) fixer->OnSuccessfulDeserialize();
    return record;
  } catch (const std::exception& error) {
    kLog.Error("Could not convert json to CloudSaveState");
    kLog.Error(std::string("Deserialize Json exception: ") + error.what());
    return std::nullopt;
  }
}

}  // namespace Zorv::CloudSave

/*
 * Looks up the save's text in the user data and treats a missing entry and an empty one alike as
 * no save, before anything is deserialized.
 */
#include "game/accounts/cloudsave/play_fab_helper.h"

#include "game/accounts/cloudsave/cloud_save_state_deserializer.h"

namespace Zorv::CloudSave::PlayFabHelper {

std::optional<std::string> TryGetSerializedCloudStateFromPlayFabUserData(const UserData& userData) {
  const auto found = userData.find(CloudSaveConstants::PrimarySaveKey);
  return found == userData.end() ? std::nullopt : std::optional(found->second);
}

std::optional<CloudSaveState> TryGetCloudStateFromPlayFabUserData(const UserData& userData) {
  // This also guards the at() below, which throws when the key is missing.
  if (!HoldsCloudState(userData)) return std::nullopt;
  return CloudSaveStateDeserializer::TryDeserializeCloudSaveState(userData.at(CloudSaveConstants::PrimarySaveKey));
}

bool HoldsCloudState(const UserData& userData) {
  return !TryGetSerializedCloudStateFromPlayFabUserData(userData).value_or("").empty();
}

}  // namespace Zorv::CloudSave::PlayFabHelper

// Picks the cloud save out of an account's user data.
#pragma once

#include <optional>
#include <string>

#include "engine/platform/backend.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::CloudSave {

namespace CloudSaveConstants {
inline constexpr const char* PrimarySaveKey = "SaveState";
}

namespace PlayFabHelper {

using UserData = engine::Backend::UserDataMap;

// A deleted save is there, as the empty text.
std::optional<std::string> TryGetSerializedCloudStateFromPlayFabUserData(const UserData& userData);
// None also for a text that can't be read: ask HoldsCloudState before taking that for an account without a save.
std::optional<CloudSaveState> TryGetCloudStateFromPlayFabUserData(const UserData& userData);
// Whether there is something that an upload would destroy, readable or not.
bool HoldsCloudState(const UserData& userData);

}  // namespace PlayFabHelper
}  // namespace Zorv::CloudSave

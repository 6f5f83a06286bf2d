// Which progress an account is to go on with, from the moment that is decided until it has been carried out.
#pragma once

#include <optional>
#include <string>

#include "game/accounts/cloudsave/cloud_save_manager.h"

// It lies in the preferences, beside the save: after a kill in between, the play times would decide otherwise.
namespace Zorv::CloudSave::PendingChoice {

std::optional<CloudSaveManager::Progress> Of(const std::string& playerId);
// Only while there is one.
engine::DateTime DecidedAt();
// Whether the player has seen what support put back there, and has taken it or decided against it: it comes no more.
bool IsAgainstRestored(const std::string& playerId);
// Whether the device leaves an account that lives on elsewhere, for that player's progress.
bool LeavesAccountInUse(const std::string& playerId);
// Replaces an earlier choice, and is on the disk when the call returns.
void Remember(const std::string& playerId, CloudSaveManager::Progress chosen, engine::DateTime decidedAt,
              bool isAgainstRestored, bool leavesAccountInUse);
void Forget();

}  // namespace Zorv::CloudSave::PendingChoice

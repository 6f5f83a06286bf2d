/*
 * Keeps a single decision in five preference keys, so that it outlives the run. Remember writes
 * them all, the queries read them back, and Forget removes them. The stored player id is the gate:
 * Of answers for that player alone, and both flags are read only through it. DecidedAt checks no
 * player, so ask Of first.
 */
#include "game/accounts/cloudsave/pending_choice.h"

#include <tuple>

#include "engine/storage/preferences.h"

namespace Zorv::CloudSave::PendingChoice {
namespace {

using engine::Preferences;
using enum CloudSaveManager::Progress;

constexpr std::string_view kPlayerKey = "CloudSaveChoicePlayerId";
constexpr std::string_view kKeepsLocalKey = "CloudSaveChoiceKeepsLocal";
constexpr std::string_view kDecidedAtKey = "CloudSaveChoiceDecidedAt";
constexpr std::string_view kIsAgainstRestoredKey = "CloudSaveChoiceIsAgainstRestored";
constexpr std::string_view kLeavesAccountInUseKey = "CloudSaveChoiceLeavesAccountInUse";

}  // namespace

std::optional<CloudSaveManager::Progress> Of(const std::string& playerId) {
  // Without a stored id there is no choice, even if an empty player id is asked for.
  if (!Preferences::HasKey(kPlayerKey) || Preferences::GetString(kPlayerKey) != playerId) return std::nullopt;
  return Preferences::GetInt(kKeepsLocalKey) == 1 ? Local : Cloud;
}

engine::DateTime DecidedAt() {
  return engine::DateTime::TryParse(Preferences::GetString(kDecidedAtKey)).value_or(engine::DateTime());
}

bool IsAgainstRestored(const std::string& playerId) {
  // The flag counts only beside a choice of the local save: with Cloud stored, or for another
  // player, the answer is false even where the flag is 1.
  return Of(playerId) == Local && Preferences::GetInt(kIsAgainstRestoredKey) == 1;
}

bool LeavesAccountInUse(const std::string& playerId) {
  return Of(playerId) && Preferences::GetInt(kLeavesAccountInUseKey) == 1;
}

void Remember(const std::string& playerId, CloudSaveManager::Progress chosen, engine::DateTime decidedAt,
              bool isAgainstRestored, bool leavesAccountInUse) {
  // All five are written each time, so that no flag of an earlier choice mixes with this one.
  Preferences::SetString(kPlayerKey, playerId);
  Preferences::SetInt(kKeepsLocalKey, chosen == Local ? 1 : 0);
  Preferences::SetString(kDecidedAtKey, decidedAt.ToString());
  Preferences::SetInt(kIsAgainstRestoredKey, isAgainstRestored ? 1 : 0);
  Preferences::SetInt(kLeavesAccountInUseKey, leavesAccountInUse ? 1 : 0);
  std::ignore = Preferences::FlushNow();  // One that fails is reported there, and tried again.
}

void Forget() {
  Preferences::DeleteKey(kPlayerKey);
  Preferences::DeleteKey(kKeepsLocalKey);
  Preferences::DeleteKey(kDecidedAtKey);
  Preferences::DeleteKey(kIsAgainstRestoredKey);
  Preferences::DeleteKey(kLeavesAccountInUseKey);
  Preferences::Flush();
}

}  // namespace Zorv::CloudSave::PendingChoice

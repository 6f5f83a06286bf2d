/*
 * Ranks two saves of an account by the time of the last decision first and by play time second.
 * The decision lies among the save's own entries under one key, so a claim can be read from the
 * local save or from a record. DecideAgainst makes a time that outranks a given claim, and the two
 * Note functions store it.
 */
#include "game/accounts/cloudsave/save_claim.h"

#include <algorithm>

#include "engine/json/json.h"
#include "engine/time/time.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/accounts/cloudsave/cloud_save_manager_state.h"
#include "game/save/saved.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::CloudSave {
namespace {

using Authentication::AuthenticationController;

// The one account that it is about, and the time.
using Decision = Save::SaveValueDictionaryStringString::ValueType;

constexpr const char* kDecisionKey = "CloudSaveDecision";
Save::StaticSaved<CloudSaveManager, Save::SaveValueDictionaryStringString> localDecision(
    kDecisionKey, Save::SaveCategoryAttribute{"CloudSave"}, Save::SaveOnChange());

// No entry for this player, or a text that doesn't parse, gives the default time, which stands for
// no decision.
engine::DateTime TimeOf(const Decision& decision, const std::string& playerId) {
  const auto found = decision.find(playerId);
  const std::string time = found == decision.end() ? "" : found->second;
  return engine::DateTime::TryParse(time).value_or(engine::DateTime());
}

// It is filed under the player logged in at this moment, and as the only entry it displaces a
// decision about another account.
Decision MakeDecision(engine::DateTime decided) { return {{AuthenticationController::PlayerId(), decided.ToString()}}; }

}  // namespace

SaveClaim SaveClaim::OfLocalSave() {
  return {TimeOf(localDecision->Value(), AuthenticationController::PlayerId()), CloudSaveManager::LocalTimePlayed()};
}

SaveClaim SaveClaim::Of(const CloudSaveState& record) { return Of(record, AuthenticationController::PlayerId()); }

SaveClaim SaveClaim::Of(const CloudSaveState& record, const std::string& playerId) {
  SaveClaim claim{.playTime = record.playTime};
  const auto& entries = record.saveState.value().saveStateEntries;
  const auto found = entries.find(kDecisionKey);
  if (found == entries.end()) return claim;
  try {
    // If this throws, the claim keeps its play time and counts as undecided.
    claim.decided = TimeOf(Serialization::Serializer::Convert<Decision>(found->second), playerId);
  } catch (const std::exception&) {
    // Thrown on, it would end the download, and nothing would be uploaded any more.
  }
  return claim;
}

bool SaveClaim::BeatsLocalSave() const {
  SaveClaim local = OfLocalSave();
  // The margin matters only between equal decisions, as decided is compared first: a record
  // decided later with 50 s played still beats a local save with 9000 s.
  local.playTime += kSecondsThatTheCloudMustBeAhead;
  return local < *this;
}

std::string SaveClaim::ToString() const {
  const std::string decision = decided == engine::DateTime() ? "" : " (decided at " + decided.ToString() + ")";
  return engine::Json(playTime).ToText() + decision;
}

engine::DateTime DecideAgainst(const SaveClaim& claim) {
  // If the claim was decided at 12:00 by a clock that ran ahead and it is 11:00 now, the result is
  // 12:00 plus one tick, so it still ranks later.
  return std::max(engine::Time::TrustedUtcNow(), claim.decided + engine::TimeSpan::FromTicks(1));
}

void NoteDecisionInLocalSave(engine::DateTime decided) { localDecision->SetValue(MakeDecision(decided)); }

void NoteDecisionIn(CloudSaveState& record, engine::DateTime decided) {
  record.saveState.value().saveStateEntries[kDecisionKey] = engine::Any::Of(MakeDecision(decided));
}

}  // namespace Zorv::CloudSave

/*
 * Sends claims to the backend's server functions and turns the answers into grants, with notes in
 * the save to bridge a lost answer. TryClaim saves a note before it sends the request. A yes
 * grants and then erases the notes of that name; a no erases one note, and if another is left, the
 * backend's list decides whether the claim is owed. GetClaimed leaves out the names that still
 * have a note.
 */
#include "game/sats/claims/one_time_claims.h"

#include <algorithm>
#include <optional>

#include "engine/json/json.h"
#include "engine/storage/digest.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/save/save_manager.h"

namespace Zorv::Security {
namespace {

using Authentication::AuthenticationController;
using engine::Action;
using engine::Json;
using Names = OneTimeClaims::Names;

constexpr std::string_view kDraft = "draft/";

bool Has(const Names& names, const std::string& name) { return std::ranges::count(names, name) > 0; }

// Nothing, or a single value, is an empty list.
std::optional<Names> ReadNames(const Json* data) {
  Names names;
  // An object here fails the read instead of passing for an empty list, and a single nested list
  // or object among the items fails it as a whole.
  if (data && data->IsObject()) return std::nullopt;
  if (!data || !data->IsList()) return names;
  for (const Json& item : data->Items()) {
    if (item.IsList() || item.IsObject()) return std::nullopt;
    names.push_back(item.ToText());
  }
  return names;
}

// onResult gets an object.
void Execute(const OneTimeClaims& claims, std::string function, std::optional<std::string> argument,
             const Action<Json>& onResult, const Action<>& onFail) {
  // The callback holds copies, so it stays usable if the answer comes after the caller has
  // returned.
  const auto onAnswer = [claims, onResult, onFail](const engine::Backend::FunctionAnswer& answer) {
    const bool didNothing = answer.APIRequestsIssued <= 0 && claims.failsOnZeroCalls();
    if (didNothing || !answer.FunctionResult || !answer.FunctionResult->IsObject()) return onFail();
    onResult(*answer.FunctionResult);
  };
  AuthenticationController::ExecuteServerFunction(
      {std::move(function), std::move(argument), /*GeneratePlayStreamEvent=*/true}, onAnswer, [onFail] { onFail(); });
}

void AskForClaimed(const OneTimeClaims& claims, const Action<Names>& onList, const Action<>& onFail) {
  const auto onResult = [onList, onFail](const Json& result) {
    const auto names = ReadNames(result.Find("data"));
    names ? onList(*names) : onFail();
  };
  Execute(claims, claims.listFunction, std::nullopt, onResult, onFail);
}

// Erases one note, not all of that name: after two tries the list holds the name twice, and a no
// settles only one of them.
void ForgetOneClaim(const OneTimeClaims& claims, const std::string& name) {
  Names& unanswered = claims.unanswered().Value();
  if (const auto claim = std::ranges::find(unanswered, name); claim != unanswered.end()) unanswered.erase(claim);
  claims.unanswered().Save();
}

void Grant(const OneTimeClaims& claims, const std::string& name, const Action<>& onSuccess) {
  // The grant comes before the erasing, so that a throw leaves the notes in place. Afterwards all
  // notes of the name go, since one grant settles every try.
  onSuccess();
  std::erase(claims.unanswered().Value(), name);
  claims.unanswered().Save();
}

}  // namespace

void OneTimeClaims::GetClaimed(const Action<Names>& onList, const Action<>& onFail) const {
  const auto withoutOwed = [claims = *this, onList](Names claimed) {
    std::erase_if(claimed, [&](const std::string& name) { return Has(claims.unanswered().Value(), name); });
    onList(claimed);
  };
  AskForClaimed(*this, withoutOwed, onFail);
}

void OneTimeClaims::TryClaim(const std::string& name, const Action<>& onSuccess, const Action<>& onFail) const {
  const auto isUnanswered = [claims = *this, name] { return Has(claims.unanswered().Value(), name); };
  // Looks for the note again, because another answer may have granted the claim while the list was
  // on its way.
  const auto grantIfOwed = [=, claims = *this](const Names& claimed) {
    isUnanswered() && Has(claimed, name) ? Grant(claims, name, onSuccess) : onFail();
  };
  const auto onResult = [=, claims = *this, player = AuthenticationController::PlayerId()](const Json& result) {
    // What another account was granted isn't paid into this one: its own save still has the note.
    if (player != AuthenticationController::PlayerId()) return onFail();
    const Json* isAccepted = result.Find("data");
    if (!isAccepted || !isAccepted->IsBool()) return onFail();
    if (isAccepted->AsBool()) return Grant(claims, name, onSuccess);
    ForgetOneClaim(claims, name);
    // If the first of two tries lost its yes, the second gets a no: one note is left, the list has
    // the name, and the claim is granted. With a single note the no is final.
    isUnanswered() ? AskForClaimed(claims, grantIfOwed, onFail) : onFail();
  };

  // The note has to be saved before the request leaves, or a crash after the backend's yes would
  // leave no trace of the debt. If the save fails, nothing is sent and the note is taken back.
  unanswered().Value().push_back(name);
  if (Save::SaveManager::CommitNow()) return Execute(*this, claimFunction, name, onResult, onFail);
  ForgetOneClaim(*this, name);
  onFail();
}

std::string OneTimeClaims::CreditIdOf(const std::string& kind, const std::string& name) {
  const std::string player = AuthenticationController::PlayerId();
  if (player.empty()) return std::string(kDraft) + kind + '/' + name;
  std::string id = engine::Md5Hex(kind + " " + player + " " + name);
  // Each position counts the hyphens already inserted, so the order must stay ascending: 32 digits
  // become groups of 8, 4, 4, 4 and 12.
  for (const std::size_t hyphen : {8u, 13u, 18u, 23u}) id.insert(hyphen, "-");
  return id;
}

std::string OneTimeClaims::CreditIdOfDraft(const std::string& creditId) {
  if (!creditId.starts_with(kDraft)) return creditId;
  const std::string claim = creditId.substr(kDraft.size());
  // Only the first slash splits, so "draft/day/a/b" gives the kind "day" and the name "a/b"; a
  // kind must not contain a slash. While there is still no account, the same draft comes back.
  const std::size_t slash = claim.find('/');
  return CreditIdOf(claim.substr(0, slash), claim.substr(slash + 1));
}

}  // namespace Zorv::Security

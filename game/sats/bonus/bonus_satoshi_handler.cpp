#include "game/sats/bonus/bonus_satoshi_handler.h"

#include <algorithm>

#include "engine/base/ordered_map.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/framework/logging/debug_logger.h"
#include "game/framework/types/assembly_helper.h"
#include "game/sats/bonus/bonus_satoshi_tables.h"
#include "game/sats/log_categories.h"
#include "game/save/save_manager.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace Game::GoldenKPI::BonusSatoshi {

using engine::Action;
using engine::Json;
using Zorv::Authentication::AuthenticationController;
using Zorv::Debugging::DebugLogger;

// The backend says yes only once, and that answer may get lost. So a claim is noted in the save until it is answered,
// and a bonus with such a note that the backend lists as claimed is still owed to the player.
class BonusSatoshiHandlerPlayFab : public IBonusSatoshiHandler {
 public:
  bool IsAvailable() const override { return AuthenticationController::IsAuthenticated(); }
  // Without those that are still owed.
  void GetAllClaimed(Action<ResponseBonusSatsClaimed> onSuccess, Action<> onFail) override;
  void TryClaim(const std::string& placement, Action<> onSuccess, Action<> onFail) override;

  static void Describe(engine::TypeOf<BonusSatoshiHandlerPlayFab>& type) { type.Implements<IBonusSatoshiHandler>(); }

 private:
  static void AskForClaimed(const Action<std::vector<std::string>>& onList, const Action<>& onFail) {
    const auto onResult = [onList, onFail](const Json& result) {
      const auto placements = ReadPlacements(result.Find("data"));
      placements ? onList(*placements) : onFail();
    };
    Execute("bonusSats_getAllClaimed", std::nullopt, onResult, onFail);
  }

  // onResult gets an object.
  static void Execute(std::string function, std::optional<std::string> argument, const Action<Json>& onResult,
                      const Action<>& onFail) {
    const auto onAnswer = [onResult, onFail](const engine::Backend::FunctionAnswer& answer) {
      const bool didNothing =
          answer.APIRequestsIssued <= 0 && DataAccessorBonusSatoshi::BonusSatoshiSettings().ErrorOnZeroAPICalls();
      if (didNothing || !answer.FunctionResult || !answer.FunctionResult->IsObject()) return onFail();
      onResult(*answer.FunctionResult);
    };
    AuthenticationController::ExecuteServerFunction(
        {std::move(function), std::move(argument), /*GeneratePlayStreamEvent=*/true}, onAnswer, [onFail] { onFail(); });
  }

  // Nothing, or a single value, is an empty list.
  static std::optional<std::vector<std::string>> ReadPlacements(const Json* data) {
    std::vector<std::string> placements;
    if (data && data->IsObject()) return std::nullopt;
    if (!data || !data->IsList()) return placements;
    for (const Json& item : data->Items()) {
      if (item.IsList() || item.IsObject()) return std::nullopt;
      placements.push_back(item.ToText());
    }
    return placements;
  }
};
static const engine::Registered<BonusSatoshiHandlerPlayFab> registeredPlayFab;

// A placement stands here once for each claim of it that has had neither a yes nor a no.
static Zorv::Save::StaticSaved<BonusSatoshiHandlerPlayFab, Zorv::Save::SaveValueListString> unansweredClaims(
    "bonusSatoshiUnansweredClaims");

static bool IsUnanswered(const std::string& placement) {
  return std::ranges::count(unansweredClaims->Value(), placement) > 0;
}

static void ForgetOneClaim(const std::string& placement) {
  std::vector<std::string>& claims = unansweredClaims->Value();
  if (const auto claim = std::ranges::find(claims, placement); claim != claims.end()) claims.erase(claim);
  unansweredClaims->Save();
}

// A grant that fails is still owed.
static void Grant(const std::string& placement, const Action<>& onSuccess) {
  onSuccess();
  std::erase(unansweredClaims->Value(), placement);
  unansweredClaims->Save();
}

void BonusSatoshiHandlerPlayFab::GetAllClaimed(Action<ResponseBonusSatsClaimed> onSuccess, Action<> onFail) {
  const auto onList = [onSuccess](std::vector<std::string> claimed) {
    std::erase_if(claimed, &IsUnanswered);
    onSuccess(ResponseBonusSatsClaimed::Success(std::move(claimed)));
  };
  AskForClaimed(onList, onFail);
}

void BonusSatoshiHandlerPlayFab::TryClaim(const std::string& placement, Action<> onSuccess, Action<> onFail) {
  const auto grantIfOwed = [=](const std::vector<std::string>& claimed) {
    IsUnanswered(placement) && std::ranges::count(claimed, placement) > 0 ? Grant(placement, onSuccess) : onFail();
  };
  const auto onResult = [=](const Json& result) {
    const Json* isAccepted = result.Find("data");
    if (!isAccepted || !isAccepted->IsBool()) return onFail();
    if (isAccepted->AsBool()) return Grant(placement, onSuccess);
    ForgetOneClaim(placement);
    IsUnanswered(placement) ? AskForClaimed(grantIfOwed, onFail) : onFail();
  };

  unansweredClaims->Value().push_back(placement);
  if (Zorv::Save::SaveManager::CommitNow()) return Execute("bonusSats_tryClaim", placement, onResult, onFail);
  ForgetOneClaim(placement);
  onFail();
}

// Keeps the claims on the phone, for working without the backend.
class BonusSatoshiHandlerSandbox : public IBonusSatoshiHandler {
 public:
  bool IsAvailable() const override { return true; }
  void GetAllClaimed(Action<ResponseBonusSatsClaimed> onSuccess, Action<> onFail) override;
  void TryClaim(const std::string& placement, Action<> onSuccess, Action<> onFail) override;

  static void Describe(engine::TypeOf<BonusSatoshiHandlerSandbox>& type) { type.Implements<IBonusSatoshiHandler>(); }
};
static const engine::Registered<BonusSatoshiHandlerSandbox> registeredSandbox;

static Zorv::Save::StaticSaved<BonusSatoshiHandlerSandbox, Zorv::Save::SaveValueListString> saveClaimedSandbox(
    "bonusSatoshiClaimed", Zorv::CloudSave::ExcludeSaveValueFromCloudAttribute());

static std::vector<std::string>& ClaimedSave() {
  if (!saveClaimedSandbox->IsPopulated()) saveClaimedSandbox->SetValue({});
  return saveClaimedSandbox->Value();
}

void BonusSatoshiHandlerSandbox::GetAllClaimed(Action<ResponseBonusSatsClaimed> onSuccess, Action<> /*onFail*/) {
  DebugLogger::Log<BonusSatoshiLogs>("Sandbox returned all claimed.");
  onSuccess(ResponseBonusSatsClaimed::Success(ClaimedSave()));
}

void BonusSatoshiHandlerSandbox::TryClaim(const std::string& placement, Action<> onSuccess, Action<> onFail) {
  DebugLogger::Log<BonusSatoshiLogs>("Claimed " + placement + " in Sandbox environment.");
  if (std::ranges::count(ClaimedSave(), placement) > 0) return onFail();
  ClaimedSave().push_back(placement);
  saveClaimedSandbox->Save();
  onSuccess();
}

static constinit engine::Static<engine::OrderedMap<std::string, std::shared_ptr<IBonusSatoshiHandler>>> handlers;

IBonusSatoshiHandler& DropdownBonusSatoshiHandler::Handler() const {
  if (handlers->empty()) {
    using namespace Zorv::Helper::AssemblyHelper;
    for (const engine::Any& made :
         CreateInstancesOf(engine::TypeFor<IBonusSatoshiHandler>(), RetrievalOptions::None, {})) {
      (*handlers)[made.GetType()->fullName] = made.Share<IBonusSatoshiHandler>();
    }
  }
  return *handlers->at(Value());
}

bool DropdownBonusSatoshiHandler::IsSandbox() const {
  return Value() == engine::TypeFor<BonusSatoshiHandlerSandbox>().fullName;
}

}  // namespace Game::GoldenKPI::BonusSatoshi

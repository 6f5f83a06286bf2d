/*
 * Answers which bonuses were claimed and accepts new claims, through one of two interchangeable
 * handlers. The backend handler passes both questions to a shared one-time-claim helper, while the
 * sandbox handler keeps a list in the local save. Both report through callbacks; the sandbox calls
 * them before its method returns, so callers must be ready for an answer in the middle of their
 * own call. The settings choose a handler by its type's full name, and the instances are made
 * together at the first lookup.
 */
#include "game/sats/bonus/bonus_satoshi_handler.h"

#include <algorithm>

#include "engine/base/ordered_map.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/types/assembly_helper.h"
#include "game/sats/bonus/bonus_satoshi_tables.h"
#include "game/sats/claims/one_time_claims.h"
#include "game/sats/log_categories.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace Game::GoldenKPI::BonusSatoshi {

using engine::Action;
using Zorv::Authentication::AuthenticationController;

constexpr Zorv::Debugging::CategoryLog<BonusSatoshiLogs> kLog;

class BonusSatoshiHandlerPlayFab : public IBonusSatoshiHandler {
 public:
  bool IsAvailable() const override { return AuthenticationController::IsAuthenticated(); }
  // Without those that are still owed.
  void GetAllClaimed(Action<ResponseBonusSatsClaimed> onSuccess, Action<> onFail) override;
  void TryClaim(const std::string& placement, Action<> onSuccess, Action<> onFail) override;

  static void Describe(engine::TypeOf<BonusSatoshiHandlerPlayFab>& type) { type.Implements<IBonusSatoshiHandler>(); }
};
static const engine::Registered<BonusSatoshiHandlerPlayFab> registeredPlayFab;

// Lives in the save so that a claim whose answer got lost can still be recognised after a restart.
static Zorv::Save::StaticSaved<BonusSatoshiHandlerPlayFab, Zorv::Save::SaveValueListString> unansweredClaims(
    "bonusSatoshiUnansweredClaims");

// The save and the settings are reached through functions because this object is built at compile
// time, when neither exists yet. They are read when a claim needs them.
static constexpr Zorv::Security::OneTimeClaims kClaims{
    "bonusSats_getAllClaimed", "bonusSats_tryClaim", []() -> auto& { return *unansweredClaims; },
    [] { return DataAccessorBonusSatoshi::BonusSatoshiSettings().ErrorOnZeroAPICalls(); }};

void BonusSatoshiHandlerPlayFab::GetAllClaimed(Action<ResponseBonusSatsClaimed> onSuccess, Action<> onFail) {
  // Only the success path needs wrapping, as the helper gives a bare list. A failure goes straight
  // to onFail.
  const auto onList = [onSuccess](std::vector<std::string> claimed) {
    onSuccess(ResponseBonusSatsClaimed::Success(std::move(claimed)));
  };
  kClaims.GetClaimed(onList, onFail);
}

void BonusSatoshiHandlerPlayFab::TryClaim(const std::string& placement, Action<> onSuccess, Action<> onFail) {
  kClaims.TryClaim(placement, onSuccess, onFail);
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

// Kept out of the cloud save, so sandbox claims stay with this installation.
static Zorv::Save::StaticSaved<BonusSatoshiHandlerSandbox, Zorv::Save::SaveValueListString> saveClaimedSandbox(
    "bonusSatoshiClaimed", Zorv::CloudSave::ExcludeSaveValueFromCloudAttribute());

// Fills a new save with an empty list, so that there is a value to refer to. Callers change the
// list in place and must call Save themselves.
static std::vector<std::string>& ClaimedSave() {
  if (!saveClaimedSandbox->IsPopulated()) saveClaimedSandbox->SetValue({});
  return saveClaimedSandbox->Value();
}

void BonusSatoshiHandlerSandbox::GetAllClaimed(Action<ResponseBonusSatsClaimed> onSuccess, Action<> /*onFail*/) {
  kLog.Info("Sandbox returned all claimed.");
  // The response gets its own copy of the list, so later claims don't change it.
  onSuccess(ResponseBonusSatsClaimed::Success(ClaimedSave()));
}

void BonusSatoshiHandlerSandbox::TryClaim(const std::string& placement, Action<> onSuccess, Action<> onFail) {
  kLog.Info("Claimed " + placement + " in Sandbox environment.");
  // With SignUp already in the list the count is 1, and a second claim of it fails without
  // touching the save.
  if (std::ranges::count(ClaimedSave(), placement) > 0) return onFail();
  ClaimedSave().push_back(placement);
  // Saved before the caller hears of it, so a repeat made from within onSuccess is already
  // refused.
  saveClaimedSandbox->Save();
  onSuccess();
}

static constinit engine::Static<engine::OrderedMap<std::string, std::shared_ptr<IBonusSatoshiHandler>>> handlers;

IBonusSatoshiHandler& DropdownBonusSatoshiHandler::Handler() const {
  // Filled at the first lookup and then kept, so the references handed out stay good and a
  // handler's state is shared by its users.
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
  // Compares names only, so the question can be answered without creating the handlers.
  return Value() == engine::TypeFor<BonusSatoshiHandlerSandbox>().fullName;
}

}  // namespace Game::GoldenKPI::BonusSatoshi

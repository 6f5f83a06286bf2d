/*
 * Answers which offers were collected and redeems new ones, with a backend or a sandbox behind one
 * interface. Questions are answered from ReceiptInfoCache once it has loaded, while a redeem goes
 * on to the provider that the settings give. Both providers refuse through onFail, and the shared
 * code then has the cache refreshed. Callers have to expect their answer after the call has
 * returned.
 */
#include "game/earnhub/offers/earn_hub_receipt_handler.h"

#include <algorithm>

#include "game/accounts/auth/authentication_controller.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/log_categories.h"
#include "game/earnhub/offers/receipt_info_cache.h"
#include "game/framework/logging/category_log.h"
#include "game/sats/claims/one_time_claims.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::EarningHub::V3 {

using engine::Action;

constexpr Debugging::CategoryLog<EarningHubLogs> kLog;

void EarnHubReceiptHandler::TotalOffersClaimed(const Action<int>& onAnswer) {
  ReceiptInfoCache::WhenLoaded([onAnswer] { onAnswer(ReceiptInfoCache::TotalClaimedOffers()); });
}

void EarnHubReceiptHandler::HasClaimedOffer(const std::string& uid, const Action<bool>& onAnswer) {
  // The uid is copied into the lambda, because the caller's string may be gone by the time the
  // cache has loaded.
  ReceiptInfoCache::WhenLoaded([uid, onAnswer] { onAnswer(ReceiptInfoCache::HasClaimedOffer(uid)); });
}

void EarnHubReceiptHandler::GetClaimedOffers(const Action<std::vector<std::string>>& onAnswer) {
  ReceiptInfoCache::WhenLoaded([onAnswer] { onAnswer(ReceiptInfoCache::ClaimedOffers()); });
}

void EarnHubReceiptHandler::TryRedeemOffer(const std::string& uid, const Action<>& onComplete, const Action<>& onFail) {
  const auto onSuccess = [uid, onComplete] {
    // The cache is consulted when the answer arrives. If it lists the uid by then, onComplete is
    // not called, so the same receipt isn't completed twice.
    if (!ReceiptInfoCache::HasClaimedOffer(uid)) onComplete();
  };
  const auto onRefused = [onFail] {
    // A refusal can mean that the offer was redeemed before and the cache doesn't know, so a
    // refresh is requested before the caller hears of it.
    ReceiptInfoCache::Refresh();
    onFail();
  };
  ReceiptInfoCache::WhenLoaded([=] {
    // The provider is looked up only after loading, so the settings at that moment decide.
    EarningHubManager::Settings().V3ReceiptHandler().GetProvider()->TryRedeemOffer(uid, onSuccess, onRefused);
  });
}

// The cloud backend, which accepts each offer once for an account.
class EarnHubReceiptHandlerPlayFab : public IEarnHubReceiptHandler {
 public:
  bool CanUse() const override { return Authentication::AuthenticationController::IsAuthenticated(); }
  void GetAllClaimedOffers(const Action<ResponseClaimedOffers>& onSuccess, const Action<>& onFail) override;
  void TryRedeemOffer(const std::string& uid, const Action<>& onSuccess, const Action<>& onFail) override;
};
static const engine::Registered<EarnHubReceiptHandlerPlayFab> registeredPlayFab;

static Save::StaticSaved<EarnHubReceiptHandlerPlayFab, Save::SaveValueListString> unansweredRedeems(
    "earnHubUnansweredRedeems");

// The list and the setting are reached through lambdas because neither exists at compile time. The
// first returns a reference, so that changes reach the saved list itself and not a copy.
static constexpr Security::OneTimeClaims kRedeems{
    "earnHub_getAllRedeemed", "earnHub_tryRegisterOfferRedeem", []() -> auto& { return *unansweredRedeems; },
    [] { return EarningHubManager::Settings().V3Settings()->playfabReceiptsErrorOnZeroAPiCalls; }};

void EarnHubReceiptHandlerPlayFab::GetAllClaimedOffers(const Action<ResponseClaimedOffers>& onSuccess,
                                                       const Action<>& onFail) {
  const auto onList = [onSuccess](const std::vector<std::string>& uids) {
    onSuccess(ResponseClaimedOffers::Success(uids));
  };
  kRedeems.GetClaimed(onList, onFail);
}

void EarnHubReceiptHandlerPlayFab::TryRedeemOffer(const std::string& uid, const Action<>& onSuccess,
                                                  const Action<>& onFail) {
  kRedeems.TryClaim(uid, onSuccess, onFail);
}

// Keeps the receipts on the phone, for working without the backend.
class EarnHubReceiptHandlerSandbox : public IEarnHubReceiptHandler {
 public:
  bool CanUse() const override { return true; }
  void GetAllClaimedOffers(const Action<ResponseClaimedOffers>& onSuccess, const Action<>& onFail) override;
  void TryRedeemOffer(const std::string& uid, const Action<>& onSuccess, const Action<>& onFail) override;
};
static const engine::Registered<EarnHubReceiptHandlerSandbox> registeredSandbox;

// Kept out of the cloud save, so sandbox receipts don't travel with the player's progress.
static Save::StaticSaved<EarnHubReceiptHandlerSandbox, Save::SaveValueListString> saveOffersClaimedSandbox(
    "earnHubSandboxV3Offers", CloudSave::ExcludeSaveValueFromCloudAttribute());

void EarnHubReceiptHandlerSandbox::GetAllClaimedOffers(const Action<ResponseClaimedOffers>& onSuccess,
                                                       const Action<>& /*onFail*/) {
  // Reading the local list can't fail here, so onFail goes unused.
  onSuccess(ResponseClaimedOffers::Success(saveOffersClaimedSandbox->Value()));
}

void EarnHubReceiptHandlerSandbox::TryRedeemOffer(const std::string& uid, const Action<>& onSuccess,
                                                  const Action<>& onFail) {
  kLog.Info("Redeemed " + uid + " in Sandbox environment.");
  // A reference to the saved list: the push_back below changes the saved value directly, and Save
  // then stores it.
  std::vector<std::string>& redeemed = saveOffersClaimedSandbox->Value();
  // Mirrors the backend's rule of one redeem for each offer: the first call for a uid succeeds,
  // the second fails and leaves the list as it is.
  if (std::ranges::count(redeemed, uid) > 0) return onFail();
  redeemed.push_back(uid);
  // Saved before onSuccess, so the receipt is recorded before the caller acts on it.
  saveOffersClaimedSandbox->Save();
  onSuccess();
}

}  // namespace Zorv::EarningHub::V3

#include "game/purchasing/purchasing_manager.h"

#include <algorithm>
#include <vector>

#include "engine/loop/hooks.h"
#include "engine/platform/billing.h"
#include "engine/platform/run_figures.h"
#include "game/analytics/events/navigation_events.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/platform/dialog.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/localisation/localization_manager.h"
#include "game/purchasing/log_categories.h"
#include "game/purchasing/subscriptions/subscription_catalogue.h"
#include "game/save/save_manager.h"
#include "game/save/saved.h"
#include "loc_ids/store.h"

namespace Zorv::Purchasing {
namespace {

using namespace Zorv::Save;
using namespace Zorv::Localization;
using engine::PaymentOutcome;
using engine::StorePurchase;

// Of play: the time in the store's dialog doesn't count.
constexpr float kSecondsToWaitForAnswer = 10;

// A subscription may end while the player digs.
constexpr float kSecondsBetweenLooksAtTheStore = 60;

// Transactions whose goods the player has, until the store no longer lists them.
StaticSaved<PurchasingManager, SaveValueListString> grantedTransactions("GrantedTransactions");

// As the store last told them.
StaticSaved<PurchasingManager, SaveValueListString> ownedProducts("OwnedProducts", SaveOnChange());

struct Receiver {
  std::string productId;
  engine::Action<> grant;
};

struct State {
  std::vector<Receiver> receivers;  // The latest first.
  bool isPurchasing = false;
  engine::Guid timeOut;
  int grantedThisRun = 0;
};
constinit engine::Static<State> state;

engine::Billing& Store() { return engine::Platform::Get<engine::Billing>(); }

constexpr Debugging::CategoryLog<Debugging::PurchasingLogs> kLog(typeid(PurchasingManager));

void RefreshOwnedProducts() {
  std::vector<std::string> owned = Store().OwnedProducts();
  if (!Store().IsCatalogueReady() || owned == ownedProducts->Value()) return;
  ownedProducts->SetValue(std::move(owned));
  PurchasingManager::OwnedProductsChangedAction().RaiseGuarded();
  PurchasingManager::SubscriptionStateChangedAction().RaiseGuarded();
}

void LookAtTheStoreNowAndThen() {
  RefreshOwnedProducts();
  Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kSecondsBetweenLooksAtTheStore, &LookAtTheStoreNowAndThen,
                                                         /*ignoreSceneLoadIncreasedDeltaTime=*/false);
}

void SetPurchasing(bool isPurchasing) {
  state->isPurchasing = isPurchasing;
  PurchasingManager::PurchasingStateChangedAction().RaiseGuarded();
}

bool IsGranted(const StorePurchase& purchase) {
  return std::ranges::count(grantedTransactions->Value(), purchase.transactionId) > 0;
}

void TryGrant(const StorePurchase& purchase) {
  std::erase_if(state->receivers, [](const Receiver& receiver) { return !receiver.grant; });
  const std::string productId = SubscriptionCatalogue::BaseIdOf(purchase.productId);
  const auto receiver = std::ranges::find(state->receivers, productId, &Receiver::productId);
  if (receiver == state->receivers.end()) return;

  // Noted first: a grant that fails half way must not hand over that half again at every start.
  grantedTransactions->Value().push_back(purchase.transactionId);
  kLog.Info("Granting " + productId);
  const engine::Action<> grant = receiver->grant;
  engine::Guarded("Granting " + productId, grant);
  ++state->grantedThisRun;
  PurchasingManager::PurchaseSucceededAction().RaiseGuarded(productId);
}

void SettlePurchases() {
  if (!Store().IsCatalogueReady()) return;
  const std::vector<StorePurchase> unfinished = Store().UnfinishedPurchases();
  std::erase_if(grantedTransactions->Value(), [&](const std::string& transactionId) {
    return std::ranges::count(unfinished, transactionId, &StorePurchase::transactionId) == 0;
  });
  for (const StorePurchase& purchase : unfinished) {
    if (!IsGranted(purchase)) TryGrant(purchase);
    if (IsGranted(purchase) && SaveManager::CommitNow()) Store().Finish(purchase.transactionId);
  }
}

// The store's list says what was paid, whatever it answered, and also when it didn't.
void EndPurchase() {
  Timing::TimeCallbackHandler::CancelCallback(state->timeOut);
  RefreshOwnedProducts();
  SettlePurchases();
  SetPurchasing(false);
}

void OnPaymentAnswered(PaymentOutcome outcome) {
  EndPurchase();
  if (outcome != PaymentOutcome::Failed) return;
  NativeDialog::Dialog::OpenDialog(LocalizationManager::GetText(LocIdsStore::PurchaseFailedTitle),
                                   LocalizationManager::GetText(LocIdsStore::PurchaseFailedBody));
}

void OnCatalogueReady() {
  LookAtTheStoreNowAndThen();
  PurchasingManager::ProductInfoLoadedAction().RaiseGuarded();
  PurchasingManager::PurchasingStateChangedAction().RaiseGuarded();
  PurchasingManager::SubscriptionStateChangedAction().RaiseGuarded();
  if (!state->receivers.empty()) SettlePurchases();
}

const engine::StartupHook hook([] {
  Store().catalogueReady += &OnCatalogueReady;
  engine::RunFigures::Collecting() += [](engine::Json& figures) { figures.Set("purchases", state->grantedThisRun); };
});

}  // namespace

bool PurchasingManager::HasProductInfo() { return Store().IsCatalogueReady(); }

bool PurchasingManager::HasProduct(std::string_view productId) { return Store().FindProduct(productId) != nullptr; }

std::string PurchasingManager::GetLocalizedPrice(std::string_view productId) {
  return HasProduct(productId) ? Store().FindProduct(productId)->priceText : "";
}

std::string PurchasingManager::GetIsoCurrencyCode(std::string_view productId) {
  return HasProduct(productId) ? Store().FindProduct(productId)->isoCurrencyCode : "";
}

double PurchasingManager::GetPrice(std::string_view productId) {
  return HasProduct(productId) ? Store().FindProduct(productId)->price : 0;
}

bool PurchasingManager::Owns(std::string_view productId) {
  return std::ranges::count(ownedProducts->Value(), productId) > 0;
}

bool PurchasingManager::IsPurchasing() { return state->isPurchasing; }

void PurchasingManager::Purchase(const std::string& productId, const std::string& origin,
                                 const engine::Action<>& grant) {
  if (IsPurchasing()) return;
  AnalyticsHelper::SendPurchaseNavigateEvent(origin, productId);
  AddReceiver(SubscriptionCatalogue::BaseIdOf(productId), grant);
  SetPurchasing(true);
  Lifecycle::AppFocusMethodBroadcaster::SetAppFocusTriggerInfo("purchase");
  state->timeOut = Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kSecondsToWaitForAnswer, &EndPurchase);
  Store().Buy(productId, &OnPaymentAnswered);
}

void PurchasingManager::AddReceiver(const std::string& productId, const engine::Action<>& grant) {
  std::erase_if(state->receivers, [&](const Receiver& receiver) { return !receiver.grant || receiver.grant == grant; });
  state->receivers.insert(state->receivers.begin(), {productId, grant});
  // Not at once: whoever binds a product is still setting itself up.
  Timing::TimeCallbackHandler::CallbackNextFrame(&SettlePurchases);
}

}  // namespace Zorv::Purchasing

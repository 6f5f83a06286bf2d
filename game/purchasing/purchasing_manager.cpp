#include "game/purchasing/purchasing_manager.h"

#include <algorithm>
#include <vector>

#include "engine/loop/hooks.h"
#include "engine/platform/billing.h"
#include "engine/platform/run_figures.h"
#include "engine/text/strings.h"
#include "engine/text/values.h"
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/analytics/events/navigation_events.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/platform/dialog.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/localisation/localization_manager.h"
#include "game/purchasing/log_categories.h"
#include "game/purchasing/subscriptions/subscription_catalogue.h"
#include "game/save/save_manager.h"
#include "game/save/saved.h"
#include "game/save/serialization/serializer.h"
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

// All payments whose goods are in this save, by transaction, each as a Payment writes itself. None is ever forgotten: a
// phone that was left in a drawer may know of it, and would grant it again.
constexpr char kGrantedKey[] = "GrantedPayments";
StaticSaved<PurchasingManager, SaveValueDictionaryStringString> grantedPayments(kGrantedKey);

// Those that were granted in a save whose place this one has taken, until they are granted here.
constexpr char kOwedKey[] = "OwedPayments";
StaticSaved<PurchasingManager, SaveValueDictionaryStringString> owedPayments(kOwedKey);

// Those of this phone's save that no record of the cloud is known to hold. Whoever moves on to the mine of another
// account takes them along: the one that stays behind is as old as its record.
StaticSaved<PurchasingManager, SaveValueDictionaryStringString> paymentsOutsideCloud(
    "PaymentsOutsideCloud", CloudSave::ExcludeSaveValueFromCloudAttribute());

// Those that the store still lists, and that were handed over on this phone: the mine of another account isn't to have
// them as well.
StaticSaved<PurchasingManager, SaveValueListString> unfinishedPayments("UnfinishedPayments",
                                                                       CloudSave::ExcludeSaveValueFromCloudAttribute());

// What there was to be had when the player began to pay, by product. Another phone's save may arrive before the goods
// are handed over, and may have less.
StaticSaved<PurchasingManager, SaveValueDictionaryStringDouble> amountsOnSale(
    "AmountsOnSale", CloudSave::ExcludeSaveValueFromCloudAttribute());

// What the seller noted when the player began to pay: by product, and by transaction as soon as the store lists that.
StaticSaved<PurchasingManager, SaveValueDictionaryStringString> notesOnSale(
    "NotesOnSale", CloudSave::ExcludeSaveValueFromCloudAttribute());

// Earlier versions noted only what wasn't finished yet.
StaticSaved<PurchasingManager, SaveValueListString> grantedTransactions("GrantedTransactions");

// As this phone's store last told them.
StaticSaved<PurchasingManager, SaveValueListString> ownedProducts("OwnedProducts", SaveOnChange(),
                                                                  CloudSave::ExcludeSaveValueFromCloudAttribute());

// As a save remembers it: "gempack1", or "piggyb 239" with the amount that was in it, or "bundle {...}" with the
// seller's note. Both may follow.
struct Payment {
  std::string productId;
  std::optional<double> amount;
  std::string note;

  static Payment Read(const std::string& text) {
    const std::size_t note = std::min(text.find(" {"), text.size());
    const std::vector<std::string> words = engine::Split(text.substr(0, note), ' ');
    return {words.front(), words.size() > 1 ? engine::ParseDouble(words[1]) : std::nullopt,
            note < text.size() ? text.substr(note + 1) : ""};
  }
  std::string Write() const {
    return productId + (amount ? " " + engine::ToText(*amount) : "") + (note.empty() ? "" : " " + note);
  }
};

struct Receiver {
  std::string productId;
  engine::Action<> grant;
};

struct State {
  std::vector<Receiver> receivers;  // The latest first.
  bool isPurchasing = false;
  engine::Guid timeOut;
  PurchasingManager::CanGrant canGrant = nullptr;
  double (*amountOnSale)() = nullptr;
  std::string (*noteOnSale)(const std::string& productId) = nullptr;
  std::string transactionInGrant;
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

// A catalogue that hasn't come may be there by now: without it nothing is sold, and nothing that was paid for arrives.
void LookAtTheStore() { Store().IsCatalogueReady() ? RefreshOwnedProducts() : Store().LoadCatalogue(); }

void LookAtTheStoreNowAndThen() {
  const auto look = [] {
    LookAtTheStore();
    LookAtTheStoreNowAndThen();
  };
  Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kSecondsBetweenLooksAtTheStore, look,
                                                         /*ignoreSceneLoadIncreasedDeltaTime=*/false);
}

void SetPurchasing(bool isPurchasing) {
  state->isPurchasing = isPurchasing;
  PurchasingManager::PurchasingStateChangedAction().RaiseGuarded();
}

bool IsGranted(const std::string& transactionId) {
  return grantedPayments->Value().contains(transactionId) ||
         std::ranges::count(grantedTransactions->Value(), transactionId) > 0;
}

// While a loaded save takes its place, all that the former scenes still do is undone.
bool CanGrant(const Payment& payment) {
  return !SaveManager::BlockSaves() && (!state->canGrant || state->canGrant(payment.productId, payment.note));
}

// What it has brought in another save, or else what there was when the player began to pay.
double LeastAmountOf(const Payment& payment) {
  if (payment.amount) return *payment.amount;
  const auto onSale = amountsOnSale->Value().find(payment.productId);
  return onSale == amountsOnSale->Value().end() ? 0 : onSale->second;
}

// From its first sight on, a payment keeps its note: the player may begin another for the same product.
std::string NoteOf(const std::string& transactionId, const std::string& productId) {
  auto& notes = notesOnSale->Value();
  if (!notes.contains(transactionId)) {
    const auto latest = notes.find(productId);
    notes[transactionId] = latest == notes.end() ? "" : latest->second;
    notes.erase(productId);
  }
  return notes[transactionId];
}

void TryGrant(const std::string& transactionId, const Payment& payment) {
  const std::string& productId = payment.productId;
  std::erase_if(state->receivers, [](const Receiver& receiver) { return !receiver.grant; });
  const auto receiver = std::ranges::find(state->receivers, productId, &Receiver::productId);
  if (receiver == state->receivers.end() || !CanGrant(payment)) return;

  // Noted first: a grant that fails half way must not hand over that half again at every start.
  grantedPayments->Value()[transactionId] = payment.Write();
  const bool isOwed = owedPayments->Value().erase(transactionId) > 0;
  if (!isOwed) paymentsOutsideCloud->Value()[transactionId] = payment.Write();
  kLog.Info("Granting " + productId);
  const engine::Action<> grant = receiver->grant;
  state->transactionInGrant = transactionId;
  engine::Guarded("Granting " + productId, grant);
  state->transactionInGrant.clear();
  if (!isOwed) amountsOnSale->Value().erase(productId);
  notesOnSale->Value().erase(transactionId);
  ++state->grantedThisRun;
  PurchasingManager::PurchaseSucceededAction().RaiseGuarded(productId);
}

// The store's list, where each is bound to what the player was offered.
void NotePaymentsUnderWay() {
  if (!Store().IsCatalogueReady()) return;
  for (const auto& [transactionId, productId] : Store().UnfinishedPurchases()) {
    if (!IsGranted(transactionId)) NoteOf(transactionId, SubscriptionCatalogue::BaseIdOf(productId));
  }
}

void SettlePurchases() {
  for (const auto& [transactionId, payment] : paymentsOutsideCloud->Value()) {
    if (!IsGranted(transactionId)) owedPayments->Value()[transactionId] = payment;
  }
  const auto owed = owedPayments->Value();  // A copy, since each grant takes one out.
  for (const auto& [transactionId, payment] : owed) TryGrant(transactionId, Payment::Read(payment));

  if (!Store().IsCatalogueReady()) return;
  std::vector<std::string> unfinished;
  for (const auto& [transactionId, productId] : Store().UnfinishedPurchases()) {
    const bool isHandedOver =
        IsGranted(transactionId) || std::ranges::count(unfinishedPayments->Value(), transactionId) > 0;
    const std::string baseId = SubscriptionCatalogue::BaseIdOf(productId);
    if (!isHandedOver) TryGrant(transactionId, {baseId, std::nullopt, NoteOf(transactionId, baseId)});
    if (isHandedOver || IsGranted(transactionId)) unfinished.push_back(transactionId);
  }
  unfinishedPayments->SetValue(unfinished);
  if (unfinished.empty() || !SaveManager::CommitNow()) return;
  for (const std::string& transactionId : unfinished) Store().Finish(transactionId);
}

using Payments = SaveValueDictionaryStringString::ValueType;

Payments PaymentsIn(const SaveState& save) {
  Payments payments;
  for (const char* key : {kGrantedKey, kOwedKey}) {
    const auto found = save.saveStateEntries.find(key);
    if (found == save.saveStateEntries.end()) continue;
    for (const auto& [transactionId, payment] : Serialization::Serializer::Convert<Payments>(found->second)) {
      payments[transactionId] = payment;
    }
  }
  return payments;
}

// What was paid for in the other save, and perhaps spent there, isn't in this one.
void TakeOverPaymentsOf(const SaveState& other) {
  for (const auto& [transactionId, payment] : PaymentsIn(other)) {
    if (IsGranted(transactionId)) continue;
    owedPayments->Value()[transactionId] = payment;
    paymentsOutsideCloud->Value()[transactionId] = payment;  // If they are in the cloud, word of it comes next.
  }
  PurchasingManager::SettleSoon();
}

void NotePaymentsInCloud(const SaveState& record) {
  if (paymentsOutsideCloud->Value().empty()) return;
  for (const auto& [transactionId, payment] : PaymentsIn(record)) paymentsOutsideCloud->Value().erase(transactionId);
}

// The store's list says what was paid, whatever it answered, and also when it didn't.
void EndPurchase() {
  Timing::TimeCallbackHandler::CancelCallback(state->timeOut);
  RefreshOwnedProducts();
  SettlePurchases();
  SetPurchasing(false);
}

void OnPaymentAnswered(const std::string& productId, PaymentOutcome outcome) {
  EndPurchase();
  if (outcome != PaymentOutcome::Paid) {
    amountsOnSale->Value().erase(productId);
    notesOnSale->Value().erase(productId);
  }
  if (outcome != PaymentOutcome::Failed) return;
  NativeDialog::Dialog::OpenDialog(LocalizationManager::GetText(LocIdsStore::PurchaseFailedTitle),
                                   LocalizationManager::GetText(LocIdsStore::PurchaseFailedBody));
}

void OnCatalogueReady() {
  RefreshOwnedProducts();
  PurchasingManager::ProductInfoLoadedAction().RaiseGuarded();
  PurchasingManager::PurchasingStateChangedAction().RaiseGuarded();
  PurchasingManager::SubscriptionStateChangedAction().RaiseGuarded();
  if (!state->receivers.empty()) SettlePurchases();
}

// The player may have been where there is a network, or have bought something on another phone.
void OnFocus(bool hasFocus) {
  if (hasFocus && !state->isPurchasing) LookAtTheStore();
}

const engine::StartupHook hook([] {
  Store().catalogueReady += &OnCatalogueReady;
  Lifecycle::LifecycleEventBroadcaster::ApplicationFocusAction() += &OnFocus;
  LookAtTheStoreNowAndThen();
  CloudSave::CloudSaveManager::SaveGivesWayAction() += &TakeOverPaymentsOf;
  CloudSave::CloudSaveManager::RecordSeenAction() += &NotePaymentsInCloud;
  engine::RunFigures::Collecting() += [](engine::Json& figures) { figures.Set("purchases", state->grantedThisRun); };
});

}  // namespace

bool PurchasingManager::HasProductInfo() { return Store().IsCatalogueReady(); }

bool PurchasingManager::HasProduct(std::string_view productId) { return Store().FindProduct(productId) != nullptr; }

std::string PurchasingManager::GetLocalizedPrice(std::string_view productId) {
  // The store may sell a subscription under another id by now, at another price.
  if (const auto subscription = SubscriptionCatalogue::TryGetInfo(productId))
    return subscription->PriceInfo.regularPrice;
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
  const std::string baseId = SubscriptionCatalogue::BaseIdOf(productId);
  AddReceiver(baseId, grant);
  if (state->amountOnSale) {
    amountsOnSale->Value()[baseId] = state->amountOnSale();
    amountsOnSale->Save();
  }
  if (state->noteOnSale) {
    NotePaymentsUnderWay();
    notesOnSale->Value()[baseId] = state->noteOnSale(baseId);
    notesOnSale->Save();
  }
  SetPurchasing(true);
  Lifecycle::AppFocusMethodBroadcaster::SetAppFocusTriggerInfo("purchase");
  state->timeOut = Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kSecondsToWaitForAnswer, &EndPurchase);
  Store().Buy(productId, [baseId](PaymentOutcome outcome) { OnPaymentAnswered(baseId, outcome); });
}

void PurchasingManager::AddReceiver(const std::string& productId, const engine::Action<>& grant) {
  std::erase_if(state->receivers, [&](const Receiver& receiver) { return !receiver.grant || receiver.grant == grant; });
  state->receivers.insert(state->receivers.begin(), {productId, grant});
  SettleSoon();  // Not at once: whoever binds a product is still setting itself up.
}

// None while nothing is handed over.
static std::optional<Payment> PaymentInGrant() {
  const auto payment = grantedPayments->Value().find(state->transactionInGrant);
  return payment == grantedPayments->Value().end() ? std::nullopt : std::optional(Payment::Read(payment->second));
}

static void RememberInGrant(const Payment& payment) {
  for (auto* payments : {&grantedPayments->Value(), &paymentsOutsideCloud->Value()}) {
    const auto remembered = payments->find(state->transactionInGrant);
    if (remembered != payments->end()) remembered->second = payment.Write();
  }
}

double PurchasingManager::AmountPaidFor(double content) {
  std::optional<Payment> payment = PaymentInGrant();
  if (!payment) return content;
  payment->amount = std::max(content, LeastAmountOf(*payment));
  RememberInGrant(*payment);
  return *payment->amount;
}

void PurchasingManager::SetAmountOnSale(double (*amount)()) { state->amountOnSale = amount; }

void PurchasingManager::SetNoteOnSale(std::string (*note)(const std::string&)) { state->noteOnSale = note; }

std::string PurchasingManager::NoteInGrant() {
  const std::optional<Payment> payment = PaymentInGrant();
  return payment ? payment->note : "";
}

void PurchasingManager::ForgetNoteInGrant() {
  std::optional<Payment> payment = PaymentInGrant();
  if (!payment) return;
  payment->note.clear();
  RememberInGrant(*payment);
}

void PurchasingManager::SetCanGrant(CanGrant canGrant) { state->canGrant = canGrant; }

bool PurchasingManager::IsGranting() { return !state->transactionInGrant.empty(); }

void PurchasingManager::SettleSoon() { Timing::TimeCallbackHandler::CallbackNextFrame(&SettlePurchases); }

}  // namespace Zorv::Purchasing

/*
 * Keeps the content, the number of purchases and the free top-up's mark as saved values, and works
 * out the rest from them and the data row. Gems collected by the wallet flow into AddCurrency,
 * which stops at the capacity. A purchase sends the content back through that same wallet, with
 * the bank locked meanwhile. Displays follow by OnValueUpdated, so values are saved before it is
 * raised.
 */
#include "game/economy/wallet/piggy_bank_handler.h"

#include <algorithm>
#include <cmath>

#include "engine/loop/hooks.h"
#include "game/adverts/remove_adverts_manager.h"
#include "game/data/store/data_accessor.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/economy/wallet/data_piggy_bank.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/save/saved.h"

namespace Gameplay::Economy {
namespace {

using namespace Zorv::Save;
using namespace Zorv::Adverts;

StaticSaved<PiggyBankHandler, SaveValueDouble> savedCurrentStoredValue("Stored Value");
StaticSaved<PiggyBankHandler, SaveValueInt> savedPurchaseCount("Purchase Count");
StaticSaved<PiggyBankHandler, SaveValueBool> savedFreeTopupClaimed("Free Fill Claimed");

// While the bank pays out, so that it doesn't fill with its own gems.
constinit engine::Static<bool> amountLocked;

const ::Data::DataPiggyBank& Row() { return Zorv::Data::DataAccessor::GetData<::Data::DataAssetPiggyBank>()->Data(); }

void Load() {
  // Only a bank that was never saved is prefilled; otherwise each load would reset its content.
  if (!savedCurrentStoredValue->IsPopulated()) savedCurrentStoredValue->SetValue(Row().firstPrefillValue);
  // Were AddCurrency subscribed twice, each collected gem would count double.
  CurrencyWallet::Gems().OnCollectedCurrency().Resubscribe(&PiggyBankHandler::AddCurrency);
  PiggyBankHandler::OnValueUpdated().RaiseGuarded();
}

}  // namespace

void PiggyBankHandler::Initialise() {
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += &Load;
  Zorv::Purchasing::PurchasingManager::SetAmountOnSale(&PiggyBankHandler::CurrentStoredValue);
}
static const engine::StartupHook hook(&PiggyBankHandler::Initialise);

void PiggyBankHandler::AddCurrency(double amount) {
  if (*amountLocked) return;
  // With 90 in a bank of 100, a gain of 25 makes 100 and the other 15 are lost. The outer bound
  // keeps a negative amount from taking the content below 0.
  savedCurrentStoredValue->SetValue(std::max(std::min(CurrentStoredValue() + amount, Capacity()), 0.0));
  OnValueUpdated().RaiseGuarded();
}

void PiggyBankHandler::AdFill() {
  // Marked before the gems are added, because AddCurrency raises the update by which the popup
  // disables the free button.
  if (RemoveAdvertsManager::IsAdvertTypeRemoved(AdType::VideoReward)) savedFreeTopupClaimed->SetValue(true);
  AddCurrency(AdFillValue());
  OnAdFill().Raise();
}

void PiggyBankHandler::HandlePurchase() {
  *amountLocked = true;
  // An error in one of the wallet's listeners must not leave the bank locked, and full of gems that are paid out.
  engine::Guarded("PiggyBankHandler", [] {
    const double content = Zorv::Purchasing::PurchasingManager::AmountPaidFor(CurrentStoredValue());
    CurrencyWallet::Gems().AddCurrency(content, {"piggy_bank_purchase"});
  });
  savedCurrentStoredValue->SetValue(Row().otherPrefillValue);
  savedPurchaseCount->SetValue(savedPurchaseCount->Value() + 1);
  savedFreeTopupClaimed->SetValue(false);
  OnValueUpdated().RaiseGuarded();
  *amountLocked = false;
}

double PiggyBankHandler::CurrentStoredValue() { return savedCurrentStoredValue->Value(); }

double PiggyBankHandler::Capacity() {
  // A start of 100 growing by 1.5 holds 337 after three purchases, rounded down from 337.5.
  return std::floor(Row().startCap * std::pow(CapGrowthMultiplier(), savedPurchaseCount->Value()));
}

float PiggyBankHandler::FillPercentage() {
  // Asking IsFull first also avoids dividing by a capacity of 0, since an empty bank without room
  // counts as full.
  return IsFull() ? 1 : static_cast<float>(std::max(CurrentStoredValue() / Capacity(), 0.0));
}

bool PiggyBankHandler::FreeTopupClaimed() { return savedFreeTopupClaimed->Value(); }

double PiggyBankHandler::AdFillValue() { return Row().adFillValue; }

double PiggyBankHandler::CapGrowthMultiplier() { return Row().capGrowthMultiplier; }

}  // namespace Gameplay::Economy

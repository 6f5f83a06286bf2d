// Shows a wallet's amount in a label, for as long as the component exists.
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/framework/text/currency_helper.h"
#include "game/localisation/localization_language_manager.h"

namespace Zorv::Helper {

using Gameplay::Economy::CurrencyType;
using Gameplay::Economy::CurrencyWallet;

// The label is written at the start, at each new total and at a change of language; all three go
// through Show.
class CurrencyDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CurrencyDisplay>& type) {
    type.Base<engine::Component>()
        .Field("currencyToDisplay", &CurrencyDisplay::currencyToDisplay)
        .Field("textCurrentAmountDisplay", &CurrencyDisplay::textCurrentAmountDisplay)
        .Field("onTextUpdated", &CurrencyDisplay::onTextUpdated);
  }

 private:
  void WhenStarted() override {
    CurrencyWallet* wallet = CurrencyWallet::GetWalletInstance(currencyToDisplay);
    // Thrown before anything is subscribed, so a currency without a wallet is noticed at the start
    // and not as a label that stays as it was.
    if (!wallet) throw engine::Error("There is no wallet of that currency.");
    wallet->OnTotalUpdated() += {this, &CurrencyDisplay::Show};
    Localization::LocalizationLanguageManager::LanguageChangedAction() += {this, &CurrencyDisplay::OnLanguageChanged};
    // The subscriptions bring only later changes, so the present amount has to be written here.
    Show(wallet->CurrentAmount());
  }

  // A large amount ends in a word's first letters.
  void OnLanguageChanged(const std::string&) {
    if (CurrencyWallet* wallet = CurrencyWallet::GetWalletInstance(currencyToDisplay)) Show(wallet->CurrentAmount());
  }

  void Show(double amount) {
    // 1500 is written as 1.50k. The event follows the text, so its listeners find the new one in
    // the label.
    textCurrentAmountDisplay->SetText(CurrencyHelper::CurrencyToString(amount));
    onTextUpdated.Raise();
  }

  CurrencyType currencyToDisplay = CurrencyType::SoftCurrency;
  engine::Ref<engine::Label> textCurrentAmountDisplay;
  engine::SceneEvent<> onTextUpdated;
};
static const engine::Registered<CurrencyDisplay> registered;

}  // namespace Zorv::Helper

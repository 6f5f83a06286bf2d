// What a player is offered who is short of gems, or of coins.
#include <cmath>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/text/currency_helper.h"
#include "game/localisation/localization_manager.h"
#include "game/store/screen/bundle_display.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Offers {

using Economy::CurrencyWallet;

// It closes once the purse holds enough, whoever has filled it.
class ContextualOfferScreen : public Zorv::UI::UiScreen {
 public:
  void ShowOffer(double missing, engine::Component& whoAsks) {
    asker = whoAsks;
    wanted = Wallet().CurrentAmount() + missing;
    if (TryOffer(missing)) Display(false);
  }
  // What had a price is there without it.
  void Withdraw(const engine::Component& whoAsked) {
    if (IsDisplaying() && asker.Get() == &whoAsked) Hide(false);
  }

 private:
  void WhenStarted() override {
    UiScreen::WhenStarted();
    Wallet().OnTotalUpdated() += {this, &ContextualOfferScreen::FollowPurse};
  }

  // The mine earns on behind the screen.
  void FollowPurse(double amount) {
    if (IsDisplaying() && (amount >= wanted || !TryOffer(Wallet().MissingFor(wanted)))) Hide(false);
  }

  virtual CurrencyWallet& Wallet() const = 0;
  virtual bool TryOffer(double missing) = 0;

  double wanted = 0;  // What the purse is to hold.
  engine::Ref<engine::Component> asker;
};

// Its bundles are tiles of their own.
class ContextualHardCurrencyOfferScreen : public ContextualOfferScreen {
 public:
  static void Describe(engine::TypeOf<ContextualHardCurrencyOfferScreen>& type) { type.Base<UiScreen>(); }

 private:
  CurrencyWallet& Wallet() const override { return CurrencyWallet::Gems(); }
  bool TryOffer(double /*missing*/) override { return true; }
};
static const engine::Registered<ContextualHardCurrencyOfferScreen> hardCurrencyOffer;

// Sells exactly the coins that are missing, for gems.
class ContextualSoftCurrencyOfferScreen : public ContextualOfferScreen {
 public:
  static constexpr const char* OfferLocId = "coinconversion_body";

  static void Describe(engine::TypeOf<ContextualSoftCurrencyOfferScreen>& type) {
    type.Base<UiScreen>()
        .Field("offerLabel", &ContextualSoftCurrencyOfferScreen::offerLabel)
        .Field("purchaseButton", &ContextualSoftCurrencyOfferScreen::purchaseButton);
  }

 private:
  CurrencyWallet& Wallet() const override { return CurrencyWallet::Coins(); }

  // A mine that earns nothing yet has no rate to trade at.
  bool TryOffer(double missing) override {
    const double price = Economy::CurrentLevelPropertiesAccessor::GetSoftCurrencyPurchaseCost(missing);
    if (!std::isfinite(price)) return false;
    const std::vector<std::string> reason{"gem_to_coin_conversion"};
    offerLabel->SetText(Zorv::Localization::LocalizationManager::GetText(
        OfferLocId, {Zorv::Helper::CurrencyHelper::CurrencyToString(missing)}));
    // Enough coins close the screen.
    purchaseButton->Setup(price, [missing, reason] { CurrencyWallet::Coins().AddCurrency(missing, reason); }, reason);
    return true;
  }

  engine::Ref<engine::Label> offerLabel;
  engine::Ref<Economy::CurrencyDependentButton> purchaseButton;
};
static const engine::Registered<ContextualSoftCurrencyOfferScreen> softCurrencyOffer;

// A scene calls it with the amount that is missing.
template <class Screen>
class RequestOpenOfferScreen : public engine::Component {
 public:
  template <class Request>
  static void Describe(engine::TypeOf<Request>& type) {
    type.template Base<engine::Component>()
        .Field("offerScreen", &RequestOpenOfferScreen::offerScreen)
        .Operation("RequestOpenScreen", &RequestOpenOfferScreen::RequestOpenScreen)
        .Operation("RequestCloseScreen", &RequestOpenOfferScreen::RequestCloseScreen);
  }

 private:
  // Nothing before the store has opened.
  void RequestOpenScreen(double amount) {
    if (!Zorv::Conditions::ConditionManager::IsConditionEnabled("StoreOpen")) return;
    offerScreen->Get<Screen>().ShowOffer(amount, *this);
  }
  void RequestCloseScreen() {
    if (auto* screen = offerScreen->IfMade<Screen>()) screen->Withdraw(*this);
  }

  engine::Ref<Zorv::UI::OnDemand> offerScreen;
};

class RequestOpenHardCurrencyOfferScreen : public RequestOpenOfferScreen<ContextualHardCurrencyOfferScreen> {};
class RequestOpenSoftCurrencyOfferScreen : public RequestOpenOfferScreen<ContextualSoftCurrencyOfferScreen> {};
static const engine::Registered<RequestOpenHardCurrencyOfferScreen> requestHardCurrencyOffer;
static const engine::Registered<RequestOpenSoftCurrencyOfferScreen> requestSoftCurrencyOffer;

}  // namespace Gameplay::Offers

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
#include "game/store/offers/contextual_hard_currency_offer_screen.h"
#include "game/store/screen/bundle_display.h"
#include "game/ui/screens/on_demand.h"

namespace Gameplay::Offers {

using Economy::CurrencyWallet;

// Sells exactly the coins that are missing, for gems.
class ContextualSoftCurrencyOfferScreen : public Zorv::UI::UiScreen {
 public:
  static constexpr const char* OfferLocId = "coinconversion_body";

  void ShowOffer(double minimumRequired) {
    wanted = CurrencyWallet::Coins().CurrentAmount() + minimumRequired;
    if (TryOffer(minimumRequired)) Display(false);
  }

  static void Describe(engine::TypeOf<ContextualSoftCurrencyOfferScreen>& type) {
    type.Base<UiScreen>()
        .Field("offerLabel", &ContextualSoftCurrencyOfferScreen::offerLabel)
        .Field("purchaseButton", &ContextualSoftCurrencyOfferScreen::purchaseButton);
  }

 private:
  void WhenStarted() override {
    UiScreen::WhenStarted();
    CurrencyWallet::Coins().OnTotalUpdated() += {this, &ContextualSoftCurrencyOfferScreen::FollowPurse};
  }

  // The mine earns on behind the screen.
  void FollowPurse(double coins) {
    if (IsDisplaying() && (coins >= wanted || !TryOffer(CurrencyWallet::Coins().MissingFor(wanted)))) Hide(false);
  }

  // A mine that earns nothing yet has no rate to trade at.
  bool TryOffer(double missing) {
    const double price = Economy::CurrentLevelPropertiesAccessor::GetSoftCurrencyPurchaseCost(missing);
    if (!std::isfinite(price)) return false;
    const std::vector<std::string> reason{"gem_to_coin_conversion"};
    offerLabel->SetText(Zorv::Localization::LocalizationManager::GetText(
        OfferLocId, {Zorv::Helper::CurrencyHelper::CurrencyToString(missing)}));
    // Enough coins close the screen.
    purchaseButton->Setup(price, [missing, reason] { CurrencyWallet::Coins().AddCurrency(missing, reason); }, reason);
    return true;
  }

  double wanted = 0;  // What the purse is to hold.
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
        .Operation("RequestOpenScreen", &RequestOpenOfferScreen::RequestOpenScreen);
  }

 private:
  // Nothing before the store has opened.
  void RequestOpenScreen(double amount) {
    if (!Zorv::Conditions::ConditionManager::IsConditionEnabled("StoreOpen")) return;
    offerScreen->Get<Screen>().ShowOffer(amount);
  }

  engine::Ref<Zorv::UI::OnDemand> offerScreen;
};

class RequestOpenHardCurrencyOfferScreen : public RequestOpenOfferScreen<ContextualHardCurrencyOfferScreen> {};
class RequestOpenSoftCurrencyOfferScreen : public RequestOpenOfferScreen<ContextualSoftCurrencyOfferScreen> {};
static const engine::Registered<RequestOpenHardCurrencyOfferScreen> requestHardCurrencyOffer;
static const engine::Registered<RequestOpenSoftCurrencyOfferScreen> requestSoftCurrencyOffer;

}  // namespace Gameplay::Offers

// A button with a price in one of the game's currencies.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/math/color.h"
#include "engine/scene/component.h"
#include "engine/scene/routine.h"
#include "engine/scene/scene_event.h"
#include "engine/ui/pointer_handlers.h"
#include "game/economy/wallet/currency_wallet.h"

namespace engine {
class Button;
class Graphic;
class Label;
class Material;
}  // namespace engine

namespace Gameplay::Economy {

// It follows the wallet, and looks grey and red while the price can't be paid.
class CurrencyDependentButton : public engine::Component, public engine::PressHandler, public engine::ClickHandler {
 public:
  // Takes the place of the offer before. The price becomes a whole number of at least 1; `onTap` runs at every tap.
  void Setup(double newPrice, engine::Action<> purchase, CurrencyWallet::Categories purchaseCategories,
             engine::Action<> onTap = {});
  // Runs the purchase if the wallet holds the price, and then takes the price that was shown, if it is set to.
  bool TryPurchase(bool triggerCannotAffordEvent);
  void UpdateActivity();
  // What lay under the finger has moved: for a moment no tap buys anything.
  static void HoldBackAll();
  // A price has appeared where the player may tap on: nobody buys it before it could be read, except for coins.
  static void HoldBackUntilRead();

  double Price() const { return price; }
  bool IsAffordable() const { return Wallet().CurrentAmount() >= price; }
  engine::Button& Button() const;

  // The owner's own switch, on top of the balance.
  void SetInteractable(bool value);
  void SetAutoRemoveCurrency(bool value) { automaticallyRemoveCurrency = value; }
  // Shows at the next Setup or change of the balance.
  void SetCurrencyType(CurrencyType type);
  // With the shortfall. Ignored unless useCannotAffordEvent is set.
  void AddCannotAffordEvent(const engine::Action<double>& listener);

  static void Describe(engine::TypeOf<CurrencyDependentButton>& type);

 private:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenPointerDown(const engine::PointerEvent&) override { couldPayAtPress = IsAffordable(); }
  void WhenPointerUp(const engine::PointerEvent&) override {}
  void WhenClicked(const engine::PointerEvent&) override;

  void Initialize();
  CurrencyWallet& Wallet() const { return *CurrencyWallet::GetWalletInstance(currencyType); }
  void OnTotalUpdated(double total);
  void OnTapped();
  bool IsHeldBack() const;
  std::string Written(double amount) const;
  void ShowPrice(engine::Color color) const;
  void TellWhatIsMissing();
  engine::Routine ShowWhatIsMissing();

  double price = 0;
  CurrencyType currencyType = CurrencyType::SoftCurrency;
  engine::Ref<engine::Label> priceText;
  std::string textFormat = "{1} {0}";   // The price is {0}, the currency's icon {1}.
  engine::Ref<engine::Object> missing;  // Tells for a moment what is missing to a price that was tapped.
  std::string missingLocId;
  bool tellsFirst = false;  // A tap out of habit is no wish to buy more: onCannotAfford takes another, while it tells.
  bool shortenNumber = true;
  bool automaticallyRemoveCurrency = false;
  bool awaitConfirmationForRemoval = false;
  bool autoAssignActionToButton = true;  // Otherwise the owner calls TryPurchase.
  engine::Color affordableColor{1, 1, 1, 1};
  engine::Color unaffordableColor{1, 0, 0, 1};
  bool greyscaleButtonOnCannotAfford = true;
  std::vector<engine::Ref<engine::Graphic>> ignoreColourGraphics;
  bool useCannotAffordEvent = false;  // The balance then doesn't switch the button off.
  engine::SceneEvent<double> onCannotAfford;
  engine::SceneEvent<bool> onStateChange;
  CurrencyWallet::Categories categories;
  bool interactable = true;

  bool isInitialized = false;
  bool couldPayAtPress = false;
  engine::RoutineHandle tellingWhatIsMissing;
  engine::Action<> assignedAction;
  engine::Action<> tapHook;
  std::shared_ptr<engine::Material> greyscaleMat;
  std::vector<engine::Ref<engine::Graphic>> childGraphics;
};

}  // namespace Gameplay::Economy

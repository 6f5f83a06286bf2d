/*
 * Sells an offer for its price and keeps a button's look in step with a wallet. Changes of the
 * balance, the offer or the owner's switch end in UpdateActivity, which sets whether the button
 * can be pressed, its colours and its texts. A tap goes through OnTapped to TryPurchase, which
 * runs the purchase and may then take the price, or tells what is missing. All buttons share one
 * pause, during which OnTapped turns away the taps that IsHeldBack names.
 */
#include "game/economy/wallet/currency_dependent_button.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/assets/resources.h"
#include "engine/base/static.h"
#include "engine/draw/material.h"
#include "engine/text/format.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/economy/looks/currency_data_accessor.h"
#include "game/framework/text/currency_helper.h"
#include "game/localisation/localization_manager.h"
#include "game/ui/scene/raycast_on_touch.h"

namespace Gameplay::Economy {
namespace {

// Whoever taps on at the same pace means what they have just bought, and not what took its place. The mine's coins buy
// level after level at that pace; of what costs more, a double tap buys one.
constexpr float kSecondsAfterPurchase = 0.5F;
constexpr float kMostSecondsHeldBack = 2;
constexpr float kSecondsAfterMove = 0.25F;
// A quarter of a second in which a dialog opens, and half a second to read. A finger that drums on puts off the end.
constexpr float kSecondsToRead = 0.75F;
constexpr float kSecondsWhileDrumming = 0.25F;
constexpr float kSecondsOfWhatIsMissing = 2;

struct Pause {
  engine::Ref<CurrencyDependentButton> buyer;  // None if something only moved.
  double until = 0;
  double latest = 0;      // Who still taps by then means what is there now.
  bool isToRead = false;  // Coins buy on: nobody regrets those, and quick players would feel it.
};
constinit engine::Static<Pause> pause;

void BeginPause(CurrencyDependentButton* buyer, float seconds, bool isToRead = false) {
  const double now = engine::Time::UnscaledNow();
  *pause = {buyer, now + seconds, now + kMostSecondsHeldBack, isToRead};
}

}  // namespace

void CurrencyDependentButton::HoldBackAll() { BeginPause(nullptr, kSecondsAfterMove); }
void CurrencyDependentButton::HoldBackUntilRead() { BeginPause(nullptr, kSecondsToRead, /*isToRead=*/true); }

void CurrencyDependentButton::WhenStarted() {
  SetCurrencyType(currencyType);
  UpdateActivity();
}

void CurrencyDependentButton::WhenEnabled() {
  if (isInitialized) UpdateActivity();
}

void CurrencyDependentButton::Initialize() {
  // UpdateActivity calls this each time, so it works whether Setup or WhenStarted comes first;
  // only the first call subscribes OnTapped and collects the graphics.
  if (std::exchange(isInitialized, true)) return;
  greyscaleMat = engine::Resources::Load<engine::Material>("GreyscaleUIMaterial");
  Button().OnClick() += {this, &CurrencyDependentButton::OnTapped};
  for (engine::Graphic* graphic : Owner().AllBelow<engine::Graphic>(engine::Include::Inactive)) {
    // The button's own graphics are left out: UpdateActivity greys its image by material, while
    // those below it take the price's colour.
    const bool isIgnored = std::ranges::count(ignoreColourGraphics, graphic, &engine::Ref<engine::Graphic>::Get) > 0;
    if (!isIgnored && &graphic->Owner() != &Owner()) childGraphics.emplace_back(graphic);
  }
}

engine::Button& CurrencyDependentButton::Button() const { return Owner().Require<engine::Button>(); }

void CurrencyDependentButton::Setup(double newPrice, engine::Action<> purchase,
                                    CurrencyWallet::Categories purchaseCategories, engine::Action<> onTap) {
  // 12.9 becomes 12, and 0.4 becomes 1.
  price = std::max(std::floor(newPrice), 1.0);
  assignedAction = std::move(purchase);
  categories = std::move(purchaseCategories);
  tapHook = std::move(onTap);
  UpdateActivity();
}

// Coins are held back only by a pause that another button or a moved layout began, so the button
// that has just sold for coins may sell again at once. Other currencies wait for every pause, also
// for their own.
bool CurrencyDependentButton::IsHeldBack() const {
  if (engine::Time::UnscaledNow() >= pause->until) return false;
  return currencyType != CurrencyType::SoftCurrency || (pause->buyer.Get() != this && !pause->isToRead);
}

void CurrencyDependentButton::OnTapped() {
  // Runs from a copy, as the hook may call Setup, which replaces tapHook.
  if (const engine::Action<> hook = tapHook) hook();
  if (!autoAssignActionToButton) return;
  if (!IsHeldBack()) {
    TryPurchase(true);
  } else if (pause->buyer.Get() != this) {
    // A purchase at 10.0 s holds back until 10.5. A tap on another button at 10.4 moves that to
    // 10.9; if taps keep it going, one at 11.8 reaches only 12.0 and not 12.3. The max keeps a tap
    // early in a reading pause from shortening it. Taps on the buyer's own button add nothing.
    const float seconds = pause->isToRead ? kSecondsWhileDrumming : kSecondsAfterPurchase;
    pause->until = std::max(pause->until, std::min<double>(engine::Time::UnscaledNow() + seconds, pause->latest));
  }
}

bool CurrencyDependentButton::TryPurchase(bool triggerCannotAffordEvent) {
  if (!IsAffordable()) {
    if (!triggerCannotAffordEvent) return false;
    // Asked before TellWhatIsMissing, which restarts the routine. With tellsFirst the first tap
    // only shows the shortfall; another while it still shows raises onCannotAfford as well.
    const bool wasTold = tellingWhatIsMissing.IsRunning();
    TellWhatIsMissing();
    if (useCannotAffordEvent && (wasTold || !tellsFirst)) onCannotAfford.Raise(Wallet().MissingFor(price));
    return false;
  }
  // Begun before the purchase runs, so that a pause which the purchase itself begins, such as
  // HoldBackUntilRead, replaces this one and not the other way round.
  BeginPause(this, kSecondsAfterPurchase);
  RaycastOnTouch::NotePurchase();
  // Copies, since the purchase may set the button up for the next offer.
  CurrencyWallet& wallet = Wallet();
  const double shownPrice = price;
  CurrencyWallet::Categories reasons = categories;
  const bool pays = automaticallyRemoveCurrency;
  if (const engine::Action<> purchase = assignedAction) purchase();
  if (pays) wallet.RemoveCurrency(shownPrice, std::move(reasons), awaitConfirmationForRemoval);
  return true;
}

std::string CurrencyDependentButton::Written(double amount) const {
  return engine::Format(
      textFormat,
      shortenNumber ? Zorv::Helper::CurrencyHelper::CurrencyToString(amount) : engine::Format("{0:0}", amount),
      CurrencyDataAccessor::GetTextTagForCurrency(currencyType));
}

void CurrencyDependentButton::ShowPrice(engine::Color color) const {
  if (priceText) {
    priceText->SetText(Written(price));
    priceText->SetColor(color);
  }
  if (!missing) return;
  const bool tellsWhatIsMissing = tellingWhatIsMissing.IsRunning() && !IsAffordable();
  missing->SetActive(tellsWhatIsMissing);
  if (!tellsWhatIsMissing) return;
  // Rounded up, so that a shortfall of 0.4 reads 1 and not 0.
  const std::string amount = Written(std::ceil(price - Wallet().CurrentAmount()));
  missing->GetBelow<engine::Label>()->SetText(Zorv::Localization::LocalizationManager::GetText(missingLocId, {amount}));
}

// The button itself hears no tap while it is off. Whoever has just bought something wants to see the next price.
void CurrencyDependentButton::WhenClicked(const engine::PointerEvent&) {
  // Needed for a button that the balance has switched off; with useCannotAffordEvent it stays on,
  // and TryPurchase tells.
  if (interactable && !useCannotAffordEvent && !couldPayAtPress && !IsAffordable()) TellWhatIsMissing();
}

void CurrencyDependentButton::TellWhatIsMissing() {
  tellingWhatIsMissing.Stop();
  if (missing) tellingWhatIsMissing = StartRoutine(ShowWhatIsMissing());
}

// It counts down as the money comes in.
engine::Routine CurrencyDependentButton::ShowWhatIsMissing() {
  // By the next frame StartRoutine has returned and its handle is stored, so ShowPrice finds the
  // telling running.
  co_await engine::NextFrame{};
  UpdateActivity();
  co_await engine::RealSeconds{kSecondsOfWhatIsMissing};
  // Emptied before the redraw, as this routine hasn't ended yet and ShowPrice would go on showing
  // the message.
  tellingWhatIsMissing = {};
  UpdateActivity();
}

void CurrencyDependentButton::UpdateActivity() {
  Initialize();
  const bool affordable = IsAffordable();
  const bool canBuy = affordable && interactable;
  Button().SetInteractable(useCannotAffordEvent ? interactable : canBuy);
  if (engine::Image* image = Button().Image()) {
    image->SetMaterial(greyscaleButtonOnCannotAfford && !canBuy ? greyscaleMat : nullptr);
  }

  // The colour follows the balance alone, the greyscale also the owner's switch: a button switched
  // off by its owner while there is enough money can be grey, with its price in affordableColor.
  const engine::Color color = affordable ? affordableColor : unaffordableColor;
  for (const auto& graphic : childGraphics) {
    if (graphic) graphic->SetColor(color);
  }
  ShowPrice(color);
  onStateChange.Raise(affordable);
}

// One that is hidden catches up when it is shown.
void CurrencyDependentButton::OnTotalUpdated(double /*total*/) {
  if (Owner().IsActiveInHierarchy()) UpdateActivity();
}

void CurrencyDependentButton::SetInteractable(bool value) {
  interactable = value;
  UpdateActivity();
}

void CurrencyDependentButton::SetCurrencyType(CurrencyType type) {
  // Must come before the new type is set, since Wallet() looks up by currencyType. With the same
  // type, as in WhenStarted, it keeps the subscription from doubling.
  Wallet().OnTotalUpdated() -= {this, &CurrencyDependentButton::OnTotalUpdated};
  currencyType = type;
  Wallet().OnTotalUpdated() += {this, &CurrencyDependentButton::OnTotalUpdated};
}

void CurrencyDependentButton::AddCannotAffordEvent(const engine::Action<double>& listener) {
  if (useCannotAffordEvent) onCannotAfford += listener;
}

void CurrencyDependentButton::Describe(engine::TypeOf<CurrencyDependentButton>& type) {
  using Self = CurrencyDependentButton;
  type.Base<engine::Component>()
      .Field("currencyType", &Self::currencyType)
      .Field("price", &Self::price)
      .Field("priceText", &Self::priceText)
      .Field("textFormat", &Self::textFormat)
      .Field("missing", &Self::missing)
      .Field("missingLocId", &Self::missingLocId)
      .Field("tellsFirst", &Self::tellsFirst)
      .Field("shortenNumber", &Self::shortenNumber)
      .Field("automaticallyRemoveCurrency", &Self::automaticallyRemoveCurrency)
      .Field("awaitConfirmationForRemoval", &Self::awaitConfirmationForRemoval)
      .Field("autoAssignActionToButton", &Self::autoAssignActionToButton)
      .Field("affordableColor", &Self::affordableColor)
      .Field("unaffordableColor", &Self::unaffordableColor)
      .Field("greyscaleButtonOnCannotAfford", &Self::greyscaleButtonOnCannotAfford)
      .Field("ignoreColourGraphics", &Self::ignoreColourGraphics)
      .Field("useCannotAffordEvent", &Self::useCannotAffordEvent)
      .Field("onCannotAfford", &Self::onCannotAfford)
      .Field("onStateChange", &Self::onStateChange)
      .Field("defaultPurchaseCategories", &Self::categories)
      .Field("interactable", &Self::interactable)
      .Operation("SetInteractable", &Self::SetInteractable)
      .Operation("UpdateActivity", &Self::UpdateActivity);
}
static const engine::Registered<CurrencyDependentButton> registered;

}  // namespace Gameplay::Economy

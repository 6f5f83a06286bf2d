/*
 * Pays out coins earned while the player was away, with a choice of multipliers. Setup saves the
 * amount and fills the screen from that saved value; a claim multiplies the same value, empties it
 * and adds the result to the coin wallet. The claims meet in TryClaim, whose flag lets only the
 * first after a Setup pay, so buttons, loss of focus and closing may all ask for one. A change of
 * stage drops whatever is still unpaid.
 */
#include "game/floor/offline_earnings/claim_offline_earnings_screen.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/loop/hooks.h"
#include "engine/time/date_time.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/adverts/remove_adverts_manager.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/use_of_coins.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/text/currency_helper.h"
#include "game/localisation/localization_manager.h"
#include "game/save/saved.h"
#include "loc_ids/offline_earnings.h"

namespace Gameplay::Economy {
namespace {

using namespace Zorv::Adverts;
using namespace Zorv::Localization;
using namespace Zorv::Save;
using Stage = CurrentLevelPropertiesAccessor;

// Raises smaller amounts, even none at all, so the screen has something to give.
constexpr double kMinimumEarnings = 20;
constexpr char kCategory[] = "offline_earnings";

StaticSaved<ClaimOfflineEarningsScreen, SaveValueDouble> cachedEarnings("UnclaimedOfflineEarnings", SaveOnChange());

// They stay behind with the stage's other coins: a deep stage's would buy the next mine's first whole.
void ForgetEarnings() { cachedEarnings->SetValue(0); }
// Hooked up at startup and not by the screen, so that it works in a stage where the screen was
// never made.
const engine::StartupHook hook([] { Stages::StageManager::OnStageChanged() += &ForgetEarnings; });

std::string CollectText(double multiplier) {
  return LocalizationManager::GetText(LocIdsOfflineEarnings::ButtonCollect,
                                      LocalizationManager::GetNumberValueFormatter(multiplier));
}

// Nobody is asked for gems that would buy more coins elsewhere than they add to what an advert brings. Coins that the
// stage has nothing to sell for would stay behind with it, and add nothing.
bool IsWorthItsGems(double earnings) {
  // With 100 earned and multipliers of 5 and 2, the gain is 300 if the stage can use all 500
  // coins, but only 50 if it can use 250. The offer stands when buying that gain would cost at
  // least as many gems.
  const double gain = CoinsOfUse(earnings * Stage::OfflineHcMultiplier()) - earnings * Stage::OfflineAdMultiplier();
  return Stage::GetSoftCurrencyPurchaseCost(gain) >= Stage::OfflineHcCost();
}

}  // namespace

double ClaimOfflineEarningsScreen::UnclaimedEarnings() { return cachedEarnings->Value(); }

void ClaimOfflineEarningsScreen::KeepForLater(double earnings) {
  // The minimum applies to the sum: 5 on top of nothing becomes 20, while 30 on top of 100 becomes
  // 130.
  cachedEarnings->SetValue(std::max(UnclaimedEarnings() + earnings, kMinimumEarnings));
}

void ClaimOfflineEarningsScreen::WhenCreated() {
  UiScreen::WhenCreated();
  // Subscribed once at creation, since Setup may run for many displays and would add the handlers
  // again each time.
  beginHideAction += {this, &ClaimOfflineEarningsScreen::OnBeginHide};
  // Not every loss of focus: the screen's own advert takes it too.
  Zorv::Lifecycle::AppFocusMethodBroadcaster::OnUserRequestedAppFocusAction() +=
      {this, &ClaimOfflineEarningsScreen::OnPlayerFocusChanged};
}

void ClaimOfflineEarningsScreen::Setup(double earnings, double shareOfWork, engine::Action<> onClose) {
  onClosed = std::move(onClose);
  // Opens the screen for one payment. Until the first Setup the flag is true, so losing focus
  // before then pays nothing.
  claimed = false;
  // Replaces what was kept instead of adding to it, so a caller who wants both passes the sum. It
  // has to come before the labels and the gem offer, which read the saved value back.
  cachedEarnings->SetValue(std::max(earnings, kMinimumEarnings));

  earningsLabel->SetText("<sprite=0> " + Zorv::Helper::CurrencyHelper::CurrencyToString(UnclaimedEarnings()));
  hcClaimButton->Setup(Stage::OfflineHcCost(), {this, &ClaimOfflineEarningsScreen::ClaimHc}, {"offline_hc_multiplier"});
  collectAdLabel->SetText(CollectText(Stage::OfflineAdMultiplier()));
  collectAdFreeLabel->SetText(CollectText(Stage::OfflineAdMultiplier()));
  collectHcLabel->SetText(CollectText(Stage::OfflineHcMultiplier()));
  const double hours = engine::TimeSpan::FromSeconds(Stage::MaxOfflineSeconds()).TotalHours();
  // Rounded and not cut off: 0.29 times 100 falls just below 29 in floating point and would show
  // as 28.
  const int percent = static_cast<int>(std::lround(shareOfWork * 100));
  limitLabel->SetText(LocalizationManager::GetText(LocIdsOfflineEarnings::OfflineLimit, {percent, hours}));
  // Without an income there is nothing to multiply or to limit, so the offers and the limit give
  // way to another explanation, and the minimum is what remains to collect.
  const bool hasIncome = Stage::GetAverageEarningsPerSecond(true) > 0;
  reasonLabel->SetText(LocalizationManager::GetText(hasIncome ? LocIdsOfflineEarnings::OfflineDescription
                                                              : LocIdsOfflineEarnings::OfflineDescriptionEmptyMine));
  limitLabel->Owner().SetActive(hasIncome);
  offers->SetActive(hasIncome);
  gemOffer->SetActive(IsWorthItsGems(UnclaimedEarnings()));
  Display(false);
  CurrencyDependentButton::HoldBackUntilRead();
}

void ClaimOfflineEarningsScreen::ClaimDefault() { TryClaim(1, {kCategory}); }

void ClaimOfflineEarningsScreen::ClaimAd() {
  // The event follows a payment only, so a claim that came too late sets off nothing.
  if (TryClaim(Stage::OfflineAdMultiplier(), {kCategory, "ad_boosted"})) onClaim.Raise();
}

void ClaimOfflineEarningsScreen::ClaimHc() {
  if (!TryClaim(Stage::OfflineHcMultiplier(), {kCategory, "hc_boosted"})) return;
  onClaim.Raise();
  // A gem claim raises both events, the general one first.
  onClaimGemBoosted.Raise();
}

bool ClaimOfflineEarningsScreen::TryClaim(double multiplier, CurrencyWallet::Categories categories) {
  // Set before anything else, because hiding the screen below can lead back here through
  // WhenDisabled.
  if (std::exchange(claimed, true)) return false;
  // Read before the saved value is emptied: 100 at a multiplier of 2 pays 200 and leaves 0.
  const double amount = UnclaimedEarnings() * multiplier;
  cachedEarnings->SetValue(0);
  CurrencyWallet::Coins().AddCurrency(amount, std::move(categories));
  // A claim made as the screen is being disabled finds it no longer displaying, and doesn't hide
  // it a second time.
  if (IsDisplaying()) Hide(true);
  return true;
}

// Taken out before it runs, so it runs once for each Setup, and a callback that sets the screen up
// again keeps its new one.
void ClaimOfflineEarningsScreen::OnBeginHide() { std::exchange(onClosed, nullptr)(); }

void ClaimOfflineEarningsScreen::OnPlayerFocusChanged(bool hasFocus) {
  // Pays as the player leaves, since they may not come back to press a button. Regaining focus
  // does nothing.
  if (!hasFocus) ClaimWhatIsFree();
}

// Whoever has no adverts gets what others watch one for, by whichever way the screen goes.
void ClaimOfflineEarningsScreen::ClaimWhatIsFree() {
  RemoveAdvertsManager::IsAdvertTypeRemoved(AdType::VideoReward) ? ClaimAd() : ClaimDefault();
}

// A hide begun by a claim ends here as well; the flag in TryClaim keeps it from paying twice.
void ClaimOfflineEarningsScreen::WhenDisabled() {
  // Still open, it goes with its scene, whose save is over: the next one shows the amount again.
  if (!IsDisplaying()) ClaimWhatIsFree();
}

void ClaimOfflineEarningsScreen::Describe(engine::TypeOf<ClaimOfflineEarningsScreen>& type) {
  using Self = ClaimOfflineEarningsScreen;
  // ClaimHc isn't among the operations, because Setup hands it to the gem button directly,
  // together with its cost.
  type.Base<UiScreen>()
      .Field("earningsLabel", &Self::earningsLabel)
      .Field("hcClaimButton", &Self::hcClaimButton)
      .Field("collectAdLabel", &Self::collectAdLabel)
      .Field("collectAdFreeLabel", &Self::collectAdFreeLabel)
      .Field("collectHcLabel", &Self::collectHcLabel)
      .Field("reasonLabel", &Self::reasonLabel)
      .Field("limitLabel", &Self::limitLabel)
      .Field("offers", &Self::offers)
      .Field("gemOffer", &Self::gemOffer)
      .Field("onClaim", &Self::onClaim)
      .Field("onClaimGemBoosted", &Self::onClaimGemBoosted)
      .Operation("ClaimDefault", &Self::ClaimDefault)
      .Operation("ClaimAd", &Self::ClaimAd);
}
static const engine::Registered<ClaimOfflineEarningsScreen> registered;

}  // namespace Gameplay::Economy

/*
 * Sells one unlock and follows it until it is collected. Setup fills the row and connects it to
 * the unlock events, which reach every row, so each handler first compares the index with its own.
 * An order that has to wait swaps the price for a skip offer, and the timer then refreshes the
 * time and the skip price through OnSecondsLeft. A collected unlock ends the row: with a tick if
 * it can be seen, at once if not. The cached index ties the steps together, and -1 means that the
 * row stands for no unlock.
 */
#include "game/floor/panels/global_unlock_display.h"

#include <cmath>

#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/upgrades/localization_global_unlocks_manager.h"
#include "game/economy/upgrades/process_timer_manager.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/floor/panels/sat_marks.h"
#include "game/localisation/formats/timer_display_formatter.h"

namespace Gameplay::Economy {

using Stage = CurrentLevelPropertiesAccessor;

// Counted in real seconds, so a paused or slowed game doesn't hold the tick longer.
constexpr float kSecondsOfTick = 0.7F;

engine::Image& GlobalUnlockDisplay::StarIcon() const { return *starIcon; }

CurrencyDependentButton& GlobalUnlockDisplay::BuyButton() const { return *buyButton; }

void GlobalUnlockDisplay::Setup(int unlockIndex, engine::Action<> onPurchase,
                                const engine::Action<double>& onCannotAfford) {
  // Comes first, because the methods below read the index from the field and not from the
  // parameter.
  cachedUnlockIndex = unlockIndex;
  ShowIcons();
  ShowTexts();
  ShowTime(Stage::GetUnlockTime(unlockIndex));
  // Doesn't touch the wallet, as the button itself takes the price. The caller's action runs at
  // the purchase, also for an unlock that then has to wait.
  const auto buy = [unlockIndex, onPurchase = std::move(onPurchase)] {
    UnlockManager::AddUnlock(unlockIndex);
    onPurchase();
  };
  buyButton->Setup(Stage::GetUnlockCost(unlockIndex), buy, {"stage_unlock"});
  skipButton->AddCannotAffordEvent(onCannotAfford);
  // The order may be older than this row, for example when the list is built while the wait is
  // already running. No event will announce it again.
  if (UnlockManager::IsUnlockPending(unlockIndex)) OfferSkip();

  UnlockManager::PendingUnlockAdded() += {this, [this](int index) {
                                            if (index != cachedUnlockIndex) return;
                                            OfferSkip();
                                            // A routine needs an active object. In a closed list
                                            // the skip offer is prepared all the same, only
                                            // without the tick.
                                            if (Owner().IsActiveInHierarchy()) orderTick = StartRoutine(ShowTick());
                                          }};
  UnlockManager::UnlockAdded() += {this, [this](int index) {
                                     if (index != cachedUnlockIndex) return;
                                     // Nobody sees a closed list, and no routine could run there,
                                     // so the row goes without its farewell.
                                     if (!Owner().IsActiveInHierarchy()) return Dispose();
                                     StartRoutine(Leave());
                                   }};
}

engine::Routine GlobalUnlockDisplay::ShowTick() {
  boughtTick->SetActive(true);
  co_await engine::RealSeconds{kSecondsOfTick};
  boughtTick->SetActive(false);
  CurrencyDependentButton::HoldBackAll();
}

// The order's own tick may still be there after a short absence. Its end would take this one away.
engine::Routine GlobalUnlockDisplay::Leave() {
  // From here on no event matches this row, and opening the list no longer refreshes it.
  cachedUnlockIndex = -1;
  // If the list is closed during the tick, the routine ends before its last step. This flag lets
  // WhenDisabled finish the removal.
  isLeaving = true;
  skipButton->Owner().SetActive(false);
  descriptionLabel->Owner().SetActive(true);
  orderTick.Stop();
  co_await ShowTick();
  Dispose();
}

// Switched off at once, so that nothing is bought from it in the rest of the frame.
void GlobalUnlockDisplay::Dispose() {
  cachedUnlockIndex = -1;
  Owner().SetActive(false);
  Owner().Destroy();
}

// The language and the connection may have changed while the list was closed.
void GlobalUnlockDisplay::WhenEnabled() {
  // Negative before Setup and after the row has let go of its unlock. There is no data to show for
  // it then.
  if (cachedUnlockIndex < 0) return;
  ShowIcons();
  ShowTexts();
}

// The list was closed, which also ends the routines.
void GlobalUnlockDisplay::WhenDisabled() {
  // The routine that would have taken the tick away has ended, so without this the tick would
  // still lie there when the list opens again.
  if (boughtTick) boughtTick->SetActive(false);
  if (isLeaving) Owner().Destroy();
}

void GlobalUnlockDisplay::ShowIcons() const {
  const ::Data::DataStageUnlock& unlock = Stage::GetUnlockData(cachedUnlockIndex);
  const bool hasProduct = !unlock.productID.empty();
  mainIcon->SetSprite(UnlockManager::GetPicture(cachedUnlockIndex));
  overlayIcon->SetSprite(UnlockManager::GetOverlayIcon(unlock.globalUpgradeID, hasProduct));
  // Without a picture the image is switched off, not left empty.
  overlayIcon->SetEnabled(overlayIcon->Sprite() != nullptr);
  const auto star = Stages::StageStar::OfUnlock(cachedUnlockIndex);
  // The star is a promise, so it shows only until it has been collected.
  starIcon->Owner().SetActive(!Stages::StageStarHandling::GetHasCollectedStar(star.Id()));
  ShowSatMark(*satsIcon, Game::Vuz::MarrowfenSatHelper::HasSat(star));
}

void GlobalUnlockDisplay::ShowTexts() const {
  nameLabel->SetText(LocalizationGlobalUnlocksManager::GetHeaderText(cachedUnlockIndex));
  descriptionLabel->SetText(LocalizationGlobalUnlocksManager::GetSubheaderText(cachedUnlockIndex));
}

// Gets the whole duration before the order and the remaining time after it. Both labels receive
// the same text, but at most one is visible. An unlock of 90 seconds shows 90 beside its price;
// once ordered, with 60 left, only the other label shows, with 60. An unlock without a wait shows
// neither until it is pending.
void GlobalUnlockDisplay::ShowTime(double seconds) const {
  const bool isTimed = Stage::GetUnlockTime(cachedUnlockIndex) > 0;
  const bool isOrdered = UnlockManager::IsUnlockPending(cachedUnlockIndex);
  unlockTimerIcon->Owner().SetActive(isTimed);
  unlockTimeLabel->Owner().SetActive(isTimed && !isOrdered);
  timeLeftLabel->Owner().SetActive(isOrdered);
  const std::string time = timeFormatter->FormatDisplayStringFromTimespan(engine::TimeSpan::FromSeconds(seconds));
  unlockTimeLabel->SetText(time);
  timeLeftLabel->SetText(time);
}

void GlobalUnlockDisplay::OfferSkip() {
  const std::string timerId = UnlockManager::GetUnlockTimerId(cachedUnlockIndex);
  buyButton->Owner().SetActive(false);
  descriptionLabel->Owner().SetActive(false);
  skipButton->Owner().SetActive(true);
  // Fills in the time and the price at once, without waiting for the timer's next update. Rounded
  // up, so 12.3 seconds left read as 13, and a wait that still runs never reads as zero.
  OnSecondsLeft(static_cast<int>(std::ceil(ProcessTimerManager::GetTimeRemaining(timerId))));
  ProcessTimerManager::AddTimerSecondsUpdatedAction(timerId, {this, &GlobalUnlockDisplay::OnSecondsLeft});
}

void GlobalUnlockDisplay::OnSecondsLeft(int seconds) {
  const std::string timerId = UnlockManager::GetUnlockTimerId(cachedUnlockIndex);
  // An update can arrive when the timer has already gone. There is no price to ask for then, and
  // the row keeps what it shows.
  if (!ProcessTimerManager::CheckTimerExists(timerId)) return;
  ShowTime(seconds);
  const auto skip = [this, timerId] {
    ProcessTimerManager::SkipTimer(timerId);
    // A second tap shall not pay for the same skip again.
    skipButton->SetInteractable(false);
  };
  // Set up anew at each update, so that the price is the one for the time that is left now.
  skipButton->Setup(ProcessTimerManager::GetSkipCost(timerId), {this, skip}, {"skip_timer", timerId});
}

void GlobalUnlockDisplay::Describe(engine::TypeOf<GlobalUnlockDisplay>& type) {
  using Self = GlobalUnlockDisplay;
  type.Base<engine::Component>()
      .Field("mainIcon", &Self::mainIcon)
      .Field("overlayIcon", &Self::overlayIcon)
      .Field("starIcon", &Self::starIcon)
      .Field("satsIcon", &Self::satsIcon)
      .Field("unlockTimerIcon", &Self::unlockTimerIcon)
      .Field("nameLabel", &Self::nameLabel)
      .Field("descriptionLabel", &Self::descriptionLabel)
      .Field("unlockTimeLabel", &Self::unlockTimeLabel)
      .Field("timeLeftLabel", &Self::timeLeftLabel)
      .Field("buyButton", &Self::buyButton)
      .Field("skipButton", &Self::skipButton)
      .Field("boughtTick", &Self::boughtTick)
      .Field("timeFormatter", &Self::timeFormatter);
}
static const engine::Registered<GlobalUnlockDisplay> registered;

}  // namespace Gameplay::Economy

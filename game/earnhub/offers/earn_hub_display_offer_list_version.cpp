/*
 * Fills a fixed set of rows with the offers open to the player, plus one row for an offerwall, and
 * refills them when timers, claims, overrides or the platform change. Each refill asks for the
 * paid uids, and Fill goes on once they arrive: it either swaps the rows in sight by a routine or
 * places them at once and then shows them. PlaceRows records the rows in use in placedRows, which
 * the hiding and showing routines walk through. A running routine must therefore be stopped before
 * that list changes.
 */
#include "game/earnhub/offers/earn_hub_display_offer_list_version.h"

#include <algorithm>

#include "engine/animation/particles.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/device/installed_apps/native_app_installed_handler.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/offers/earn_hub_offer_display.h"
#include "game/earnhub/offers/earn_hub_offerwall_display.h"
#include "game/earnhub/offers/earn_hub_receipt_handler.h"
#include "game/earnhub/offers/earn_hub_remote_texture_handler.h"
#include "game/earnhub/offers/earn_hub_v3_data_accessor.h"
#include "game/earnhub/offers/earn_hub_v3_manager.h"
#include "game/earnhub/offers/earn_hub_v3_timer_manager.h"
#include "game/earnhub/offers/receipt_info_cache.h"
#include "game/earnhub/platforms/earning_hub_platform_manager.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::EarningHub::UI {
namespace {

using V3::EarnHubOfferData;
using V3::EarnHubOfferState;
using V3::EarnHubV3DataAccessor;
using V3::EarnHubV3Manager;
using Uids = std::vector<std::string>;

// Rows leave five times as fast as they come: five rows are staggered over 0.075 seconds going
// out, and over 0.375 coming in while the hub is closed.
constexpr float kSecondsBetweenRows = 0.075F;
constexpr float kSecondsBetweenLeavingRows = 0.015F;

bool Has(const Uids& uids, const std::string& uid) { return std::ranges::count(uids, uid) > 0; }

std::shared_ptr<V3::EarnHubOfferwallData> OfferwallEntry() {
  return EarningHubManager::Settings().V3OfferWallSettings();
}

// An offer opens when every uid in its own list is paid: with {a, b} listed and only a paid it
// stays shut. An empty list opens it at once, and a forced uid skips the test.
bool IsOpenTo(const EarnHubOfferData& offer, const Uids& paidUids) {
  return Has(EarnHubV3Manager::ForceShownUids(), offer.uid) ||
         std::ranges::all_of(offer.offers, [&](const std::string& before) { return Has(paidUids, before); });
}

// One that was begun stays in sight.
bool IsHidden(const EarnHubOfferData& offer) {
  return Has(EarnHubV3Manager::ForceHiddenUids(), offer.uid) &&
         EarnHubV3DataAccessor::GetOfferState(offer.uid) == EarnHubOfferState::Available;
}

// Notes for later which of the other apps are on the phone now.
void LookForApps(const EarnHubOfferData& offer) {
  // Once an offer is begun, its saved answers are no longer renewed from here.
  if (EarnHubV3DataAccessor::GetOfferState(offer.uid) != EarnHubOfferState::Available) return;
  for (const V3::EarnHubNativeAppCheck& check : offer.nativeApps) {
    if (check.checkInitial || check.checkCurrent) continue;
    NativeAppInstalled::NativeAppInstalledHandler::IsInstalled(check.appUid, /*saveResult=*/true);
  }
}

std::vector<EarnHubOfferData> OffersOpenTo(const Uids& paidUids) {
  std::vector<EarnHubOfferData> offers = EarnHubV3DataAccessor::GetAllOfferData();
  // The paid test comes first, so forcing a uid to show does not bring back an offer that was
  // already paid.
  std::erase_if(offers,
                [&](const EarnHubOfferData& offer) { return Has(paidUids, offer.uid) || !IsOpenTo(offer, paidUids); });
  return offers;
}

}  // namespace

std::vector<EarnHubOfferData> EarnHubDisplayOfferListVersion::GetOffersToDisplay(const Uids& paidUids) {
  std::vector<EarnHubOfferData> offers = OffersOpenTo(paidUids);
  // Runs before the hidden offers are dropped, so their apps are noted too.
  std::ranges::for_each(offers, &LookForApps);
  std::erase_if(offers, &IsHidden);
  std::ranges::stable_sort(offers, {}, [](const EarnHubOfferData& offer) {
    const bool isReady = EarnHubV3DataAccessor::GetOfferState(offer.uid) == EarnHubOfferState::Claimable;
    // False sorts before true, hence the negations. A claimable offer of priority 9 gives (true,
    // false, 9) and comes before an available one of priority 1, (true, true, 1). Equal keys keep
    // the order of the data.
    return std::tuple(!offer.IsSpecialOffer(), !isReady, offer.priority);
  });
  return offers;
}

bool EarnHubDisplayOfferListVersion::CanShowOfferwallOption() {
  const auto entry = OfferwallEntry();
  const auto platform = entry->Enabled() ? entry->targetOfferwall.GetPlatformType() : nullptr;
  return platform && EarningHubPlatformManager::GetPlatformState(*platform) == EarningHubPlatformState::Available;
}

bool EarnHubDisplayOfferListVersion::HasAnythingToShow() {
  // Takes the claimed offers from the cache, because the answer is needed at once and not through
  // a callback. With no open offers all_of is true, so only the offerwall can then make this true.
  return CanShowOfferwallOption() ||
         !std::ranges::all_of(OffersOpenTo(V3::ReceiptInfoCache::ClaimedOffers()), &IsHidden);
}

void EarnHubDisplayOfferListVersion::OnEarnHubInitialized() {
  const engine::Action<> refill(this, &EarnHubDisplayOfferListVersion::UpdateOfferDisplaysWithAnimation);
  OpenStarted.Resubscribe(refill);
  V3::EarnHubV3TimerManager::AnyTimerCompletedAction().Resubscribe(refill);
  // The receipts were read anew.
  V3::EarnHubV3TimerManager::TimersLoadedAction().Resubscribe(refill);
  EarnHubV3Manager::OfferOverridesUpdated().Resubscribe(refill);
  EarnHubV3Manager::AnyOfferClaimed().Resubscribe({this, &EarnHubDisplayOfferListVersion::OnOfferClaimed});
  EarnHubV3Manager::OfferClaimedFailed().Resubscribe({this, &EarnHubDisplayOfferListVersion::OnOfferClaimedFailed});
  EarningHubPlatformManager::PlatformStateChangedCtx().Resubscribe(
      {this, &EarnHubDisplayOfferListVersion::OnPlatformStateChanged});

  // Both are switched off before one is chosen, so the row that is not used stays out of sight.
  for (const auto& row : {offerwallListContainer, offerwallStaticContainer}) {
    if (row) row->Owner().SetActive(false);
  }
  const bool isStatic = OfferwallEntry()->isStaticPlacement && offerwallStaticContainer;
  activeOfferwall = isStatic ? offerwallStaticContainer : offerwallListContainer;
  // So that they are there when the hub first opens.
  for (const std::string& uid : EarnHubV3DataAccessor::GetOfferUids()) {
    V3::EarnHubRemoteTextureHandler::GetTextureForOffer(uid);
  }
  UpdateOfferDisplays(/*animate=*/false);
}

void EarnHubDisplayOfferListVersion::OnPlatformStateChanged(EarningHubPlatform& platform,
                                                            EarningHubPlatformState newState) {
  const auto wanted = OfferwallEntry()->targetOfferwall.GetPlatformType();
  // Compared by address, so an entry without a platform matches none.
  if (wanted == &platform && newState == EarningHubPlatformState::Available) UpdateOfferDisplays(true);
}

void EarnHubDisplayOfferListVersion::UpdateOfferDisplays(bool animate) {
  V3::EarnHubReceiptHandler::GetClaimedOffers(
      {this, [this, animate](const Uids& paidUids) { Fill(paidUids, animate); }});
}

void EarnHubDisplayOfferListVersion::Fill(const Uids& paidUids, bool animate) {
  std::vector<engine::Ref<EarnHubOfferDisplay>> offerRows = stdOfferDisplays;
  offerRows.push_back(specialOfferDisplay);
  // A refill that comes during a claim is dropped, not queued. The handlers for a claim's success
  // and failure each ask for a new one.
  if (std::ranges::any_of(offerRows, [](const auto& row) { return row->IsClaiming(); })) return;

  // The old routine may be suspended in the middle of a loop over placedRows, which PlaceRows
  // clears.
  showing.Stop();
  if (animate && IsDisplaying()) {
    showing = StartRoutine(ReplaceInSequence(paidUids));
  } else {
    PlaceRows(paidUids, animate);
    showing = StartRoutine(ShowInSequence());
  }
}

// Takes the uids by value: the routine outlives the callback whose reference Fill was given.
engine::Routine EarnHubDisplayOfferListVersion::ReplaceInSequence(Uids paidUids) {
  co_await HideInSequence();
  PlaceRows(paidUids, /*animate=*/true);
  co_await ShowInSequence();
}

void EarnHubDisplayOfferListVersion::PlaceRows(const Uids& paidUids, bool animate) {
  placedRows.clear();
  for (const auto& row : stdOfferDisplays) row->ResetDisplay();
  specialOfferDisplay->ResetDisplay();
  activeOfferwall->Owner().SetActive(false);

  PlaceOffers(GetOffersToDisplay(paidUids), animate);
  const bool hasOfferwall = CanShowOfferwallOption();
  // Decided before the offerwall's row is added. A row in the list counts as content, but the
  // static one stands apart, so the notice can appear beside it.
  noOffersContainer->SetActive(placedRows.empty() && (!hasOfferwall || activeOfferwall == offerwallStaticContainer));
  if (!hasOfferwall) return;
  activeOfferwall->SetAnimateState(animate);
  activeOfferwall->Setup();
  placedRows.emplace_back(activeOfferwall);
}

// Of several featured offers only the first has a place.
void EarnHubDisplayOfferListVersion::PlaceOffers(const std::vector<EarnHubOfferData>& offers, bool animate) {
  // With a cap of 5 and an offerwall, 4 places remain: a featured offer and three standard ones,
  // or four standard ones. Skipped featured offers use up no row. Stopping when the standard rows
  // run out loses no featured offer, as GetOffersToDisplay sorts those first.
  auto free = stdOfferDisplays.begin();
  bool hasSpecial = false;
  for (const EarnHubOfferData& offer : offers) {
    if (std::ssize(placedRows) == OfferDisplayCap()) break;
    if (offer.IsSpecialOffer() && std::exchange(hasSpecial, true)) continue;
    if (!offer.IsSpecialOffer() && free == stdOfferDisplays.end()) break;
    const auto& row = offer.IsSpecialOffer() ? specialOfferDisplay : *free++;
    row->DisplayOffer(offer, animate);
    placedRows.emplace_back(row);
  }
}

engine::Routine EarnHubDisplayOfferListVersion::HideInSequence() {
  float secondsOfLast = 0;
  for (const auto& row : placedRows) {
    // The static row does not slide out; PlaceRows switches it off and its setup runs again.
    if (row == offerwallStaticContainer) continue;
    secondsOfLast = row->HideSmooth();
    co_await engine::Seconds{kSecondsBetweenLeavingRows};
  }
  // Only the last row's time is waited for, as the others started earlier. Without rows it is
  // zero.
  co_await engine::Seconds{secondsOfLast};
}

// The panel is as high as its rows: while it is open they come together, or it would collapse and grow again.
engine::Routine EarnHubDisplayOfferListVersion::ShowInSequence() {
  for (const auto& row : placedRows) {
    row->Owner().SetActive(true);
    // Asked anew for each row, so if the hub opens halfway through, the remaining rows follow
    // without a pause.
    if (!IsDisplaying()) co_await engine::Seconds{kSecondsBetweenRows};
  }
}

void EarnHubDisplayOfferListVersion::OnOfferClaimed() {
  // A second claim during the celebration starts the wait again, so the two end in one refill.
  celebrating.Stop();
  celebrating = StartRoutine(CelebrateAndUpdate());
}

// What changed in the meantime had to wait for the claim, whose row is free in the next frame.
void EarnHubDisplayOfferListVersion::OnOfferClaimedFailed(const std::string& /*uid*/) {
  Timing::TimeCallbackHandler::CallbackNextFrame({this, [this] { UpdateOfferDisplays(/*animate=*/false); }});
}

engine::Routine EarnHubDisplayOfferListVersion::CelebrateAndUpdate() {
  for (const auto& effect : offerClaimEffects) effect->Play();
  co_await engine::Seconds{secondsAfterClaim};
  for (const auto& effect : offerClaimEffects) effect->Stop();
  UpdateOfferDisplays(/*animate=*/true);
}

void EarnHubDisplayOfferListVersion::Describe(engine::TypeOf<EarnHubDisplayOfferListVersion>& type) {
  using Self = EarnHubDisplayOfferListVersion;
  // The chosen offerwall, the placed rows and the routine handles are left out, being working
  // state that is set while the hub runs.
  type.Base<EarnHubDisplay>()
      .Field("maxOfferCap", &Self::maxOfferCap)
      .Field("specialOfferDisplay", &Self::specialOfferDisplay)
      .Field("stdOfferDisplays", &Self::stdOfferDisplays)
      .Field("offerwallListContainer", &Self::offerwallListContainer)
      .Field("offerwallStaticContainer", &Self::offerwallStaticContainer)
      .Field("noOffersContainer", &Self::noOffersContainer)
      .Field("offerClaimEffects", &Self::offerClaimEffects)
      .Field("secondsAfterClaim", &Self::secondsAfterClaim);
}
static const engine::Registered<EarnHubDisplayOfferListVersion> registered;

}  // namespace Zorv::EarningHub::UI

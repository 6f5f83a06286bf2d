/*
 * Carries an offer from its first listing to its payment. Two saved lists, the progress and the
 * copies of the offers, are brought in line with the remote offers and the receipts whenever a
 * list of receipts arrives, and the hub's start waits for the first one. Opening an offer starts
 * its wait; claiming it asks EarnHubReceiptHandler, and a good answer pays, notes the receipt,
 * drops the progress and then tells the displays and listeners. The forced uids and the count of
 * claims are kept outside the save.
 */
#include "game/earnhub/offers/earn_hub_v3_manager.h"

#include <algorithm>

#include "engine/platform/run_figures.h"
#include "engine/platform/system_links.h"
#include "engine/types/describe.h"
#include "game/analytics/analytics_manager.h"
#include "game/earnhub/button/notification_check.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/offers/earn_hub_receipt_handler.h"
#include "game/earnhub/offers/earn_hub_v3_data_accessor.h"
#include "game/earnhub/offers/earn_hub_v3_timer_manager.h"
#include "game/earnhub/offers/receipt_info_cache.h"
#include "game/framework/lifecycle/scene_helper.h"
#include "game/framework/platform/dialog.h"
#include "game/framework/time/set_timer.h"
#include "game/localisation/localization_manager.h"
#include "game/sats/claims/one_time_claims.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"
#include "loc_ids/zorv_earn_hub.h"

namespace Zorv::EarningHub::V3 {
namespace {

using Analytics::AnalyticsManager;
using Localization::LocalizationManager;
using Uids = std::vector<std::string>;
using SaveValueOfferStatuses = Save::SaveValueOf<std::vector<EarnHubOfferStatusData>>;
using SaveValueOfferData = Save::SaveValueOf<std::vector<EarnHubOfferData>>;

Save::StaticSaved<EarnHubV3Manager, SaveValueOfferStatuses> saveOfferStatuses("saveEarnHubOfferStatus");
Save::StaticSaved<EarnHubV3Manager, SaveValueOfferData> saveOfferData("saveEarnHubOfferLocalData",
                                                                      CloudSave::ExcludeSaveValueFromCloudAttribute());

struct State {
  Uids forceShownUids;
  Uids forceHiddenUids;
  int claimedThisRun = 0;
};
constinit engine::Static<State> state;

const engine::StartupHook hook([] {
  engine::RunFigures::Collecting() += [](engine::Json& figures) { figures.Set("offers", state->claimedThisRun); };
});

void SaveProgress() {
  saveOfferStatuses->Save();
  saveOfferData->Save();
}

// Null if the offer has no progress. The pointer goes into the saved list, so don't keep it while
// entries are added or removed.
EarnHubOfferStatusData* FindProgress(const std::string& uid) {
  auto& progress = saveOfferStatuses->Value();
  const auto found = std::ranges::find(progress, uid, &EarnHubOfferStatusData::uid);
  return found == progress.end() ? nullptr : &*found;
}

// The copy keeps an offer listed that has been begun, whatever becomes of the remote one. It stays on the phone, while
// the progress travels with the save.
bool TryAddProgress(const EarnHubOfferData& offer) {
  auto& copies = saveOfferData->Value();
  if (std::ranges::count(copies, offer.uid, &EarnHubOfferData::uid) == 0) copies.push_back(offer);
  // The lists are filled separately. When progress has come with the save from another phone, the
  // copy is still added here, but the answer is false because the offer isn't new to the player.
  if (FindProgress(offer.uid)) return false;
  saveOfferStatuses->Value().push_back(EarnHubOfferStatusData::FromOfferData(offer));
  return true;
}

void RemoveProgress(const std::string& uid) {
  std::erase_if(saveOfferStatuses->Value(),
                [&](const EarnHubOfferStatusData& progress) { return progress.uid == uid; });
  std::erase_if(saveOfferData->Value(), [&](const EarnHubOfferData& offer) { return offer.uid == uid; });
}

// Brings what is saved in line with the remote offers and the receipts.
void Reconcile() {
  EarnHubV3Manager::ClearOldOffersNotClaiming();
  for (const std::string& paid : ReceiptInfoCache::ClaimedOffers()) RemoveProgress(paid);
  for (const EarnHubOfferData& offer : EarnHubV3DataAccessor::GetAllOfferData()) {
    // The remote list may still name a paid offer, and without this line the progress just removed
    // would be made again.
    if (ReceiptInfoCache::HasClaimedOffer(offer.uid)) continue;
    if (TryAddProgress(offer)) {
      // An offer hidden by force gets its progress like the others, but doesn't announce itself as
      // new.
      if (std::ranges::count(state->forceHiddenUids, offer.uid) == 0)
        Notifications::NotificationCheckNewOffers::SetHasNewOffers(true);
    } else {
      // Never null here, as TryAddProgress answers false only when it has found progress. The
      // reward follows the listed offer: progress saved with 100 becomes 150 once the offer lists
      // 150.
      FindProgress(offer.uid)->reward = offer.rewardAmount;
    }
  }
  SaveProgress();
  // Comes last, so that the timers are loaded from the settled list.
  EarnHubV3TimerManager::LoadOfferTimersFromSave();
}

// The credit id is made from the uid and not from the press, so repeated claims of one offer carry
// the same id.
void Pay(const EarnHubOfferData& offer) {
  EarningHubManager::Settings().RewardClaimer().GetClaimer().OnSatoshiRewardEarned(
      offer.rewardAmount, Security::OneTimeClaims::CreditIdOf("hub offer", offer.uid));
}

void TellOfFailure(const std::string& uid) {
  NativeDialog::Dialog::OpenDialog(
      LocalizationManager::GetText(LocIdsZorvEarnHub::VivuvovazeModuleEarnhubV3Error801Title),
      LocalizationManager::GetText(LocIdsZorvEarnHub::VivuvovazeModuleEarnhubV3Error801Body));
  EarnHubV3Manager::OfferClaimedFailed().Raise(uid);
}

void Edit(Uids& list, const Uids& uids, bool adds) {
  for (const std::string& uid : uids) {
    // Erased even when adding, so a uid is never in the list twice; adding it again moves it to
    // the end. The event is raised once for the whole call, even if nothing changed.
    std::erase(list, uid);
    if (adds) list.push_back(uid);
  }
  EarnHubV3Manager::OfferOverridesUpdated().Raise();
}

}  // namespace

void EarnHubV3Manager::OnEarnHubInitialized(engine::Action<> onCompleted) {
  // Stored before the cache is asked, because OnReceipts may run inside this call and takes it
  // from there.
  onInitialized = std::move(onCompleted);
  // A new list comes with another account or save too.
  ReceiptInfoCache::CacheLoaded().Resubscribe({this, &EarnHubV3Manager::OnReceipts});
  // The list may have been loaded before anyone subscribed, and that event won't come again for
  // it.
  if (ReceiptInfoCache::HasCache()) OnReceipts();
}

void EarnHubV3Manager::OnReceipts() {
  Reconcile();
  // Emptied before it is called, so later lists reconcile again without completing the hub's start
  // a second time.
  std::exchange(onInitialized, {})();
}

const std::vector<EarnHubOfferStatusData>& EarnHubV3Manager::StatusInfo() { return saveOfferStatuses->Value(); }
const std::vector<EarnHubOfferData>& EarnHubV3Manager::SavedOfferMetaData() { return saveOfferData->Value(); }

bool EarnHubV3Manager::HasAnyOfferBeingClaimed() {
  return std::ranges::any_of(StatusInfo(), &EarnHubOfferStatusData::HasTimestamp);
}

void EarnHubV3Manager::OpenOfferTarget(const EarnHubOfferData& offer, bool startTimer) {
  if (startTimer) {
    // Progress has to exist before the timer starts, as SetClaimTime passes over a uid that has
    // none. It is all saved before the address opens, since the system may end the game while the
    // player is away.
    TryAddProgress(offer);
    EarnHubV3TimerManager::StartNewTimerForOffer(offer.uid, offer.secondsToClaim);
    SaveProgress();
  }
  AnalyticsHandlerEarnHubV3Interaction::SendOfferOpened(offer);
  engine::Platform::Get<engine::SystemLinks>().OpenAddress(offer.targetUrl->GetFormattedUrl());
}

void EarnHubV3Manager::ClaimOffer(const EarnHubOfferData& offer, engine::Vec3 rewardVisualStartPosition) {
  if (!Game::Vuz::VuzManager::CanEarnSats()) return TellOfFailure(offer.uid);

  // Whichever comes first, the answer or the end of the wait, ends the claim for the player. The late answer to an
  // earlier press may have paid by then.
  const auto isOver = std::make_shared<bool>(false);
  // Tells a receipt from before this press from one that came during it. Say a first press fails
  // at 15 s and a second follows at 16 s. If the first answer then pays at 20 s, the second
  // time-out at 31 s finds wasPaid false and a receipt present, and keeps quiet.
  const bool wasPaid = ReceiptInfoCache::HasClaimedOffer(offer.uid);
  const auto onFail = [uid = offer.uid, isOver, wasPaid] {
    const bool isPaidMeanwhile = !wasPaid && ReceiptInfoCache::HasClaimedOffer(uid);
    // The exchange stands first so that the claim is marked as over even when no message is due. A
    // time-out followed by a failed answer thus shows one dialog.
    if (!std::exchange(*isOver, true) && !isPaidMeanwhile) TellOfFailure(uid);
  };
  // Captures by value, because the caller's offer may be gone when the answer comes. It doesn't
  // ask isOver: an answer after the time-out still pays.
  const auto onSuccess = [=] {
    Pay(offer);
    // The receipt is what makes a second answer ignored, so it is noted right after the payment
    // and before anything that could fail for the sake of display.
    ReceiptInfoCache::AddClaimedOffer(offer.uid);
    *isOver = true;
    // Saves as well, so the offer is off the saved lists before any listener hears of the claim.
    ClearFromActive(offer.uid);
    ++state->claimedThisRun;
    // What has been paid must not count as owed because a display fails.
    engine::Guarded("EarnHubV3Manager",
                    [&] { TriggerAllGameRewardEffects(offer.rewardAmount, rewardVisualStartPosition); });
    AnyOfferClaimed().RaiseGuarded();
    engine::Guarded("EarnHubV3Manager", [&] { AnalyticsHandlerEarnHubV3Interaction::SendOfferRewardClaimed(offer); });
    OfferClaimed().RaiseGuarded(offer.uid);
  };
  // Nothing here cancels the timer after an answer; it still fires, and isOver keeps it silent. It
  // outlives a change of scene because the claim does too.
  Timing::SetTimer::StartTimer(kClaimSeconds, onFail, /*repeating=*/false, "[EarningsHub] Offer Claim Time-out",
                               /*keepAcrossScenes=*/true);
  EarnHubReceiptHandler::TryRedeemOffer(offer.uid, onSuccess, onFail);
}

void EarnHubV3Manager::ClearFromActive(const std::string& uid) {
  RemoveProgress(uid);
  SaveProgress();
}

void EarnHubV3Manager::ClearOldOffersNotClaiming() {
  const auto& remote = EarningHubManager::Settings().V3Settings()->offers;
  // Walks a copy, since RemoveProgress erases from the very list that StatusInfo returns. Nothing
  // is saved here; Reconcile does that once all its changes are made.
  for (const EarnHubOfferStatusData& progress : std::vector(StatusInfo())) {
    const bool isRemote = std::ranges::count(remote, progress.uid, &EarnHubOfferData::uid) > 0;
    if (!progress.HasTimestamp() && !isRemote) RemoveProgress(progress.uid);
  }
}

void EarnHubV3Manager::SetClaimTime(const std::string& uid, double timestamp) {
  // Changes the value in memory only, so the caller has to see to the saving. An unknown uid is
  // passed over.
  if (EarnHubOfferStatusData* progress = FindProgress(uid)) progress->timestamp = timestamp;
}

void EarnHubV3Manager::TriggerAllGameRewardEffects(int totalReward, engine::Vec3 startPosition) {
  // Searches all scenes at each claim, so a visual needs no registration and none has to be
  // present.
  for (auto* visual : Lifecycle::SceneHelper::GetComponentsInAllScenes<IEarnHubOfferClaimVisual>()) {
    visual->OnOfferClaimed(totalReward, startPosition);
  }
}

const Uids& EarnHubV3Manager::ForceShownUids() { return state->forceShownUids; }
const Uids& EarnHubV3Manager::ForceHiddenUids() { return state->forceHiddenUids; }
void EarnHubV3Manager::AddToForceShowUids(const Uids& uids) { Edit(state->forceShownUids, uids, true); }
void EarnHubV3Manager::RemoveFromForceShowUids(const Uids& uids) { Edit(state->forceShownUids, uids, false); }
void EarnHubV3Manager::AddToForceHideUids(const Uids& uids) { Edit(state->forceHiddenUids, uids, true); }
void EarnHubV3Manager::RemoveFromForceHideUids(const Uids& uids) { Edit(state->forceHiddenUids, uids, false); }

void EarnHubV3Manager::Describe(engine::TypeOf<EarnHubV3Manager>& type) {
  type.Base<engine::Component>().Implements<IEarnHubInitializer>();
}
static const engine::Registered<EarnHubV3Manager> registered;

void AnalyticsHandlerEarnHubV3Interaction::SendOfferOpened(const EarnHubOfferData& offer) {
  AnalyticsManager::SendAnalyticEvent("ui_navigate", {{"screen", "earnhub_offer_open"}, {"offer_uid", offer.uid}});
}

// Shares its event name with SendOfferOpened; only the screen value tells them apart. The reward
// goes out as text, 250 as "250".
void AnalyticsHandlerEarnHubV3Interaction::SendOfferRewardClaimed(const EarnHubOfferData& offer) {
  AnalyticsManager::SendAnalyticEvent("ui_navigate", {{"screen", "earnhub_offer_claim"},
                                                      {"offer_uid", offer.uid},
                                                      {"reward_value", std::to_string(offer.rewardAmount)}});
}

}  // namespace Zorv::EarningHub::V3

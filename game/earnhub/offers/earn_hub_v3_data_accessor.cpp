/*
 * Works out which offers the player may see, from the remote settings, the copies saved on the
 * phone and the saved progress, in that order. An earlier source wins over a later one, and every
 * candidate passes the same filter. Whether an offer has begun matters most, since a begun one
 * skips the platform, country and app checks. The list is built anew at each call from what
 * EarnHubV3Manager has saved; the one thing stored on the way is the first look at an installed
 * app.
 */
#include "game/earnhub/offers/earn_hub_v3_data_accessor.h"

#include <algorithm>

#include "game/device/installed_apps/native_app_installed_handler.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/log_categories.h"
#include "game/earnhub/offers/earn_hub_v3_manager.h"
#include "game/earnhub/offers/receipt_info_cache.h"
#include "game/earnhub/special/earnings_hub_special_offer_handler.h"
#include "game/framework/logging/category_log.h"
#include "loc_ids/earn_hub_offers.h"

namespace Zorv::EarningHub::V3 {
namespace {

using NativeAppInstalled::NativeAppInstalledHandler;
using NativeAppInstalled::NativeAppInstalledSave;
using SpecialOffer::EarningsHubSpecialOfferHandler;

constexpr Debugging::CategoryLog<EarningHubLogs> kLog;

// An offer without progress counts as Available, and so as not begun.
bool IsBegun(const std::string& uid) {
  const EarnHubOfferState progress = EarnHubV3DataAccessor::GetOfferState(uid);
  return progress == EarnHubOfferState::Waiting || progress == EarnHubOfferState::Claimable;
}

// By what the game found when it first looked, whatever has been installed since.
bool MeetsInitialCheck(const EarnHubNativeAppCheck& check) {
  if (!check.checkInitial) return true;
  // Only the first look is stored and compared. An app that was absent then and is installed later
  // still counts as absent, so an offer that wants it absent stays open.
  if (!NativeAppInstalledSave::HasInitialResult(check.appUid)) {
    NativeAppInstalledSave::TryAddResult(check.appUid,
                                         NativeAppInstalledHandler::IsInstalled(check.appUid, /*saveResult=*/true));
  }
  return NativeAppInstalledSave::TryGetResult(check.appUid) == check.targetState;
}

bool WasClaimedAsSpecialOffer(const EarnHubOfferData& offer) {
  if (!EarningsHubSpecialOfferHandler::HasClaimedOffer(offer.uid)) return false;
  kLog.Info("Skipping " + offer.uid + " as it is claimed in the V2 setup.");
  return true;
}

bool IsSound(const EarnHubOfferData& offer) {
  if (offer.IsSound()) return true;
  kLog.Warning("The offer \"" + offer.uid + "\" is left out: it needs a uid, a reward and a wait that isn't negative.");
  return false;
}

// One that was begun on the player's other phone, and withdrawn since: only its progress has come here, and that knows
// what it pays.
EarnHubOfferData FromProgress(const EarnHubOfferStatusData& progress) {
  // Fields not set here keep their defaults, so such an offer carries no icon or platform details
  // of its own.
  EarnHubOfferData offer;
  offer.uid = progress.uid;
  offer.rewardAmount = progress.reward;
  offer.titleCopy = LocIdsEarnHubOffers::HubOfferElsewhereTitle;
  offer.bodyCopy = LocIdsEarnHubOffers::HubOfferElsewhereBody;
  offer.claimBodyCopy = LocIdsEarnHubOffers::HubOfferClaimBody;
  return offer;
}

}  // namespace

std::vector<EarnHubOfferData> EarnHubV3DataAccessor::GetAllOfferData() {
  std::vector<EarnHubOfferData> offers;
  // Doesn't look for duplicates; the two loops over saved data do that with isMissing.
  const auto addIfOpen = [&](const EarnHubOfferData& offer) {
    if (IsSound(offer) && !WasClaimedAsSpecialOffer(offer) && !IsOfferRestricted(offer)) offers.push_back(offer);
  };
  // Looks at what has been accepted so far. A remote offer that the filter turned away is missing
  // too, so a begun one can still be listed from its saved copy if that passes.
  const auto isMissing = [&](const std::string& uid) {
    return std::ranges::count(offers, uid, &EarnHubOfferData::uid) == 0;
  };
  std::ranges::for_each(EarningHubManager::Settings().V3Settings()->offers, addIfOpen);
  for (const EarnHubOfferData& saved : EarnHubV3Manager::SavedOfferMetaData()) {
    // Copies are saved for offers that were merely listed as well, so without IsBegun a withdrawn
    // offer that nobody started would come back.
    if (isMissing(saved.uid) && IsBegun(saved.uid)) addIfOpen(saved);
  }
  for (const EarnHubOfferStatusData& progress : EarnHubV3Manager::StatusInfo()) {
    if (progress.HasTimestamp() && isMissing(progress.uid)) addIfOpen(FromProgress(progress));
  }
  return offers;
}

std::vector<std::string> EarnHubV3DataAccessor::GetOfferUids() {
  std::vector<std::string> uids;
  for (const EarnHubOfferData& offer : GetAllOfferData()) uids.push_back(offer.uid);
  return uids;
}

// Builds the whole list for one lookup, and returns a copy because that list ends with the call.
std::optional<EarnHubOfferData> EarnHubV3DataAccessor::GetOfferByUid(const std::string& uid) {
  const std::vector<EarnHubOfferData> offers = GetAllOfferData();
  const auto found = std::ranges::find(offers, uid, &EarnHubOfferData::uid);
  return found == offers.end() ? std::nullopt : std::optional(*found);
}

bool EarnHubV3DataAccessor::IsOfferRestricted(const EarnHubOfferData& offer) {
  if (IsBegun(offer.uid)) return false;
  // The checks stop at the first that fails. An app further down the list, or any app of an offer
  // for another country, may therefore get its first look only at a later call.
  return !FitsPlatform(offer.platforms) || !FitsCountry(offer.countries) ||
         !std::ranges::all_of(offer.nativeApps, &MeetsInitialCheck);
}

const EarnHubOfferStatusData* EarnHubV3DataAccessor::GetOfferStateData(const std::string& uid) {
  const auto& progress = EarnHubV3Manager::StatusInfo();
  const auto found = std::ranges::find(progress, uid, &EarnHubOfferStatusData::uid);
  // Points into the saved list, so it holds only until progress is next added or removed.
  return found == progress.end() ? nullptr : &*found;
}

EarnHubOfferState EarnHubV3DataAccessor::GetOfferState(const std::string& uid) {
  const EarnHubOfferStatusData* progress = GetOfferStateData(uid);
  return progress ? progress->State() : EarnHubOfferState::Available;
}

bool EarnHubV3DataAccessor::AnyOffersClaimable() {
  // Goes by progress alone and not by GetAllOfferData. Progress can outlast a payment, so both
  // records of what was claimed are asked.
  return std::ranges::any_of(EarnHubV3Manager::StatusInfo(), [](const EarnHubOfferStatusData& progress) {
    return progress.State() == EarnHubOfferState::Claimable && !ReceiptInfoCache::HasClaimedOffer(progress.uid) &&
           !EarningsHubSpecialOfferHandler::HasClaimedOffer(progress.uid);
  });
}

}  // namespace Zorv::EarningHub::V3

/*
 * Runs several advert platforms as one: makes them from the settings, passes on their events,
 * answers questions across them and picks the one that shows an advert. The manager counts as
 * initialised only when every platform it made has reported back, and until then its questions get
 * a no. To show an advert it compares the best offer of each platform and remembers whose it took.
 * Changes of privacy consent go to all platforms.
 */
#include "game/adverts/platforms/platform_manager.h"

#include <algorithm>

#include "game/adverts/log_categories.h"
#include "game/device/privacy/privacy_consent_manager.h"
#include "game/device/privacy/privacy_manager.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::Adverts {
namespace {

constexpr Debugging::CategoryLog<Debugging::AdvertLogs> kLog(typeid(PlatformManager));
constexpr int kNothingLoadedCode = -100;

// Makes an action that raises the given event, which lets one event be subscribed to another. The
// action points at the event, so the event must outlive it.
template <class Record>
engine::Action<Record> Raising(const engine::Event<Record>& event) {
  return {&event, &engine::Event<Record>::Raise};
}

// Not having refused is not enough: until all privacy requests are completed the answer is no.
bool MayCollectData() {
  return Privacy::PrivacyManager::HasCompletedAllPrivacyRequests() &&
         !Privacy::PrivacyConsent::PrivacyConsentManager::HasRefusedDataCollection();
}

}  // namespace

void PlatformManager::Initialize(const AdvertSettings& advertSettings,
                                 engine::Action<AdvertPlatform*> onSinglePlatformInitialized,
                                 engine::Action<> onComplete) {
  kLog.Info("PlatformManager Initialize");
  onOneInitialized = std::move(onSinglePlatformInitialized);
  onAllInitialized = std::move(onComplete);

  // All platforms are made before the first is started. Otherwise one that completes at once would
  // find itself alone in the list, and the whole manager would count as initialised while others
  // were still to come.
  std::vector<std::pair<AdvertPlatform*, const PlatformSettings*>> made;
  for (const PlatformSettings& entry : advertSettings.allPlatformSettings) {
    const auto platform = Helper::AssemblyHelper::TryCreateInstance<AdvertPlatform>(entry.AdvertPlatformType());
    if (!platform) {
      kLog.Error("Failed to create advert platform: {0}", entry.AdvertPlatformType());
      continue;
    }
    platforms.push_back(platform);
    if (platform->IsHighValuePlatform()) highValueAdvertPlatforms.push_back(platform.get());
    made.emplace_back(platform.get(), &entry);
  }
  // With no platforms nothing ever reports back, so onComplete is not called and the manager stays
  // uninitialised.
  if (platforms.empty()) kLog.Error("Failed to create any advert platforms. Advert system will not work");

  consentGiven = MayCollectData();
  Privacy::PrivacyManager::PrivacyStateUpdatedAction() += {this, &PlatformManager::OnPrivacyStateUpdated};
  for (const auto& [platform, entry] : made) {
    // Told before the start, so that the platform knows whether it may collect data from its first
    // step.
    platform->OnGrantedDataCollectionConsent(consentGiven);
    kLog.Info("Calling initialize on platform: {0}", platform->SdkName());
    platform->Initialize(entry->AppIdForCurrentPlatform(), *entry, Raising(receivedImpressionLevelRevenueDataAction),
                         {this, &PlatformManager::OnPlatformInitialized});
  }
}

void PlatformManager::OnPrivacyStateUpdated() {
  // A privacy update may leave the combined answer as it was. Platforms hear only of a flip, for
  // example when the last request is completed without a refusal.
  if (consentGiven == MayCollectData()) return;
  consentGiven = !consentGiven;
  for (const auto& platform : platforms) platform->OnGrantedDataCollectionConsent(consentGiven);
}

void PlatformManager::OnPlatformInitialized(AdvertPlatform* platform) {
  kLog.Info("Detected platform initialized: {0}", platform->SdkName());
  // Passed on from here, before onOneInitialized runs, so a request that this callback starts is
  // already heard by the manager's listeners.
  platform->adRequestStartAction += Raising(adRequestStartAction);
  platform->adRequestCompleteAction += Raising(adRequestCompleteAction);
  platform->adRequestFailAction += Raising(adRequestFailAction);
  platform->adExpiredAction += Raising(adExpiredAction);
  onOneInitialized(platform);

  // Only the report that completes the set gets past this, and only once. With two platforms the
  // first finds the other not ready and returns.
  if (isInitialized || !std::ranges::all_of(platforms, &AdvertPlatform::IsInitialized)) return;
  kLog.Info("All platforms initialized");
  // Set before the callback, so that questions asked from inside it get real answers.
  isInitialized = true;
  kLog.Info("PlatformManager initialized");
  onAllInitialized();
}

std::vector<AdvertPlatform*> PlatformManager::GetInitializedPlatforms() const {
  std::vector<AdvertPlatform*> initialized;
  for (const auto& platform : platforms) {
    if (platform->IsInitialized()) initialized.push_back(platform.get());
  }
  return initialized;
}

bool PlatformManager::Any(bool (AdvertPlatform::*question)(AdType) const, AdType adType) const {
  return isInitialized &&
         std::ranges::any_of(platforms, [&](const auto& platform) { return (*platform.*question)(adType); });
}

bool PlatformManager::IsHighValuePlatformAdLoaded(AdType adType) const {
  return isInitialized &&
         std::ranges::any_of(highValueAdvertPlatforms, [&](const auto* platform) { return platform->HasAd(adType); });
}

bool PlatformManager::CanRequestAd(AdType adType) const {
  // One platform has to meet all three conditions by itself. If the first holds an advert and the
  // second is free to request one, the answer is yes. Three separate calls to Any could mix the
  // answers of different platforms.
  return isInitialized && std::ranges::any_of(platforms, [&](const auto& platform) {
           return platform->CanRequestAdOfType(adType) && !platform->IsAdRequestActive(adType) &&
                  !platform->HasAd(adType);
         });
}

std::optional<AdInstanceInfo> PlatformManager::DisplayAd(AdType adType,
                                                         const engine::Action<AdInstanceInfo>& adFullyWatched,
                                                         const engine::Action<AdInstanceInfo>& userCancelled,
                                                         const engine::Action<AdProcessFailInfo>& completionError) {
  kLog.Info("DisplayAd called in PlatformManager. Will try and find ad with the highest potnetial revenue");
  AdInstanceInfo best{.Revenue = AdvertPlatform::kNoRevenue};
  AdvertPlatform* bestPlatform = nullptr;
  for (const auto& held : platforms) {
    AdvertPlatform& platform = *held;
    // Comes before the offer is read, so that an expired advert can't win.
    platform.CheckForAndDestroyExpiredAds();
    const std::optional<AdInstanceInfo> candidate = platform.TryGetAdInstanceInfoWithHighestRevenue(adType);
    if (!candidate) continue;
    const std::string name = engine::SimpleName(typeid(platform));
    // Strictly greater, so with equal revenue the platform that comes first in the settings wins:
    // at 0.02 each, the first one shows its advert and the second has to wait. An offer must also
    // beat kNoRevenue.
    if (candidate->Revenue > best.Revenue) {
      kLog.Info("Platform {0} has current highest revenue: {1}. Ad unit: {2}", name, candidate->Revenue,
                candidate->PlacementId);
      best = *candidate;
      bestPlatform = &platform;
    } else {
      kLog.Info("Platform {0} revenue ({1}) not as high as current highest {2}", name, candidate->Revenue,
                best.Revenue);
    }
  }

  if (!bestPlatform) {
    kLog.Error("Cannot display advert of type {0} as one isn't loaded", adType);
    completionError({.AdType = adType,
                     .ErrorCode = kNothingLoadedCode,
                     .ErrorMessage = "No ad loaded in engine",
                     .IsInternalError = true});
    return std::nullopt;
  }
  // Stored before the display, so an impression reported during that call can already be matched
  // to its platform. The key is the type of the chosen advert.
  lastSdkToPlayAdOfTypeLookup[best.AdType] = bestPlatform->SdkName();
  bestPlatform->DisplayAd(best, adFullyWatched, userCancelled, completionError);
  kLog.Info("Displaying advert. {0}", best.ToString());
  return best;
}

std::string PlatformManager::GetLastSdkToPlayAdType(AdType adType) const {
  const auto found = lastSdkToPlayAdOfTypeLookup.find(adType);
  // An empty name means that no advert of this type has been shown yet.
  return found == lastSdkToPlayAdOfTypeLookup.end() ? "" : found->second;
}

void PlatformManager::HideBannerAd() {
  kLog.Info("Hide Banner Ad called");
  bool wasDisplaying = false;
  for (const auto& platform : platforms) {
    if (!platform->IsDisplayingAd(AdType::Banner)) continue;
    kLog.Info("Will request advert platform hide banner ad");
    platform->HideBannerAd();
    wasDisplaying = true;
  }
  if (!wasDisplaying) kLog.Info("No banner ads were displaying");
}

void PlatformManager::CloseBannerAd() {
  for (const auto& platform : platforms) {
    if (platform->IsDisplayingAd(AdType::Banner)) platform->CloseBannerAd();
  }
}

void PlatformManager::UpdateBannerPosition(BannerPosition bannerPosition) {
  // Goes to every platform, whether or not it shows a banner, unlike hiding and closing.
  for (const auto& platform : platforms) platform->SetBannerPosition(bannerPosition);
}

}  // namespace Zorv::Adverts

// One source of adverts: what it has requested, loaded and shown. A derived class only talks to its SDK.
#pragma once

#include <limits>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "game/adverts/ad_process_fail_info.h"
#include "game/adverts/ad_request_time_calculator.h"
#include "game/adverts/advert_settings.h"
#include "game/adverts/impression_level_revenue_data.h"
#include "game/adverts/log_categories.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::Adverts {

// How a platform ends the display of an interstitial or rewarded advert: with exactly one of these.
struct DisplayOutcomes {
  engine::Action<> adFullyWatched;
  engine::Action<> userCancelled;
  engine::Action<AdProcessFailInfo> completionError;
};

// An ad unit goes from free to requested, loaded, displaying and free again. A banner stays loaded while it is
// displayed or hidden. A derived class is registered, and named by an entry of the AdvertSettings.
class AdvertPlatform : public engine::Trackable {
 public:
  static constexpr double kNoRevenue = std::numeric_limits<double>::lowest();

  virtual std::string SdkName() const = 0;
  virtual bool IsHighValuePlatform() const = 0;
  // Right before Initialize, and whenever the player changes the answer.
  virtual void OnGrantedDataCollectionConsent(bool consentGiven) = 0;

  void Initialize(const std::optional<std::string>& appId, const PlatformSettings& settings,
                  const engine::Action<ImpressionLevelRevenueData>& onReceiveImpressionLevelRevenueData,
                  const engine::Action<AdvertPlatform*>& onComplete);
  bool IsInitialized() const { return isInitialized; }

  const std::vector<AdInfo>& AdInfos() const { return adInfos; }
  std::vector<AdInfo> GetAdInfos(AdType adType) const;
  bool HasRemoteRequestOptions() const { return platformSettings.requestOptions.UseRemote(); }
  // False while remote request options have not been fetched.
  bool PreAdRequestInitializationComplete() const;
  bool CanRequestAdOfType(AdType adType) const;

  bool IsAdRequestActive(AdType adType) const;
  bool HasAd(AdType adType) const;
  bool IsDisplayingAd(AdType adType) const;
  bool IsHidingAd(AdType adType) const;
  bool IsAdActive(AdType adType) const { return IsDisplayingAd(adType) || IsHidingAd(adType); }

  // It also runs by itself every ten seconds. No advert is requested in the place of an expired one.
  void CheckForAndDestroyExpiredAds();
  // For VideoReward that is an interstitial if one pays more, which is marked as a fallback from then on.
  std::optional<AdInstanceInfo> TryGetAdInstanceInfoWithHighestRevenue(AdType adType);
  double GetPotentialRevenueForCachedAd(AdType adType);

  // The outcome comes a frame after the SDK's word, and half a second later the ad unit is free.
  void DisplayAd(const AdInstanceInfo& advert, const engine::Action<AdInstanceInfo>& adFullyWatched,
                 const engine::Action<AdInstanceInfo>& userCancelled,
                 const engine::Action<AdProcessFailInfo>& displayFail);

  // Both act on the banners that are displayed. Hiding none is an error.
  bool HideBannerAd();
  void CloseBannerAd();
  Adverts::BannerPosition BannerPosition() const { return bannerPosition; }
  void SetBannerPosition(Adverts::BannerPosition position);

  engine::Event<AdInfo> adRequestStartAction;
  engine::Event<AdInstanceInfo> adRequestCompleteAction;
  engine::Event<AdProcessFailInfo> adRequestFailAction;
  engine::Event<AdInstanceInfo> adExpiredAction;
  // After the last adExpiredAction of a sweep.
  engine::Event<> destroyedExpiredAdsAction;

  static void Describe(engine::TypeOf<AdvertPlatform>& type);

 protected:
  // True for an SDK that loads and retries by itself, and is heard through OnAdLoaded and OnAdRequestFail.
  virtual bool PlatformHandlesWhenToRequestAds() const = 0;
  virtual std::vector<AdInfo> GetAdInfosForCurrentPlatform() const;
  virtual void ProcessInitialize(const std::optional<std::string>& appId,
                                 const engine::Action<ImpressionLevelRevenueData>& onReceiveImpressionLevelRevenueData,
                                 const engine::Action<>& onComplete) = 0;
  // When the removed types or the remote request options may have changed.
  virtual void ProcessOnCanRequestAdsStateChange(bool canRequestAds) = 0;
  // Its two actions may be called from any thread.
  virtual void ProcessRequestAd(const AdInfo& adInfo, const AdRequestTimeCalculator& adRequestTimeCalculator,
                                const engine::Action<AdInstanceInfo>& complete,
                                const engine::Action<AdProcessFailInfo>& failed) = 0;
  // A loaded advert for which this is false has expired. The base looks for its id among the loaded ones.
  virtual bool IsAdLoadedAndValid(AdType adType, const std::string& placementId) const;
  virtual void DestroyLoadedAd(const AdInstanceInfo& advert) = 0;
  // A banner needs no outcome.
  virtual void ProcessDisplayAd(const AdInstanceInfo& advert, const DisplayOutcomes& outcomes) = 0;
  // An advert that the player closed early was a success too.
  virtual void OnDisplayAdProcessComplete(const AdInstanceInfo& /*advert*/, bool /*displaySuccess*/) {}
  virtual void ProcessHideBannerAd(const std::string& placementIdBanner) = 0;
  virtual void UpdateBannerPosition(Adverts::BannerPosition position) = 0;
  virtual void ProcessCloseBannerAd(const std::string& placementIdBanner) = 0;

  // Requests every ad unit that is free and allowed.
  void RequestAdverts();
  void OnAdLoaded(const AdInfo& adInfo, const AdInstanceInfo& advert);
  void OnAdLoaded(const AdInstanceInfo& advert) { OnAdLoaded({advert.AdType, advert.PlacementId}, advert); }
  void OnAdRequestFail(const AdInfo& adInfo, const AdProcessFailInfo& failure);
  void OnAdRequestFail(const AdProcessFailInfo& failure) {
    OnAdRequestFail({failure.AdType, failure.PlacementId}, failure);
  }

  // Under the name of the derived class.
  Debugging::CategoryLog<Debugging::AdvertLogs> Log() const;

 private:
  void FinaliseInitialization();
  void OnCanRequestAdsStateChange();
  bool CanRequestAd(const AdInfo& adInfo) const;
  void RequestAd(const AdInfo& adInfo);
  AdInstanceInfo* MostValuable(AdType adType);
  void EndDisplaySoon(const AdInstanceInfo& advert, bool displaySuccess);

  PlatformSettings platformSettings;
  std::vector<AdInfo> adInfos;
  bool isInitialized = false;
  Adverts::BannerPosition bannerPosition = Adverts::BannerPosition::BottomCenter;

  // Sets, in the order of arrival.
  std::vector<AdInfo> adRequestedMap;
  std::vector<AdInstanceInfo> adLoadedMap;
  std::vector<AdInstanceInfo> adDisplayingMap;
  std::vector<AdInstanceInfo> adHiddenMap;
};

}  // namespace Zorv::Adverts

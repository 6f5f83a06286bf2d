// The service that finds and shows adverts.
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/event.h"
#include "engine/platform/platform.h"

namespace engine {

enum class AdFormat { Interstitial, Rewarded, Banner };

enum class MaxBannerPosition {
  TopLeft,
  TopCenter,
  TopRight,
  CenterLeft,
  Centered,
  CenterRight,
  BottomLeft,
  BottomCenter,
  BottomRight,
};

struct MaxAdInfo {
  std::string adUnitIdentifier;
  std::string adFormat;
  std::string networkName;
  std::string networkPlacement;
  std::string placement;
  std::string creativeIdentifier;
  double revenue = 0;  // US dollars, or -1 when the network doesn't tell.
  std::string revenuePrecision;
  std::int64_t latencyMillis = 0;
  std::string dspName;
  std::string waterfallInfo;
};

struct MaxErrorInfo {
  static constexpr int kUnspecified = -1;
  static constexpr int kNoFill = 204;
  static constexpr int kAdDisplayFailed = -4205;
  static constexpr int kAlreadyShowing = -23;
  static constexpr int kNotReady = -24;

  int code = kUnspecified;
  std::string message;
  int mediatedNetworkErrorCode = kUnspecified;
  std::string mediatedNetworkErrorMessage;
  std::string adLoadFailureInfo;
  std::int64_t latencyMillis = 0;
  std::string waterfallInfo;
};

struct MaxReward {
  std::string label;
  int amount = 0;
};

// What happens to the adverts of one format, whoever asked for them. The first argument is the ad unit's id.
struct AdEvents {
  Event<std::string, MaxAdInfo> OnAdLoadedEvent;
  Event<std::string, MaxErrorInfo> OnAdLoadFailedEvent;
  Event<std::string, MaxAdInfo> OnAdDisplayedEvent;
  Event<std::string, MaxAdInfo> OnAdClickedEvent;
  Event<std::string, MaxErrorInfo, MaxAdInfo> OnAdDisplayFailedEvent;
  Event<std::string, MaxAdInfo> OnAdHiddenEvent;
  Event<std::string, MaxAdInfo> OnAdRevenuePaidEvent;
  // Before it is hidden, and only for a rewarded advert that was watched to its end.
  Event<std::string, MaxReward, MaxAdInfo> OnAdReceivedRewardEvent;
};

// Holds one advert at a time for each ad unit. Every answer is an event, raised in a later frame.
class AdMediation {
 public:
  // In the units of a canvas.
  static constexpr float kBannerHeight = 60;

  virtual ~AdMediation() = default;

  virtual void DeliverEventsOnMainThread(bool onMainThread) = 0;
  virtual void SetUserConsent(bool hasConsent) = 0;
  // Ends in `initialized`.
  virtual void Initialize() = 0;
  // Where the service believes the player to be, as in "US". It may throw.
  virtual std::string CountryCode() const = 0;

  // Interstitial and rewarded adverts. A load ends as loaded or load failed.
  virtual void Load(AdFormat format, const std::string& unit) = 0;
  virtual bool IsReady(AdFormat format, const std::string& unit) const = 0;
  // Uses up the loaded advert, which takes the focus. Ends as hidden or display failed.
  virtual void Show(AdFormat format, const std::string& unit) = 0;
  virtual void SetExtraParameter(AdFormat format, const std::string& unit, const std::string& key,
                                 const std::string& value) = 0;

  // Loads it out of sight. While it is shown it lies over the game, and loads new adverts by itself.
  virtual void CreateBanner(const std::string& unit, MaxBannerPosition position) = 0;
  virtual void ShowBanner(const std::string& unit) = 0;
  virtual void HideBanner(const std::string& unit) = 0;
  virtual void MoveBanner(const std::string& unit, MaxBannerPosition position) = 0;
  virtual void DestroyBanner(const std::string& unit) = 0;

  AdEvents& Events(AdFormat format) {
    if (format == AdFormat::Banner) return banner;
    return format == AdFormat::Rewarded ? rewarded : interstitial;
  }

  Event<> initialized;
  AdEvents interstitial;
  AdEvents rewarded;
  AdEvents banner;
};

}  // namespace engine

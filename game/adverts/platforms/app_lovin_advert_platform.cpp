/*
 * Loads and shows interstitials, rewarded adverts and banners through the mediation service. The
 * base decides when to request; each request becomes a Request object that listens to the events
 * of its format until its own ad unit is answered, then reports back through complete or failed.
 * Full-screen displays run through MediatedAdverts::Display, while banners are created, shown,
 * moved and destroyed by direct calls. Starting the service here is also what AdvertPlatformOvaro
 * waits for. Revenue is heard by separate handlers, attached once when the service has started.
 */
#include "game/adverts/platforms/app_lovin_advert_platform.h"

#include <utility>

#include "engine/platform/app_facts.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/adverts/platforms/app_lovin_initializer.h"
#include "game/adverts/platforms/mediated_adverts.h"
#include "game/framework/time/thread_safe_callback_controller.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Adverts {
namespace {

using engine::MaxAdInfo;
using engine::MaxBannerPosition;
using MediatedAdverts::FormatOf;
using MediatedAdverts::Service;

constexpr float kEditorBannerSeconds = 0.5F;

constexpr std::pair<int, std::string_view> kErrorNames[] = {
    {-1, "Unspecified"},
    {204, "NoFill"},
    {-5001, "AdLoadFailed"},
    {-4205, "AdDisplayFailed"},
    {-1000, "NetworkError"},
    {-1001, "NetworkTimeout"},
    {-1009, "NoNetwork"},
    {-23, "FullscreenAdAlreadyShowing"},
    {-24, "FullscreenAdNotReady"},
    {-26, "FullscreenAdAlreadyLoading"},
    {-27, "FullscreenAdLoadWhileShowing"},
    {-5602, "DontKeepActivitiesEnabled"},
    {-5603, "InvalidAdUnitId"},
};

// Turns 204 into "NoFill"; a code that is not in the table, such as 500, becomes the text "500".
std::string ErrorName(int errorCode) {
  for (const auto& [code, name] : kErrorNames) {
    if (code == errorCode) return std::string(name);
  }
  return std::to_string(errorCode);
}

// By name: only Center is spelt otherwise there.
MaxBannerPosition ConvertZorvBannerPosition(BannerPosition position) {
  // A position added later under a name that the service's enum lacks would also end up as
  // Centered, without an error.
  return engine::ParseEnum<MaxBannerPosition>(engine::EnumName(position)).value_or(MaxBannerPosition::Centered);
}

bool IsEditor() { return engine::Platform::Get<engine::AppFacts>().isEditor; }

// One load. Its two handlers keep it alive until the service has answered for its ad unit.
struct Request {
  AdType adType;
  std::string placementId;
  AdRequestTimeCalculator stopwatch;
  engine::Action<AdInstanceInfo> complete;
  engine::Action<AdProcessFailInfo> failed;

  engine::AdEvents& Events() const { return Service().Events(FormatOf(adType)); }

  // Used both for the service's answer and for the editor's banner timer. The stopwatch is read
  // here, so the time covers the whole load.
  void Complete(const std::string& network, double revenue) const {
    complete({adType, placementId, AppLovinAdvertPlatform::AppLovinSdkName, network,
              AppLovinAdvertPlatform::ConfirmRevenue(revenue), stopwatch.GetTime()});
  }

  void OnLoaded(const std::string& /*unit*/, const MaxAdInfo& info) {
    // The events are shared by all ad units of a format, including those loaded for Ovaro, so
    // answers for other units have to be ignored.
    if (info.adUnitIdentifier != placementId) return;
    Complete(info.networkName, info.revenue);
    // This comes last because removing the handlers may release the last reference to this object.
    // No member may be used afterwards.
    StopListening();
  }

  void OnLoadFailed(const std::string& unit, const engine::MaxErrorInfo& error) {
    if (unit != placementId) return;
    failed({adType, AppLovinAdvertPlatform::AppLovinSdkName, placementId, error.code, ErrorName(error.code)});
    StopListening();
  }

  // Both handlers must go, whichever of them was called. One left behind would keep the request
  // alive and answer again at the next load of the same unit.
  void StopListening() {
    Events().OnAdLoadedEvent -= {this, &Request::OnLoaded};
    Events().OnAdLoadFailedEvent -= {this, &Request::OnLoadFailed};
  }
};

}  // namespace

void AppLovinAdvertPlatform::OnGrantedDataCollectionConsent(bool consentGiven) {
  Service().SetUserConsent(consentGiven);
}

void AppLovinAdvertPlatform::ProcessInitialize(
    const std::optional<std::string>& /*appId*/,
    const engine::Action<ImpressionLevelRevenueData>& onReceiveImpressionLevelRevenueData,
    const engine::Action<>& onComplete) {
  receivedImpressionLevelRevenueDataAction = onReceiveImpressionLevelRevenueData;
  AppLovinInitializer::Initialize([this, onComplete] {
    // Only the first call from the initializer counts. A second one would attach the revenue
    // handlers again, so that impressions were reported twice, and would repeat onComplete.
    if (std::exchange(hasHeardServiceStart, true)) return;
    for (const AdType adType : kAdTypes) ListenForRevenue(adType);
    Timing::ThreadSafeCallbackController::CallbackOnThreadSafe(onComplete);
  });
}

void AppLovinAdvertPlatform::ListenForRevenue(AdType adType) {
  const auto onRevenuePaid = [this, adType](const std::string& unit, const MaxAdInfo& info) {
    const auto impression = MediatedAdverts::ImpressionFor(AppLovinSdkName, adType, unit, info);
    // An empty result means that there is nothing to report for this event.
    if (impression) receivedImpressionLevelRevenueDataAction(*impression);
  };
  Service().Events(FormatOf(adType)).OnAdRevenuePaidEvent += {this, onRevenuePaid};
}

// Revenue counts as 0 in the editor, whatever the service says.
double AppLovinAdvertPlatform::ConfirmRevenue(double revenue) { return IsEditor() ? 0 : revenue; }

void AppLovinAdvertPlatform::ProcessRequestAd(const AdInfo& adInfo,
                                              const AdRequestTimeCalculator& adRequestTimeCalculator,
                                              const engine::Action<AdInstanceInfo>& complete,
                                              const engine::Action<AdProcessFailInfo>& failed) {
  const auto request =
      std::make_shared<Request>(adInfo.AdType(), adInfo.PlacementId(), adRequestTimeCalculator, complete, failed);
  // The handlers are added before the load starts, so that even an immediate answer is heard. They
  // also take over ownership of the request, whose local pointer ends with this function.
  request->Events().OnAdLoadedEvent += {request, &Request::OnLoaded};
  request->Events().OnAdLoadFailedEvent += {request, &Request::OnLoadFailed};
  if (adInfo.AdType() != AdType::Banner) return Service().Load(FormatOf(adInfo.AdType()), adInfo.PlacementId());

  // Creating a banner is also how it is loaded, and it takes the position that is set at this
  // moment.
  Service().CreateBanner(adInfo.PlacementId(), ConvertZorvBannerPosition(BannerPosition()));
  if (!IsEditor()) return;
  // In the editor the timer reports the banner as loaded. The captured pointer keeps the request
  // alive until then.
  Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kEditorBannerSeconds,
                                                         [request] { request->Complete("AppLovinEditor", 0); });
}

bool AppLovinAdvertPlatform::IsAdLoadedAndValid(AdType adType, const std::string& placementId) const {
  // The base's record is checked first. For a banner that is enough; the other types must also
  // still be ready at the service, which may have let them expire.
  if (!AdvertPlatform::IsAdLoadedAndValid(adType, placementId)) return false;
  return adType == AdType::Banner || Service().IsReady(FormatOf(adType), placementId);
}

void AppLovinAdvertPlatform::DestroyLoadedAd(const AdInstanceInfo& advert) {
  // Only banners are destroyed at the service; for the other types nothing is done here.
  if (advert.AdType == AdType::Banner) ProcessCloseBannerAd(advert.PlacementId);
}

void AppLovinAdvertPlatform::ProcessDisplayAd(const AdInstanceInfo& advert, const DisplayOutcomes& outcomes) {
  if (advert.AdType == AdType::Banner) {
    Service().ShowBanner(advert.PlacementId);
    // Remembered so that UpdateBannerPosition knows which banner to move.
    lastDisplayedBannerAdId = advert.PlacementId;
    return;
  }
  const engine::AdFormat format = FormatOf(advert.AdType);
  MediatedAdverts::Display(advert, Service().Events(format), outcomes, [&] {
    Service().Show(format, advert.PlacementId);
    // Show gives no answer of its own, so the attempt counts as accepted and a failure has to
    // arrive through the events.
    return true;
  });
}

void AppLovinAdvertPlatform::ProcessHideBannerAd(const std::string& placementIdBanner) {
  // A hidden banner stays loaded and can be shown again, whereas ProcessCloseBannerAd destroys it,
  // so that it must be requested anew.
  Service().HideBanner(placementIdBanner);
}

void AppLovinAdvertPlatform::UpdateBannerPosition(Adverts::BannerPosition position) {
  // Before any banner has been displayed there is nothing to move. The base's position is used
  // when the next one is created.
  if (lastDisplayedBannerAdId.empty()) return;
  Service().MoveBanner(lastDisplayedBannerAdId, ConvertZorvBannerPosition(position));
}

void AppLovinAdvertPlatform::ProcessCloseBannerAd(const std::string& placementIdBanner) {
  Service().DestroyBanner(placementIdBanner);
}

void AppLovinAdvertPlatform::Describe(engine::TypeOf<AppLovinAdvertPlatform>& type) { type.Base<AdvertPlatform>(); }
static const engine::Registered<AppLovinAdvertPlatform> registered;

}  // namespace Zorv::Adverts

// The AdJoe offerwall: on Android its SDK, on iOS its web page.
#include "engine/platform/playtime.h"
#include "engine/platform/system_links.h"
#include "engine/types/describe.h"
#include "game/attribution/attribution_manager.h"
#include "game/device/privacy/app_tracking.h"
#include "game/device/web_view/web_view_manager.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/identity/user_id_handler.h"
#include "game/earnhub/log_categories.h"
#include "game/earnhub/platforms/analytics_player_id_handler_earn_hub_platform.h"
#include "game/earnhub/platforms/parameter_handler.h"
#include "game/framework/logging/debug_logger.h"
#include "game/framework/platform/dialog.h"
#include "game/framework/platform/platform_helper.h"
#include "game/framework/web/addresses/url_helper.h"

namespace Zorv::EarningHub::AdJoe {

using Analytics::Attribution::AttributionManager;
using engine::Playtime;
using engine::RuntimePlatform;
using NativeDialog::Dialog;
using WebView::WebViewManager;

constexpr const char* IosWebViewInstanceId = "AdjoePlaytime";

// On Android the platform counts as started once the SDK has accepted its key and options; on iOS
// there is nothing to start, and all that the page needs goes into its address. User id and
// parameters are therefore read at each start on Android, and at each display on iOS.
class EarningHubPlatformAdJoe : public EarningHubPlatform {
 public:
  std::string AnalyticsName() const override { return "adjoe"; }
  std::string RemotePlatformID() const override { return "adjoe"; }
  std::string EnabledRemoteKey() const override { return "earnings_hub_platform_adjoe_enabled"; }
  std::shared_ptr<engine::Sprite> PlatformLogoGraphic() const override { return Settings().platformGraphic; }
  EarningHubPlatformCategory PlatformCategory() const override { return EarningHubPlatformCategory::OfferWall; }
  std::vector<RuntimePlatform> SupportedRuntimePlatforms() const override {
    return {RuntimePlatform::Android, RuntimePlatform::IPhone};
  }
  // iOS has no SDK to wait for, so the platform is available there from the beginning.
  bool IsAvailable() const override { return !IsAndroid() || Sdk().IsInitialized(); }
  std::string PlatformUuidParamName() const override { return "earn_hub_platform_adjoe_uuid"; }
  // The id is the SDK's own, so there is none on iOS or before the start has succeeded.
  std::optional<std::string> PlatformUuid() const override {
    return IsAndroid() && IsInitialized() ? std::optional(Sdk().GetUserId()) : std::nullopt;
  }

  void Display(const std::string& placement) override;
  // The SDK learns of it only by a new start.
  void OnParameterUpdated() override;

 private:
  static const EarningHubPlatformSettingsAdJoe& Settings() { return EarningHubManager::Settings().AdJoeSettings(); }
  static RuntimePlatform Platform() { return Helper::PlatformHelper::BuildRuntimePlatform(); }
  static bool IsAndroid() { return Platform() == RuntimePlatform::Android; }
  static Playtime& Sdk() { return engine::Platform::Get<Playtime>(); }
  static void Log(const std::string& line) {
    Debugging::DebugLogger::Log<EarningHubLogs>(line, typeid(EarningHubPlatformAdJoe));
  }

  void OnInitialize(engine::Action<> onComplete, engine::Action<> onFail) override;
  void OnSdkKeyChanged();
  void InitializePlatform(const engine::Action<>& onComplete = {}, const engine::Action<>& onFail = {});
  Playtime::Options Options() const;

  void DisplayForPlatform(const std::string& placement);
  void DisplayAndroid(const std::string& placement);
  void DisplayIos(const std::string& address);
  std::string GetIosAdjoeUrl(const std::string& placement) const;

  // The callbacks of the first start, while it waits for the SDK's key.
  engine::Action<> initialInitComplete;
  engine::Action<> initialInitFail;
};
static const engine::Registered<EarningHubPlatformAdJoe> platform;

// On Android this may return with neither callback called. They are kept until the SDK's key
// arrives, when OnSdkKeyChanged makes the first start with them.
void EarningHubPlatformAdJoe::OnInitialize(engine::Action<> onComplete, engine::Action<> onFail) {
  Log("OnInitialize AdJoe Platform called");
  if (!IsAndroid()) return onComplete();

  const RemoteConfig::RemoteString& sdkKey = Settings().remoteAdJoeSdkKey;
  sdkKey.Initialize(/*forceInitialize=*/true);
  // Subscribed before the key is looked at, and also when there is one already, because a later
  // change of key needs a new start.
  sdkKey.DetectedValueChangeAction().Resubscribe({this, &EarningHubPlatformAdJoe::OnSdkKeyChanged});
  initialInitComplete = onComplete;
  initialInitFail = onFail;
  // The default value means that remote configuration hasn't delivered a key yet.
  if (sdkKey.IsDefaultValue()) {
    Log("Will not initialize Android AdJoe because RemoteSdkKey is not populated yet");
    return;
  }
  InitializePlatform(onComplete, onFail);
}

void EarningHubPlatformAdJoe::OnSdkKeyChanged() {
  Log("AdJoe SDK key change detected");
  // The hub has had its answer from the first start, so a restart with another key passes no
  // callbacks.
  if (IsInitialized()) return InitializePlatform();
  Log("AdJoe first time initialize called");
  // Also reached when an earlier start failed, as the platform isn't initialized then either. The
  // kept callbacks tell the hub how this attempt went.
  InitializePlatform({this,
                      [this] {
                        Log("First AdJoe initialize complete. Subscribe to app focus events");
                        initialInitComplete();
                      }},
                     initialInitFail);
}

// Used for the first start, for restarts after a change of key or parameter, and for a display
// that comes before any start has succeeded.
void EarningHubPlatformAdJoe::InitializePlatform(const engine::Action<>& onComplete, const engine::Action<>& onFail) {
  Log("Adjoe initialize platform called");
  if (!IsAndroid()) return onComplete();
  // Gathered anew for each start, so that a restart carries the present user id and parameters.
  const Playtime::Options options = Options();
  Log("Calling to init AdJoe now");
  Sdk().Init(
      Settings().remoteAdJoeSdkKey.Value(), options,
      [onComplete] {
        Log("AdJoe OfferWallPlatform init complete!");
        onComplete();
      },
      [onFail](const std::string& message) {
        Debugging::DebugLogger::LogError<EarningHubLogs>("AdJoe OfferWallPlatform init fail. Exception message: " +
                                                         message);
        onFail();
      });
}

// A parameter without a value leaves its number unused, so that the others keep theirs.
Playtime::Options EarningHubPlatformAdJoe::Options() const {
  Playtime::Options options;
  // Without a user id the field keeps its default, and the start goes on all the same.
  if (UserIdHandler::HasUserId()) {
    Log("User id retrieval " + UserIdHandler::UserGetMethodType() + " has user ID: True");
    options.userId = UserIdHandler::UserId();
  }
  const auto& parameters = ParameterHandler::ParameterRetrievals();
  Log("Set AdJoe extensions. Total parameters: " + std::to_string(parameters.size()));
  // The shorter of the two lists sets the end. With 7 parameters and 5 places the last two aren't
  // sent; with 3 parameters the other places stay as they are.
  for (std::size_t i = 0; i < std::min(parameters.size(), options.subIds.size()); ++i) {
    if (!parameters[i]) continue;
    if (parameters[i]->HasParameter()) {
      // The index is kept: if the second of three parameters has no value, the first and third
      // fill places 0 and 2.
      options.subIds[i] = parameters[i]->ValueString();
    } else {
      Log("Parameter has not been retrieved. Skip assignment");
    }
  }
  return options;
}

void EarningHubPlatformAdJoe::OnParameterUpdated() {
  Log("Parameter update detected in AdJoe platform");
  // Before the first start there is nothing to repeat, as that start will read the new value
  // itself. On iOS the next address is built with it.
  if (IsInitialized() && IsAndroid()) InitializePlatform();
}

// A display that comes too early makes the start first. It then shows the wall on success, or a
// dialog about the connection on failure.
void EarningHubPlatformAdJoe::Display(const std::string& placement) {
  if (IsInitialized()) return DisplayForPlatform(placement);
  // The placement is copied into the callback, since the caller's string may be gone when the
  // start completes.
  InitializePlatform({this, [this, placement] { DisplayForPlatform(placement); }},
                     [] { Dialog::DisplayGenericSomethingWentWrongCheckInternetDialog(); });
}

void EarningHubPlatformAdJoe::DisplayForPlatform(const std::string& placement) {
  switch (Platform()) {
    case RuntimePlatform::Android:
      return DisplayAndroid(placement);
    case RuntimePlatform::IPhone:
      return DisplayIos(GetIosAdjoeUrl(placement));
    // Any other platform, such as the editor, gets a dialog in place of the wall.
    default:
      return Dialog::OpenDialog("Adjoe Editor Offer Wall",
                                "The SDK has no functionality in Editor. Normally this would take you to the Adjoe "
                                "Offer Wall");
  }
}

void EarningHubPlatformAdJoe::DisplayAndroid(const std::string& placement) {
  Playtime::Params params;
  if (const auto attribution = AttributionManager::TryGetAttributionInfo()) {
    params = {attribution->Network, attribution->Adgroup, placement};
  }
  Log("Android Adjoe SDK display call");
  Sdk().ShowCatalog(params);
}

void EarningHubPlatformAdJoe::DisplayIos(const std::string& address) {
  // With the web view switched off in the settings, the address is handed to the system.
  if (!Settings().useWebViewIos) return engine::Platform::Get<engine::SystemLinks>().OpenAddress(address);
  Log("iOS Adjoe Playtime url: " + address);
  // The view is created at the first display and found again by its id at later ones.
  if (!WebViewManager::HasWebViewInstance(IosWebViewInstanceId)) {
    WebViewManager::CreateInstance(IosWebViewInstanceId, Settings().iosPlaytimeWebViewOptions);
  }
  // The view may still hold the page of an earlier display. The address is built anew each time
  // and may carry another placement or parameter, so it has to be loaded again.
  WebViewManager::ShowInstance(IosWebViewInstanceId, address, /*reload=*/true);
}

std::string EarningHubPlatformAdJoe::GetIosAdjoeUrl(const std::string& placement) const {
  Web::QueryParameters query;
  query["user_id"] = UserIdHandler::UserId();
  // The parameter is sent even when there is no advertising id, then with an empty value. An empty
  // placement, by contrast, is left out.
  query["idfa"] = Privacy::Tracking::AppTracking::TryGetAdvertisingId().value_or("");
  if (!placement.empty()) query["placement"] = placement;
  if (const auto attribution = AttributionManager::TryGetAttributionInfo()) {
    query["ua_network"] = attribution->Network;
    query["ua_channel"] = attribution->Adgroup;
  }
  const auto& parameters = ParameterHandler::ParameterRetrievals();
  // Unlike the SDK's places, these aren't limited in number.
  for (std::size_t i = 0; i < parameters.size(); ++i) {
    if (!parameters[i] || !parameters[i]->HasParameter()) continue;
    // The numbers start at 1 and keep their gaps: if the second of three parameters has no value,
    // the address has pub_sub_id_1 and pub_sub_id_3.
    query["pub_sub_id_" + std::to_string(i + 1)] = parameters[i]->ValueString();
  }

  std::string base = Settings().remoteIosPlaytimeWebBaseUrl.Value();
  // The configured base may come with or without this ending: one that ends in "/web" becomes
  // "/web/play", and one that ends in "/play" stays.
  if (!base.ends_with("/play")) base += "/play";
  return Web::UrlHelper::BuildUrl(base, query);
}

void EarningHubPlatformSettingsAdJoe::Describe(engine::TypeOf<EarningHubPlatformSettingsAdJoe>& type) {
  type.Base<EarningHubPlatformSettings>()
      .Field("remoteAdJoeSdkKey", &EarningHubPlatformSettingsAdJoe::remoteAdJoeSdkKey)
      .Field("useWebViewIos", &EarningHubPlatformSettingsAdJoe::useWebViewIos)
      .Field("remoteIosPlaytimeWebBaseUrl", &EarningHubPlatformSettingsAdJoe::remoteIosPlaytimeWebBaseUrl)
      .Field("iosPlaytimeWebViewOptions", &EarningHubPlatformSettingsAdJoe::iosPlaytimeWebViewOptions);
}

// Gives the shared handler this platform, through which it can reach the AdJoe id and the name of
// its parameter.
class AnalyticsPlayerIdHandlerAdJoe : public AnalyticsPlayerIdHandlerEarnHubPlatform {
 public:
  static void Describe(engine::TypeOf<AnalyticsPlayerIdHandlerAdJoe>& type) {
    type.Base<AnalyticsPlayerIdHandler>().Order(1);
  }

 private:
  EarningHubPlatform& Platform() const override {
    // Looked up at each call and used without a check, so the platform has to be known to the
    // manager by then.
    return *EarningHubPlatformManager::GetPlatform<EarningHubPlatformAdJoe>();
  }
};
static const engine::Registered<AnalyticsPlayerIdHandlerAdJoe> playerId;

}  // namespace Zorv::EarningHub::AdJoe

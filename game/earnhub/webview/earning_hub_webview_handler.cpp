/*
 * Loads the hub's page into a web view in the background, so that opening the hub mostly means
 * showing what is there. Initialize sets everything up at once or when the enabling condition
 * turns on. After that, ready parameters, a failed load, an expired cache or a long absence each
 * lead to ForceLoadWebViewPage. Messages from the page go to the message handlers, which ask in
 * turn to close the view or to open an offer. All of it shares one State, whose instance exists
 * only after ConcludeInitialize.
 */
#include "game/earnhub/webview/earning_hub_webview_handler.h"

#include <algorithm>
#include <array>

#include "engine/platform/system_links.h"
#include "engine/text/format.h"
#include "engine/time/time.h"
#include "game/device/web_view/web_view_manager.h"
#include "game/earnhub/log_categories.h"
#include "game/earnhub/webview/earning_hub_settings_webview.h"
#include "game/earnhub/webview/internal_offer.h"
#include "game/earnhub/webview/webview_message_handler.h"
#include "game/earnhub/webview/webview_messages.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/framework/types/assembly_helper.h"
#include "game/localisation/localization_manager.h"
#include "game/save/saved.h"
#include "game/save/serialization/serializer.h"
#include "loc_ids/zorv_earn_hub.h"

namespace Zorv::EarningHub {
namespace {

using Conditions::ConditionManager;
using Handler = EarningHubWebviewHandler;
using Helper::AssemblyHelper::CreateInstancesOf;
using Lifecycle::AppFocusMethodBroadcaster;
using Serialization::Serializer;
using Timing::TimeCallbackHandler;
using Webview::InternalOffer;
using WebView::PageState;
using WebView::WebViewInstance;
using WebView::WebViewManager;
using Webview::WebviewMessageHandler;

constexpr const char* kParameterVuzId = "vuzId";
constexpr const char* kDisplayEvent = "WebViewDisplay";
constexpr const char* kCloseEvent = "WebViewClose";
constexpr const char* kLoseFocusEvent = "WebViewActiveLoseFocus";

constexpr float kFirstLoadDelay = 3;
constexpr float kRetryDelay = 5;
constexpr float kSecondsPerMinute = 60;

// What the page may send the player to.
constexpr std::array kOfferSchemes{"https://", "http://", "market://"};

Save::StaticSaved<Handler, Save::SaveValueBool> savedHasOpenedEarnhubWebview("HasOpenedEarnhubWebview");

struct State {
  bool IsWebviewOpen = false;
  bool IsInitialized = false;
  // Not owned. It is null until Initialize, so the functions that read the address may only run
  // after it.
  EarningHubSettingsWebview* WebviewSettings = nullptr;
  engine::Ref<WebViewInstance> Instance;
  engine::Guid RecacheTimerGuid;
  // Set when the cache runs out under an open page, and used up by OnClosedWebView.
  bool ShouldRecacheOnClose = false;
  // The player id that the last requested page was for. OpenWebview compares it with the present
  // one.
  std::string LastCacheRequestVuzId;
  // Until focus is lost for the first time, the time away comes out negative, and so below both
  // limits in OnFocusRegained.
  engine::DateTime AppFocusLostTime = engine::DateTime::MaxValue();
  // Empty unless the game itself sent the player away.
  std::string AppLostFocusReason;
  std::vector<std::shared_ptr<WebviewMessageHandler>> WebviewMessageHandlers;
  std::vector<std::shared_ptr<InternalOffer>> InternalOffers;
  // Keeps the delayed first load from repeating one that was already asked for.
  bool HasCalledLoadPage = false;
};
constinit engine::Static<State> state;

constexpr Debugging::CategoryLog<EarningHubLogs> kLog(typeid(Handler));

template <class T>
std::string ClassName(const T& object) {
  return engine::SimpleName(typeid(object));
}

Web::RemoteUrlWithParams& RemoteWebviewUrl() { return state->WebviewSettings->RemoteWebviewUrl(); }

// Until the page is there with its own way out, a bar has one: a phone may have no back key.
WebView::WebViewOptions CurrentOptions() {
  WebView::WebViewOptions options = state->WebviewSettings->WebViewOptions();
  // A bar that the settings ask for is left as it is. Otherwise one is lent until the page has
  // loaded, and it stays if the load fails.
  if (options.showToolbar || state->Instance->PageState() == PageState::Loaded) return options;
  options.showToolbar = true;
  options.doneButtonText = Localization::LocalizationManager::GetText(LocIdsZorvEarnHub::EarnHubPageClose);
  return options;
}

// A player without an id gives an empty string, which is compared like any other id.
std::string CurrentVuzId() {
  const Web::QueryParameters parameters = RemoteWebviewUrl().Value()->GetAllParameters();
  const auto vuzId = parameters.find(kParameterVuzId);
  return vuzId == parameters.end() ? "" : vuzId->second;
}

}  // namespace

bool EarningHubWebviewHandler::IsInitialized() { return state->IsInitialized; }
bool EarningHubWebviewHandler::IsWebviewOpen() { return state->IsWebviewOpen; }
bool EarningHubWebviewHandler::HasOpenedEarnhubWebview() { return savedHasOpenedEarnhubWebview->Value(); }

bool EarningHubWebviewHandler::WebviewEnabled() {
  return ConditionManager::IsConditionEnabled(WebviewEnabledConditionId());
}

std::string EarningHubWebviewHandler::WebviewEnabledConditionId() {
  // The settings are there only after Initialize, but the condition may be asked for earlier.
  return state->WebviewSettings ? state->WebviewSettings->WebViewEnabledConditionId() : "";
}

void EarningHubWebviewHandler::Initialize(EarningHubSettingsWebview& settings) {
  if (IsInitialized()) return;
  kLog.Info("Initialize called");
  state->WebviewSettings = &settings;
  // With the condition off, nothing is made yet: IsInitialized stays false, and OpenWebview
  // returns without doing anything.
  if (WebviewEnabled()) return ConcludeInitialize();
  ConditionManager::SubscribeToConditionEnableStateChange(WebviewEnabledConditionId(), &OnSystemEnabledStateChange);
}

// Turning the condition off takes nothing down. The event is raised for each change, and after the
// setup, so its listeners find the hub initialized.
void EarningHubWebviewHandler::OnSystemEnabledStateChange(bool isEnabled) {
  kLog.Info("System Enabled State Change. Enabled State: {0}", isEnabled);
  if (isEnabled && !IsInitialized() && WebviewEnabled()) ConcludeInitialize();
  SystemEnabledStateChange().Raise();
}

void EarningHubWebviewHandler::ConcludeInitialize() {
  kLog.Info("Conclude Initialize called");
  // Comes first, as the loads below go to this instance.
  MakeInstance();
  RemoteWebviewUrl().AllParamsReadyAction() += [] {
    kLog.Info("All remote url params are ready for earnhub webview");
    ForceLoadWebViewPage();
  };
  // Called after the listener is added, so parameters that are ready at once still lead to a load.
  RemoteWebviewUrl().InitializeCachedParameters();
  Lifecycle::LifecycleEventBroadcaster::ApplicationFocusAction() += &OnApplicationFocus;
  MakeMessageHandlers();
  MakeInternalOffers();
  kLog.Info("Initialize complete");
  // Set before the event, so that a listener can open the page straight away.
  state->IsInitialized = true;
  InitializedAction().Raise();
  // If the parameters aren't all ready within three seconds, the page is loaded with what there
  // is. When they become ready later, their listener loads it again.
  TimeCallbackHandler::CallbackAfterRealtime(kFirstLoadDelay, [] {
    if (state->HasCalledLoadPage) return;
    kLog.Info("After delay on concluding initialize, request to load page in background");
    ForceLoadWebViewPage();
  });
}

void EarningHubWebviewHandler::MakeInstance() {
  // An instance that exists under this id is used as it is. Adding the listeners again would make
  // each of its events count twice.
  if (WebViewInstance* existing = WebViewManager::TryGetInstance(WebviewInstanceId)) {
    state->Instance = existing;
    return;
  }
  WebViewInstance& made = WebViewManager::CreateInstance(WebviewInstanceId, state->WebviewSettings->WebViewOptions());
  made.webViewClosedAction += [] {
    kLog.Info("Received webview instance closed action");
    OnClosedWebView();
  };
  made.pageStateChangeAction += &OnPageStateChange;
  made.channelMessageReceivedAction += &OnWebViewChannelMessageReceived;
  state->Instance = made;
}

// The handlers don't touch the web view themselves. They raise a request, and the closing or
// opening is done here.
void EarningHubWebviewHandler::MakeMessageHandlers() {
  state->WebviewMessageHandlers = CreateInstancesOf<WebviewMessageHandler>();
  for (const auto& handler : state->WebviewMessageHandlers) {
    kLog.Info("Created WebviewMessageHandler of type " + ClassName(*handler));
    handler->requestCloseAction += [](const Webview::RequestCloseInfo& request) {
      kLog.Info("Received event from WebviewMessageHandler requesting close webview");
      CloseWebView(request.CloseReason);
    };
    handler->requestOpenExternalOfferAction += [](const Webview::RequestOpenExternalOfferInfo& request) {
      kLog.Info("Received event from WebviewMessageHandler requesting open external offer");
      OpenOffer(request.OfferUrl);
    };
  }
}

void EarningHubWebviewHandler::MakeInternalOffers() {
  state->InternalOffers = CreateInstancesOf<InternalOffer>();
  for (const auto& offer : state->InternalOffers) {
    kLog.Info("Created InternalOffer of type " + ClassName(*offer));
    offer->Initialize();
  }
}

// Tells the page whether the view has navigation buttons, which takes both the bar and the
// buttons: a bar without buttons gives "False". The options are read from the instance, so they
// must be updated before this is called.
std::string EarningHubWebviewHandler::GetWebviewUrl() {
  const WebView::WebViewOptions& options = state->Instance->Options();
  const auto url = RemoteWebviewUrl().Value();
  url->AddRuntimeAddedParam("navButtonsEnabled",
                            options.showToolbar && options.showNavigationButtons ? "True" : "False");
  return url->GetFormattedUrl();
}

void EarningHubWebviewHandler::ForceLoadWebViewPage() {
  state->HasCalledLoadPage = true;
  const std::string url = GetWebviewUrl();
  // Noted at the request and not when the page arrives, so an opening during the load doesn't ask
  // for the same player's page again.
  state->LastCacheRequestVuzId = CurrentVuzId();
  kLog.Info("Will call load on webview with url: " + url);
  state->Instance->Load(url, /*reload=*/true);
}

void EarningHubWebviewHandler::OnPageStateChange(PageState pageState) {
  // This takes the lent bar away once the page has loaded under the player's eyes.
  if (IsWebviewOpen()) state->Instance->UpdateWebViewOptions(CurrentOptions());
  if (pageState == PageState::Loaded) {
    kLog.Info("WebView PageState.Loaded received. Will call to start recache timer");
    // The page's age counts from here, so each load that succeeds begins a new lifespan.
    StartRecacheTimer();
  } else if (pageState == PageState::FailedToLoad && IsWebviewOpen()) {
    kLog.Info(
        "WebView PageState.FailedToLoad received but WebView is already open. Refresh can be handled by the page "
        "itself");
  } else if (pageState == PageState::FailedToLoad) {
    kLog.Info(
        "WebView PageState.FailedToLoad received with WebView not shown. Will try and load again in "
        "{0} seconds",
        kRetryDelay);
    // Each failure arranges the next attempt, so a hidden page is tried again until it loads or
    // the player opens it.
    TimeCallbackHandler::CallbackAfterRealtime(kRetryDelay, &RetryLoad);
  }
}

void EarningHubWebviewHandler::RetryLoad() {
  // The player may have opened the hub during the five seconds, and the page is then left to
  // reload itself.
  if (IsWebviewOpen()) {
    return kLog.Info(
        "Retry load webview again timer complete but webview is now open. Let reload call be made on the page");
  }
  kLog.Info("Retry load webview again timer complete");
  ForceLoadWebViewPage();
}

void EarningHubWebviewHandler::StartRecacheTimer() {
  // At most one timer runs. Without this, the timer of an earlier load would cut the new page's
  // lifespan short.
  if (TimeCallbackHandler::CancelCallback(state->RecacheTimerGuid)) {
    kLog.Info("StartRecacheTimer called and will cancel the previously active recache timer");
  }
  const int minutes = state->WebviewSettings->CacheLifespanMinutes();
  kLog.Info("StartRecacheTimer called. Timer duration {0} minutes", minutes);
  // The default of 30 minutes gives 1800 seconds.
  state->RecacheTimerGuid = TimeCallbackHandler::CallbackAfterRealtime(static_cast<float>(minutes) * kSecondsPerMinute,
                                                                       &OnCacheTimerComplete);
}

void EarningHubWebviewHandler::OnCacheTimerComplete() {
  kLog.Info("WebView page cache timer complete");
  // The load that is under way starts a new timer when it succeeds, or a retry when it fails while
  // hidden.
  if (state->Instance->PageState() == PageState::Loading) {
    return kLog.Info("WebView page is currently loading. Ignore cache timer complete request to cache again");
  }
  // An open page isn't replaced while the player uses it. The reload waits for the closing.
  if (!IsWebviewOpen()) return ForceLoadWebViewPage();
  kLog.Info("WebView is currently open wait until close to cache again");
  state->ShouldRecacheOnClose = true;
}

void EarningHubWebviewHandler::OpenWebview() {
  if (!IsInitialized()) return;
  // Must come before GetWebviewUrl, which reads the options back from the instance.
  state->Instance->UpdateWebViewOptions(CurrentOptions());
  // The page of another player, or of none, is no good.
  const std::string vuzId = CurrentVuzId();
  // The exchange stores the new id and gives back the old one. A page loaded for "" is loaded
  // again once the id is "7", and the next opening with "7" shows it as it is.
  const bool reload = std::exchange(state->LastCacheRequestVuzId, vuzId) != vuzId;
  savedHasOpenedEarnhubWebview->SetValue(true);
  const std::string url = GetWebviewUrl();
  kLog.Info("Opening webview with url: " + url);
  state->Instance->Show(url, reload);
  state->Instance->SendEvent(kDisplayEvent, "");
  // Set before the event, so that listeners who ask whether the hub is open get the new answer.
  state->IsWebviewOpen = true;
  DisplayStateChangeAction().Raise();
}

void EarningHubWebviewHandler::ForceCloseWebView() {
  if (!IsInitialized()) return;
  kLog.Info("Force close webview called");
  CloseWebView("force_close");
}

void EarningHubWebviewHandler::CloseWebView(const std::string& closeReason) {
  kLog.Info("Close webview called. Close reason: " + closeReason);
  // The page is told while it is still showing. The state isn't changed here: that is left to
  // OnClosedWebView, which runs on the instance's own closed event and so also covers a closing
  // that didn't begin here.
  state->Instance->SendEvent(kCloseEvent, Serializer::Serialize(WebviewCloseData{closeReason}));
  state->Instance->Hide();
}

void EarningHubWebviewHandler::OnClosedWebView() {
  state->IsWebviewOpen = false;
  DisplayStateChangeAction().Raise();
  // The exchange clears the flag, so one expired cache leads to one reload and not to one at each
  // closing.
  if (!std::exchange(state->ShouldRecacheOnClose, false)) return;
  kLog.Info("Closed WebView and ShouldRecacheOnClose flag is set. Cache page again");
  ForceLoadWebViewPage();
}

void EarningHubWebviewHandler::OnWebViewChannelMessageReceived(const WebView::WebViewChannelMessage& message) {
  kLog.Info("WebView channel message received Action: " + message.Action + ". Data: " + message.Data);
  bool wasHandled = false;
  // The call stands on the right of |=, which doesn't cut short: each handler gets the message,
  // even after another has handled it.
  for (const auto& handler : state->WebviewMessageHandlers) wasHandled |= handler->TryHandleMessage(message);
  if (wasHandled) return kLog.Info("A WebviewMessageHandler did handle webview message.");
  kLog.Error("No WebviewMessageHandler handled the webview message");
}

void EarningHubWebviewHandler::OpenOffer(const std::string& offerUrl) {
  if (std::ranges::none_of(kOfferSchemes, [&](const char* scheme) { return offerUrl.starts_with(scheme); })) {
    throw engine::Error("The hub's page names an offer that is no web address: " + offerUrl);
  }
  AppFocusMethodBroadcaster::SetAppFocusTriggerInfo("earnhub_offer");
  // Set before the address is opened, because the loss of focus that follows reports it to the
  // page.
  state->AppLostFocusReason = "open_offer";
  engine::Platform::Get<engine::SystemLinks>().OpenAddress(offerUrl);
}

// Added as a listener in ConcludeInitialize, so the instance and the settings exist by now.
void EarningHubWebviewHandler::OnApplicationFocus(bool hasFocus) {
  if (!WebviewEnabled()) return;
  hasFocus ? OnFocusRegained() : OnFocusLost();
}

void EarningHubWebviewHandler::OnFocusLost() {
  if (IsWebviewOpen()) {
    const ActiveWebViewAppLoseFocusData data{state->AppLostFocusReason};
    state->Instance->SendEvent(kLoseFocusEvent, Serializer::Serialize(data));
  }
  // Noted for a hidden page too, as that can also grow too old while the player is away.
  state->AppFocusLostTime = engine::Time::UtcNow();
}

void EarningHubWebviewHandler::OnFocusRegained() {
  // The reason belongs to one absence. Left in place, it would be reported for the next one too.
  state->AppLostFocusReason.clear();
  const EarningHubSettingsWebview& settings = *state->WebviewSettings;
  const double secondsAway = (engine::Time::UtcNow() - state->AppFocusLostTime).TotalSeconds();
  const int recacheTime = settings.RecacheOnAppLostFocusForSeconds();
  // Without all the parameters the address would be incomplete. Their own listener loads the page
  // once they are ready.
  if (secondsAway > recacheTime && RemoteWebviewUrl().AllUrlParamsReady()) {
    kLog.Info(
        "App focus regained after being away for longer than the recache time of {0} seconds. Will "
        "call to cache the webview page again",
        recacheTime);
    // Done even if the page is open. Should the absence also exceed the hiding time, the page is
    // closed below while it loads anew.
    ForceLoadWebViewPage();
  }
  const int hideTime = settings.HideOnAppLostFocusForSeconds();
  if (!IsWebviewOpen() || secondsAway <= hideTime) return;
  kLog.Info(
      "App focus regained whilst earnhub displaying. App had lost focus for longer than {0} seconds "
      "so will close earnhub",
      hideTime);
  CloseWebView("app_focus_timeout");
}

}  // namespace Zorv::EarningHub

/*
 * Wraps one platform web view and keeps the game's picture of it: its page state, whether it is
 * displayed, and its frame. Calls such as Load, Show and Hide go down to the view, and the view's
 * events come back through handlers that the constructor adds. Changes of page state go through
 * UpdatePageState, which tells listeners. Messages and followed links are first handed to the
 * thread-safe callback controller, and then raised as public events. While the page is shown a
 * timer keeps fitting the frame, until Hide cancels it.
 */
#include "game/device/web_view/web_view_instance.h"

#include "engine/input/screen.h"
#include "engine/text/format.h"
#include "engine/text/strings.h"
#include "engine/types/enums.h"
#include "game/device/log_categories.h"
#include "game/device/web_view/web_view_anchor.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/thread_safe_callback_controller.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::WebView {
namespace {

using Timing::TimeCallbackHandler;
using Timing::ThreadSafeCallbackController::CallbackOnThreadSafe;

// An anchor that moves without a resize of the screen is followed after about this long.
constexpr float kFrameRefreshSeconds = 1;

// Carries its styles within itself and refers to no other resource, so it can be drawn without a
// connection.
constexpr const char* kConnectionErrorPage = R"(<!DOCTYPE html>
<html>
<head>
<meta name="viewport" content="width=device-width, initial-scale=1.0, maximum-scale=1.0, user-scalable=no">
<style>
body { font-size: 16pt; font-family: Arial, sans-serif; margin: 0; padding: 0; display: flex;
  justify-content: center; align-items: center; height: 100vh; background-color: #f7f7f7; }
div { text-align: center; width: 100%; padding: 10px; box-sizing: border-box; }
h1 { color: #333; }
p { color: #666; }
@media (min-width: 768px) { body { font-size: 30pt; } }
</style>
</head>
<body>
<div>
<h1>Connection Error</h1>
<p>Sorry, we're unable to load the content.<br>Please check your connection and try again.</p>
</div>
</body>
</html>)";

constexpr Debugging::CategoryLog<WebViewLogs> kLog;

}  // namespace

// The parameter instanceId has been moved from by the time the view is named, hence
// this->instanceId. That member is declared before webView, so it is already filled.
WebViewInstance::WebViewInstance(std::string instanceId, WebViewOptions options, engine::Ref<WebViewAnchor> anchor)
    : instanceId(std::move(instanceId)),
      anchor(std::move(anchor)),
      webView(engine::Platform::Get<engine::WebViews>().Create("WebView_" + this->instanceId)) {
  kLog.Info("InitializeWebViewObjectCalled. InstanceId: " + this->instanceId);
  UpdateWebViewOptions(options);
  // Reads the anchor straight away, so the anchor must exist before an instance is created.
  UpdateWebViewFrame();
  webView->pageFinished += {this, &WebViewInstance::OnPageFinished};
  webView->loadingFailed += {this, &WebViewInstance::OnLoadingError};
  webView->closeRequested += {this, &WebViewInstance::OnShouldClose};
  webView->messageReceived += {this, &WebViewInstance::OnChannelMessage};
  webView->linkFollowed += {this, &WebViewInstance::OnMessage};
  engine::Screen::Resized() += {this, &WebViewInstance::UpdateWebViewFrame};
}

void WebViewInstance::Load(const std::string& url, bool reload) {
  kLog.Info("Load WebView: {0}. Reload: {1}. Url: {2}", instanceId, reload, url);
  // The address is not compared: with reload false, a loaded page stays even if another url is
  // given. From NotLoaded, FailedToLoad and Reset the load goes ahead.
  if (!reload && (pageState == PageState::Loading || pageState == PageState::Loaded)) {
    kLog.Info("Webview state is {0} and Reload is false so won't call load", engine::EnumName(pageState));
    return;
  }
  // Set before the view is told to load, so that a quick result cannot be overwritten by Loading.
  UpdatePageState(PageState::Loading);
  // Where the page itself is sent on to belongs to it. What it links to, once it is there, does not.
  webView->SetOpensLinksOutside(false);
  webView->Load(url);
}

void WebViewInstance::Show(const std::string& url, bool reload) {
  kLog.Info("Show WebView {0} with url {1}", instanceId, url);
  // Set before Load, so listeners to the change of page state already find the instance
  // displaying.
  isDisplaying = true;
  Load(url, reload);
  webView->Show();
  KeepFrameFresh();
}

void WebViewInstance::Hide() {
  kLog.Info("Hide WebView. InstanceId: " + instanceId);
  webView->Hide();
  // KeepFrameFresh arms itself again each time it runs, so without this it would go on while the
  // page is hidden.
  TimeCallbackHandler::CancelCallback(refreshTimerGuid);
  webViewClosedAction.Raise();
  isDisplaying = false;
}

void WebViewInstance::ResetPage() {
  webView->Load("about:blank");
  // In this state Load does not hold back, so the next showing fetches its page even with reload
  // false.
  UpdatePageState(PageState::Reset);
}

void WebViewInstance::UpdateWebViewOptions(const WebViewOptions& value) {
  // The copy is kept for Options(), while the view gets the style and the schemes separately.
  options = value;
  webView->SetStyle(options.Style());
  for (const std::string& scheme : options.urlSchemes) {
    kLog.Info("Adding url scheme: " + scheme);
    webView->AddUrlScheme(scheme);
  }
}

void WebViewInstance::UpdateWebViewFrame() {
  kLog.Info("Update WebViewFrame. InstanceId: " + instanceId);
  webView->SetFrame(anchor->Area());
}

// Called by Show, and then by its own timer, which makes a chain of one call per interval.
void WebViewInstance::KeepFrameFresh() {
  UpdateWebViewFrame();
  // Drops a timer that is still pending, so showing a page twice in a row does not leave two
  // chains running.
  TimeCallbackHandler::CancelCallback(refreshTimerGuid);
  refreshTimerGuid =
      TimeCallbackHandler::CallbackAfterTime(kFrameRefreshSeconds, {this, &WebViewInstance::KeepFrameFresh});
}

void WebViewInstance::SendEvent(const std::string& eventName, const std::string& payload) {
  kLog.Info("Webview Instance: " + instanceId + ", Send Event: " + eventName + ", Payload: " + payload);
  // The answer comes later, so the event's name is copied for the log. The result code is text,
  // and "0" stands for success.
  const auto onAnswer = [this, eventName](const engine::WebView::ScriptResult& result) {
    if (result.code == "0") return kLog.Info("Event successfully sent");
    kLog.Error("WebView " + instanceId + " failed to process event " + eventName + ". Error: " + result.data);
  };
  // The payload goes in as it stands, to be read as JavaScript. An empty one gives
  // postNativeEvent('Shown', ); and JavaScript allows that trailing comma in a call.
  webView->RunScript("postNativeEvent('" + eventName + "', " + payload + ");", {this, onAnswer});
}

bool WebViewInstance::IsOnFirstPage() const {
  const std::string& address = webView->Address();
  // An address with ?page=home counts as the first page, and so does one without page= at all;
  // ?page=shelf does not.
  return engine::Contains(address, "page=home") || !engine::Contains(address, "page=");
}

// The status isn't looked at: a page that says "not found" is the server's own.
void WebViewInstance::OnPageFinished(const engine::WebView::Finished& page) {
  // Ends what Load began: from here on, links lead out of the view until the next load.
  webView->SetOpensLinksOutside(true);
  kLog.Info("Page Finished Loading: {0}, Status Code: {1}", page.address, page.status);
  UpdatePageState(PageState::Loaded);
}

void WebViewInstance::OnLoadingError(const engine::WebView::Failed& failure) {
  kLog.Error("Failed to load WebView page. Code: {0}. ErrorMessage: {1}", failure.code, failure.message);
  webView->LoadDocument(kConnectionErrorPage);
  // Load does not hold back in this state, so showing the instance again replaces the error page
  // with a new attempt.
  UpdatePageState(PageState::FailedToLoad);
}

void WebViewInstance::OnShouldClose() {
  kLog.Info("Detected WebView ShouldClose. InstanceId: " + instanceId);
  // A close that the view asks for takes the same path as one from the game, so the timer is
  // cancelled and the closed event is raised here too.
  Hide();
}

void WebViewInstance::OnChannelMessage(const engine::WebMessage& message) {
  // The message is captured by copy, because the callback may run after the reference has ended.
  CallbackOnThreadSafe({this, [this, message] {
                          kLog.Info("Message received from WebView {0}. Message id {1}. Action {2}. Data {3}",
                                    instanceId, message.id, message.action, message.data);
                          channelMessageReceivedAction.Raise(
                              {message.id, message.timestamp, message.action, message.data});
                        }});
}

void WebViewInstance::OnMessage(const std::string& link) {
  CallbackOnThreadSafe({this, [this, link] {
                          kLog.Info("Message received from WebView {0}: {1}", instanceId, link);
                          messageReceivedAction.Raise({link});
                        }});
}

void WebViewInstance::UpdatePageState(WebView::PageState newState) {
  // A reload during Loading therefore raises no second Loading.
  if (newState == pageState) return;
  // Stored before the event, so a listener that asks PageState() gets the new value.
  pageState = newState;
  kLog.Info("Page state changed to {0} on webview instance {1}", engine::EnumName(newState), instanceId);
  pageStateChangeAction.Raise(newState);
}

}  // namespace Zorv::WebView

// The hub as a web page, which lies over the game and is loaded before anybody asks for it.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "game/device/web_view/web_view_instance.h"

namespace Zorv::EarningHub {

class EarningHubSettingsWebview;

class EarningHubWebviewHandler {
 public:
  static constexpr const char* WebviewInstanceId = "earnhub_webview";

  // Concludes as soon as the page is switched on. The settings must last for the run.
  static void Initialize(EarningHubSettingsWebview& settings);
  static bool IsInitialized();
  static inline engine::StaticEvent<> InitializedAction;

  static bool WebviewEnabled();
  static std::string WebviewEnabledConditionId();
  static inline engine::StaticEvent<> SystemEnabledStateChange;

  static void OpenWebview();
  static bool IsWebviewOpen();
  // Ever, on this account.
  static bool HasOpenedEarnhubWebview();
  // Tells the page why.
  static void CloseWebView(const std::string& closeReason);
  static void ForceCloseWebView();
  // After each opening and closing.
  static inline engine::StaticEvent<> DisplayStateChangeAction;

  static void ForceLoadWebViewPage();
  static std::string GetWebviewUrl();

 private:
  static void OnSystemEnabledStateChange(bool isEnabled);
  static void ConcludeInitialize();
  static void MakeInstance();
  static void MakeMessageHandlers();
  static void MakeInternalOffers();

  static void OnPageStateChange(WebView::PageState pageState);
  static void RetryLoad();
  static void StartRecacheTimer();
  static void OnCacheTimerComplete();
  static void OnClosedWebView();

  static void OnWebViewChannelMessageReceived(const WebView::WebViewChannelMessage& message);
  static void OpenOffer(const std::string& offerUrl);

  static void OnApplicationFocus(bool hasFocus);
  static void OnFocusLost();
  static void OnFocusRegained();
};

}  // namespace Zorv::EarningHub

// The hub as a web page: where it lies, and how long it is good for.
#pragma once

#include <string>

#include "game/data/remote_config/remote_url_with_params.h"
#include "game/device/web_view/web_view_options.h"
#include "game/framework/conditions/dropdown_condition_id.h"
#include "game/ui/screens/ui_popup.h"

namespace Zorv::EarningHub {

// Offers of the page that the game itself carries out.
struct InternalOfferSettings {
  // The default has no address, unlike that of the hub's own page, so this offer depends on what
  // the remote config serves.
  Web::RemoteUrlWithParams remoteUrlOfferVuzSignInClaim{"earnhub_offer_url_vuz_sign_in", Web::UrlWithParams(),
                                                        "earnhub_offer_url_vuz_sign_in_debug"};
  engine::Ref<Zorv::UI::UiPopup> vuzSignInCompletePopup;
  Web::RemoteUrlWithParams remoteUrlOfferVuzSignUpClaim{"earnhub_offer_url_vuz_sign_up", Web::UrlWithParams(),
                                                        "earnhub_offer_url_vuz_sign_up_debug"};

  static void Describe(engine::TypeOf<InternalOfferSettings>& type);
};

// Read by the webview handler, which keeps a pointer to the settings it was initialized with. They
// have to outlive it.
class EarningHubSettingsWebview {
 public:
  const std::string& WebViewEnabledConditionId() const { return webViewEnabledConditionId.Value(); }
  // Not const, because the handler adds a listener to the address, starts its parameters and adds
  // one of its own.
  Web::RemoteUrlWithParams& RemoteWebviewUrl() { return webViewUrl; }
  // The remote ones, or else a page without any bar.
  WebView::WebViewOptions WebViewOptions() const;
  int HideOnAppLostFocusForSeconds() const { return hideOnAppLostFocusForSeconds; }
  int RecacheOnAppLostFocusForSeconds() const { return recacheOnAppLostFocusForSeconds; }
  int CacheLifespanMinutes() const { return cacheLifespanMinutes; }
  const EarningHub::InternalOfferSettings& InternalOfferSettings() const { return internalOfferSettings; }

  static void Describe(engine::TypeOf<EarningHubSettingsWebview>& type);

 private:
  Conditions::DropdownConditionId webViewEnabledConditionId;
  Web::RemoteUrlWithParams webViewUrl{"earnhub_webview_url", Web::UrlWithParams("https://pages.mine.example/hub"),
                                      "earnhub_webview_url_debug"};
  bool overrideDefaultWebviewOptions = false;
  // The default is the same as the fallback in WebViewOptions(), so the flag alone, without a
  // remote value, changes nothing.
  RemoteConfig::RemoteJson<WebView::WebViewOptions> overrideWebViewOptions{
      "earnhub_webview_options", WebView::WebViewOptions(false, false), "earnhub_webview_options_debug"};
  // The time away has to be longer than this: after exactly 120 seconds the page stays open, after
  // 121 it closes.
  int hideOnAppLostFocusForSeconds = 120;
  // Equal to the time above by default, so an open page that was left for 121 seconds is both
  // loaded again and closed.
  int recacheOnAppLostFocusForSeconds = 120;
  // In minutes, unlike the two above. It is counted from the moment the page has loaded.
  int cacheLifespanMinutes = 30;
  EarningHub::InternalOfferSettings internalOfferSettings;
};

}  // namespace Zorv::EarningHub

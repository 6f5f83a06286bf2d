/*
 * Chooses how the hub's web view looks and ties the settings of the page and of its internal
 * offers to the names they are described by. Those names have to match the data that the settings
 * are filled from.
 */
#include "game/earnhub/webview/earning_hub_settings_webview.h"

#include "engine/types/describe.h"

namespace Zorv::EarningHub {

// With the flag off, the remote options have no effect, whatever they say. Both ways give a copy,
// so the caller may change it, as the webview handler does when it adds a bar.
WebView::WebViewOptions EarningHubSettingsWebview::WebViewOptions() const {
  return overrideDefaultWebviewOptions ? *overrideWebViewOptions.Value() : WebView::WebViewOptions(false, false);
}

void InternalOfferSettings::Describe(engine::TypeOf<InternalOfferSettings>& type) {
  type.Field("remoteUrlOfferVuzSignInClaim", &InternalOfferSettings::remoteUrlOfferVuzSignInClaim)
      .Field("vuzSignInCompletePopup", &InternalOfferSettings::vuzSignInCompletePopup)
      .Field("remoteUrlOfferVuzSignUpClaim", &InternalOfferSettings::remoteUrlOfferVuzSignUpClaim);
}

void EarningHubSettingsWebview::Describe(engine::TypeOf<EarningHubSettingsWebview>& type) {
  type.Field("webViewEnabledConditionId", &EarningHubSettingsWebview::webViewEnabledConditionId)
      .Field("webViewUrl", &EarningHubSettingsWebview::webViewUrl)
      .Field("overrideDefaultWebviewOptions", &EarningHubSettingsWebview::overrideDefaultWebviewOptions)
      .Field("overrideWebViewOptions", &EarningHubSettingsWebview::overrideWebViewOptions)
      .Field("hideOnAppLostFocusForSeconds", &EarningHubSettingsWebview::hideOnAppLostFocusForSeconds)
      .Field("recacheOnAppLostFocusForSeconds", &EarningHubSettingsWebview::recacheOnAppLostFocusForSeconds)
      .Field("cacheLifespanMinutes", &EarningHubSettingsWebview::cacheLifespanMinutes)
      .Field("internalOfferSettings", &EarningHubSettingsWebview::internalOfferSettings);
}

}  // namespace Zorv::EarningHub

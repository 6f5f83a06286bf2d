// What the hub's settings hold for the AdJoe offerwall.
#pragma once

#include "game/device/web_view/web_view_options.h"
#include "game/earnhub/platforms/earning_hub_platform.h"

namespace Zorv::EarningHub::AdJoe {

struct EarningHubPlatformSettingsAdJoe : EarningHubPlatformSettings {
  bool HasIcon() const { return platformGraphic != nullptr; }

  // The key comes from remote configuration alone: without it the offerwall waits.
  RemoteConfig::RemoteString remoteAdJoeSdkKey{"adjoe_sdk_key", "", "adjoe_sdk_key_debug"};
  // On iOS the catalogue is a web page, in a web view or in the browser.
  bool useWebViewIos = false;
  RemoteConfig::RemoteString remoteIosPlaytimeWebBaseUrl{"adjoe_ios_playtime_base_url", "",
                                                         "adjoe_ios_playtime_base_url_debug"};
  WebView::WebViewOptions iosPlaytimeWebViewOptions;

  static void Describe(engine::TypeOf<EarningHubPlatformSettingsAdJoe>& type);
};

}  // namespace Zorv::EarningHub::AdJoe

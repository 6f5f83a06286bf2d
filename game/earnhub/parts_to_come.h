// TODO(earnhub): what the hub's core calls of its other folders. Each block gives way to an include of the real header,
// and this file goes when the last has gone.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/data/remote_config/remote_json.h"

// webview/earning_hub_webview_handler.h
namespace Zorv::EarningHub {
struct EarningHubSettingsWebview {
  static void Describe(engine::TypeOf<EarningHubSettingsWebview>&) {}
};
struct EarningHubWebviewHandler {
  static bool WebviewEnabled() { return false; }
  static bool IsWebviewOpen() { return false; }
  static bool HasOpenedEarnhubWebview() { return false; }
  static void OpenWebview() {}
  static void ForceCloseWebView() {}
  static void Initialize(EarningHubSettingsWebview&) {}
  static inline engine::StaticEvent<> DisplayStateChangeAction;
};
}  // namespace Zorv::EarningHub

// button/notification_check.h and its NotificationCheckSeenHub
namespace Zorv::EarningHub::Notifications {
class NotificationCheck : public engine::Component {
 public:
  virtual bool OnRefresh() = 0;
};
struct NotificationCheckSeenHub {
  static bool HasSeenHub() { return false; }
};
}  // namespace Zorv::EarningHub::Notifications

// special/special_offer_data.h
namespace Zorv::EarningHub {
struct SpecialOfferData {
  int satoshiReward = 500;
  static void Describe(engine::TypeOf<SpecialOfferData>&) {}
};
using SpecialOfferDataRemote = RemoteConfig::RemoteJson<SpecialOfferData>;
}  // namespace Zorv::EarningHub

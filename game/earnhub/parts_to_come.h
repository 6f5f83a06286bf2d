// TODO(earnhub): what the hub's core calls of its other folders. Each block gives way to an include of the real header,
// and this file goes when the last has gone.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/data/remote_config/remote_json.h"
#include "game/earnhub/chosen_class.h"
#include "game/earnhub/i_earn_hub_initializer.h"
#include "game/earnhub/section_type.h"

// offers/earn_hub_offer_data.h
namespace Zorv::EarningHub {
class EarningHubPlatform;
namespace V3 {
struct DropdownOfferwallPlatforms {
  const EarningHubPlatform* GetPlatformType() const { return nullptr; }
};
struct EarnHubV3Settings {
  bool enabled = false;
  bool forceVuzLogin = false;
  static void Describe(engine::TypeOf<EarnHubV3Settings>&) {}
};
struct EarnHubOfferwallData {
  bool Enabled() const { return false; }
  DropdownOfferwallPlatforms targetOfferwall;
  static void Describe(engine::TypeOf<EarnHubOfferwallData>&) {}
};
using RemoteEarnHubV3Settings = RemoteConfig::RemoteJson<EarnHubV3Settings>;
using RemoteV3OfferWallData = RemoteConfig::RemoteJson<EarnHubOfferwallData>;
}  // namespace V3
}  // namespace Zorv::EarningHub

// offers/earn_hub_v3_manager.h
namespace Zorv::EarningHub::V3 {
struct EarnHubV3Manager {
  static inline engine::StaticEvent<> AnyOfferClaimed;
};
}  // namespace Zorv::EarningHub::V3

// offers/receipt_info_cache.h
namespace Zorv::EarningHub::V3 {
struct ReceiptInfoCache {
  static bool HasCache() { return false; }
  static bool HasClaimedOffer(const std::string&) { return false; }
  static inline engine::StaticEvent<> CacheLoaded;
};
}  // namespace Zorv::EarningHub::V3

// offers/earn_hub_v3_theme_handler.h
namespace Zorv::EarningHub::UI {
class EarnHubDisplay;
class EarnHubV3ThemeHandler : public engine::Component {
 public:
  EarnHubDisplay* CurrentThemeDisplay() const { return nullptr; }
  static void Describe(engine::TypeOf<EarnHubV3ThemeHandler>& type) { type.Base<engine::Component>(); }
};
}  // namespace Zorv::EarningHub::UI

// offers/earn_hub_tween_animator.h
namespace Zorv::EarningHub::UI {
class EarnHubTweenAnimator : public engine::Component {
 public:
  void PlayInTween() { InTweenCompletedAction.Raise(); }
  void PlayOutTween() { OutTweenCompletedAction.Raise(); }
  engine::Event<> InTweenCompletedAction;
  engine::Event<> OutTweenCompletedAction;
  static void Describe(engine::TypeOf<EarnHubTweenAnimator>& type) { type.Base<engine::Component>(); }
};
}  // namespace Zorv::EarningHub::UI

// remote/remote_earnings_hub.h
namespace Zorv::EarningHub::Remote {
struct RemoteEarningsHub {
  static bool IsDebug() { return false; }
  static bool EarningsHubEnabled() { return false; }
  static bool UseAllowedCountries() { return true; }
  static void SubToEnabledStateChange(const engine::Action<>&) {}
  static bool IsPlatformEnabledDebug(const std::string&) { return false; }
  static bool IsGameEnabled(const std::string&) { return false; }
  static bool IsSectionEnabled(EarningHubSectionType) { return true; }
};
}  // namespace Zorv::EarningHub::Remote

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

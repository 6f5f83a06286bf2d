// Reports the clicks on banners and what banners earn, as the mediation service tells them.
#include "engine/loop/hooks.h"
#include "engine/platform/ad_mediation.h"
#include "game/adverts/advert_events.h"
#include "game/analytics/analytics_manager.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"

namespace AnalyticsListenerAppLovinBanner {
namespace {

using namespace Zorv::Analytics;
using namespace Zorv::Lifecycle;

// The click is first noted as the trigger for a change of app focus, and then reported with its
// unit and network.
void OnBannerClicked(const std::string& adUnitId, const engine::MaxAdInfo& info) {
  AppFocusMethodBroadcaster::SetAppFocusTriggerInfo("banner_click");
  AnalyticsManager::SendAnalyticEvent(AnalyticsEventBannerClicked(adUnitId, info.networkName));
}

// The revenue goes out just as the service gives it, so a -1 would arrive as -1.
void OnBannerRevenuePaid(const std::string& adUnitId, const engine::MaxAdInfo& info) {
  AnalyticsManager::SendAnalyticEvent(AnalyticsEventBannerRevenue(adUnitId, info.revenue, info.networkName));
}

// Meant to run once: nothing here takes the handlers off again, and a second run would add them
// twice.
void Listen() {
  engine::AdEvents& banner = engine::Platform::Get<engine::AdMediation>().banner;
  banner.OnAdClickedEvent += &OnBannerClicked;
  banner.OnAdRevenuePaidEvent += &OnBannerRevenuePaid;
}

// At start-up this only queues Listen, so the mediation service is first asked for once a valid
// scene has loaded.
const engine::StartupHook hook([] { SceneLoader::LoadedFirstValidSceneAction() += &Listen; });

}  // namespace
}  // namespace AnalyticsListenerAppLovinBanner

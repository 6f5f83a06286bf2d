// The user property that tells who has watched a rewarded advert.
#include "engine/loop/hooks.h"
#include "game/adverts/advert_manager.h"
#include "game/analytics/analytics_manager.h"
#include "game/framework/lifecycle/scene_loader.h"

namespace Zorv::Analytics {
namespace {

constexpr const char* AdViewerKey = "is_ad_viewer";

void OnAdDisplayEnd(const Adverts::AdInstanceInfo& advert) {
  if (advert.AdType != Adverts::AdType::VideoReward) return;
  AnalyticsManager::SetUserProperties({{.Key = AdViewerKey, .Value = true, .OnlySetOnce = true}});
}

const engine::StartupHook hook([] {
  Lifecycle::SceneLoader::LoadedFirstValidSceneAction() +=
      [] { Adverts::AdvertManager::AdDisplayEndAction() += &OnAdDisplayEnd; };
});

}  // namespace
}  // namespace Zorv::Analytics

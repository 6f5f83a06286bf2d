#include "game/adverts/advert_manager.h"

#include <optional>
#include <utility>

#include "engine/loop/hooks.h"
#include "engine/platform/ad_mediation.h"
#include "engine/types/enums.h"
#include "game/device/privacy/privacy_manager.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Adverts {
namespace {

using Privacy::PrivacyManager;

constexpr char kRewardedUnit[] = "rewarded";
constexpr float kRetrySeconds = 15;

struct Display {
  engine::Action<> adFullyWatched;
  engine::Action<> userCancelled;
  engine::Action<std::string> completionError;
  bool isRewarded = false;
};

struct State {
  bool isInitialized = false;
  std::optional<Display> display;
};
constinit engine::Static<State> state;

engine::AdMediation& Mediation() { return engine::Platform::Get<engine::AdMediation>(); }

void Request() { Mediation().Load(kRewardedUnit, engine::AdFormat::Rewarded); }

Display EndDisplay() {
  Display ended = std::exchange(state->display, std::nullopt).value_or(Display());
  Request();
  AdvertManager::AdvertCacheStateChangedAction().RaiseGuarded();
  return ended;
}

void OnHidden() {
  const Display ended = EndDisplay();
  if (const auto& outcome = ended.isRewarded ? ended.adFullyWatched : ended.userCancelled) outcome();
  if (ended.isRewarded) AdvertManager::AdDisplayEndAction().Raise({.AdType = AdType::VideoReward});
}

void OnShowFailed(const std::string& /*unit*/, const engine::AdError& error) {
  if (const Display ended = EndDisplay(); ended.completionError) ended.completionError(error.message);
}

void OnRevenuePaid(const engine::AdInfo& advert) {
  AdvertManager::AdImpressionAction().Raise({.adPlatform = "ovaro",
                                             .adSource = advert.network,
                                             .adUnitName = advert.unit,
                                             .adFormat = engine::EnumName(advert.format),
                                             .revenue = advert.revenue,
                                             .currency = "USD",
                                             .adUnitId = advert.unit});
}

void StartOnceAllowed() {
  PrivacyManager::PrivacyRequestsCompleteAction().Resubscribe(&StartOnceAllowed);
  if (!PrivacyManager::HasCompletedAllPrivacyRequests() || std::exchange(state->isInitialized, true)) return;
  Mediation().loaded += [] { AdvertManager::AdvertCacheStateChangedAction().RaiseGuarded(); };
  Mediation().loadFailed += [] { Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kRetrySeconds, &Request); };
  Mediation().rewarded += [] {
    if (state->display) state->display->isRewarded = true;
  };
  Mediation().revenuePaid += &OnRevenuePaid;
  Mediation().hidden += &OnHidden;
  Mediation().showFailed += &OnShowFailed;
  Request();
}

void Initialize() { Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &StartOnceAllowed; }
const engine::StartupHook hook(&Initialize);

}  // namespace

bool AdvertManager::IsAdLoaded(AdType adType) {
  return adType == AdType::VideoReward && state->isInitialized && Mediation().IsReady(kRewardedUnit);
}

void AdvertManager::DisplayAd(AdType adType, std::string_view /*placementDescription*/, engine::Action<> adFullyWatched,
                              engine::Action<> userCancelled, engine::Action<std::string> completionError) {
  if (!IsAdLoaded(adType)) {
    if (completionError) completionError("No ad cached: " + engine::EnumName(adType));
    return;
  }
  state->display = {std::move(adFullyWatched), std::move(userCancelled), std::move(completionError)};
  Lifecycle::AppFocusMethodBroadcaster::SetAppFocusTriggerInfo("watch_ad");
  Mediation().Show(kRewardedUnit);
}

}  // namespace Zorv::Adverts

/*
 * Takes events and user properties from the game and passes them to every analytics platform once
 * all of them are ready. An event goes through sampling, then either into a batch or on to
 * ProcessSendEvent, and a batch that is due comes back in at ProcessSendEvent. The platforms are
 * made when the first valid scene has loaded, and each reports back when it is ready. Until the
 * last one has, work waits in the shared state's initializedAction, which is then run once.
 */
#include "game/analytics/analytics_manager.h"

#include <algorithm>
#include <utility>

#include "engine/loop/hooks.h"
#include "engine/math/scalar.h"
#include "game/analytics/analytics_platform.h"
#include "game/analytics/analytics_settings.h"
#include "game/analytics/batching/batch_manager.h"
#include "game/analytics/log_categories.h"
#include "game/analytics/sampling/sampled_events_manager.h"
#include "game/analytics/stats/player_stat_time_played.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/types/assembly_helper.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::Analytics {
namespace {

// Once for an installation.
Save::StaticSaved<AnalyticsManager, Save::SaveValueListString> SavedOneTimerUserPropertiesSet(
    "OneTimeUserPropertiesSet", CloudSave::ExcludeSaveValueFromCloudAttribute());

// Shared by all the static methods. hasMadePlatforms is needed because before the platforms exist
// the counts are 0 of 0, which would pass for all being ready. An empty cachedUserId means that no
// id is known.
struct State {
  std::vector<std::shared_ptr<IAnalyticsPlatform>> analyticsPlatforms;
  bool hasMadePlatforms = false;
  std::size_t totalPlatformsInitialized = 0;
  bool isInitialized = false;
  std::string cachedUserId;
  std::shared_ptr<AnalyticsSettings> cachedAnalyticsSettings;
  engine::Event<> initializedAction;
};
constinit engine::Static<State> state;

constexpr Debugging::CategoryLog<Debugging::AnalyticsLogs> kLog(typeid(AnalyticsManager));

void OnPlatformInitialized(const std::string& name) {
  kLog.Info("Analytics platform initialize complete: " + name);
  ++state->totalPlatformsInitialized;
  // Two platforms need two reports: after the first, 1 >= 2 fails. The check of isInitialized
  // keeps a surplus report from running all this again.
  if (!AnalyticsManager::AllPlatformsAreInitialized() || state->isInitialized) return;

  // Set before anything is raised, so that the GetUserId below, and whatever the handlers send,
  // runs at once and doesn't join the queue.
  state->isInitialized = true;
  kLog.Info("All analytics platforms initialized");
  AnalyticsManager::AllPlatformsInitializedAction().RaiseGuarded();
  AnalyticsManager::GetUserId();
  // The queue is emptied before it runs, so each waiting action runs once and what it captured is
  // released afterwards.
  std::exchange(state->initializedAction, {}).RaiseGuarded();
}

void InitializePlatforms() {
  // The list and the flag must be complete before the loop, as a platform may call back from
  // within Initialize and the count is compared with the size of the list.
  state->analyticsPlatforms = Helper::AssemblyHelper::CreateInstancesOf<IAnalyticsPlatform>();
  state->hasMadePlatforms = true;
  // Without a platform no report ever comes, so isInitialized stays false and what waits goes on
  // waiting.
  if (state->analyticsPlatforms.empty()) engine::Log::Error("No implementations of IAnalyticsPlatform found");

  kLog.Info("Begin initialize platforms. Total platforms: " + std::to_string(state->analyticsPlatforms.size()));
  for (const auto& made : state->analyticsPlatforms) {
    IAnalyticsPlatform& platform = *made;
    const std::string name = engine::SimpleName(typeid(platform));
    kLog.Info("Start initialize platform: " + name);
    // The name is copied into the callback, which may run long after this pass of the loop.
    platform.Initialize([name] { OnPlatformInitialized(name); });
  }
}

void Initialize() {
  Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &InitializePlatforms;
  // Batched events return here, past SendAnalyticEvent, so they are neither sampled nor batched a
  // second time.
  BatchManager::RequestSendBatchedEventAction() += &AnalyticsManager::ProcessSendEvent;
}
const engine::StartupHook hook(&Initialize);

// Runs when the event leaves, so the play time is that of the sending and not of the call that
// reported it.
void Dispatch(const std::shared_ptr<AnalyticsEvent>& event) {
  event->AddAdditionalParameters({{"batch_quantity", event->BatchQuantity()}});
  if (!event->ExcludeTotalPlaytimeParam()) {
    // Rounds to whole seconds, with halves going to the even neighbour: 4.5 becomes 4 and 5.5
    // becomes 6.
    const double seconds = engine::RoundHalfEven(PlayerStats::PlayerStatTimePlayed::TotalSecondsPlayed());
    event->AddAdditionalParameters({{"playtime_cuml", seconds}});
  }
  // Comes after both parameters are added, so handlers see them, and before the second look at
  // ExcludeFromSending, which lets a handler stop the event.
  AnalyticsManager::PreSendAnalyticsEventAction().RaiseGuarded(*event);
  if (event->ExcludeFromSending()) return;
  for (const auto& platform : state->analyticsPlatforms) platform->SendEvent(event);
}

// A property that is set only once counts as set from here on.
bool Take(const UserProperty& property) {
  if (!property.OnlySetOnce) return true;
  std::vector<std::string>& oneTimeUserPropertiesSet = SavedOneTimerUserPropertiesSet->Value();
  if (std::ranges::count(oneTimeUserPropertiesSet, property.Key) > 0) return false;
  oneTimeUserPropertiesSet.push_back(property.Key);
  return true;
}

// The one-time keys are marked here, after the wait for the platforms. A run that ends earlier
// leaves them unmarked, and the next run can still set them.
void DispatchProperties(const std::vector<UserProperty>& properties) {
  std::vector<UserProperty> taken;
  for (const UserProperty& property : properties) {
    if (Take(property)) taken.push_back(property);
  }
  if (taken.empty()) return;

  for (const auto& platform : state->analyticsPlatforms) platform->SetUserProperties(taken);
  // Looks at the taken properties, so a one-time property that was set before raises nothing.
  if (std::ranges::any_of(taken, &UserProperty::CouldImmediatelyChangeUserSegment)) {
    AnalyticsManager::UserPropertiesSetThatCouldImmediatelyChangeUserSegmentAction().Raise();
  }
}

}  // namespace

void AnalyticsManager::SendAnalyticEvent(std::shared_ptr<AnalyticsEvent> event) {
  // Sampling comes first, so that a dropped event never gets into a batch and isn't counted in its
  // quantity.
  SampledEvents::SampledEventsManager::UpdateEventWithSampling(*event);
  if (event->ExcludeFromSending()) return;
  if (BatchManager::ShouldEventBeBatched(*event)) return BatchManager::BatchEvent(std::move(event));
  ProcessSendEvent(event);
}

void AnalyticsManager::SendAnalyticEvent(std::string eventName, EventParameters parameters) {
  SendAnalyticEvent(AnalyticsEventCustom(std::move(eventName), std::move(parameters)));
}

void AnalyticsManager::ProcessSendEvent(const std::shared_ptr<AnalyticsEvent>& event) {
  // The captured pointer keeps the event alive while it waits.
  EnsureInitialized([event] { Dispatch(event); });
}

void AnalyticsManager::SetUserProperties(std::vector<UserProperty> properties) {
  EnsureInitialized([properties = std::move(properties)] { DispatchProperties(properties); });
}

// The id is cached before the caller and then RetrievedUserIdAction hear of it, so both can
// already read it from TryGetCachedUserId. An empty answer leaves the cache as good as unset, and
// the next call asks the platform again.
void AnalyticsManager::GetUserId(engine::Action<std::string> onComplete) {
  const auto complete = [onComplete = std::move(onComplete)](const std::string& id) {
    state->cachedUserId = id;
    onComplete(id);
    RetrievedUserIdAction().Raise(id);
  };
  EnsureInitialized([complete] {
    // Looked up after the wait, so a call that was queued can use an id that arrived in the
    // meantime.
    if (const auto cached = TryGetCachedUserId()) return complete(*cached);
    engine::First(state->analyticsPlatforms)->GetUserId(complete);
  });
}

std::optional<std::string> AnalyticsManager::TryGetCachedUserId() {
  return state->cachedUserId.empty() ? std::nullopt : std::optional(state->cachedUserId);
}

bool AnalyticsManager::IsInitialized() { return state->isInitialized; }

bool AnalyticsManager::AllPlatformsAreInitialized() {
  return state->hasMadePlatforms && state->totalPlatformsInitialized >= state->analyticsPlatforms.size();
}

void AnalyticsManager::EnsureInitialized(const engine::Action<>& action) {
  if (IsInitialized()) return action();
  state->initializedAction += action;
}

// Loaded on first use and kept. If loading fails nothing is kept, so the next call tries again
// before it throws.
AnalyticsSettings& AnalyticsManager::AnalyticsSettings() {
  auto& settings = state->cachedAnalyticsSettings;
  if (!settings) settings = Lifecycle::ZorvResourcesHelper::LoadObject<Analytics::AnalyticsSettings>();
  if (!settings) throw engine::Error("Zorv/AnalyticsSettings is missing.");
  return *settings;
}

}  // namespace Zorv::Analytics

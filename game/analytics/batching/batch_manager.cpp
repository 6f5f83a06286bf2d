/*
 * Holds analytics events for a while so that matching ones leave as a single report. BatchEvent
 * merges a newcomer into a held event of its class, or stores it through Hold, which may start a
 * timer. A held event leaves when that timer ends, through OnBatchInfoRequestSend, or when the
 * application loses the focus, through RequestSendAllEventsAndCleanUp. Both raise
 * RequestSendBatchedEventAction and leave the sending to its listeners. The flush on lost focus is
 * armed only once the first valid scene has loaded.
 */
#include "game/analytics/batching/batch_manager.h"

#include <algorithm>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/text/format.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/analytics_settings.h"
#include "game/analytics/log_categories.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Analytics {
namespace {

using Timing::TimeCallbackHandler;

struct BatchElementSendInfo {
  std::shared_ptr<AnalyticsEvent> event;
  engine::Guid timeCallbackGuid;  // Empty for one that waits for the end of the session.
};

// The held events of one class, oldest first.
struct Batch {
  const std::type_info* eventClass;
  std::vector<BatchElementSendInfo> elements;
};

struct State {
  std::vector<Batch> batchedEvents;
  // Keyed by address, which is enough for a cache: a class seen at two addresses would merely be
  // named twice.
  std::unordered_map<const std::type_info*, std::string> classNames;
};
constinit engine::Static<State> state;

constexpr Debugging::CategoryLog<Debugging::AnalyticsLogs> kLog(typeid(BatchManager));

// Kept, since every coin that is earned asks for it.
const std::string& NameOf(const std::type_info& eventClass) {
  std::string& name = state->classNames[&eventClass];
  if (name.empty()) name = engine::SimpleName(eventClass);
  return name;
}

// The pointer goes into the vector, so it must not be kept once another batch is added or the list
// is taken out.
Batch* FindBatch(const AnalyticsEvent& event) {
  const auto found = std::ranges::find_if(state->batchedEvents,
                                          [&](const Batch& batch) { return *batch.eventClass == typeid(event); });
  return found == state->batchedEvents.end() ? nullptr : &*found;
}

void OnBatchInfoRequestSend(const std::shared_ptr<AnalyticsEvent>& event) {
  // Removed before the raise, so that a matching event reported by a listener starts a new hold
  // instead of merging into one that is already leaving. The batch itself stays in the list, even
  // when empty.
  std::erase_if(FindBatch(*event)->elements, [&](const BatchElementSendInfo& held) { return held.event == event; });
  kLog.Info("Batch timer complete. Sending analytics event: " + event->EventName());
  BatchManager::RequestSendBatchedEventAction().Raise(event);
}

BatchElementSendInfo Hold(const std::shared_ptr<AnalyticsEvent>& event) {
  const BatchElementInfo* entry = BatchManager::GetBatchElementInfo(*event);
  // An event can ask for batching itself and have no entry. It then gets the defaults:
  // SendEveryXSeconds with 60 seconds.
  const BatchElementInfo info = entry ? *entry : BatchElementInfo();
  // An entry of DontBatch also ends here when the event itself asked to be batched: it gets no
  // timer and waits for the loss of focus.
  if (info.sendCriteria != BatchSendCriteria::SendEveryXSeconds) return {event, {}};
  // The callback keeps its own share of the event. Later merges do not restart it, so a run is
  // held for batchLifespan counted from its first event.
  return {event, TimeCallbackHandler::CallbackAfterUnscaledTime(static_cast<float>(info.batchLifespan),
                                                                [event] { OnBatchInfoRequestSend(event); })};
}

void OnApplicationFocus(bool hasFocus) {
  if (hasFocus) return;
  kLog.Info("App focus lost. Will send all batched events");
  BatchManager::RequestSendAllEventsAndCleanUp();
}

void OnLoadedFirstValidScene() {
  Lifecycle::LifecycleEventBroadcaster::ApplicationFocusAction() += &OnApplicationFocus;
}

void Initialize() { Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &OnLoadedFirstValidScene; }
const engine::StartupHook hook(&Initialize);

}  // namespace

bool BatchManager::ShouldEventBeBatched(AnalyticsEvent& event) {
  if (event.HasSetBatchEnabled()) return event.BatchEnabled();
  const BatchElementInfo* info = GetBatchElementInfo(event);
  // A no is not noted on the event, so the settings are asked again next time.
  if (!info || info->sendCriteria == BatchSendCriteria::DontBatch) return false;
  event.SetBatchEnabled(true);
  return true;
}

void BatchManager::BatchEvent(std::shared_ptr<AnalyticsEvent> event) {
  AnalyticsEvent& newcomer = *event;
  // An event that is not to be batched is neither held nor sent here.
  if (!ShouldEventBeBatched(newcomer)) return;

  Batch* batch = FindBatch(newcomer);
  if (!batch) batch = &state->batchedEvents.emplace_back(Batch{&typeid(newcomer), {}});
  // The index counts within this same batch, and nothing changes its elements before the index is
  // used.
  const int match = GetMatchingBatchIndex(newcomer);
  if (match >= 0) return batch->elements.at(match).event->AddToBatch(newcomer);
  batch->elements.push_back(Hold(event));
}

void BatchManager::RequestSendAllEventsAndCleanUp() {
  // Taken out first: sending one event may report another.
  for (const Batch& batch : std::exchange(state->batchedEvents, {})) {
    kLog.Info("Batch system will send {0} {1} events", batch.elements.size(), NameOf(*batch.eventClass));
    for (const BatchElementSendInfo& held : batch.elements) {
      kLog.Info("App focus lost. Sending analytics event: " + held.event->EventName());
      BatchManager::RequestSendBatchedEventAction().RaiseGuarded(held.event);
      // Without this the timer would later ask for the same event again, and
      // OnBatchInfoRequestSend relies on finding its batch in the list.
      TimeCallbackHandler::CancelCallback(held.timeCallbackGuid);
    }
  }
}

const BatchElementInfo* BatchManager::GetBatchElementInfo(const AnalyticsEvent& event) {
  const auto& infos = AnalyticsManager::AnalyticsSettings().batchSettings.batchElementInfos;
  // The first entry wins if a class is listed twice. The result points into the settings' list,
  // not at a copy.
  const auto found = std::ranges::find(infos, NameOf(typeid(event)), &BatchElementInfo::TypeName);
  return found == infos.end() ? nullptr : &*found;
}

int BatchManager::GetMatchingBatchIndex(const AnalyticsEvent& event) {
  const Batch* batch = FindBatch(event);
  if (!batch) return -1;
  const auto found = std::ranges::find_if(
      batch->elements, [&](const BatchElementSendInfo& held) { return CompareAnalyticsEvents(event, *held.event); });
  return found == batch->elements.end() ? -1 : static_cast<int>(found - batch->elements.begin());
}

// The order of the arguments matters: the search passes the newcomer first, so the newcomer's
// MatchesInBatch decides. The class is compared before that, because overrides cast the other
// event to their own class.
bool BatchManager::CompareAnalyticsEvents(const AnalyticsEvent& first, const AnalyticsEvent& second) {
  return typeid(first) == typeid(second) && first.MatchesInBatch(second);
}

}  // namespace Zorv::Analytics

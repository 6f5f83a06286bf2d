#include "game/analytics/events/new_user_event.h"

#include "engine/input/screen.h"
#include "engine/loop/hooks.h"
#include "engine/platform/app_facts.h"
#include "engine/storage/preferences.h"
#include "engine/types/enums.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/stats/player_stat_start_date.h"
#include "game/analytics/stats/player_stat_total_sessions.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/time/server_time_manager.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Analytics {

AnalyticsEventNewUser::AnalyticsEventNewUser(Device device, int unixTimestamp, bool timestampIsReliable)
    : device(std::move(device)),
      totalSessions(PlayerStats::PlayerStatTotalSessions::TotalSessions()),
      unixTimestamp(unixTimestamp),
      timestampIsReliable(timestampIsReliable),
      installDateTime(PlayerStats::PlayerStatStartDate::DateStart().ToString("yyyy-MM-dd")) {}

EventParameters AnalyticsEventNewUser::GetFormattedParameters() const {
  return {{"device_category", device.category},
          {"device_model", device.model},
          {"device_chipset", device.chipset},
          {"device_memory", device.memory},
          {"device_dpi", static_cast<int>(device.dpi)},
          {"total_sessions", totalSessions},
          {"timestamp", unixTimestamp},
          {"timestamp_is_reliable", timestampIsReliable},
          {"install_date", installDateTime}};
}

namespace EventHandlerNewUser {
namespace {

using Timing::ServerTimeManager;

struct State {
  bool hasWaited = false;
};
constinit engine::Static<State> state;

void MarkAsSent() {
  engine::Preferences::SetInt(NewUserSaveKey, 1);
  engine::Preferences::FlushSoon();
}

// Not before it leaves: a run that ends while the event waits in a queue or a batch leaves it to the next.
void OnPreSend(const AnalyticsEvent& event) {
  if (typeid(event) == typeid(AnalyticsEventNewUser)) MarkAsSent();
}

// Called when the wait is over and when the time arrives; the later of the two sends.
void SendIfReady() {
  const std::optional<int> timestamp = ServerTimeManager::TryGetServerUtcUnixTimestamp();
  if (!state->hasWaited || !timestamp || HasSentNewUserEvent()) return;

  const auto& facts = engine::Platform::Get<engine::AppFacts>();
  const AnalyticsEventNewUser::Device device{engine::EnumName(facts.platform), facts.deviceModel, facts.processor,
                                             facts.memoryMegabytes, engine::Screen::Density()};
  const auto event = std::make_shared<AnalyticsEventNewUser>(device, *timestamp, true);
  AnalyticsManager::SendAnalyticEvent(event);
  if (event->ExcludeFromSending()) MarkAsSent();  // This player is outside the sample.
}

void OnLoadedFirstValidScene() {
  if (HasSentNewUserEvent()) return;
  AnalyticsManager::PreSendAnalyticsEventAction() += &OnPreSend;
  // Now, since the time reaches only those who had subscribed when the first scene started.
  ServerTimeManager::ServerTimeReceivedAction() += &SendIfReady;
  Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(WaitForDataCollectionDuration, [] {
    state->hasWaited = true;
    SendIfReady();
  });
}

void Initialize() { Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &OnLoadedFirstValidScene; }
const engine::StartupHook hook(&Initialize);

}  // namespace

bool HasSentNewUserEvent() { return engine::Preferences::GetInt(NewUserSaveKey) != 0; }

}  // namespace EventHandlerNewUser

}  // namespace Zorv::Analytics

// Reports the hub's life and what the player answers when it asks for an id.
#include "engine/loop/hooks.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/navigation_events.h"
#include "game/earnhub/analytics/earn_hub_events.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/identity/user_id_handler.h"

namespace Zorv::EarningHub::EarnhubAnalyticsEventsTrigger {
namespace {

using Analytics::AnalyticsManager;

engine::Action<> Navigation(const char* screen) {
  // The lambda keeps the pointer, not a copy of the text, so screen has to outlive the
  // subscription; the string literals passed below do.
  return [screen] { AnalyticsManager::SendAnalyticEvent(Analytics::AnalyticsEventUiNavigate(screen)); };
}

void OnInitialized() { AnalyticsManager::SendAnalyticEvent(AnalyticsEventEarnHubInitializeComplete()); }

// Once a run.
void OnCanShowStateChange() {
  // Changes to false come here too and leave the subscription in place.
  if (!EarningHubManager::CanShow()) return;
  // Dropped at the first true: for the changes false, true, false, true one event goes out, at the
  // second.
  EarningHubManager::CanShowStateChangeAction() -= &OnCanShowStateChange;
  AnalyticsManager::SendAnalyticEvent(AnalyticsEventEarnHubCanShow());
}

void InitializeOnLoad() {
  EarningHubManager::Initialized() += &OnInitialized;
  EarningHubManager::CanShowStateChangeAction() += &OnCanShowStateChange;
  // These three subscribe unnamed functions, so there is nothing to take them off by later.
  UserIdHandler::UserIdLinkRequestAction() += Navigation("earnhub_reward_login_choice");
  UserIdHandler::UserAcceptsLinkRequestAction() += Navigation("earnhub_accept_reward_login");
  UserIdHandler::UserRejectsLinkRequestAction() += Navigation("earnhub_reject_reward_login");
}
const engine::StartupHook hook(&InitializeOnLoad);

}  // namespace
}  // namespace Zorv::EarningHub::EarnhubAnalyticsEventsTrigger

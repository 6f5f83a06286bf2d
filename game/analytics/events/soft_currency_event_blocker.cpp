// Coins change hands all the time, so their reports are stopped unless a remote value asks for them.
#include <algorithm>

#include "engine/loop/hooks.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/economy_events.h"
#include "game/data/remote_config/remote_values.h"

namespace Game::Analytics::SoftCurrencyEventBlocker {
namespace {

using namespace Zorv::Analytics;

struct State {
  // Off by default, so the reports stay stopped until the remote value turns them on.
  Zorv::RemoteConfig::RemoteBool remoteSoftCurrencyReportingEnabled{"soft_currency_reporting_enabled", false};
};
constinit engine::Static<State> state;

void OnPreSend(AnalyticsEvent& event) {
  // An event that is already excluded is left alone, so a false result below cannot touch that
  // decision.
  if (state->remoteSoftCurrencyReportingEnabled.Value() || event.ExcludeFromSending()) return;
  if (typeid(event) != typeid(AnalyticsEventCurrencyEarn) && typeid(event) != typeid(AnalyticsEventCurrencySpend))
    return;
  // The event does not expose its currency, so it is sought among the formatted values. The whole
  // text must match: an earn of "SoftCurrency" is stopped, one of "ore" passes.
  event.ForceExcludeFromSending(std::ranges::any_of(event.FormattedParameters(), [](const EventParameter& parameter) {
    return parameter.value.Text() == "SoftCurrency";
  }));
}

void OnRuntimeInitialize() { AnalyticsManager::PreSendAnalyticsEventAction() += &OnPreSend; }
const engine::StartupHook hook(&OnRuntimeInitialize);

}  // namespace
}  // namespace Game::Analytics::SoftCurrencyEventBlocker

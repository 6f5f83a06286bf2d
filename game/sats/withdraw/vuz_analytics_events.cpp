/*
 * Builds the parameters of the cash-out reports, and sends the one about a blocked cash-out
 * whenever the wallet announces it, through a listener added at startup.
 */
#include "game/sats/withdraw/vuz_analytics_events.h"

#include "engine/base/errors.h"
#include "engine/loop/hooks.h"
#include "game/analytics/analytics_manager.h"
#include "game/framework/conditions/condition.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Game::Vuz::Analytics {
namespace {

using namespace Zorv::Conditions;
using Zorv::Analytics::EventParameters;

void OnDisplayCashoutBlocked() {
  const Condition* block = ConditionManager::TryGetCondition(ConditionIdConstants::SatsWithdrawScreenConnectionBlock);
  // Without this condition there is nothing to name, and no report is sent.
  if (!block) return;
  std::vector<std::string> names;
  for (const Criterion* criterion : block->Criteria()) {
    // Enabled criteria are the ones that block, so only their class names are reported.
    if (criterion->GetIsEnabled()) names.push_back(engine::SimpleName(typeid(*criterion)));
  }
  Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(AnalyticsEventBlockCashoutDisplay(std::move(names)));
}

const engine::StartupHook hook([] { VuzManager::DisplayCashoutBlockedAction() += &OnDisplayCashoutBlocked; });

}  // namespace

EventParameters AnalyticsEventWithdrawalFailed::GetFormattedParameters() const {
  EventParameters parameters{{"error", Error}};
  // The parameter is left out, not sent as false, when nothing was paid.
  if (WasSuccess) parameters.push_back({"success", true});
  return parameters;
}

EventParameters AnalyticsEventBlockCashoutDisplay::GetFormattedParameters() const {
  EventParameters parameters;
  for (const std::string& name : blockingCriteria) {
    // The count so far serves as the number: two names become criterion_fail_0 and
    // criterion_fail_1.
    parameters.push_back({"criterion_fail_" + std::to_string(parameters.size()), name});
  }
  return parameters;
}

}  // namespace Game::Vuz::Analytics

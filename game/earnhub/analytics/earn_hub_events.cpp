/*
 * Fills the parameter lists of the hub's analytics events. The app-open, interaction and
 * platform-state events gather their values while they are built and hand out the stored list
 * later, so they describe the hub at that moment. The can-show and initialize-complete events
 * store nothing and read the clock when their parameters are asked for. The static factories end
 * in one private constructor, so interaction events differ in their keys but share a name.
 */
#include "game/earnhub/analytics/earn_hub_events.h"

#include "engine/time/time.h"
#include "game/analytics/analytics_manager.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/i_earn_hub_app_open_handler.h"
#include "game/earnhub/identity/user_id_handler.h"
#include "game/earnhub/log_categories.h"
#include "game/earnhub/platforms/earning_hub_platform_manager.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::EarningHub {

using Analytics::EventParameters;
using Conditions::ConditionManager;

constexpr Debugging::CategoryLog<EarningHubLogs> kLog;

static EventParameters TimeSinceStartup() {
  return {{"time_since_startup", static_cast<double>(engine::Time::RealSinceStart())}};
}

// The parameter available has two types: a boolean when the condition exists, and the text unknown
// when it doesn't. Looking the condition up first keeps a missing id from being reported as a
// plain false.
AnalyticsEventEarnHubAppOpen::AnalyticsEventEarnHubAppOpen() : formattedParams{{"screen", "earnhub"}} {
  const std::string& canShow = EarnHubConditionIds::EarnHubCanShow();
  if (ConditionManager::TryGetCondition(canShow)) {
    formattedParams.push_back({"available", ConditionManager::IsConditionEnabled(canShow)});
    return;
  }
  kLog.Error("Unable to set parameter available, as the condition id to check doesn't exist!");
  formattedParams.push_back({"available", "unknown"});
}

void IEarnHubAppOpenHandler::OnAppOpen() {
  Analytics::AnalyticsManager::SendAnalyticEvent(AnalyticsEventEarnHubAppOpen());
}

EventParameters AnalyticsEventEarnHubCanShow::GetFormattedParameters() const { return TimeSinceStartup(); }
EventParameters AnalyticsEventEarnHubInitializeComplete::GetFormattedParameters() const { return TimeSinceStartup(); }

AnalyticsEventEarnHubInteraction AnalyticsEventEarnHubInteraction::Platform(const EarningHubPlatform& platform,
                                                                            const std::string& interaction) {
  // Any state other than Available is reported as false, so this event doesn't tell why a platform
  // was closed to the player.
  const bool isAvailable = EarningHubPlatformManager::GetPlatformState(platform) == EarningHubPlatformState::Available;
  return AnalyticsEventEarnHubInteraction(EventParameters{{"screen", interaction},
                                                          {"platform", platform.AnalyticsName()},
                                                          {"is_available", isAvailable},
                                                          {"userid_set", UserIdHandler::HasUserId()}});
}

AnalyticsEventEarnHubInteraction AnalyticsEventEarnHubInteraction::Game(const Games::EarningHubGame& game,
                                                                        const std::string& interaction) {
  // Here platform carries the game's analytics name, under the same key that Platform() uses for a
  // platform's name.
  return AnalyticsEventEarnHubInteraction(EventParameters{
      {"screen", interaction}, {"platform", game.AnalyticsName()}, {"target_store", game.UserPlatform()}});
}

AnalyticsEventEarnHubInteraction AnalyticsEventEarnHubInteraction::SpecialOfferPressed(const std::string& offerId) {
  // Needs settings that hold special offer data, since the result is used at once. The reward is
  // the one configured at the press; SpecialOfferClaimed takes it from its caller instead.
  const int reward = EarningHubManager::Settings().SpecialOfferData()->SatsRewardAmount();
  return AnalyticsEventEarnHubInteraction(
      EventParameters{{"screen", "special_offer_pressed"}, {"offer_id", offerId}, {"reward_value", reward}});
}

AnalyticsEventEarnHubInteraction AnalyticsEventEarnHubInteraction::SpecialOfferClaimed(const std::string& offerId,
                                                                                       int rewardValue) {
  return AnalyticsEventEarnHubInteraction(
      EventParameters{{"screen", "special_offer_claimed"}, {"offer_id", offerId}, {"reward_value", rewardValue}});
}

AnalyticsEventEarnHubPlatformState::AnalyticsEventEarnHubPlatformState(const EarningHubPlatform& platform,
                                                                       EarningHubPlatformState state)
    : formattedParams{{"platform", platform.AnalyticsName()}, {"state", state}} {}

}  // namespace Zorv::EarningHub

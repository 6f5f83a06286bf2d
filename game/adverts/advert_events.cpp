/*
 * Turns what adverts did and earned into analytics events. A startup hook listens to the advert
 * manager and sends two events for each paid impression. An interaction event is built by its
 * user, who can add the failed attempts and the fallback flag before sending it. Its type then
 * decides the event's name, whether it is batched and whether the revenue goes along, and
 * parameters that don't apply are left out.
 */
#include "game/adverts/advert_events.h"

#include <array>

#include "engine/loop/hooks.h"
#include "engine/math/scalar.h"
#include "engine/text/format.h"
#include "game/adverts/advert_manager.h"
#include "game/analytics/analytics_manager.h"

namespace Zorv::Analytics {
namespace {

using Adverts::AdProcessFailInfo;
using Adverts::CountedRevenue;
using Interaction = AnalyticsAdvertInteractionType;

// In the order of the interactions.
constexpr std::array kEventNames{"",
                                 "advert_loaded",
                                 "advert_failedtoload",
                                 "advert_starttoview",
                                 "advert_completed",
                                 "advert_failedtoshow",
                                 "advert_cancelledbyuser",
                                 "advert_expired"};

void OnAdImpression(const Adverts::ImpressionLevelRevenueData& data) {
  AnalyticsManager::SendAnalyticEvent(AnalyticsEventAdvertAdImpression(data));
  AnalyticsManager::SendAnalyticEvent(AnalyticsEventFirebaseAdImpression(data));
}

void Initialize() { Adverts::AdvertManager::AdImpressionAction() += &OnAdImpression; }
const engine::StartupHook hook(&Initialize);

}  // namespace

// All six are sent, even when one is empty. The revenue goes through CountedRevenue first, so the
// raw amount isn't what gets reported.
EventParameters AnalyticsEventAdvertAdImpression::GetFormattedParameters() const {
  return {{"ad_platform", ilrdData.adPlatform},        {"ad_source", ilrdData.adSource},
          {"ad_unit_name", ilrdData.adUnitName},       {"ad_format", ilrdData.adFormat},
          {"value", CountedRevenue(ilrdData.revenue)}, {"currency", ilrdData.currency}};
}

AnalyticsEventAdvertInteraction::AnalyticsEventAdvertInteraction(Interaction interactionType, Advert advert,
                                                                 std::string placementDescription, double revenue,
                                                                 float duration,
                                                                 std::optional<AdProcessFailInfo> failInfo)
    : interactionType(interactionType),
      advert(std::move(advert)),
      placementDescription(std::move(placementDescription)),
      failInfo(std::move(failInfo)),
      revenue(revenue),
      duration(duration) {
  // Reads interactionType, so it has to wait until the fields are set. The other constructor
  // delegates to this one and gets the check too.
  AddToBatchCheck();
}

// The braces fill Advert by position, with the placement ID before the SDK, while
// AdProcessFailInfo holds the two the other way round. Both are strings, so a swap would compile
// without a word.
AnalyticsEventAdvertInteraction::AnalyticsEventAdvertInteraction(Interaction interactionType,
                                                                 const AdProcessFailInfo& failInfo,
                                                                 std::string placementDescription, double revenue,
                                                                 float duration)
    : AnalyticsEventAdvertInteraction(interactionType,
                                      {failInfo.AdType, failInfo.PlacementId, failInfo.Sdk, failInfo.AdNetwork},
                                      std::move(placementDescription), revenue, duration, failInfo) {}

// Only ever switches batching on; other interactions keep what the base class has set.
void AnalyticsEventAdvertInteraction::AddToBatchCheck() {
  if (interactionType == Interaction::FailedToLoad) SetBatchEnabled(true);
}

// FailedToShow has the value 5 and so gives "advert_failedtoshow". A type without an entry in the
// table makes at() throw.
std::string AnalyticsEventAdvertInteraction::EventName() const {
  return kEventNames.at(static_cast<std::size_t>(interactionType));
}

// The cast isn't checked, so the other event must be an interaction as well. Two failed loads of
// the same advert merge even if their error codes differ, but not if one counts 1 failed attempt
// and the other 2.
bool AnalyticsEventAdvertInteraction::MatchesInBatch(const AnalyticsEvent& other) const {
  const auto& held = static_cast<const AnalyticsEventAdvertInteraction&>(other);
  return interactionType == held.interactionType && advert == held.advert &&
         failedLoadAttempts == held.failedLoadAttempts &&
         rewardedToInterstitialFallback == held.rewardedToInterstitialFallback;
}

EventParameters AnalyticsEventAdvertInteraction::GetFormattedParameters() const {
  EventParameters parameters = {{"ad_instance_id", advert.placementId},
                                {"sdk_name", advert.sdkName},
                                {"ad_platform", advert.network},
                                {"placement", placementDescription},
                                {"ad_type", advert.adType}};
  const auto addIf = [&](bool applies, const char* name, ParameterValue value) {
    if (applies) parameters.push_back({name, std::move(value)});
  };
  // A duration of about 0 counts as not measured.
  addIf(!engine::Approximately(duration, 0), "duration", duration);
  if (failInfo) {
    addIf(!failInfo->ErrorMessage.empty(), "error_message", failInfo->ErrorMessage);
    // The code -1 means that there is none. A 0 is a code like others and is sent.
    addIf(failInfo->ErrorCode != AdProcessFailInfo::kNoCode, "error_code", failInfo->ErrorCode);
    addIf(failInfo->AdNetworkErrorCode != AdProcessFailInfo::kNoCode, "ad_network_error_code",
          failInfo->AdNetworkErrorCode);
  }
  addIf(failedLoadAttempts > 0, "failed_load_attempts", failedLoadAttempts);
  // The constructors take a revenue for any interaction, but it is reported only when an advert
  // starts or completes.
  addIf(interactionType == Interaction::StartedToView || interactionType == Interaction::Completed, "ilrd_value",
        CountedRevenue(revenue));
  // The argument is made before addIf tests the condition, so the optional is passed whole:
  // dereferencing it here would be wrong while it is empty.
  addIf(rewardedToInterstitialFallback.has_value(), "value_fallback", rewardedToInterstitialFallback);
  return parameters;
}

// Unlike the parameters, this text leaves in a duration of 0 and a missing error code, and shows
// the revenue as it was given, without CountedRevenue.
std::string AnalyticsEventAdvertInteraction::ToString() const {
  std::string text = engine::Format(
      "[\nInteraction Type : {0}\nAd type : {1}\nPlacement ID : {2}\nSDK : {3}\nNetwork : {4}\nPlacement : {5}"
      "\nInteraction Duration : {6}\nRevenue : {7}",
      engine::EnumName(interactionType), engine::EnumName(advert.adType), advert.placementId, advert.sdkName,
      advert.network, placementDescription, duration, revenue);
  if (failInfo) {
    text += engine::Format("\nError Code: {0}\nError Message : {1}\nAd Network Error Code: {2}", failInfo->ErrorCode,
                           failInfo->ErrorMessage, failInfo->AdNetworkErrorCode);
  }
  if (rewardedToInterstitialFallback) {
    text += engine::Format("\nRewarded To Interstitial Value Fallback: {0}", *rewardedToInterstitialFallback);
  }
  return text + "]";
}

}  // namespace Zorv::Analytics

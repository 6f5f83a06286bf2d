// What the OvaroAdManager tells the ad-revenue service. Every event carries the state of all ad units.
#include "engine/text/strings.h"
#include "game/adverts/ovaro/ovaro.h"
#include "game/adverts/ovaro/ovaro_ad_manager.h"
#include "game/adverts/ovaro/ovaro_fields.h"

namespace Zorv::Adverts {
namespace {

using engine::IsBlank;
using engine::Json;
using engine::MaxAdInfo;
using engine::MaxErrorInfo;
using OvaroFields::SetUnlessBlank;

// A unit without extra parameters gives an empty object, not null, so the field is there for every
// unit that a payload lists.
Json CopyExtraParameters(const OvaroAdUnitConfig& unit) {
  Json::Object parameters;
  for (const auto& [key, value] : unit.ExtraParameters) parameters.push_back({key, value});
  return parameters;
}

// Disabled units are listed too, with enabled false. An entry with a blank id or without a
// configuration is passed over, so a type with no usable units gives {"ad_id": {}}.
Json BuildAdTypeConfigPayload(const OvaroAdUnits& units) {
  Json byId = Json::Object();
  for (const auto& [id, unit] : units) {
    if (IsBlank(id) || !unit) continue;
    byId.Set(id, Json::Object{{"enabled", unit->Enabled}, {"extra_parameters", CopyExtraParameters(*unit)}});
  }
  return Json::Object{{"ad_id", std::move(byId)}};
}

// Blank texts are left out, but the two numbers are always written. A revenue of -1 therefore goes
// out as -1 here, though TrackLoadedAdMetadata doesn't take it for a price.
void AddAdInfoPayloadFields(Json& fields, const MaxAdInfo& adInfo) {
  SetUnlessBlank(fields, "network_name", adInfo.networkName);
  SetUnlessBlank(fields, "creative_id", adInfo.creativeIdentifier);
  SetUnlessBlank(fields, "dsp_name", adInfo.dspName);
  SetUnlessBlank(fields, "network_placement", adInfo.networkPlacement);
  SetUnlessBlank(fields, "revenue_precision", adInfo.revenuePrecision);
  fields.Set("latency_millis", adInfo.latencyMillis);
  fields.Set("revenue", adInfo.revenue);
}

void AddErrorInfoPayloadFields(Json& fields, const MaxErrorInfo& errorInfo) {
  fields.Set("error_code", errorInfo.code);
  SetUnlessBlank(fields, "error_message", errorInfo.message);
  fields.Set("error_latency_millis", errorInfo.latencyMillis);
  // Compared with kUnspecified and not with zero, because 0 is a code that a network can give and
  // has to be reported.
  if (errorInfo.mediatedNetworkErrorCode != MaxErrorInfo::kUnspecified) {
    fields.Set("mediated_network_error_code", errorInfo.mediatedNetworkErrorCode);
  }
  SetUnlessBlank(fields, "mediated_network_error_message", errorInfo.mediatedNetworkErrorMessage);
  SetUnlessBlank(fields, "ad_load_failure_info", errorInfo.adLoadFailureInfo);
}

// Label and amount go together or not at all: {"gems", 3} writes both fields, {"gems", 0} writes
// neither. The event itself is still sent.
void AddRewardPayloadFields(Json& fields, const engine::MaxReward& reward) {
  if (reward.label.empty() || reward.amount <= 0) return;
  SetUnlessBlank(fields, "reward_label", reward.label);
  fields.Set("reward_amount", reward.amount);
}

}  // namespace

// Goes out whether or not VerboseLogging is on. A configuration in the answer comes back through
// ApplyConfigUpdateFromEventResponse, so any such event can change the units.
void OvaroAdManager::LogEventWithConfigUpdate(std::string_view eventName, const Kind& kind, const std::string& adUnitId,
                                              const MaxAdInfo& adInfo) {
  if (!eventLogger) return;
  eventLogger->LogEvent(BuildEventPayload(eventName, kind, adUnitId, &adInfo),
                        {this, &OvaroAdManager::ApplyConfigUpdateFromEventResponse});
}

// The advert's fields come first, then those of the error, then those of the reward. Each of the
// three pointers may be null: a failed load, for one, has an error but no advert.
void OvaroAdManager::LogVerboseLifecycleEvent(std::string_view eventName, const Kind& kind, const std::string& adUnitId,
                                              const MaxAdInfo* adInfo, const MaxErrorInfo* errorInfo,
                                              const engine::MaxReward* reward) {
  // Read at each event, so an update that turns verbose logging on counts from the next event,
  // with no need for a new manager.
  if (!eventLogger || !config->VerboseLogging) return;
  Json fields = BuildEventPayload(eventName, kind, adUnitId, adInfo);
  if (errorInfo) AddErrorInfoPayloadFields(fields, *errorInfo);
  if (reward) AddRewardPayloadFields(fields, *reward);
  eventLogger->LogEvent(fields, {this, &OvaroAdManager::ApplyConfigUpdateFromEventResponse});
}

// For the outcome of a request to show, where there is no advert information to add. A blank
// reason leaves failure_reason out, as when the showing succeeded.
void OvaroAdManager::LogVerboseDiagnosticEvent(std::string_view eventName, const Kind& kind,
                                               const std::string& adUnitId, const std::string& failureReason) {
  if (!eventLogger || !config->VerboseLogging) return;
  Json fields = BuildEventPayload(eventName, kind, adUnitId, nullptr);
  SetUnlessBlank(fields, "failure_reason", failureReason);
  // No handler goes along, so unlike the other two kinds of report this one can't lead to a
  // configuration update.
  eventLogger->LogEvent(fields, nullptr);
}

// What the network doesn't tell of this advert stays as it was for the one before.
void OvaroAdManager::TrackLoadedAdMetadata(const std::string& adUnitId, const MaxAdInfo& adInfo) {
  // Without a logger there are no reports to fill, so nothing is remembered.
  if (!eventLogger || IsBlank(adUnitId)) return;
  LastKnown& known = lastKnownByAdUnitId[adUnitId];
  // A negative revenue means that the price is unknown. After 0.5, a load that tells -1 leaves 0.5
  // in place, while one that tells 0 replaces it.
  if (adInfo.revenue >= 0) known.price = adInfo.revenue;
  if (!IsBlank(adInfo.creativeIdentifier)) known.creativeId = adInfo.creativeIdentifier;
  if (!IsBlank(adInfo.networkName)) known.networkName = adInfo.networkName;
}

// The common fields are put in first and the advert's own after them; the callers then append
// theirs. The manager's test counts on this order when it skips the first six fields.
Json OvaroAdManager::BuildEventPayload(std::string_view eventName, const Kind& kind, const std::string& adUnitId,
                                       const MaxAdInfo* adInfo) const {
  Json fields = Json::Object{{"event_name", eventName},
                             {"ad_type", kind.adType},
                             {"ad_unit_id", adUnitId},
                             {"ad_config", BuildAdConfigPayload()},
                             {"ad_config_status", BuildAdConfigStatusPayload()}};
  SetUnlessBlank(fields, "mediation_country", Ovaro::GetMediationCountry());
  if (adInfo) AddAdInfoPayloadFields(fields, *adInfo);
  return fields;
}

// Built from the configuration as it stands now, with the updates of earlier answers already in
// it.
Json OvaroAdManager::BuildAdConfigPayload() const {
  return Json::Object{{"master", Json::Object{{"verbose_logging", config->VerboseLogging}}},
                      {InterstitialAdType, BuildAdTypeConfigPayload(InterstitialAdIds())},
                      {RewardedAdType, BuildAdTypeConfigPayload(RewardedAdIds())}};
}

Json OvaroAdManager::BuildAdConfigStatusPayload() const {
  return Json::Object{{InterstitialAdType, BuildAdTypeStatusPayload(kInterstitial)},
                      {RewardedAdType, BuildAdTypeStatusPayload(kRewarded)}};
}

// Lists the same units as the configuration payload, so the two can be matched by id. The price,
// creative and network are those of an advert that is ready now, and null for a unit that has
// none.
Json OvaroAdManager::BuildAdTypeStatusPayload(const Kind& kind) const {
  Json byId = Json::Object();
  for (const auto& [id, unit] : Units(kind)) {
    if (IsBlank(id) || !unit) continue;
    // Asked of the mediation service for each unit at each event, since the manager's own record
    // doesn't tell whether the advert has been shown meanwhile.
    const bool isLoaded = IsAdLoaded(kind, id);
    // The record outlives its advert, so it counts only while the unit is loaded. Once an advert
    // priced 0.5 has been shown, the unit's price is null again until the next load.
    const LastKnown known = isLoaded && lastKnownByAdUnitId.contains(id) ? lastKnownByAdUnitId.at(id) : LastKnown();
    byId.Set(id, Json::Object{{"enabled", unit->Enabled},
                              {"is_loaded", isLoaded},
                              {"extra_parameters", CopyExtraParameters(*unit)},
                              {"price", known.price},
                              {"creative_id", known.creativeId},
                              {"network_name", known.networkName}});
  }
  return byId;
}

}  // namespace Zorv::Adverts

/*
 * Answers the two addresses of the ad-revenue service, building each configuration afresh from the
 * settings file. A GET only asks for it; a POST first appends its event to the journal and then
 * gets the same kind of answer. The handlers are free functions without state of their own, so a
 * changed setting shows in the next reply, and Events reads back from the file what the POSTs have
 * left there.
 */
#include "services/adverts/ad_revenue_stand_in.h"

#include "engine/text/strings.h"
#include "services/journal.h"
#include "services/outside.h"
#include "services/stand_ins.h"

namespace services {
namespace {

using engine::Json;

std::filesystem::path EventsFile() { return Outside::File("ad_revenue.jsonl"); }

// Keys read "type.unit" or "type.unit.parameter". With "rewarded.u1" set to "enabled" and
// "rewarded.u1.floor" to "2", the unit u1 is enabled and has the extra parameter floor "2". Keys
// of another type, or with one part only, are skipped.
Json UnitsOf(std::string_view adType, std::string_view configId) {
  // An empty config id wants both types. Otherwise the type has to occur somewhere in the id:
  // "rewarded_b" leaves the interstitials disabled.
  const bool isWanted = configId.empty() || engine::Contains(configId, adType);
  Json units = Json::Object();
  for (const auto& [key, value] : AdRevenueStandIn::kSettings.Read()) {
    const std::vector<std::string> path = engine::Split(key, '.');
    if (path.size() < 2 || path[0] != adType) continue;
    Json* unit = units.Find(path[1]);
    // Whichever line of a unit comes first makes it, so their order doesn't matter. A unit that
    // has only parameter lines stays enabled if its type is wanted.
    if (!unit) unit = &units.Set(path[1], Json::Object{{"enabled", isWanted}, {"extra_parameters", Json::Object()}});
    if (path.size() == 2) {
      unit->Set("enabled", isWanted && value == "enabled");
    } else {
      unit->Find("extra_parameters")->Set(path[2], value);
    }
  }
  return Json::Object{{"ad_id", std::move(units)}};
}

ServerReply Configuration(std::string_view configId) {
  const bool isVerbose = AdRevenueStandIn::kSettings.Read()["verbose_logging"] == "true";
  const Json config = Json::Object{{"master", Json::Object{{"verbose_logging", isVerbose}}},
                                   {"interstitial", UnitsOf("interstitial", configId)},
                                   {"rewarded", UnitsOf("rewarded", configId)}};
  return JsonReply(200, {{"config", config}});
}

ServerReply TellConfig(const ServerRequest& request) {
  AdRevenueStandIn::kSettings.MakeFile();
  return Configuration(QueryParameter(request.query, "config_id"));
}

ServerReply TakeEvent(const ServerRequest& request) {
  // The comparison is exact, and a refused event isn't journalled.
  if (request.contentType != "application/json") return Refusal(415, "An event is JSON.");
  const Json event = Json::Parse(request.body);
  Journal::Append(EventsFile(), event.Members());
  const Json* configId = event.Find("config_id");
  // An event without a config id counts as an empty one, which disables neither type.
  return Configuration(configId ? configId->AsText() : "");
}

}  // namespace

AdRevenueStandIn::AdRevenueStandIn() {
  Route(kAdRevenueConfigAddress, "GET", &TellConfig);
  Route(kAdRevenueEventAddress, "POST", &TakeEvent);
}

std::vector<Json> AdRevenueStandIn::Events(std::string_view name) {
  return Journal::Find(EventsFile(), "event_name", name);
}

static const Installed<AdRevenueStandIn> installed;

}  // namespace services

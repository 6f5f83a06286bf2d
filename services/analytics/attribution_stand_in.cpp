/*
 * Plays the attribution partner: it reports an organic install and a deferred link once started,
 * gives out an id made from the device id, and journals tracked events and ad revenue. Answers
 * need a connection and no failure, whereas the journal only needs the latter, so what is tracked
 * offline is still written.
 */
#include "services/analytics/attribution_stand_in.h"

#include "engine/platform/app_facts.h"
#include "services/journal.h"
#include "services/outside.h"
#include "services/stand_ins.h"

namespace services {

std::filesystem::path AttributionStandIn::File() { return Outside::File("attribution.jsonl"); }

bool AttributionStandIn::CanAnswer() const { return !Failure() && Outside::IsOnline(); }

void AttributionStandIn::InitSdk(const Config& config) {
  Note("InitSdk " + config.appToken);
  // Leaving before the link is taken keeps it for a later InitSdk that can answer.
  if (!CanAnswer()) return;
  // The exchange empties deferredLink at the call, so a second start has no link to report. The
  // config is copied, as its delegates are raised from within the answer.
  Answer([config, link = std::exchange(deferredLink, "")] {
    config.AttributionChangedDelegate.Raise({.network = "Organic"});
    if (!link.empty()) config.DeferredDeeplinkDelegate.Raise(link);
  });
}

void AttributionStandIn::GetAdid(engine::Action<std::string> onAnswer) {
  Note("GetAdid");
  // Unlike InitSdk, this passes an answer on even when it has no id: the empty text says so.
  const std::string id = CanAnswer() ? "adid-" + engine::Platform::Get<engine::AppFacts>().deviceId : "";
  Answer([onAnswer, id] { onAnswer(id); });
}

void AttributionStandIn::TrackEvent(const std::string& eventToken) {
  Note("TrackEvent " + eventToken);
  if (!Failure()) Journal::Append(File(), {{"call", "TrackEvent"}, {"token", eventToken}});
}

void AttributionStandIn::TrackAdRevenue(const AdRevenue& adRevenue) {
  Note("TrackAdRevenue " + adRevenue.source);
  if (Failure()) return;
  Journal::Append(File(), {{"call", "TrackAdRevenue"},
                           {"source", adRevenue.source},
                           {"revenue", adRevenue.revenue},
                           {"currency", adRevenue.currency},
                           {"network", adRevenue.network},
                           {"unit", adRevenue.unit},
                           {"placement", adRevenue.placement}});
}

static const Installed<AttributionStandIn> installed;

}  // namespace services

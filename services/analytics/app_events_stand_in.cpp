#include "services/analytics/app_events_stand_in.h"

#include "services/journal.h"
#include "services/outside.h"
#include "services/stand_ins.h"

namespace services {

using engine::Json;

std::filesystem::path AppEventsStandIn::File() { return Outside::File("app_events.jsonl"); }

void AppEventsStandIn::Init(engine::Action<> onComplete) {
  Note("Init");
  Answer([this, onComplete] {
    // Set before the callback, so that code run by onComplete already finds IsInitialized true.
    isInitialized = true;
    onComplete();
  });
}

void AppEventsStandIn::LogAppEvent(const std::string& name, std::optional<float> valueToSum,
                                   const Parameters& parameters) {
  Note("LogAppEvent " + name);
  // Without a value the line still has its "sum", as a null, so a reader can count on the member.
  Write({{"event", name}, {"sum", valueToSum ? Json(*valueToSum) : Json()}}, parameters);
}

void AppEventsStandIn::LogPurchase(float amount, const std::string& currency, const Parameters& parameters) {
  Note("LogPurchase");
  Write({{"event", "Purchase"}, {"sum", amount}, {"currency", currency}}, parameters);
}

void AppEventsStandIn::Write(Json::Object line, const Parameters& parameters) const {
  if (Failure()) return;
  Json::Object members;
  for (const auto& [name, value] : parameters) {
    members.push_back({name, std::visit([](const auto& held) { return Json(held); }, value)});
  }
  // The parameters come last, in an object of their own, so one named "event" can't clash with the
  // line's member.
  line.push_back({"parameters", std::move(members)});
  Journal::Append(File(), std::move(line));
}

static const Installed<AppEventsStandIn> installed;

}  // namespace services

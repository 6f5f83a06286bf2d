#include "services/analytics/analytics_stand_in.h"

#include "engine/platform/app_facts.h"
#include "services/journal.h"
#include "services/outside.h"
#include "services/stand_ins.h"

namespace services {
namespace {

using engine::Json;

std::string InstanceId() { return "instance-" + engine::Platform::Get<engine::AppFacts>().deviceId; }

// Of each line whose member `what` is `name`, the member `content`.
std::vector<Json> Read(const std::filesystem::path& file, std::string_view what, std::string_view name,
                       std::string_view content) {
  // Each matching line must have the member `content`, as it is dereferenced unchecked. Append
  // keeps to this by writing both members together.
  std::vector<Json> found;
  for (const Json& record : Journal::Find(file, what, name)) found.push_back(*record.Find(content));
  return found;
}

}  // namespace

std::filesystem::path AnalyticsStandIn::EventsFile() { return Outside::File("analytics.jsonl"); }

std::filesystem::path AnalyticsStandIn::PropertiesFile() { return Outside::File("analytics_properties.jsonl"); }

std::vector<Json> AnalyticsStandIn::Events(std::string_view name) {
  return Read(EventsFile(), "event", name, "parameters");
}

std::vector<std::string> AnalyticsStandIn::PropertyValues(std::string_view name) {
  std::vector<std::string> values;
  for (const Json& value : Read(PropertiesFile(), "property", name, "value")) values.push_back(value.AsText());
  return values;
}

void AnalyticsStandIn::SetUserId(std::string_view id) {
  Note("SetUserId " + std::string(id));
  // Taken over even while failing. An empty id counts as set and is written as it is, not replaced
  // by the instance id.
  userId = id;
}

void AnalyticsStandIn::SetUserProperty(std::string_view name, std::string_view value) {
  Note("SetUserProperty " + std::string(name));
  Append(PropertiesFile(), {"property", name}, {"value", value});
}

void AnalyticsStandIn::LogEvent(std::string_view name, std::span<const Parameter> parameters) {
  Note("LogEvent " + std::string(name));
  Json::Object members;
  for (const Parameter& parameter : parameters) {
    // The visitor makes the Json from the type that the variant holds, not from a text of it.
    // Parameters keep the order in which they were given.
    members.push_back({parameter.name, std::visit([](const auto& value) { return Json(value); }, parameter.value)});
  }
  Append(EventsFile(), {"event", name}, {"parameters", std::move(members)});
}

void AnalyticsStandIn::GetInstanceId(engine::Action<InstanceIdAnswer> onAnswer) {
  Note("GetInstanceId");
  InstanceIdAnswer answer;
  // Success or failure is settled at the call. The answer is captured by value, so a failure
  // switched on or off before it arrives doesn't change it.
  if (Failure()) {
    answer.failure = "Error " + std::to_string(*Failure());
  } else {
    answer.id = InstanceId();
  }
  Answer([onAnswer, answer] { onAnswer(answer); });
}

void AnalyticsStandIn::Append(const std::filesystem::path& file, Json::Member what, Json::Member content) const {
  if (Failure()) return;
  // Until SetUserId is called the user is the instance id, such as "instance-abc" for the device
  // id "abc".
  Journal::Append(file, {{"user", userId.value_or(InstanceId())}, std::move(what), std::move(content)});
}

static const Installed<AnalyticsStandIn> installed;

}  // namespace services

#include "services/analytics/analytics_stand_in.h"

#include <fstream>

#include "engine/platform/app_facts.h"
#include "engine/time/time.h"
#include "services/outside.h"
#include "services/stand_ins.h"

namespace services {
namespace {

using engine::Json;

std::string InstanceId() { return "instance-" + engine::Platform::Get<engine::AppFacts>().deviceId; }

// Of each line whose member `what` is `name`, the member `content`.
std::vector<Json> Read(const std::filesystem::path& file, std::string_view what, std::string_view name,
                       std::string_view content) {
  std::vector<Json> found;
  std::ifstream lines(file);
  for (std::string line; std::getline(lines, line);) {
    const Json record = Json::Parse(line);
    if (*record.Find(what) == Json(name)) found.push_back(*record.Find(content));
  }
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
    members.push_back({parameter.name, std::visit([](const auto& value) { return Json(value); }, parameter.value)});
  }
  Append(EventsFile(), {"event", name}, {"parameters", std::move(members)});
}

void AnalyticsStandIn::GetInstanceId(engine::Action<InstanceIdAnswer> onAnswer) {
  Note("GetInstanceId");
  InstanceIdAnswer answer;
  if (Failure()) {
    answer.failure = "Error " + std::to_string(*Failure());
  } else {
    answer.id = InstanceId();
  }
  Answer([onAnswer, answer] { onAnswer(answer); });
}

void AnalyticsStandIn::Append(const std::filesystem::path& file, Json::Member what, Json::Member content) const {
  if (Failure()) return;
  const Json record = Json::Object{{"time", engine::Time::UtcNow().ToString("yyyy-MM-dd HH:mm:ss")},
                                   {"user", userId.value_or(InstanceId())},
                                   std::move(what),
                                   std::move(content)};
  // In one write, since several phones may share the file. One that can't be written is no concern of the game's.
  std::ofstream(file, std::ios::app) << record.Print(Json::Style::Standard) + '\n';
}

static const Installed<AnalyticsStandIn> installed;

}  // namespace services

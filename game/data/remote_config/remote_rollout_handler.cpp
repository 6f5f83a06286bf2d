/*
 * Unpacks rollouts, which are entries of the fetched table whose text holds a table of its own,
 * and writes their parameters over the fetched ones in place. Each is parsed, merged and reported
 * in turn, so a later rollout wins where two name the same key. The manager runs this before it
 * saves the table.
 */
#include "game/data/remote_config/remote_rollout_handler.h"

#include "game/data/log_categories.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/framework/logging/category_log.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::RemoteConfig::RemoteRolloutHandler {
namespace {

using Table = engine::OrderedMap<std::string, std::string>;

constexpr Debugging::CategoryLog<Debugging::RemoteConfigLogs> kLog;

struct RemoteRolloutData {
  Table parameters;

  static void Describe(engine::TypeOf<RemoteRolloutData>& type) {
    type.Field("parameters", &RemoteRolloutData::parameters);
  }
};

// A null or unreadable text gives an empty table, so a bad rollout changes nothing, is reported as
// 0, and doesn't stop the others.
Table ParametersOf(const std::string& rollout, const std::string& text) {
  try {
    const auto data = Serialization::Serializer::Deserialize<std::shared_ptr<RemoteRolloutData>>(text);
    kLog.Info("Received rollout data. Key: " + rollout + ". Value " + text);
    return data ? data->parameters : Table();
  } catch (const std::exception& error) {
    kLog.Error("Failed to deserialize rollout data. Key: " + rollout + ". Serialized value: " + text +
               ". Error: " + error.what());
    return {};
  }
}

void Merge(const std::string& rollout, const Table& parameters, Table& table) {
  if (parameters.empty()) kLog.Info("Rollout " + rollout + " has no populated parameters");
  for (const auto& [key, value] : parameters) {
    const std::string about = rollout + ". Key: " + key;
    if (table.contains(key)) {
      kLog.Info("Rollout replaces value. Rollout " + about + ". Old value: " + table.at(key) +
                ". Updated value: " + value);
    } else {
      kLog.Info("Rollout adds new remote parameter to lookup. Rollout " + about + ". Value: " + value);
    }
    table[key] = value;
  }
}

void Report(const std::string& rollout, bool hasParameters) {
  const int value = hasParameters ? 1 : 0;
  // Sent for rollouts without parameters too, as 0. couldChangeSegment keeps its default of false.
  RemoteConfigManager::SetUserPropertyAction().RaiseGuarded({rollout, value});
  kLog.Info("Set rollout user property: '" + rollout + "' with value: " + std::to_string(value));
}

}  // namespace

void UpdateFetchedParameters(Table& fetchedParameters) {
  kLog.Info("UpdateFetchedParameters called");
  // Listed first: a rollout that another one adds has no part in this pass.
  std::vector<std::string> rollouts;
  for (const auto& [key, text] : fetchedParameters) {
    if (key.starts_with(RolloutKeyPrefix)) rollouts.push_back(key);
  }
  kLog.Info("Found " + std::to_string(rollouts.size()) + " rollout parameters");

  for (const std::string& rollout : rollouts) {
    // The text is looked up only now, so if an earlier rollout in this pass replaced it, the
    // replacement is what gets parsed.
    const Table parameters = ParametersOf(rollout, fetchedParameters.at(rollout));
    Merge(rollout, parameters, fetchedParameters);
    Report(rollout, !parameters.empty());
  }
}

}  // namespace Zorv::RemoteConfig::RemoteRolloutHandler

/*
 * Brings the remote table to the game in two steps. Fetch reads the table after a short delay,
 * fills in its dates and holds the values in memory; Activate writes them to the cache file, which
 * is all that AllValues reads. New values are therefore seen only after both, and they outlast the
 * run.
 */
#include "services/remote_config/remote_config_stand_in.h"

#include "engine/json/json.h"
#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "services/outside.h"
#include "services/remote_config/relative_dates.h"
#include "services/remote_config/remote_config_table.h"
#include "services/stand_ins.h"
#include "services/world_clock.h"

namespace services {
namespace {

using engine::Json;

constexpr double kFetchSeconds = 0.2;

// Where the game expects the service's cache on the phone.
std::filesystem::path CacheFile() {
  return engine::Folders::PersistentData() / "__FIRAPP_DEFAULT" / "remote_config_data";
}

}  // namespace

void RemoteConfigStandIn::Fetch(engine::Action<std::optional<std::string>> onEnd) {
  Note("Fetch");
  // LastFetchSucceeded keeps the outcome of the fetch before.
  if (!Outside::IsOnline()) return;
  // The failure is fixed at the time of the call, whereas the table and the clock are read when
  // the answer comes.
  const auto answer = [this, onEnd, failure = Failure()] {
    lastFetchSucceeded = !failure;
    if (failure) return onEnd("The service answered with code " + std::to_string(*failure) + ".");
    // Before the read, so that the file exists and has the asset's new keys.
    RemoteConfigTable::MakeFile();
    fetched = RemoteConfigTable::Read();
    // The dates are settled here and stand still until the next fetch.
    for (auto& [key, value] : *fetched) value = FillInDates(value, WorldClock::UtcNow());
    onEnd(std::nullopt);
  };
  Answer(answer, kFetchSeconds);
}

void RemoteConfigStandIn::Activate(engine::Action<> onEnd) {
  Note("Activate");
  // Without a fetch in this run, the cache of an earlier one stays in force, and `onEnd` is called
  // all the same.
  if (fetched) {
    Json::Object members;
    for (const auto& [key, value] : *fetched) members.push_back({key, value});
    engine::Files::WriteText(CacheFile(), Json(std::move(members)).Print(Json::Style::Standard));
  }
  Later(0, std::move(onEnd));
}

RemoteConfigStandIn::Values RemoteConfigStandIn::AllValues() const {
  try {
    const Json cache = Json::Parse(engine::Files::ReadText(CacheFile()));
    Values values;
    for (const auto& [key, value] : cache.Members()) values[key] = value.AsText();
    return values;
  } catch (const std::exception&) {
    // A cache that is missing or damaged holds nothing.
    return {};
  }
}

static const Installed<RemoteConfigStandIn> installed;

}  // namespace services

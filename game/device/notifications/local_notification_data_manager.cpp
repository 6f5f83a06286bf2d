/*
 * Indexes the reminder table by id at startup and then announces that it is ready. Later lookups
 * read that index, while the options are read from the asset itself. A missing table or a doubled
 * id is an error that stops the startup step.
 */
#include "game/device/notifications/local_notification_data_manager.h"

#include "engine/loop/hooks.h"
#include "game/data/store/data_accessor.h"

namespace Zorv::LocalNotifications {
namespace {

using Manager = LocalNotificationDataManager;
using Zorv::Data::DataAccessor;

struct State {
  const DataAssetLocalNotification* dataAsset = nullptr;
  // Points into the asset's own rows, so those must stay where they are for as long as the lookup
  // is used.
  engine::OrderedMap<std::string, const DataLocalNotification*> notificationDataLookup;
};
constinit engine::Static<State> state;

void Initialize() {
  for (const DataLocalNotification& row : Manager::DataAsset().Data()) {
    const bool isNew = state->notificationDataLookup.try_emplace(row.dataId, &row).second;
    if (!isNew) throw engine::Error("Two local notifications have the id " + row.dataId + ".");
  }
  // Raised after the last row, so listeners can look up any id.
  Manager::InitializedAction().RaiseGuarded();
}
const engine::StartupHook hook(&Initialize);

}  // namespace

// A table without rows therefore counts as not initialized, even after the event.
bool Manager::IsInitialized() { return !state->notificationDataLookup.empty(); }

const DataAssetLocalNotification& Manager::DataAsset() {
  // Fetched on first use, so it may be called before Initialize has run. A failed fetch isn't
  // remembered, and the next call tries again.
  if (!state->dataAsset) state->dataAsset = DataAccessor::GetData<DataAssetLocalNotification>();
  if (state->dataAsset) return *state->dataAsset;
  throw engine::Error("LocalNotificationDataManager failed to retrieve the asset DataAssetLocalNotification");
}

const DataLocalNotification* Manager::TryGetNotificationData(std::string_view dataId) {
  const auto entry = state->notificationDataLookup.find(dataId);
  return entry == state->notificationDataLookup.end() ? nullptr : entry->second;
}

std::vector<const DataLocalNotification*> Manager::AutoScheduledNotificationDatas() {
  std::vector<const DataLocalNotification*> rows;
  for (const auto& [dataId, row] : state->notificationDataLookup) {
    if (row->autoScheduleOnAppPause) rows.push_back(row);
  }
  return rows;
}

}  // namespace Zorv::LocalNotifications

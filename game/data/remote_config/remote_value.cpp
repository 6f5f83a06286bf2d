/*
 * Keeps a setting in step with the remote table. The first use subscribes to fetches and reads the
 * table once; from then on each fetch leads to Refresh, which hands a new text to the kind's
 * KeepParsed and raises the change event if the outcome differs. The parsed value stays in the
 * object, while the manager's cache, filled under the key in use, is shared by values of different
 * types, which convert through text.
 */
#include "game/data/remote_config/remote_value.h"

#include <algorithm>

#include "engine/json/json.h"
#include "engine/json/saved_form.h"
#include "engine/loop/loop.h"
#include "game/data/log_categories.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::RemoteConfig {

using Debugging::EnvironmentDetection::IsDevelopment;

constexpr Debugging::CategoryLog<Debugging::RemoteConfigLogs> kLog;

const std::string& RemoteValueBase::Key() const { return !debugKey.empty() && IsDevelopment() ? debugKey : key; }

bool RemoteValueBase::ShouldUseTestData() const { return useTestData && IsDevelopment(); }

// Clearing hasRefreshedData keeps the first Refresh silent, so a forced call raises no change
// either. Refresh calls the virtual KeepParsed, so the base's constructor can't do this.
void RemoteValueBase::Initialize(bool forceInitialize) const {
  if (run.isInitialized && !forceInitialize) return;
  RemoteConfigManager::FetchValuesCompleteAction() += {this, &RemoteValueBase::OnRemoteConfigManagerFetchedValues};
  run.isInitialized = true;
  run.hasRefreshedData = false;
  Refresh();
}

bool RemoteValueBase::IsDefaultValue() const {
  Initialize();
  return !ShouldUseTestData() && run.isUsingDefaultValue;
}

bool RemoteValueBase::IsUnreadable() const {
  // Without a key the table is never asked, so such a value is default but not unreadable.
  return IsDefaultValue() && !Key().empty() && RemoteConfigManager::TryGetValue(Key());
}

void RemoteValueBase::SubscribeToValueChangeDetection(const engine::Action<>& onValueChangeDetected) const {
  Initialize();
  run.detectedValueChangeAction += onValueChangeDetected;
}

void RemoteValueBase::UnsubscribeFromValueChangeDetection(const engine::Action<>& onValueChangeDetected) const {
  Initialize();
  run.detectedValueChangeAction -= onValueChangeDetected;
}

void RemoteValueBase::Refresh() const {
  const bool usesTestData = ShouldUseTestData();
  std::optional<std::string> text;
  if (!usesTestData && !Key().empty()) text = RemoteConfigManager::TryGetValue(Key());

  // Texts are compared, not values: "02" after "2" counts as new although both give 2.
  const bool isNewText = text && text != run.lastFetchedValueAsString;
  if (isNewText && !KeepParsed(*text)) text.reset();
  // Returning to the default counts once: "2" then "two" is a change, a second "two" isn't, as
  // wasDefault is then true.
  const bool wasDefault = std::exchange(run.isUsingDefaultValue, !text && !usesTestData);
  const bool hasChanged = run.isUsingDefaultValue ? !wasDefault : isNewText;
  // Stored before subscribers run: their Value() may refresh again, and must find this text
  // already known or it would raise the event anew.
  run.lastFetchedValueAsString = std::move(text);

  // Last, since subscribers read the value.
  if (std::exchange(run.hasRefreshedData, true) && hasChanged) OnDetectValueChange();
}

engine::Any RemoteValueBase::Cached() const { return RemoteConfigManager::TryGetCachedValueAsObject(Key()); }

void RemoteValueBase::Cache(engine::Any value) const {
  // Values without a key aren't stored, or they would all share one default.
  if (!Key().empty()) RemoteConfigManager::CacheValueAsObject(Key(), std::move(value));
}

bool RemoteValueBase::IsGameRunning() { return engine::Loop::IsGameRunning(); }

std::string RemoteValueBase::TextOf(const engine::Any& cached) {
  return engine::WriteSavedForm(*cached.GetType(), cached.Address()).ToText();
}

// Names the production key, even where the debug key was read.
void RemoteValueBase::FailToCast(const engine::Type& type, const engine::Any& cached) const {
  throw engine::Error("Failed to cast remote value " + key + " of type " + type.name + " from remote value " +
                      TextOf(cached));
}

// False for a record whose JSON has no member that the type knows, which includes an empty object.
bool RemoteValueBase::NamesAnyMember(const engine::Type& type, const std::string& json) {
  if (type.kind != engine::TypeKind::Record) return true;
  const engine::Json record = engine::Json::Parse(json);
  return std::ranges::any_of(record.Members(), [&](const auto& member) { return type.FindField(member.name); });
}

void RemoteValueBase::LogParseFailure(const std::string& what, const std::exception& error) {
  kLog.Error(what);
  kLog.Error(std::string("Remote serialize error: ") + error.what());
}

}  // namespace Zorv::RemoteConfig

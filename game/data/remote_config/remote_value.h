// One named setting whose text comes from the remote table. The kinds are in remote_values.h, remote_csv.h and
// remote_json.h.
#pragma once

#include <optional>
#include <string>
#include <utility>

#include "engine/base/event.h"
#include "engine/types/describe.h"

namespace Zorv::RemoteConfig {

// What doesn't depend on the value's type. Reading is const: what it changes is only a memory of the table.
class RemoteValueBase : public engine::Trackable {
 public:
  const std::string& ProductionKey() const { return key; }
  void SetProductionKey(std::string value) { key = std::move(value); }
  const std::string& DebugKey() const { return debugKey; }
  void SetDebugKey(std::string value) { debugKey = std::move(value); }
  // The key that is read: in a development build the debug key, if there is one.
  const std::string& Key() const;
  bool ShouldUseTestData() const;

  // Subscribes to fetches and refreshes; once, unless forced. Every use does this by itself.
  void Initialize(bool forceInitialize = false) const;
  bool IsDefaultValue() const;
  // The table has a text for it that doesn't parse, so the default isn't what the table means.
  bool IsUnreadable() const;

  // Called when a fetch brings a new text that parses, or takes the value back to its default.
  void SubscribeToValueChangeDetection(const engine::Action<>& onValueChangeDetected) const;
  void UnsubscribeFromValueChangeDetection(const engine::Action<>& onValueChangeDetected) const;
  engine::Event<>& DetectedValueChangeAction() const { return run.detectedValueChangeAction; }
  void OnDetectValueChange() const { run.detectedValueChangeAction.Raise(); }

 protected:
  RemoteValueBase() = default;
  RemoteValueBase(std::string key, std::string debugKey) : key(std::move(key)), debugKey(std::move(debugKey)) {}

  // Reads the table again.
  void Refresh() const;
  // Parses the text and keeps the result, or nothing when it doesn't parse.
  virtual bool KeepParsed(const std::string& text) const = 0;
  bool IsUsingDefaultValue() const { return run.isUsingDefaultValue; }
  void StartAfresh() { run = {}; }

  // The manager's cache, which all values of one key share.
  engine::Any Cached() const;
  void Cache(engine::Any value) const;
  static bool IsGameRunning();
  static std::string TextOf(const engine::Any& cached);
  [[noreturn]] void FailToCast(const engine::Type& type, const engine::Any& cached) const;
  // Of a record; for any other type it holds.
  static bool NamesAnyMember(const engine::Type& type, const std::string& json);
  static void LogParseFailure(const std::string& what, const std::exception& error);

  std::string key;
  std::string debugKey;
  bool useTestData = false;

 private:
  void OnRemoteConfigManagerFetchedValues() const { Refresh(); }

  // A copy takes the settings alone and initialises itself when it is used. Subscribers stay where they subscribed.
  struct RunState {
    RunState() = default;
    RunState(const RunState&) {}
    RunState& operator=(const RunState&) {
      lastFetchedValueAsString.reset();
      isInitialized = false;
      return *this;
    }

    engine::Event<> detectedValueChangeAction;
    std::optional<std::string> lastFetchedValueAsString;
    bool isUsingDefaultValue = true;
    bool isInitialized = false;
    bool hasRefreshedData = false;
  };
  mutable RunState run;
};

// A field of a component, an asset or a static class's state; never a global, which would outlive the run.
// Asset files write it ["key", default, "debug key"], or by its fields' names.
template <class T>
class RemoteValue : public RemoteValueBase {
 public:
  // Until the next fetch, all values of one key give what the first of them to be read gave, its default included.
  T Value() const {
    if (!IsGameRunning()) return DefaultValue();
    Initialize();
    if (ShouldUseTestData()) return testData;

    const engine::Any cached = Cached();
    if (!cached) {
      T value = RefreshValue();
      Cache(engine::Any::Of<T>(value));
      return value;
    }
    if (const T* value = cached.As<T>()) return *value;
    if (std::optional<T> converted = TryGetValueFromString(TextOf(cached))) return std::move(*converted);
    FailToCast(engine::TypeFor<T>(), cached);
  }
  operator T() const { return Value(); }  // NOLINT(google-explicit-constructor)

  T RefreshValue() const {
    Initialize();
    Refresh();
    if (ShouldUseTestData()) return testData;
    return IsUsingDefaultValue() ? DefaultValue() : lastFetchedValue;
  }

  virtual T DefaultValue() const { return defaultValue; }
  // A default that was read already holds until the next fetch.
  void SetDefaultValue(T newDefaultValue) { defaultValue = std::move(newDefaultValue); }

  std::size_t GetHashCode() const
    requires std::is_default_constructible_v<std::hash<T>>
  {
    return std::hash<T>()(Value());
  }

  template <class Kind>
  static void Describe(engine::TypeOf<Kind>& type) {
    type.Field("key", &RemoteValue::key)
        .Field("defaultValue", &RemoteValue::defaultValue)
        .Field("debugKey", &RemoteValue::debugKey)
        .Field("useTestData", &RemoteValue::useTestData)
        .Field("testData", &RemoteValue::testData)
        .AfterRead(&RemoteValue::StartAfresh);
  }

 protected:
  RemoteValue() = default;
  // The kind's constructor initialises it: only then can it parse.
  RemoteValue(std::string key, T defaultValue, std::string debugKey)
      : RemoteValueBase(std::move(key), std::move(debugKey)), defaultValue(std::move(defaultValue)) {}

  virtual std::optional<T> TryGetValueFromString(const std::string& valueAsString) const = 0;

  T defaultValue{};
  T testData{};

 private:
  bool KeepParsed(const std::string& text) const final {
    std::optional<T> parsed = TryGetValueFromString(text);
    lastFetchedValue = parsed ? std::move(*parsed) : T();
    return parsed.has_value();
  }

  mutable T lastFetchedValue{};
};

}  // namespace Zorv::RemoteConfig

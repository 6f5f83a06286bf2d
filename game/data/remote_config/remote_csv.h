// Remote settings that are a list, written "1, 2, 3".
#pragma once

#include <vector>

#include "engine/text/strings.h"
#include "game/data/remote_config/remote_values.h"

namespace Zorv::RemoteConfig {

// Each element is trimmed, and empty ones count. One that doesn't parse fails the whole text, with errors in the log.
template <class T>
class RemoteCsv final : public RemoteValue<std::vector<T>> {
  using List = std::vector<T>;

 public:
  RemoteCsv() = default;
  RemoteCsv(std::string key, List defaultValue, std::string debugKey = "")
      : RemoteValue<List>(std::move(key), std::move(defaultValue), std::move(debugKey)) {
    this->Initialize();
  }

  // A default written as list text takes the place of the coded one, if it parses.
  List DefaultValue() const override {
    if (!defaultValueGeneratedFromDefaultRawValue && !defaultRawValue.empty()) {
      defaultValueGeneratedFromDefaultRawValue = TryGetValueFromString(defaultRawValue);
    }
    return defaultValueGeneratedFromDefaultRawValue.value_or(this->defaultValue);
  }

  static void Describe(engine::TypeOf<RemoteCsv>& type) {
    RemoteValue<List>::Describe(type);
    type.Field("defaultRawValue", &RemoteCsv::defaultRawValue)
        .Field("useOtherSeparatorValue", &RemoteCsv::useOtherSeparatorValue)
        .Field("otherSeparatorValue", &RemoteCsv::otherSeparatorValue);
  }

 private:
  std::optional<List> TryGetValueFromString(const std::string& text) const override {
    const std::string separator = useOtherSeparatorValue ? otherSeparatorValue : ",";
    List values;
    for (const std::string& piece : separator.empty() ? std::vector{text} : engine::Split(text, separator)) {
      std::optional<T> value = TryGetSingleValueFromString(engine::Trim(piece));
      if (!value) {
        this->LogParseFailure("Remote csv failed to deserialize. Key: " + this->Key() + ". Csv: " + text,
                              engine::Error("\"" + piece + "\" is no " + engine::TypeFor<T>().name + "."));
        return std::nullopt;
      }
      values.push_back(std::move(*value));
    }
    return values;
  }

  static std::optional<T> TryGetSingleValueFromString(const std::string& text) { return ParseRemoteScalar<T>(text); }

  std::string defaultRawValue;
  bool useOtherSeparatorValue = false;
  std::string otherSeparatorValue;
  mutable std::optional<List> defaultValueGeneratedFromDefaultRawValue;
};

using RemoteCsvString = RemoteCsv<std::string>;
using RemoteCsvInt = RemoteCsv<int>;
using RemoteCsvDouble = RemoteCsv<double>;

}  // namespace Zorv::RemoteConfig

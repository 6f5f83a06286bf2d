// A remote setting that is a record, a list or a dictionary, written as JSON.
#pragma once

#include <memory>

#include "game/data/remote_config/remote_value.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::RemoteConfig {

// Every read until the next fetch gives the same object, so changes made to it stay. It is none only where the default
// is. A text that the Serializer rejects, and a record of which it names no member, give the default, with errors in
// the log.
template <class T>
class RemoteJson : public RemoteValue<std::shared_ptr<T>> {
  using Object = std::shared_ptr<T>;

 public:
  // For asset files: what they leave out is a newly made T.
  RemoteJson() {
    this->defaultValue = std::make_shared<T>();
    this->testData = std::make_shared<T>();
  }
  RemoteJson(std::string key, Object defaultValue, std::string debugKey = "")
      : RemoteValue<Object>(std::move(key), std::move(defaultValue), std::move(debugKey)) {
    this->Initialize();
  }
  RemoteJson(std::string key, T defaultValue, std::string debugKey = "")
      : RemoteJson(std::move(key), std::make_shared<T>(std::move(defaultValue)), std::move(debugKey)) {}

 private:
  std::optional<Object> TryGetValueFromString(const std::string& text) const override {
    try {
      Object object = Serialization::Serializer::Deserialize<Object>(text);
      if (!object) throw engine::Error("The value is null.");
      if (!this->NamesAnyMember(engine::TypeFor<T>(), text)) throw engine::Error("There is nothing in it.");
      return object;
    } catch (const std::exception& error) {
      this->LogParseFailure("Remote json failed to deserialize. Key: " + this->Key() + ". Json: " + text, error);
      return std::nullopt;
    }
  }
};

}  // namespace Zorv::RemoteConfig

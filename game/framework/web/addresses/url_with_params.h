// An address as data: a base, and query parameters of which some only the running game knows.
#pragma once

#include <optional>

#include "game/framework/web/addresses/url_helper.h"
#include "game/framework/web/parameters/parameter.h"
#include "game/framework/web/parameters/parameter_value_info.h"
#include "game/save/serialization/serializable_dictionary.h"

namespace Zorv::Web {

class UrlWithParams : public engine::Trackable {
 public:
  using ParameterList = std::vector<std::shared_ptr<General::Parameters::Parameter>>;

  UrlWithParams() = default;
  explicit UrlWithParams(std::string baseUrl) : baseUrl(std::move(baseUrl)) {}

  const std::string& BaseUrl() const { return baseUrl; }
  // Both first make the parameters if there are none. A key that occurs twice is an error.
  std::string GetFormattedUrl();
  std::string GetQueryString();
  // Fixed values, those of this platform, the parameters made so far, then what code has added.
  QueryParameters GetAllParameters() const;

  // Makes the parameters anew, leaving out unknown classes. The callbacks replace all subscribers of the two events,
  // which are dropped again by the first update that leaves every parameter with a value.
  void InitializeCachedParameters(engine::Action<> onAllParametersReady, engine::Action<> onParameterUpdated);
  void DisposeCachedParameters();
  engine::Event<>& CachedParametersReadyAction() { return cached.readyAction; }
  engine::Event<>& CachedParameterUpdatedAction() { return cached.updatedAction; }

  const ParameterList& GetCachedParameters() const { return cached.parameters; }
  bool HasCachedParams() const { return !cached.parameters.empty(); }
  bool AllCachedParamsHaveValue() const;
  bool AnyCachedParamsHaveValue() const;

  // Of a new parameter of that class; empty when there is no such class, or no value.
  static std::string GetParameterValueFromParameterType(std::string_view parameterTypeString);

  void AddRuntimeAddedParam(std::string_view key, std::string value) { runtimeAddedParams[key] = std::move(value); }
  void RemoveRuntimeAddedParam(std::string_view key) { runtimeAddedParams.erase(key); }
  std::optional<std::string> TryGetRuntimeAddedParam(std::string_view key) const;

  static void Describe(engine::TypeOf<UrlWithParams>& type);

 private:
  template <class Value>
  using Table = Serialization::SerializableDictionary<std::string, Value>;

  // Parameters report to the address that made them, so a copy starts without.
  struct Cached {
    Cached() = default;
    Cached(const Cached&) {}
    Cached& operator=(const Cached&);

    ParameterList parameters;
    engine::Event<> readyAction;
    engine::Event<> updatedAction;
  };

  // From query keys to class names.
  void AddParameters(const QueryParameters& classNames);
  void OnParameterUpdated();
  // False when a subscriber has let go of this address, having heard what it waited for.
  bool RaiseAndSurvive(const engine::Event<>& event) const;

  std::string baseUrl;
  Table<std::string> parameterValueStrings;
  Table<General::Parameters::DropdownParameter> parameterValueClassTypes;
  // Switches the two tables below on.
  bool enableExtraParameterOptions = false;
  Table<ParameterValueInfoString> parameterValueInfoStrings;
  Table<ParameterValueInfoParameterClass> parameterValueInfoClassTypes;
  QueryParameters runtimeAddedParams;
  Cached cached;
};

}  // namespace Zorv::Web

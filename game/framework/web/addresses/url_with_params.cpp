#include "game/framework/web/addresses/url_with_params.h"

#include <algorithm>

#include "game/framework/types/assembly_helper.h"

namespace Zorv::Web {

using General::Parameters::Parameter;
using Helper::AssemblyHelper::TryCreateInstance;

std::string UrlWithParams::GetFormattedUrl() {
  if (!HasCachedParams()) InitializeCachedParameters({}, {});
  return UrlHelper::BuildUrl(baseUrl, GetAllParameters());
}

std::string UrlWithParams::GetQueryString() {
  if (!HasCachedParams()) InitializeCachedParameters({}, {});
  return UrlHelper::BuildQueryString(GetAllParameters());
}

QueryParameters UrlWithParams::GetAllParameters() const {
  QueryParameters all;
  const auto add = [&](const std::string& key, const std::string& value) {
    if (!all.try_emplace(key, value).second) throw engine::Error("The query key '" + key + "' occurs twice.");
  };
  for (const auto& [key, value] : parameterValueStrings) add(key, value);
  for (const auto& [key, info] : parameterValueInfoStrings) {
    if (enableExtraParameterOptions && info.ValidOnCurrentPlatform()) add(key, info.ParameterValue());
  }
  for (const auto& parameter : cached.parameters) add(parameter->Key(), parameter->ValueString());
  for (const auto& [key, value] : runtimeAddedParams) add(key, value);
  return all;
}

void UrlWithParams::InitializeCachedParameters(engine::Action<> onAllParametersReady,
                                               engine::Action<> onParameterUpdated) {
  DisposeCachedParameters();
  cached = {};
  cached.readyAction += onAllParametersReady;
  cached.updatedAction += onParameterUpdated;

  QueryParameters classNames;
  for (const auto& [key, className] : parameterValueClassTypes) classNames[key] = className.Value();
  AddParameters(classNames);

  classNames.clear();
  for (const auto& [key, info] : parameterValueInfoClassTypes) {
    if (enableExtraParameterOptions && info.ValidOnCurrentPlatform()) classNames[key] = info.ParameterType();
  }
  AddParameters(classNames);

  if (AnyCachedParamsHaveValue() && !RaiseAndSurvive(cached.updatedAction)) return;
  if (AllCachedParamsHaveValue()) cached.readyAction.Raise();
}

// All are listed before any is initialised: one that reports at once must not find the address ready without the rest.
void UrlWithParams::AddParameters(const QueryParameters& classNames) {
  ParameterList made;
  for (const auto& [key, className] : classNames) {
    const auto parameter = TryCreateInstance<Parameter>(className);
    if (!parameter) continue;
    parameter->SetOverrideKey(key);
    made.push_back(parameter);
    cached.parameters.push_back(parameter);
  }
  for (const auto& parameter : made) parameter->Initialize({this, &UrlWithParams::OnParameterUpdated}, "");
}

void UrlWithParams::OnParameterUpdated() {
  if (!RaiseAndSurvive(cached.updatedAction) || !AllCachedParamsHaveValue()) return;
  if (!RaiseAndSurvive(cached.readyAction)) return;
  cached.readyAction.Clear();
  cached.updatedAction.Clear();
}

bool UrlWithParams::RaiseAndSurvive(const engine::Event<>& event) const {
  const engine::Watch self(this);
  event.Raise();
  return !self.HasEnded();
}

void UrlWithParams::DisposeCachedParameters() {
  for (const auto& parameter : cached.parameters) parameter->Dispose();
}

bool UrlWithParams::AllCachedParamsHaveValue() const {
  return std::ranges::all_of(cached.parameters, &Parameter::HasParameter);
}

bool UrlWithParams::AnyCachedParamsHaveValue() const {
  return std::ranges::any_of(cached.parameters, &Parameter::HasParameter);
}

std::string UrlWithParams::GetParameterValueFromParameterType(std::string_view parameterTypeString) {
  const auto parameter = TryCreateInstance<Parameter>(parameterTypeString);
  return parameter ? parameter->ValueString() : "";
}

std::optional<std::string> UrlWithParams::TryGetRuntimeAddedParam(std::string_view key) const {
  if (!runtimeAddedParams.contains(key)) return std::nullopt;
  return runtimeAddedParams.at(key);
}

UrlWithParams::Cached& UrlWithParams::Cached::operator=(const Cached&) {
  parameters.clear();
  readyAction.Clear();
  updatedAction.Clear();
  return *this;
}

void UrlWithParams::Describe(engine::TypeOf<UrlWithParams>& type) {
  type.Field("baseUrl", &UrlWithParams::baseUrl)
      .Field("parameterValueStrings", &UrlWithParams::parameterValueStrings)
      .Field("parameterValueClassTypes", &UrlWithParams::parameterValueClassTypes)
      .Field("enableExtraParameterOptions", &UrlWithParams::enableExtraParameterOptions)
      .Field("parameterValueInfoStrings", &UrlWithParams::parameterValueInfoStrings)
      .Field("parameterValueInfoClassTypes", &UrlWithParams::parameterValueInfoClassTypes);
}
static const engine::Registered<UrlWithParams> registered;

}  // namespace Zorv::Web

#include "game/framework/web/parameters/platform_parameters.h"

#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/framework/platform/platform_helper.h"

namespace Zorv::General::Parameters {

std::string ParameterAppPlatform::Value() {
  if (lookup.empty()) lookup = CreatePlatformStringLookup();
  const auto found = lookup.find(GetPlatform());
  return found == lookup.end() ? "Unknown" : found->second;
}

engine::RuntimePlatform ParameterAppPlatform::GetPlatform() const {
  return engine::Platform::Get<engine::AppFacts>().platform;
}

ParameterAppPlatform::Lookup ParameterAppPlatform::CreatePlatformStringLookup() const {
  using enum engine::RuntimePlatform;
  return {
      {Android, "Android"}, {IPhone, "iOS"}, {WindowsEditor, "Editor"}, {MacEditor, "Editor"}, {LinuxEditor, "Editor"}};
}

ParameterAppPlatform::Lookup ParameterAppPlatformLowerCase::CreatePlatformStringLookup() const {
  Lookup names = ParameterAppPlatform::CreatePlatformStringLookup();
  for (auto& [platform, name] : names) name = engine::ToLower(name);
  return names;
}

engine::RuntimePlatform ParameterAppPlatformBuildLowerCase::GetPlatform() const {
  return Helper::PlatformHelper::BuildRuntimePlatform();
}

static const engine::Registered<ParameterAppPlatform> registered;
static const engine::Registered<ParameterAppPlatformLowerCase> registeredLowerCase;
static const engine::Registered<ParameterAppPlatformBuildLowerCase> registeredBuildLowerCase;

}  // namespace Zorv::General::Parameters

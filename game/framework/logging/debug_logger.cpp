/*
 * Decides whether a line is written and puts the header before it. The settings are loaded once,
 * by the startup hook or by the first question about a category, and their list becomes a lookup
 * by name. A line has to pass the check of the build and then that of its category before it goes
 * to the engine's log.
 */
#include "game/framework/logging/debug_logger.h"

#include <map>

#include "engine/loop/hooks.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"
#include "game/framework/logging/logger_settings.h"

namespace Zorv::Debugging {
namespace {

struct State {
  // Never null: these defaults, with no categories and with errors always logged, stand until an
  // asset replaces them.
  std::shared_ptr<LoggerSettings> settings = std::make_shared<LoggerSettings>();
  bool isInitialized = false;
  std::map<std::string, bool, std::less<>> settingsTypeNameEnabledLookup;
};
constinit engine::Static<State> state;

void RefreshSystem() {
  state->settingsTypeNameEnabledLookup.clear();
  for (const LogCategorySetting& setting : state->settings->categorySettings) {
    // Keeps the first entry when a name is listed twice.
    state->settingsTypeNameEnabledLookup.try_emplace(setting.categoryTypeName, setting.enableLogs);
  }
}

// Without an origin the slash is left out as well. In the editor only the header is coloured, not
// the message.
std::string CreateLogString(std::string header, const std::string& origin, std::string_view message) {
  if (!origin.empty()) header += "/" + origin;
  header += ":";
  if (engine::Platform::Get<engine::AppFacts>().isEditor) header = "<color=orange>" + header + "</color>";
  return header.append(" ").append(message);
}

}  // namespace

void DebugLogger::Initialize() {
  if (state->isInitialized) return;
  state->isInitialized = true;  // First, so that a flawed asset is reported once and never to a caller that only logs.
  // When loading fails, the defaults stay in place and the lookup is still built from them.
  engine::Guarded("DebugLogger", [] {
    if (auto settings = Lifecycle::ZorvResourcesHelper::LoadObject<LoggerSettings>()) state->settings = settings;
  });
  RefreshSystem();
}
static const engine::StartupHook initializeOnLoad(&DebugLogger::Initialize);

bool DebugLogger::IsLogCategoryEnabled(std::string_view categoryName) {
  Initialize();
  const auto found = state->settingsTypeNameEnabledLookup.find(categoryName);
  return found != state->settingsTypeNameEnabledLookup.end() && found->second;
}

// Taken from the list and not from the lookup, so the order is the asset's and a name listed twice
// comes twice.
std::vector<std::string> DebugLogger::GetAllCategoryNames() {
  Initialize();
  std::vector<std::string> names;
  for (const LogCategorySetting& setting : state->settings->categorySettings) names.push_back(setting.categoryTypeName);
  return names;
}

void DebugLogger::Write(engine::LogLevel level, const std::type_info& category, LogOrigin origin,
                        std::string_view message) {
  const bool isError = level == engine::LogLevel::Error;
  if (!isError && !IsDevMode()) return;
  const std::string categoryName = engine::SimpleName(category);
  // The category is asked first because that call loads the settings; alwaysLogErrors would
  // otherwise be read from the defaults.
  if (IsLogCategoryEnabled(categoryName) || (isError && state->settings->alwaysLogErrors)) {
    engine::Log::Write({level, CreateLogString(categoryName, origin.Name(), message), {}});
  }
}

}  // namespace Zorv::Debugging

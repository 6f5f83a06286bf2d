/*
 * Sets up the key handlers at startup and passes their keys, along with log lines from elsewhere,
 * to the platform's crash reports. Initialize creates the handlers and gives each of them
 * SetCustomKey to call with its values. Until the Firebase app is ready, SetCustomKey and Log
 * subscribe a copy of their own call to its InitializedAction. Both wait on that one event, which
 * is what keeps keys and lines in a common order.
 */
#include "game/analytics/crashlytics/crashlytics_manager.h"

#include "engine/loop/hooks.h"
#include "engine/platform/crash_reports.h"
#include "engine/types/describe.h"
#include "game/analytics/firebase_initializer.h"
#include "game/analytics/log_categories.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::Crashlytics {
namespace {

constexpr Debugging::CategoryLog<Debugging::CrashlyticsLogs> kLog;

struct State {
  // Means that the handlers are set up, not that Firebase is ready.
  bool isInitialized = false;
  std::vector<std::shared_ptr<CrashlyticsCustomKeyHandler>> customKeyHandlers;
};
constinit engine::Static<State> state;

const engine::StartupHook hook(&CrashlyticsManager::Initialize);

void Trace(const std::string& line) { kLog.Info(line); }

void SetCustomKey(const std::string& key, const std::string& value) {
  if (!FirebaseInitializer::FirebaseAppIsInitialized()) {
    // Calls this function again with its own copies of key and value. FirebaseAppIsInitialized
    // must already be true when the action is raised, or else the call would only be held anew.
    FirebaseInitializer::InitializedAction() += [key, value] { SetCustomKey(key, value); };
    return Trace("Firebase app not initialized yet, holding custom key " + key + ".");
  }
  engine::Platform::Get<engine::CrashReports>().SetKey(key, value);
  Trace("Set custom key " + key + " as " + value + ".");
}

}  // namespace

void CrashlyticsManager::Log(const std::string& message) {
  if (!FirebaseInitializer::FirebaseAppIsInitialized()) {
    FirebaseInitializer::InitializedAction() += [message] { Log(message); };
    return Trace("Firebase app not initialized yet, holding.");
  }
  engine::Platform::Get<engine::CrashReports>().Log(message);
  Trace("Sent Crashlytics Log: " + message);
}

void CrashlyticsManager::Initialize() {
  if (state->isInitialized) return;
  Trace("Initialize started.");
  // Owned by the state from here on, since the handlers go on answering events after this function
  // returns.
  state->customKeyHandlers = Helper::AssemblyHelper::CreateInstancesOf<CrashlyticsCustomKeyHandler>();
  for (const auto& handler : state->customKeyHandlers) handler->Initialize(&SetCustomKey);
  // Set before the raise, so that listeners already find IsInitialized true.
  state->isInitialized = true;
  InitializedAction().Raise();
  Trace("Initialized successfully.");
}

bool CrashlyticsManager::IsInitialized() { return state->isInitialized; }

const std::vector<std::shared_ptr<CrashlyticsCustomKeyHandler>>& CrashlyticsManager::CustomKeyHandlers() {
  return state->customKeyHandlers;
}

}  // namespace Zorv::Crashlytics

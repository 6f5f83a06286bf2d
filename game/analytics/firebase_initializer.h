// The one place at which analytics, crash reports, remote configuration and push messages wait for Firebase.
#pragma once

#include "engine/base/event.h"

// Tries once a run, after the first scene has loaded. Where that fails, whoever waits goes on waiting.
class FirebaseInitializer {
 public:
  static bool FirebaseAppIsInitialized();
  static inline engine::StaticEvent<> InitializedAction;

  // Runs the action at once when the app is ready, else when it becomes so, in the order of the calls.
  static void EnsureInitialized(const engine::Action<>& action);
};

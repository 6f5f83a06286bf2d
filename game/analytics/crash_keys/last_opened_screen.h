// Tells crash reports which screen was opened last.
#pragma once

#include "engine/base/event.h"
#include "game/analytics/crashlytics/crashlytics_custom_key_handler.h"

class CrashlyticsKeyHandlerLastOpenedScreen : public Zorv::Crashlytics::CrashlyticsCustomKeyHandler {
 public:
  // Callers need no handler at hand: the static event carries the id to the one that subscribed in
  // OnInitialize.
  static void SetLastOpenedScreen(const std::string& screenId) { onLastScreenOpenedSet().Raise(screenId); }

  std::string Key() const override { return "last_opened_screen"; }
  std::string Value() const override { return lastOpenedScreenId; }

 private:
  void OnInitialize() override;

  static inline engine::StaticEvent<std::string> onLastScreenOpenedSet;
  // Stands in the report until a first screen is opened.
  std::string lastOpenedScreenId = "none";
};

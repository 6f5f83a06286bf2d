// Takes the player to the system's page for this app, where a refused permission can be granted.
#pragma once

#include <memory>
#include <string>

#include "engine/base/action.h"
#include "game/framework/platform/app_settings_platform.h"

namespace Zorv::AppSettings {

struct AppSettingsLinkOptions {
  AppSettingsLinkOptions() = default;
  // Asks with a dialog before the game is left.
  AppSettingsLinkOptions(std::string title, std::string message)
      : displayPreLinkDialog(true), dialogTextTitle(std::move(title)), dialogTextMessage(std::move(message)) {}

  bool displayPreLinkDialog = false;
  std::string dialogTextTitle;
  std::string dialogTextMessage;
};

// A flow is complete when the player is back, or declines the dialog. Its description names the focus loss.
class AppSettingsManager {
 public:
  static void GoToSettings(const AppSettingsLinkOptions& options = {}, engine::Action<> onFlowComplete = {},
                           const std::string& triggerDescription = "");
  static void GoToSettingsNotificationPermission(const AppSettingsLinkOptions& options,
                                                 engine::Action<> onFlowComplete = {},
                                                 const std::string& triggerDescription = "");
  static void GoToSettingsNotificationPermission(bool showDecisionPopupBeforeOpeningSettings,
                                                 engine::Action<> onFlowComplete = {},
                                                 const std::string& triggerDescription = "");

  // Every flow begins with it. On a platform that nobody serves it is an error.
  static void Initialize();
  static bool IsInitialized() { return AppSettingsPlatform() != nullptr; }
  static IAppSettingsPlatform* AppSettingsPlatform();
};

}  // namespace Zorv::AppSettings

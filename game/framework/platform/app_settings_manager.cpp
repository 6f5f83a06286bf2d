/*
 * Sends the player to a settings page and calls back when they return or decline. Each public call
 * makes a Flow out of the page to open, the callback and a description, and begins it. The flow
 * makes sure that a platform has been chosen, asks with a dialog if the options want one, then
 * opens the page and waits for the focus to return. The chosen platform is shared state, so later
 * flows use it without another search.
 */
#include "game/framework/platform/app_settings_manager.h"

#include "engine/base/static.h"
#include "engine/types/enums.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/platform/dialog.h"
#include "game/framework/platform/platform_helper.h"
#include "game/framework/text/game_text.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::AppSettings {
namespace {

using Helper::GameText;
using Hub = Lifecycle::LifecycleEventBroadcaster;

struct State {
  // Null until a search succeeds; IsInitialized tests just that.
  std::shared_ptr<IAppSettingsPlatform> platform;
};
constinit engine::Static<State> state;

// One visit to a page of the settings. Whatever it waits for keeps it alive.
class Flow : public std::enable_shared_from_this<Flow> {
 public:
  using Page = void (IAppSettingsPlatform::*)();

  Flow(Page openPage, engine::Action<> onComplete, std::string triggerDescription)
      : openPage(openPage), onComplete(std::move(onComplete)), triggerDescription(std::move(triggerDescription)) {}

  void Begin(const AppSettingsLinkOptions& options) {
    // Comes first, so that a platform without an implementation throws before any dialog is shown.
    AppSettingsManager::Initialize();
    if (!options.displayPreLinkDialog) return Leave();
    // Continue holds a shared pointer to the flow and goes on to Leave. Cancel is given onComplete
    // directly, so declining completes the flow without a focus listener ever being added.
    NativeDialog::Dialog::OpenDialog(options.dialogTextTitle, options.dialogTextMessage,
                                     GameText::Get("app_settings_continue"), {shared_from_this(), &Flow::Leave},
                                     GameText::Get("app_settings_cancel"), onComplete);
  }

 private:
  // The description and the listener are in place before the page opens, since opening it takes
  // the focus away.
  void Leave() {
    Lifecycle::AppFocusMethodBroadcaster::SetAppFocusTriggerInfo(triggerDescription);
    Hub::ApplicationFocusAction() += {shared_from_this(), &Flow::OnFocus};
    (AppSettingsManager::AppSettingsPlatform()->*openPage)();
  }

  void OnFocus(bool hasFocus) {
    // The loss of focus on the way out arrives here too and must not complete the flow.
    if (!hasFocus) return;
    // Removed before the callback, so that a later return to the game can't complete this flow
    // again.
    Hub::ApplicationFocusAction() -= {shared_from_this(), &Flow::OnFocus};
    onComplete();
  }

  Page openPage;
  engine::Action<> onComplete;
  std::string triggerDescription;
};

}  // namespace

void AppSettingsManager::GoToSettings(const AppSettingsLinkOptions& options, engine::Action<> onFlowComplete,
                                      const std::string& triggerDescription) {
  std::make_shared<Flow>(&IAppSettingsPlatform::GoToSettings, std::move(onFlowComplete),
                         triggerDescription.empty() ? "native_app_settings" : triggerDescription)
      ->Begin(options);
}

void AppSettingsManager::GoToSettingsNotificationPermission(const AppSettingsLinkOptions& options,
                                                            engine::Action<> onFlowComplete,
                                                            const std::string& triggerDescription) {
  std::make_shared<Flow>(&IAppSettingsPlatform::GoToSettingsNotificationPermission, std::move(onFlowComplete),
                         triggerDescription.empty() ? "notification_permission_app_settings" : triggerDescription)
      ->Begin(options);
}

void AppSettingsManager::GoToSettingsNotificationPermission(bool showDecisionPopupBeforeOpeningSettings,
                                                            engine::Action<> onFlowComplete,
                                                            const std::string& triggerDescription) {
  AppSettingsLinkOptions options(GameText::Get("app_settings_notifications_title"),
                                 GameText::Get("app_settings_notifications_message"));
  // The constructor with two texts has switched the dialog on, so the caller's choice has to be
  // set after it.
  options.displayPreLinkDialog = showDecisionPopupBeforeOpeningSettings;
  GoToSettingsNotificationPermission(options, std::move(onFlowComplete), triggerDescription);
}

void AppSettingsManager::Initialize() {
  // Only success is remembered. After a throw the next call searches again.
  if (IsInitialized()) return;
  for (const auto& candidate : Helper::AssemblyHelper::CreateInstancesOf<IAppSettingsPlatform>()) {
    if (candidate->Platform() != engine::Platform::Get<engine::AppFacts>().platform) continue;
    state->platform = candidate;
    return;
  }
  throw engine::Error("No IAppSettingsPlatform implemented for this runtime platform: " +
                      engine::EnumName(Helper::PlatformHelper::BuildRuntimePlatform()));
}

IAppSettingsPlatform* AppSettingsManager::AppSettingsPlatform() { return state->platform.get(); }

}  // namespace Zorv::AppSettings

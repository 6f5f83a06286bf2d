// The occasions of an upload that every game has: while playing, and on leaving.
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/accounts/cloudsave/cloud_save_manager_state.h"
#include "game/accounts/log_categories.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/timer_while_loop.h"
#include "game/save/save_manager.h"

namespace Zorv::CloudSave {

constexpr Debugging::CategoryLog<Debugging::CloudSaveLogs> kLog;

class UploadTriggerAfterPlayTime : public UploadTrigger {
 public:
  int DefaultTimeLimit() const override { return 120; }

 private:
  void OnInitialize() override {
    Timing::TimerWhileLoop::Create([] { return false; }, 1, {}, {this, &UploadTriggerAfterPlayTime::Ask}, true,
                                   "TimerCloudUploadTriggerAfterPlayTime");
  }

  // Each refusal is reported, and nobody needs one a second.
  void Ask() {
    if (CloudSaveManager::CanUpload() && HasDownloadedThisSession()) RequestCloudSave();
  }
};
static const engine::Registered<UploadTriggerAfterPlayTime> afterPlayTime;

// The player's leaving and the save of all may come in either order: the second asks.
class UploadTriggerOnAppFocus : public UploadTrigger {
 public:
  int DefaultTimeLimit() const override { return 60; }

 private:
  static constexpr float kSecondsThatASaveIsFresh = 0.25f;

  void OnInitialize() override {
    Lifecycle::AppFocusMethodBroadcaster::OnUserRequestedAppFocusAction() += {this, &UploadTriggerOnAppFocus::OnFocus};
    Save::SaveManager::SavedAllAction() += {this, &UploadTriggerOnAppFocus::OnSavedAll};
  }

  void OnFocus(bool hasFocus) {
    hasReceivedAppBackgroundEvent = !hasFocus;
    Check();
  }

  void OnSavedAll() {
    localSaveProcessedEventReceivedTime = engine::Time::Now();
    Check();
  }

  void Check() const {
    if (!hasReceivedAppBackgroundEvent) return;
    if (engine::Time::Now() - localSaveProcessedEventReceivedTime > kSecondsThatASaveIsFresh) return;
    kLog.Info("App has lost focus and local save has been processed. Request cloud save");
    RequestCloudSave();
  }

  bool hasReceivedAppBackgroundEvent = false;
  float localSaveProcessedEventReceivedTime = 0;
};
static const engine::Registered<UploadTriggerOnAppFocus> onAppFocus;

}  // namespace Zorv::CloudSave

// The occasions of an upload: while playing, on leaving, and after a purchase or a withdrawal.
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/accounts/cloudsave/cloud_save_log.h"
#include "game/accounts/cloudsave/upload_trigger.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/framework/time/timer_while_loop.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/save_manager.h"

namespace Zorv::CloudSave {

class UploadTriggerAfterPlayTime : public UploadTrigger {
 public:
  int DefaultTimeLimit() const override { return 120; }

 private:
  void OnInitialize() override {
    Timing::TimerWhileLoop::Create([] { return false; }, 1, {}, {this, [this] { RequestCloudSave(); }}, true,
                                   "TimerCloudUploadTriggerAfterPlayTime");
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
    Log("App has lost focus and local save has been processed. Request cloud save");
    RequestCloudSave();
  }

  bool hasReceivedAppBackgroundEvent = false;
  float localSaveProcessedEventReceivedTime = 0;
};
static const engine::Registered<UploadTriggerOnAppFocus> onAppFocus;

class UploadTriggerOnPurchase : public UploadTrigger {
 public:
  bool ForceUpload() const override { return true; }

 private:
  static constexpr float kSecondsAfterPurchase = 1;

  void OnInitialize() override {
    Purchasing::PurchasingManager::PurchaseSucceededAction() += {this, &UploadTriggerOnPurchase::OnPurchase};
    // A save from before a withdrawal would bring back sats that have been paid.
    Game::Vuz::VuzManager::WithdrawSuccessAction() += {this, &UploadTriggerOnPurchase::OnPurchase};
  }

  void OnPurchase() {
    Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kSecondsAfterPurchase,
                                                           {this, &UploadTriggerOnPurchase::OnPurchaseSettled});
  }

  void OnPurchaseSettled() {
    Log("Purchase completed. Request cloud save");
    RequestCloudSave();
  }
};
static const engine::Registered<UploadTriggerOnPurchase> onPurchase;

}  // namespace Zorv::CloudSave

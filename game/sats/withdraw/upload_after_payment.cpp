// Uploads the save soon after a purchase or a withdrawal.
#include "engine/types/describe.h"
#include "game/accounts/cloudsave/upload_trigger.h"
#include "game/accounts/log_categories.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Zorv::CloudSave {

constexpr Debugging::CategoryLog<Debugging::CloudSaveLogs> kLog;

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
    kLog.Info("Purchase completed. Request cloud save");
    RequestCloudSave();
  }
};
static const engine::Registered<UploadTriggerOnPurchase> onPurchase;

}  // namespace Zorv::CloudSave

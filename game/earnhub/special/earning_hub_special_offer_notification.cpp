// Calls the player back when the special offer's reward is ready.
#include "engine/scene/component.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "game/device/notifications/local_notification_manager.h"
#include "game/earnhub/log_categories.h"
#include "game/earnhub/special/special_offer_reward_time_handler.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::EarningHub::SpecialOffer {

constexpr Debugging::CategoryLog<EarningHubLogs> kLog;

// Schedules the notification as the player leaves the app, for the moment the reward's timer runs
// out. With no active timer it schedules nothing.
class EarningHubSpecialOfferNotification : public engine::Component {
 public:
  static constexpr const char* InstanceId = "EarnHubSpecialOfferRewardReady";
  static constexpr const char* DataId = "EarnHubSpecialOfferRewardReady";

  static void ScheduleNotification() {
    if (!SpecialOfferRewardTimeHandler::IsTimerActive()) return;
    const auto timeLeft = engine::TimeSpan::FromSeconds(SpecialOfferRewardTimeHandler::TimeLeftDuration());
    // Coming back to the app cancels it, and the next leave sets it again from the time left by
    // then. With 3600 seconds left at the first leave and 3000 at the second, the second is set
    // for 3000.
    LocalNotifications::LocalNotificationManager::ScheduleNotification(InstanceId, DataId, /*cancelOnAppFocus=*/true,
                                                                       timeLeft);
    kLog.Info("Scheduled: {0} for {1}", InstanceId, timeLeft);
  }

  static void Describe(engine::TypeOf<EarningHubSpecialOfferNotification>& type) { type.Base<engine::Component>(); }

 private:
  // Called for both directions; only the loss of focus matters here.
  void WhenFocusChanged(bool hasFocus) override {
    if (!hasFocus) ScheduleNotification();
  }
};
static const engine::Registered<EarningHubSpecialOfferNotification> registered;

}  // namespace Zorv::EarningHub::SpecialOffer

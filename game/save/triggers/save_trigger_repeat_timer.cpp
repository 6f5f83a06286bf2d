// Saves ten minutes after the last save, whatever caused that one.
#include "engine/storage/guid.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/logging/debug_logger.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/save/log_categories.h"
#include "game/save/save_manager.h"
#include "game/save/triggers/save_trigger.h"

namespace Zorv::Save {
namespace {

class SaveTriggerRepeatTimer : public SaveTrigger {
 public:
  static constexpr int SaveRepeatTime = 600;

  void Initialize(engine::Action<> triggerSaveAction) override {
    cachedTriggerSaveAction = std::move(triggerSaveAction);
    SaveManager::SavedAllAction() += {this, &SaveTriggerRepeatTimer::StartTimer};
    if (Lifecycle::LifecycleEventBroadcaster::HasStartedFirstScene()) {
      StartTimer();
    } else {
      Lifecycle::LifecycleEventBroadcaster::FirstSceneStartAction() += {this, &SaveTriggerRepeatTimer::StartTimer};
    }
  }

  static void Describe(engine::TypeOf<SaveTriggerRepeatTimer>& type) { type.Base<SaveTrigger>(); }

 private:
  void StartTimer() {
    Log("Starting repeat save timer. Duration: " + std::to_string(SaveRepeatTime) + " seconds");
    Timing::TimeCallbackHandler::CancelCallback(saveTimerGuid);
    saveTimerGuid = Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(
        SaveRepeatTime, {this, &SaveTriggerRepeatTimer::OnTimerComplete}, true);
  }

  void OnTimerComplete() {
    Log("Save repeat timer complete, will trigger request to save");
    cachedTriggerSaveAction();
  }

  static void Log(std::string_view text) {
    Debugging::DebugLogger::Log<Debugging::SaveLogs>(text, typeid(SaveTriggerRepeatTimer));
  }

  engine::Action<> cachedTriggerSaveAction;
  engine::Guid saveTimerGuid;
};
const engine::Registered<SaveTriggerRepeatTimer> registered;

}  // namespace
}  // namespace Zorv::Save

// Saves ten minutes after the last save, whatever caused that one.
#include "engine/storage/guid.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/save/log_categories.h"
#include "game/save/save_manager.h"
#include "game/save/triggers/save_trigger.h"

namespace Zorv::Save {
namespace {

constexpr Debugging::CategoryLog<Debugging::SaveLogs> kLog("SaveTriggerRepeatTimer");

// Each save starts the countdown anew. When it runs out, it only asks for a save, and the next
// countdown begins once SavedAllAction reports that save.
class SaveTriggerRepeatTimer : public SaveTrigger {
 public:
  static constexpr int SaveRepeatTime = 600;

  void Initialize(engine::Action<> triggerSaveAction) override {
    // Kept before the events are subscribed to, so a countdown can't end without an action to
    // call.
    cachedTriggerSaveAction = std::move(triggerSaveAction);
    SaveManager::SavedAllAction() += {this, &SaveTriggerRepeatTimer::StartTimer};
    // Begins the first countdown, which would otherwise wait for a save made by something else.
    Lifecycle::LifecycleEventBroadcaster::FirstSceneStartAction() += {this, &SaveTriggerRepeatTimer::StartTimer};
  }

  static void Describe(engine::TypeOf<SaveTriggerRepeatTimer>& type) { type.Base<SaveTrigger>(); }

 private:
  void StartTimer() {
    kLog.Info("Starting repeat save timer. Duration: " + std::to_string(SaveRepeatTime) + " seconds");
    // Without this, the countdowns of earlier saves would go on too. After saves at 0 and 300
    // seconds, one would end at 600 and another at 900, where only the second is wanted.
    Timing::TimeCallbackHandler::CancelCallback(saveTimerGuid);
    // Unscaled time goes on at its own pace when the game is slowed down or paused.
    saveTimerGuid = Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(
        SaveRepeatTime, {this, &SaveTriggerRepeatTimer::OnTimerComplete}, true);
  }

  void OnTimerComplete() {
    kLog.Info("Save repeat timer complete, will trigger request to save");
    cachedTriggerSaveAction();
  }

  engine::Action<> cachedTriggerSaveAction;
  engine::Guid saveTimerGuid;
};
// Nothing outside this file can name the class, so this is how the SaveManager gets to know of it.
const engine::Registered<SaveTriggerRepeatTimer> registered;

}  // namespace
}  // namespace Zorv::Save

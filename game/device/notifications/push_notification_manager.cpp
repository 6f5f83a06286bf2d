#include "game/device/notifications/push_notification_manager.h"

#include "engine/loop/hooks.h"
#include "game/analytics/analytics_manager.h"
#include "game/device/log_categories.h"
#include "game/device/notifications/notification_return_event.h"
#include "game/device/notifications/push_notification_data_listener.h"
#include "game/framework/lifecycle/scene_helper.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::PushNotifications {
namespace {

using Manager = PushNotificationManager;

struct State {
  std::shared_ptr<PushNotificationPlatform> platform;
  bool isInitialized = false;
};
constinit engine::Static<State> state;

constexpr Debugging::CategoryLog<Debugging::PushNotificationLogs> kLog(typeid(Manager));

void OnMessageDataReceived(const PushNotificationData& message) {
  kLog.Info("Received push notification data");
  Manager::MessageDataReceivedAction().RaiseGuarded(message);
  if (message.DidOpenNotification) {
    Analytics::AnalyticsManager::SendAnalyticEvent(
        Notifications::AnalyticsEventNotificationReturnToApp(message.MessageId, Notifications::NotificationType::Push));
  }
  if (message.MessageData.empty()) return;
  for (auto* listener : Lifecycle::SceneHelper::GetComponentsInScene<PushNotificationDataListener>()) {
    if (listener->IgnoreIfNotificationNotOpened() && !message.DidOpenNotification) continue;
    const auto entry = message.MessageData.find(listener->DataKey());
    if (entry == message.MessageData.end()) continue;
    // A message that one listener can't read must still reach the others.
    engine::Guarded("A push message's listener",
                    [&] { listener->OnReceivedMessageWithMatchingDataEntry(entry->second); });
  }
}

void InitializePlatform() {
  const auto platforms = Helper::AssemblyHelper::CreateInstancesOf<PushNotificationPlatform>();
  if (platforms.empty()) {
    throw engine::Error("No PushNotificationPlatforms found in assembly. Enable one through modules window");
  }
  if (platforms.size() > 1) {
    throw engine::Error(
        "More than one push notification platform found in assembly. Only enable one in the modules window");
  }
  state->platform = platforms.front();
  PushNotificationPlatform& platform = *state->platform;
  const std::string name = engine::SimpleName(typeid(platform));
  kLog.Info("Initializing push notification platform: " + name);
  platform.messageDataReceivedAction += &OnMessageDataReceived;
  platform.Initialize([name] {
    kLog.Info("Push notification platform initialization complete: " + name);
    state->isInitialized = true;
    Manager::InitializedAction().RaiseGuarded();
  });
}

void Initialize() { Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &InitializePlatform; }
const engine::StartupHook hook(&Initialize);

}  // namespace

bool Manager::IsInitialized() { return state->isInitialized; }

PushNotificationPlatform* Manager::Platform() { return state->platform.get(); }

void Manager::EnsureInitialized(const engine::Action<>& action) {
  if (IsInitialized()) return action();
  InitializedAction() += action;  // Which is raised only once.
}

void Manager::GetRegistrationToken(const engine::Action<std::string>& onSuccess, const engine::Action<>& onFail) {
  EnsureInitialized([onSuccess, onFail] { state->platform->GetRegistrationToken(onSuccess, onFail); });
}

}  // namespace Zorv::PushNotifications

// Push messages through Firebase. The token is a credential, and stays out of the log.
#include "engine/platform/push_messaging.h"
#include "engine/types/describe.h"
#include "game/analytics/firebase_initializer.h"
#include "game/device/log_categories.h"
#include "game/device/notifications/push_notification_platform.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/thread_safe_callback_controller.h"

namespace Zorv::PushNotifications {

using engine::PushMessaging;
using Timing::ThreadSafeCallbackController::CallbackOnThreadSafe;

constexpr Debugging::CategoryLog<Debugging::PushNotificationLogs> kLog("PushNotificationPlatformFirebase");

class PushNotificationPlatformFirebase : public PushNotificationPlatform {
  using Self = PushNotificationPlatformFirebase;

 public:
  // Complete when the first request for the token has ended, either way.
  void Initialize(const engine::Action<>& onComplete) override {
    FirebaseInitializer::EnsureInitialized({this, [this, onComplete] {
                                              Service().tokenReceived += {this, &Self::OnTokenReceived};
                                              Service().messageReceived += {this, &Self::OnMessageReceived};
                                              GetRegistrationToken(onComplete, onComplete);
                                            }});
  }

  void GetRegistrationToken(const engine::Action<std::string>& onSuccess, const engine::Action<>& onFail) override {
    kLog.Info("Request get registration token");
    const auto onToken = [onSuccess](const std::string& token) {
      CallbackOnThreadSafe([=] {
        kLog.Info("Registration token request succeeded");
        onSuccess(token);
      });
    };
    const auto onError = [onFail](const std::string& error) {
      CallbackOnThreadSafe([=] {
        kLog.Info("Registration token request fail. Error: " + error);
        onFail();
      });
    };
    Service().RequestToken(onToken, onError);
  }

  static void Describe(engine::TypeOf<Self>& type) { type.Base<PushNotificationPlatform>(); }

 private:
  static PushMessaging& Service() { return engine::Platform::Get<PushMessaging>(); }

  void OnTokenReceived() {
    CallbackOnThreadSafe([this] {
      kLog.Info("Received a registration token");
      registrationTokenReceived.Raise();
    });
  }

  void OnMessageReceived(const PushMessaging::Message& message) {
    CallbackOnThreadSafe([this, message] {
      kLog.Info("Received a new message from: " + message.from + ". Message ID: " + message.id);
      messageDataReceivedAction.Raise({message.id, message.from, message.wasOpened, message.data});
    });
  }
};
static const engine::Registered<PushNotificationPlatformFirebase> registered;

}  // namespace Zorv::PushNotifications

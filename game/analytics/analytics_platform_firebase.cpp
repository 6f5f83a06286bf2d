// Hands reports to Firebase Analytics, once Firebase is ready.
#include "engine/platform/analytics_service.h"
#include "engine/text/format.h"
#include "engine/text/values.h"
#include "engine/types/describe.h"
#include "game/analytics/analytics_development_user_id.h"
#include "game/analytics/analytics_platform.h"
#include "game/analytics/firebase_initializer.h"
#include "game/analytics/log_categories.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/thread_safe_callback_controller.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Analytics {

// Each call goes through FirebaseInitializer::EnsureInitialized, so it may return before the
// service has been told anything. Arguments are therefore captured by value.
class AnalyticsPlatformFirebase : public IAnalyticsPlatform {
 public:
  void Initialize(engine::Action<> onComplete) override;
  void SendEvent(std::shared_ptr<const AnalyticsEvent> event) override;
  void SetUserProperties(std::vector<UserProperty> properties) override;
  void GetUserId(engine::Action<std::string> onComplete) override;

  static void Describe(engine::TypeOf<AnalyticsPlatformFirebase>& type) { type.Implements<IAnalyticsPlatform>(); }
};
// Nothing here makes an instance. The registration, with the interface named in Describe, is what
// lets the AnalyticsManager find the class and make one.
static const engine::Registered<AnalyticsPlatformFirebase> registered;

namespace {

using engine::AnalyticsService;

// Counts the first try as well, so there are at most two pauses, one second in all.
constexpr int kUserIdAttempts = 3;
constexpr float kSecondsBetweenAttempts = 0.5F;

AnalyticsService& Service() { return engine::Platform::Get<AnalyticsService>(); }

constexpr Debugging::CategoryLog<Debugging::AnalyticsLogs> kLog(typeid(AnalyticsPlatformFirebase));

// A number travels as what its text reads as, so 3.0 arrives as the integer 3.
void AddTyped(const EventParameter& parameter, std::vector<AnalyticsService::Parameter>& typed) {
  // The integer is tried first because "3" would also read as a real number, whereas "2.5" fails
  // there and goes on to ParseDouble. A number whose text reads as neither falls through and
  // travels as text.
  const auto& [name, value] = parameter;
  if (value.IsNumber()) {
    if (const auto whole = engine::ParseInt64(value.Text())) return typed.push_back({name, *whole});
    if (const auto real = engine::ParseDouble(value.Text())) return typed.push_back({name, *real});
  }
  // A text that fits keeps its name. A longer one is cut into pieces named with a count from 0,
  // such as long_0 and long_1.
  for (const EventParameter& piece : CutToFit(name, value.Text(), name + "_", 0)) {
    typed.push_back({piece.name, piece.value.Text()});
  }
}

// Declared ahead because the request and the handling of its answer call each other.
void RequestUserId(int attempt, const engine::Action<std::string>& onComplete);

void OnUserIdAnswer(const AnalyticsService::InstanceIdAnswer& answer, int attempt,
                    const engine::Action<std::string>& onComplete) {
  // An answer without an id is a failure, even if it gives no reason.
  if (answer.id) return onComplete(*answer.id);

  kLog.Error("Firebase GetAnalyticsInstanceIdAsync failed: " +
             (answer.failure.empty() ? "Unknown error" : answer.failure));
  // Attempts count from 1: the first and second failure lead to another try, and the third ends
  // with an empty text. The caller thus hears back exactly once per round.
  if (attempt >= kUserIdAttempts) {
    kLog.Info("Firebase GetAnalyticsInstanceIdAsync used max attempts. Will return empty string");
    return onComplete("");
  }
  kLog.Info("Will retry get user id again in {0} seconds", kSecondsBetweenAttempts);
  // Unscaled time keeps the pause the same when the game's clock is slowed or stopped. The capture
  // copies onComplete, as the reference would be gone by the time the callback runs.
  Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kSecondsBetweenAttempts,
                                                         [=] { RequestUserId(attempt + 1, onComplete); });
}

void RequestUserId(int attempt, const engine::Action<std::string>& onComplete) {
  Service().GetInstanceId([=](const AnalyticsService::InstanceIdAnswer& answer) {
    // Passes the answer on through the controller and doesn't handle it inside the service's own
    // call. The answer is copied too, since it may be handled after that call has returned.
    Timing::ThreadSafeCallbackController::CallbackOnThreadSafe([=] { OnUserIdAnswer(answer, attempt, onComplete); });
  });
}

}  // namespace

void AnalyticsPlatformFirebase::Initialize(engine::Action<> onComplete) {
  FirebaseInitializer::EnsureInitialized([onComplete] {
    // The development id has to be set before onComplete, because that call may release the
    // waiting events, which would otherwise leave without it.
    if (Debugging::EnvironmentDetection::IsDevelopment()) {
      Service().SetUserId(AnalyticsDevelopmentUserId::PersistentCustomId());
    }
    onComplete();
  });
}

void AnalyticsPlatformFirebase::SendEvent(std::shared_ptr<const AnalyticsEvent> event) {
  FirebaseInitializer::EnsureInitialized([event] {
    std::vector<AnalyticsService::Parameter> typed;
    // The parameters are read when this runs, so they include those that were added as the event
    // left the manager.
    for (const EventParameter& parameter : event->FormattedParameters()) AddTyped(parameter, typed);
    Service().LogEvent(event->EventName(), typed);
  });
}

void AnalyticsPlatformFirebase::SetUserProperties(std::vector<UserProperty> properties) {
  FirebaseInitializer::EnsureInitialized([properties = std::move(properties)] {
    for (const UserProperty& property : properties) {
      kLog.Info("Setting user property. Key {0}, Value {1}", property.Key, property.Value.Text());
      // Properties go one at a time and as text, without the number handling that event parameters
      // get.
      Service().SetUserProperty(property.Key, property.Value.Text());
    }
  });
}

void AnalyticsPlatformFirebase::GetUserId(engine::Action<std::string> onComplete) {
  // Every call starts again at attempt 1, so an earlier round that gave up doesn't shorten this
  // one.
  FirebaseInitializer::EnsureInitialized([onComplete] { RequestUserId(1, onComplete); });
}

}  // namespace Zorv::Analytics

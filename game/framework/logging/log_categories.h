// The categories of the log. A class's name begins its lines and is its key in assets/Zorv/LoggerSettings.asset.
#pragma once

namespace Zorv::Debugging {

struct LogCategory {
  LogCategory() = delete;
};

struct AdjustLogs : LogCategory {};
struct AdvertLogs : LogCategory {};
struct AnalyticsLogs : LogCategory {};
struct AuthenticationLogs : LogCategory {};
struct CloudSaveLogs : LogCategory {};
struct ConditionLogs : LogCategory {};
struct CosmeticLogs : LogCategory {};
struct CrashlyticsLogs : LogCategory {};
struct DataLogs : LogCategory {};
struct FacebookLogs : LogCategory {};
struct FirebaseLogs : LogCategory {};
struct IdleTimeLogs : LogCategory {};
struct LifecycleLogs : LogCategory {};
struct NotificationsLogs : LogCategory {};
struct OfferWallLogs : LogCategory {};
struct PrivacyLogs : LogCategory {};
struct PurchasingLogs : LogCategory {};
struct PushNotificationLogs : LogCategory {};
struct RemoteConfigLogs : LogCategory {};
struct SaveLogs : LogCategory {};
struct ServerFunctionsLogs : LogCategory {};
struct ServerSatsLog : LogCategory {};
struct SurveyLogs : LogCategory {};
struct TutorialLogs : LogCategory {};
struct VUZZorvLogs : LogCategory {};

}  // namespace Zorv::Debugging

struct RewardSystemLogs : Zorv::Debugging::LogCategory {};
struct StarterEventLogs : Zorv::Debugging::LogCategory {};
struct TaskSystemLogs : Zorv::Debugging::LogCategory {};

namespace Zorv::WebView {
struct WebViewLogs : Debugging::LogCategory {};
}  // namespace Zorv::WebView

namespace Zorv::NativeAppInstalled {
struct NativeAppInstalledLogs : Debugging::LogCategory {};
}  // namespace Zorv::NativeAppInstalled

namespace Zorv::LoginService {
struct LoginServiceLogs : Debugging::LogCategory {};
}  // namespace Zorv::LoginService

namespace Zorv::Haptic {
struct HapticLogs : Debugging::LogCategory {};
}  // namespace Zorv::Haptic

namespace Zorv::EarningHub {
struct EarningHubLogs : Debugging::LogCategory {};
}  // namespace Zorv::EarningHub

namespace Zorv::Localization {
struct LocalizationLogs : Debugging::LogCategory {};
}  // namespace Zorv::Localization

namespace Zorv::Analytics::MobileMeasurementPartners {
struct MobileMeasurementPartnerLogs : Debugging::LogCategory {};
}  // namespace Zorv::Analytics::MobileMeasurementPartners

namespace Zorv::AgeCheck {
struct AgeCheckLogs : Debugging::LogCategory {};
}  // namespace Zorv::AgeCheck

namespace Game::GoldenKPI::BonusSatoshi {
struct BonusSatoshiLogs : Zorv::Debugging::LogCategory {};
}  // namespace Game::GoldenKPI::BonusSatoshi

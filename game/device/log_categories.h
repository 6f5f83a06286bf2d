// The log categories of the phone's services.
#pragma once

#include "game/framework/logging/log_categories.h"

namespace Zorv::Debugging {
struct NotificationsLogs : LogCategory {};
struct PrivacyLogs : LogCategory {};
struct PushNotificationLogs : LogCategory {};
}  // namespace Zorv::Debugging

namespace Zorv::WebView {
struct WebViewLogs : Debugging::LogCategory {};
}  // namespace Zorv::WebView

namespace Zorv::NativeAppInstalled {
struct NativeAppInstalledLogs : Debugging::LogCategory {};
}  // namespace Zorv::NativeAppInstalled

namespace Zorv::Haptic {
struct HapticLogs : Debugging::LogCategory {};
}  // namespace Zorv::Haptic

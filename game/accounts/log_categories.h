// The log categories of accounts and the cloud save.
#pragma once

#include "game/framework/logging/log_categories.h"

namespace Zorv::Debugging {
struct AuthenticationLogs : LogCategory {};
struct CloudSaveLogs : LogCategory {};
struct FirebaseLogs : LogCategory {};
struct ServerFunctionsLogs : LogCategory {};
}  // namespace Zorv::Debugging

namespace Zorv::LoginService {
struct LoginServiceLogs : Debugging::LogCategory {};
}  // namespace Zorv::LoginService

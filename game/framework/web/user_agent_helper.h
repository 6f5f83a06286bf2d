// How the device names itself to web servers.
#pragma once

#include <string>

namespace Zorv::Web::UserAgentHelper {

std::string GetUserAgent();
// The system's property "http.agent", or the fallback where there is none.
std::string GetAndroidUserAgent();
std::string GetIOSUserAgent();
// "<engine>/<version> (<operating system>; <model>)"
std::string GetFallbackUserAgent();

}  // namespace Zorv::Web::UserAgentHelper

// Sends the player to another app, or to its page in the store.
#pragma once

#include <string_view>

namespace Zorv::Helper::OpenApp {

// Whatever keeps the app from starting ends at the store page. If that fails too, it is only logged.
void OpenTheApp(std::string_view googleAppBundleId, std::string_view googleAppStoreFallbackUrl,
                std::string_view iOSAppStoreUrl = {});

}  // namespace Zorv::Helper::OpenApp

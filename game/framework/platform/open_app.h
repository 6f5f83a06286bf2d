// Sends the player to another app, or to its page in the store.
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/component.h"

namespace Zorv::Helper {
namespace OpenApp {

// Whatever keeps the app from starting ends at the store page. If that fails too, it is only logged.
void OpenTheApp(std::string_view googleAppBundleId, std::string_view googleAppStoreFallbackUrl,
                std::string_view iOSAppStoreUrl = {});

}  // namespace OpenApp

class OpenAppHandler : public engine::Component {
 public:
  void RequestOpenApp() const;

  static void Describe(engine::TypeOf<OpenAppHandler>& type);

 private:
  std::string googleAppBundleId;
  std::string googleAppStoreFallbackUrl;
  std::string iOSAppStoreUrl;
};

}  // namespace Zorv::Helper

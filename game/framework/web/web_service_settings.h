// The addresses of the small web services that the framework itself asks.
#pragma once

#include <string>

#include "engine/assets/asset.h"

namespace Zorv::Web {

struct WebServiceSettings : engine::Asset {
  // Without the asset it is an error.
  static const WebServiceSettings& Get();
  static void Describe(engine::TypeOf<WebServiceSettings>& type);

  // Any page that is always there; the answer isn't read.
  std::string pingUrl;
  // Answers with a ServerTimeInfo.
  std::string serverTimeUrl;
  // Both answer with the caller's address as plain text.
  std::string ipv4EchoUrl;
  std::string ipv6EchoUrl;
};

}  // namespace Zorv::Web

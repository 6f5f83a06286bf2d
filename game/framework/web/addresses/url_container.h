// An address that a development build replaces by another.
#pragma once

#include <string>

#include "engine/types/type_of.h"
#include "game/framework/logging/environment_detection.h"

namespace Zorv::Web {

struct UrlContainer {
  const std::string& Url() const {
    return forceProductionUrl || !Debugging::EnvironmentDetection::IsDevelopment() ? productionUrl : debugUrl;
  }

  std::string productionUrl;
  std::string debugUrl;
  bool forceProductionUrl = false;

  static void Describe(engine::TypeOf<UrlContainer>& type);
};

}  // namespace Zorv::Web

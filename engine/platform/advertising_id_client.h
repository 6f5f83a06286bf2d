// The id by which advertisers know the phone. The player may reset or delete it at any time.
#pragma once

#include <string>

#include "engine/platform/platform.h"

namespace engine {

class AdvertisingIdClient {
 public:
  struct Info {
    std::string id;
    bool isLimitAdTrackingEnabled = false;
  };

  virtual ~AdvertisingIdClient() = default;

  // Answers at once. A failure is an error.
  virtual Info GetAdvertisingIdInfo() = 0;
};

}  // namespace engine

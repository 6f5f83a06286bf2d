// Whether the device has a network.
#pragma once

#include "engine/platform/platform.h"

namespace engine {

class Reachability {
 public:
  virtual ~Reachability() = default;

  // The device's own opinion, given at once: the network may still lead nowhere.
  virtual bool IsConnected() const = 0;
};

}  // namespace engine

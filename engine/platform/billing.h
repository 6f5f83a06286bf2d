// The app store's billing service.
#pragma once

#include "engine/base/event.h"
#include "engine/platform/platform.h"

namespace engine {

class Billing {
 public:
  virtual ~Billing() = default;

  // The catalogue of products, with their prices, loads by itself when the game starts.
  virtual bool IsCatalogueReady() const = 0;

  Event<> catalogueReady;
};

}  // namespace engine

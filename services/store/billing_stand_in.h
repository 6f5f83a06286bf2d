// A store whose catalogue loads shortly after the start.
#pragma once

#include "engine/platform/billing.h"
#include "services/stand_in.h"

namespace services {

// Failing or silent, the catalogue doesn't come.
class BillingStandIn : public engine::Billing, public StandIn {
 public:
  using Interface = engine::Billing;

  BillingStandIn();

  bool IsCatalogueReady() const override { return ready; }

  // Called in the first frame; call it again for another try.
  void LoadCatalogue();

  double loadSeconds = 0.5;

 private:
  bool ready = false;
};

}  // namespace services

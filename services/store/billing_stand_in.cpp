#include "services/store/billing_stand_in.h"

namespace services {

BillingStandIn::BillingStandIn() { Later(0, {this, &BillingStandIn::LoadCatalogue}); }

void BillingStandIn::LoadCatalogue() {
  Note("LoadCatalogue");
  if (Failure()) return;
  Answer(
      [this] {
        if (ready) return;
        ready = true;
        catalogueReady.Raise();
      },
      loadSeconds);
}

}  // namespace services

#include "services/store/billing_stand_in.h"

#include "services/stand_ins.h"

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

static const Installed<BillingStandIn> installed;

}  // namespace services

#include "services/stand_ins.h"

#include "services/adverts/ad_mediation_stand_in.h"
#include "services/crash_reports/crash_reports_stand_in.h"
#include "services/device/alert_dialog_stand_in.h"
#include "services/device/clipboard_stand_in.h"
#include "services/device/reachability_stand_in.h"
#include "services/device/system_links_stand_in.h"
#include "services/store/billing_stand_in.h"
#include "services/web/local_server.h"

namespace services {
namespace {

template <class T>
void Install() {
  engine::Platform::Install<typename T::Interface>(std::make_unique<T>());
}

}  // namespace

void InstallStandIns() {
  Install<AdMediationStandIn>();
  Install<AlertDialogStandIn>();
  Install<BillingStandIn>();
  Install<ClipboardStandIn>();
  Install<CrashReportsStandIn>();
  Install<LocalServer>();
  Install<ReachabilityStandIn>();
  Install<SystemLinksStandIn>();
}

}  // namespace services

#include "services/app_services/app_services_stand_in.h"

#include "services/stand_ins.h"

namespace services {

static const Installed<AppServicesStandIn> installed;

}  // namespace services

/*
 * Puts a network that can be switched off in place of engine::Reachability.
 */
#include "services/device/reachability_stand_in.h"

#include "services/stand_ins.h"

namespace services {

static const Installed<ReachabilityStandIn> installed;

}  // namespace services

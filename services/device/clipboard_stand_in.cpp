#include "services/device/clipboard_stand_in.h"

#include "services/stand_ins.h"

namespace services {

static const Installed<ClipboardStandIn> installed;

}  // namespace services

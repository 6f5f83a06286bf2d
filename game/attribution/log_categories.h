// The log categories of attribution.
#pragma once

#include "game/framework/logging/log_categories.h"

namespace Zorv::Debugging {
struct AdjustLogs : LogCategory {};
struct FacebookLogs : LogCategory {};
}  // namespace Zorv::Debugging

namespace Zorv::Analytics::MobileMeasurementPartners {
struct MobileMeasurementPartnerLogs : Debugging::LogCategory {};
}  // namespace Zorv::Analytics::MobileMeasurementPartners

// The log categories of analytics.
#pragma once

#include "game/framework/logging/log_categories.h"

namespace Zorv::Debugging {
struct AdjustLogs : LogCategory {};
struct AnalyticsLogs : LogCategory {};
}  // namespace Zorv::Debugging

namespace Zorv::Analytics::MobileMeasurementPartners {
struct MobileMeasurementPartnerLogs : Debugging::LogCategory {};
}  // namespace Zorv::Analytics::MobileMeasurementPartners

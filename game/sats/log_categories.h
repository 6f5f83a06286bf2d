// The log categories of earning and withdrawing sats.
#pragma once

#include "game/framework/logging/log_categories.h"

namespace Zorv::Debugging {
struct OfferWallLogs : LogCategory {};
struct ServerSatsLog : LogCategory {};
struct SurveyLogs : LogCategory {};
struct VUZZorvLogs : LogCategory {};
}  // namespace Zorv::Debugging

namespace Zorv::AgeCheck {
struct AgeCheckLogs : Debugging::LogCategory {};
}  // namespace Zorv::AgeCheck

namespace Game::GoldenKPI::BonusSatoshi {
struct BonusSatoshiLogs : Zorv::Debugging::LogCategory {};
}  // namespace Game::GoldenKPI::BonusSatoshi

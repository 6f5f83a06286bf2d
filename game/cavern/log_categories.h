// The log category of the crystal cavern.
#pragma once

#include "game/framework/logging/log_categories.h"

struct CrystalCavernLogs : Zorv::Debugging::LogCategory {};

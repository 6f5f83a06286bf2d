// Asks a question every so many unscaled seconds, until the answer is yes.
#pragma once

#include <functional>

#include "game/framework/time/set_timer.h"

namespace Zorv::Timing::TimerWhileLoop {

// The first question comes after one wait. Each no calls onLoop; the yes removes the timer with its object.
SetTimer& Create(std::function<bool()> completeCondition, float checkFrequency, engine::Action<> onComplete,
                 engine::Action<> onLoop = {}, bool keepAcrossScenes = true, std::string timerName = "TimerWhileLoop");

}  // namespace Zorv::Timing::TimerWhileLoop

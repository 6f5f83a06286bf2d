// What kind of build this is. In a release all three are false.
#pragma once

#include "engine/platform/app_facts.h"

namespace Zorv::Debugging::EnvironmentDetection {

inline bool IsDevelopment() { return engine::Platform::Get<engine::AppFacts>().isDevelopment; }
// Marks the requests that go to servers.
inline bool BuildTargetIsDevelopment() { return IsDevelopment(); }
constexpr bool IsPrototype() { return false; }

}  // namespace Zorv::Debugging::EnvironmentDetection

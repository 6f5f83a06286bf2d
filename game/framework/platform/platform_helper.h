// What the game runs on.
#pragma once

#include "engine/platform/app_facts.h"

namespace Zorv::Helper {

namespace PlatformHelper {

inline engine::RuntimePlatform BuildRuntimePlatform() { return engine::Platform::Get<engine::AppFacts>().platform; }

}  // namespace PlatformHelper

namespace AndroidVersionHelper {

// Where there is no Android to ask, it logs an exception and gives 0.
int GetSDKLevel();

}  // namespace AndroidVersionHelper

namespace RenderHelper {

// The engine has one renderer and no pipeline assets.
constexpr bool ProjectUsesUniversalPipeline() { return false; }

}  // namespace RenderHelper

}  // namespace Zorv::Helper

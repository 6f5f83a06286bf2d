/*
 * Reads Android's API level from the app's facts; elsewhere the error is logged, not thrown, and 0
 * lies below every real level.
 */
#include "game/framework/platform/platform_helper.h"

#include "engine/base/errors.h"
#include "engine/base/log.h"

namespace Zorv::Helper {

int AndroidVersionHelper::GetSDKLevel() {
  const auto& facts = engine::Platform::Get<engine::AppFacts>();
  if (facts.platform == engine::RuntimePlatform::Android) return facts.apiLevel;
  engine::Log::Exception(engine::Error("Only Android has an SDK level."));
  return 0;
}

}  // namespace Zorv::Helper

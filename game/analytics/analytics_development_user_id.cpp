#include "game/analytics/analytics_development_user_id.h"

#include "engine/random/random.h"
#include "engine/storage/preferences.h"
#include "engine/text/format.h"

namespace Zorv::Analytics::AnalyticsDevelopmentUserId {

using engine::Preferences;

std::string PersistentCustomId() {
  if (!Preferences::HasKey(SaveKey)) {
    Preferences::SetString(SaveKey, GenerateUserId());
    Preferences::FlushSoon();
  }
  return Preferences::GetString(SaveKey);
}

// Not from the game's generator: a seed must give the same play in every kind of build.
std::string GenerateUserId() {
  return engine::FormatInvariant("zorv-dev-{0:D4}", engine::RandomGenerator().Next(10000));
}

}  // namespace Zorv::Analytics::AnalyticsDevelopmentUserId

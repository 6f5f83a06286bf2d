#include "game/rewards/castle_data_accessor.h"

#include "engine/types/enums.h"

namespace Gameplay::Castle {

std::optional<CastleReward> CastleDataAccessor::TryGenerateCastleReward(std::string_view alias, float magnitude) {
  const std::optional<CastleRewardType> type = engine::ParseEnum<CastleRewardType>(alias);
  if (!type) return std::nullopt;
  return CastleReward(*type, magnitude);
}

}  // namespace Gameplay::Castle

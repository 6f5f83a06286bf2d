// A single cosmetic that is a reward shows itself.
#include "engine/loop/hooks.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/rewards/castle_data_accessor.h"

namespace Gameplay::Cosmetics {

static const engine::StartupHook hook([] {
  Castle::CastleDataAccessor::OnRequestCosmeticIcon() +=
      [](const std::string& itemId, std::shared_ptr<engine::Sprite>& icon) {
        icon = CosmeticsDataAccessor::GetCosmeticIcon(itemId);
      };
});

}  // namespace Gameplay::Cosmetics

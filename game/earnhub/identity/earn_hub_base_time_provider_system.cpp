// The device's own clock, which the player can turn.
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/earnhub/identity/earn_hub_base_time_provider.h"

namespace Zorv::EarningHub {

class EarnHubBaseTimeProviderSystem : public IEarnHubBaseTimeProvider {
 public:
  engine::DateTime UtcNow() const override { return engine::Time::UtcNow(); }
};
static const engine::Registered<EarnHubBaseTimeProviderSystem> registered;

}  // namespace Zorv::EarningHub

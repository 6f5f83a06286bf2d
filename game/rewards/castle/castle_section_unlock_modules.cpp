/*
 * Carries out what follows when a castle section is unlocked, with one component for each kind of
 * effect. HandleUnlock performs the effect, and SetupUnlocked is told whether the section is
 * unlocked. Both are described once, on the base class, and virtual dispatch picks the version of
 * the derived module.
 */
#include "game/rewards/castle/castle_section_unlock_modules.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/rewards/castle/castle_section.h"
#include "game/rewards/castle/gated_content_manager.h"
#include "game/rewards/castle_data_accessor.h"
#include "game/rewards/castle_reward_manager.h"

namespace Gameplay::Castle {

void CastleSectionUnlockModule::Describe(engine::TypeOf<CastleSectionUnlockModule>& type) {
  type.Base<engine::Component>()
      .Operation("HandleUnlock", &CastleSectionUnlockModule::HandleUnlock)
      .Operation("SetupUnlocked", &CastleSectionUnlockModule::SetupUnlocked);
}
static const engine::Registered<CastleSectionUnlockModule> unlockModule;

void CastleSectionGatedContentUnlock::HandleUnlock() { GatedContentManager::Instance().UnlockContent(contentType); }

// Repeating the unlock does no harm, because UnlockContent returns early for content that is
// already open. False does nothing; it doesn't close the content again.
void CastleSectionGatedContentUnlock::SetupUnlocked(bool unlocked) {
  if (unlocked) HandleUnlock();
}

void CastleSectionGatedContentUnlock::Describe(engine::TypeOf<CastleSectionGatedContentUnlock>& type) {
  type.Base<CastleSectionUnlockModule>().Field("contentType", &CastleSectionGatedContentUnlock::contentType);
}
static const engine::Registered<CastleSectionGatedContentUnlock> gatedContentUnlock;

// Pays the rewards of its building's configuration, once.
class CastleSectionRewardUnlock : public CastleSectionUnlockModule {
 public:
  void HandleUnlock() override {
    const auto* building = CastleDataAccessor::TryGetConfiguration(Owner().Require<CastleSection>().SectionId());
    const auto dispatcher = CastleRewardManager::Instance();
    // A section without a configuration row pays nothing, and neither does one that is unlocked
    // while there is no reward manager.
    if (!building || !dispatcher) return;
    for (const CastleReward& reward : building->GetRewards()) dispatcher->Reward(reward, {"castle_building"});
  }
  // Stays empty because a payment can't be repeated as opening content can: calling HandleUnlock
  // here would grant the rewards again.
  void SetupUnlocked(bool /*unlocked*/) override {}

  static void Describe(engine::TypeOf<CastleSectionRewardUnlock>& type) { type.Base<CastleSectionUnlockModule>(); }
};
static const engine::Registered<CastleSectionRewardUnlock> rewardUnlock;

}  // namespace Gameplay::Castle

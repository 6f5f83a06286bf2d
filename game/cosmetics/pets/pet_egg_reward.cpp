// An egg as a prize.
#include "engine/types/describe.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/cosmetics/pets/pet_tables.h"
#include "game/rewards/controllers/configured_reward_controller.h"

namespace Gameplay::Pets {

class CastleRewardPetEggController : public Castle::CastleRewardController {
 public:
  Castle::CastleRewardType RewardType() const override { return Castle::CastleRewardType::reward_pet_egg; }

  // One that finds no place in the nest hatches at once, or it would be lost.
  void Reward(const Castle::CastleReward& reward, const Castle::AnalyticsCategories&) override {
    const std::string& eggId = PetEggManager::EggData().Data().front().eggID;
    for (int given = 0; given < Castle::WholeMagnitude(reward); ++given) {
      PetEggManager::HasFreeEggSlot() ? PetEggManager::AddEgg(eggId) : PetEggManager::HatchEgg(eggId);
    }
  }

  static void Describe(engine::TypeOf<CastleRewardPetEggController>& type) { type.Base<CastleRewardController>(); }
};
static const engine::Registered<CastleRewardPetEggController> registered;

}  // namespace Gameplay::Pets

// Criteria on the nest of pet eggs.
#include "engine/types/describe.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::Conditions {

namespace {

using Gameplay::Pets::PetEggManager;

// Stores one of the nest's answers: at once, and whenever the nest tells of a change to it.
class PetEggCriterion : public Criterion {
 public:
  bool IsEnabled() const override { return isEnabled; }
  std::string CriterionSearchGroupCategory() const override { return "Pets"; }

 protected:
  // Subscribes one and the same check to each event given, then to loading, and runs it once so
  // that the answer is right from the start. ask takes no arguments, so the check reads the nest
  // itself and ignores what an event might carry.
  template <class... Changes>
  void Follow(bool (*ask)(), Changes&... changes) {
    const auto check = [this, ask] {
      isEnabled = ask();
      // Told after the new answer is stored, and also when it is the same as before.
      OnRefreshState();
    };
    ((changes += {this, check}), ...);
    // A load can replace the whole nest at once, so every criterion follows it beside its own
    // events.
    PetEggManager::OnLoaded() += {this, check};
    check();
  }

 private:
  bool isEnabled = false;
};

class CriterionPetEggHatching : public PetEggCriterion {
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    // A started timer can make the answer true and a hatched egg can make it false again, so both
    // events are followed.
    Follow(&PetEggManager::HasEggHatching, PetEggManager::OnStartEggTimerSuccess(), PetEggManager::OnEggHatched());
  }
};
const engine::Registered<CriterionPetEggHatching> petEggHatching;

class CriterionPetEggInNest : public PetEggCriterion {
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    // Adding and hatching are the two changes that fill or empty a place.
    Follow(&PetEggManager::HasEgg, PetEggManager::OnEggAddSuccess(), PetEggManager::OnEggHatched());
  }
};
const engine::Registered<CriterionPetEggInNest> petEggInNest;

class CriterionPetEggReady : public PetEggCriterion {
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    // Readiness comes with time and not by a call of the player, hence its own event.
    Follow(&PetEggManager::HasEggReady, PetEggManager::OnEggReadyStateChanged());
  }
};
const engine::Registered<CriterionPetEggReady> petEggReady;

}  // namespace

}  // namespace Zorv::Conditions

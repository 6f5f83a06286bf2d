// The keen player takes its first pet along, and hatches whatever lies in the nest.
#include <algorithm>

#include "app/keen/habit.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/framework/conditions/condition_manager.h"

namespace app::Keen {
namespace {

using Gameplay::Pets::PetEggManager;

// An egg is ready, or could begin.
bool NestCalls() { return Zorv::Conditions::ConditionManager::IsConditionEnabled("PromptOpenPetScreen"); }

// The second control is tried only when the first can't be tapped: Starter3 is the choice to make
// before TakePet responds.
bool TakePet() { return IsOn("StarterPetScreen") && (TapControl("TakePet") || TapControl("Starter3")); }

bool WatchEggHatch() { return IsOn("Hatching") && (TapControl("WelcomePet") || TapControl("Veil")); }

// Takes one step per glance, from the profile to the wardrobe and on to the nest. GoToNest opens
// the profile, and all of it rests once NestCalls turns false.
bool TendNest() {
  if (!NestCalls()) return false;
  if (IsOn("ProfileScreen")) return TapControl("OpenWardrobe");
  if (!IsOn("WardrobeScreen")) return false;
  const auto& eggs = PetEggManager::GetEggs();
  // A ready egg goes before one that has yet to hatch.
  const auto next = PetEggManager::HasEggReady() ? std::ranges::find_if(eggs, &Gameplay::Pets::PetEggSlot::IsReady)
                                                 : std::ranges::find_if(eggs, &Gameplay::Pets::PetEggSlot::HasEgg);
  // The controls count from 1, so the egg at index 0 is in Nest1. If that can't be tapped, as when
  // another tab is shown, PetsTab is tried and the nest follows at a later glance.
  return TapControl("Nest" + std::to_string(next - eggs.begin() + 1)) || TapControl("PetsTab");
}

bool GoToNest() { return NestCalls() && TapControl("OpenProfile"); }

void WatchNest() {
  PetEggManager::OnEggAddSuccess() += [](int) { Note("gets an egg"); };
  PetEggManager::OnStartEggTimerSuccess() += [](int) { Note("begins to hatch an egg"); };
  PetEggManager::OnEggHatched() += [](const std::string&, const std::string& pet) { Note("hatches " + pet); };
}

// The handlers hang on one habit only, so each event is noted once.
const Habit takePet(Rank::Screen, &TakePet, &WatchNest);
const Habit watchEggHatch(Rank::Screen, &WatchEggHatch);
const Habit tendNest(Rank::Screen, &TendNest);
const Habit goToNest(Rank::Pickup, &GoToNest);

}  // namespace
}  // namespace app::Keen

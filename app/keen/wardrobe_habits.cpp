// The keen player opens its packs, wears the best, and levels up what it can.
#include "app/keen/habit.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"
#include "game/cosmetics/packs/pack_animation_handler.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"

namespace app::Keen {
namespace {

using namespace Gameplay::Cosmetics;

// The cheap questions come first. Recommendations are generated only if nothing can be levelled
// up, and an empty list then means that there is nothing to do.
bool HasDressingToDo() {
  return CosmeticManager::CosmeticsEnabled() && CosmeticManager::CosmeticCount() > 0 &&
         (CosmeticManager::IsAnyItemUpgradeable() || !CosmeticManager::GenerateRecommendations().items.empty());
}

// It lies over everything, and is no screen.
bool GoThroughCards() {
  const auto packs = Every<PackAnimationHandler>();
  if (packs.empty()) return false;
  const engine::Object& pack = packs.front()->Owner();
  // The veil is tapped only when the button didn't take the tap.
  return Tap(pack, "GoOn") || Tap(pack, "Veil");
}

bool OpenPacks() { return IsOn("SkipPacksScreen") && TapControl("OpenAll"); }

// Works through two screens, a tap at a time: the profile leads to the wardrobe, and there the
// best is put on before anything is levelled up. The profile screen asks HasDressingToDo first, or
// the player would keep going in with nothing to change.
bool Dress() {
  if (IsOn("ProfileScreen")) return HasDressingToDo() && TapControl("OpenWardrobe");
  return IsOn("WardrobeScreen") && (TapControl("WearBest") || TapControl("LevelUpAll"));
}

bool GoToPacks() { return CosmeticPackHandler::PacksWaiting() && TapControl("OpenPacks"); }

bool GoToWardrobe() { return HasDressingToDo() && TapControl("OpenProfile"); }

void WatchPacks() {
  CosmeticPackHandler::OnPackOpenStart() += &LookAround;
  CosmeticPackHandler::OnPackOpened() += [](const std::string& pack) { Note("opens " + pack); };
  CosmeticManager::OnEquippedItemsChanged() += [] { Log("changes its clothes"); };
  CosmeticManager::OnItemLevelUp() += [](const std::string& item, int) { Note("levels up " + item); };
}

// The one habit here that brings WatchPacks, which also subscribes to the wardrobe's events.
// Handing it to a second habit as well would subscribe the handlers twice.
const Habit goThroughCards(Rank::Account, &GoThroughCards, &WatchPacks);
const Habit openPacks(Rank::Screen, &OpenPacks);
const Habit dress(Rank::Screen, &Dress);
const Habit goToPacks(Rank::Pickup, &GoToPacks);
const Habit goToWardrobe(Rank::Pickup, &GoToWardrobe);

}  // namespace
}  // namespace app::Keen

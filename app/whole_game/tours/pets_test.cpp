// The eggs' screens, a pet that hatches, the choice of the first one, and pets in the wardrobe.
#include "app/whole_game/tours/screen_tour_test.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/store/store_requests.h"
#include "game/ui/screens/on_demand.h"

namespace app {
namespace {

using Gameplay::Cosmetics::CosmeticManager;
using Gameplay::Pets::PetEggManager;

// Leads from the choice of the first pet through buying, nesting and hatching eggs to the pets in
// the wardrobe. The stops share one game, so the eggs and nests that one stop fills are what the
// next one taps. Screens are reached by taps where that is practical, and otherwise by Open,
// ShowEggs or direct calls to the managers.
class Pets : public ScreenTour {
  // Displays the on-demand screens whose owner bears this name. A name that fits none does nothing
  // here, and it is the stop's landmark that then fails.
  static void Open(const std::string& place) {
    for (auto* screen : engine::Scenes::All<Zorv::UI::OnDemand>())
      if (screen->Owner().Name() == place) screen->Display();
    Play(1);
  }
  static void ShowEggs() {
    Game::UI::StoreOpenRequestBehaviour::RequestOpenStore("eggs");
    Play(1.5);
  }

  // clang-format off
  std::vector<Stop> Stops() override {
    using enum BackKey;
    return {
      {"StarterPet", "TakePet", [] {
         // The settings come before EnterAt, so that the game finds them when it starts.
         services::RemoteConfigTable::Set("pets_unlock_stage", "0");
         services::RemoteConfigTable::Set("store_start_seconds_played", "0");
         EnterAt(4);
         Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
         Gameplay::Economy::CurrencyWallet::Gems().AddCurrency(5000);
         Play(1);
         Open("StarterPet");
         Tap("Starter2");
       }, IsNotTried},
      {"store_eggs", "BuyEgg", [] { Tap("TakePet"); Play(1); ShowEggs(); }, IsNotTried},
      {"EggInfo", "EggInfoScreen/Panel/Close", Taps({"WhatIsInside"})},
      {"EggNestFull", "HatchNewEgg", [] {
         // With the two that are bought after the tap on the nest, that makes five eggs: 1 + 2 +
         // 2.
         for (int egg = 0; egg < 2; ++egg) Tap("BuyEgg");  // One has come with the pet.
         Tap("Nest2");
         Taps({"BuyEgg", "BuyEgg"})();
       }},
      {"EggSkip", "HatchNow", Taps({"Nest2"})},
      {"egg_hatches", "Veil", Taps({"Nest3", "HatchNow"}), IsNotTried},
      {"egg_hatched", "WelcomePet", [] { Tap("Veil"); Play(2.5); }},
      {"wardrobe_pets", "PetsTab", [] {
         // TestBody has already closed the welcome with its own press. This one is for what lay
         // beneath.
         PressBack();
         for (const char* pet : {"capybara", "frog", "bigsnail"}) CosmeticManager::AddItem("cosmetic_pet_" + std::string(pet));
         for (const char* slot : {"Pet01", "Pet02"}) CosmeticManager::UnlockSlot(slot);
         // Equipping goes by the id of the owned copy, not of the item. The lookup is dereferenced
         // at once, so the pet must have been added above, and its slot unlocked.
         CosmeticManager::EquipItem(CosmeticManager::GetCosmeticFromItemId("cosmetic_pet_capybara")->instanceId, "Pet01");
         CosmeticManager::EquipItem(CosmeticManager::GetCosmeticFromItemId("cosmetic_pet_frog")->instanceId, "Pet02");
         Play(1);
         Taps({"OpenProfile", "OpenWardrobe", "PetsTab"})();
       }},
      {"EggNoRoom", "HatchAtOnce", [] {
         PressBack();
         // These are given and not bought, so the stop does not depend on the gems that are left.
         for (int egg = 0; egg < 5; ++egg) PetEggManager::AddEgg("pet_egg_mvp");
         Play(1);
       }},
      {"pets_on_the_floor", "OpenProfile", [] { Play(4); }, IsNotTried},
    };
  }
  // clang-format on
};
const RegisteredTour<Pets> pets("Pets");

}  // namespace
}  // namespace app

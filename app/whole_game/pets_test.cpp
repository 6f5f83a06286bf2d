// Pets at work on a real floor.
#include "app/keen/keen_player.h"
#include "app/whole_game/full_stage_test.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/scene/scenes.h"
#include "engine/ui/button.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/cosmetics/pets/pet_behaviour.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/cosmetics/pets/pet_treasure_behaviour.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/store/store_requests.h"
#include "game/ui/hud/doors.h"
#include "game/ui/screens/on_demand.h"

namespace app {
namespace {

using Game::UI::Door;
using Game::UI::Doors;
using Gameplay::Cosmetics::CosmeticManager;
using Gameplay::Pets::PetBehaviour;
using Gameplay::Pets::PetEggManager;
using Gameplay::Pets::PetTreasureBehaviour;

// Follows pets on a running floor, from the first choice or the egg to the slot, the walk, the
// treasure and the leaving. There are two prepared ways in: EnterWithASlot passes over the first
// choice and opens a slot, while OpenTheFirstChoice leads up to it. Own hands out the instance id
// that equipping takes, and the pets are then found as PetBehaviour objects in the loaded scenes.
// Walking, hatching and leaving take time, so game time is played before their results are read.
class PetsTest : public PlayingFixture {
 protected:
  void EnterWithASlot() {
    engine::Preferences::SetString("HasChosenStarterPet", "true");  // The choice would cover the floor.
    EnterAt(9);
    Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
    CosmeticManager::UnlockSlot("Pet01");
  }
  // Values such as starter_pets must be set before this is called, since it enters the game
  // itself. The wardrobe is opened and left again first, so the choice is always made after a
  // visit there.
  void OpenTheFirstChoice() {
    services::RemoteConfigTable::Set("pets_unlock_stage", "0");
    EnterAt(4);
    Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
    Play(1);
    Taps({"OpenProfile", "OpenWardrobe"});
    Follow("0 back\n1 back\n2 back");
    // The screen is known only by its owner's name. If none is called StarterPet, the loop
    // displays nothing.
    for (auto* screen : engine::Scenes::All<Zorv::UI::OnDemand>())
      if (screen->Owner().Name() == "StarterPet") screen->Display();
    Play(1);
  }
  // Takes the short name, so "frog" becomes "cosmetic_pet_frog". It returns the instance id
  // because EquipItem and UnequipItem work on an owned piece and not on a kind. The pet has to
  // exist in the game's data.
  static std::string Own(const std::string& pet) {
    CosmeticManager::AddItem("cosmetic_pet_" + pet);
    return CosmeticManager::GetCosmeticFromItemId("cosmetic_pet_" + pet)->instanceId;
  }
  static void Taps(const std::vector<std::string>& names) { std::ranges::for_each(names, &Tap); }
  // In so many seconds, those in which it walked.
  static int SecondsOnTheMove(int seconds) {
    int moved = 0;
    for (int second = 0; second < seconds; ++second) {
      // Needs a pet on the floor. It is looked up again after the second has been played, so no
      // pointer is kept while the scene moves on.
      const engine::Vec3 before = engine::Scenes::All<PetBehaviour>().front()->Owner().Position();
      Play(1);
      // Compares only where the pet stood at both ends of the second. A shift of 0.06 counts as
      // walking, one of 0.04 as rest.
      moved += Distance(before, engine::Scenes::All<PetBehaviour>().front()->Owner().Position()) > 0.05F;
    }
    return moved;
  }
  // Pets in the wardrobe's mirror are PetBehaviour objects too, so this count fits only while the
  // mirror is closed.
  static int PetsOnTheFloor() { return static_cast<int>(engine::Scenes::All<PetBehaviour>().size()); }

  // The gem balance at the last reading, from which the egg test works out what was spent since.
  double before = 0;
};

TEST_F(PetsTest, WearingTheBestFillsEmptySlotsAndLeavesAChosenPet) {
  EnterWithASlot();
  CosmeticManager::EquipItem(Own("goldfish"), "Pet01");
  // The hippo is owned but the only open slot is taken, so there is nothing to fill. Opening Pet02
  // in the next step changes that.
  Own("babyhippo");
  EXPECT_FALSE(CosmeticManager::AnyPetSlotToFill());
  CosmeticManager::UnlockSlot("Pet02");
  EXPECT_TRUE(CosmeticManager::AnyPetSlotToFill());
  Tap("OpenProfile");
  Tap("OpenWardrobe");
  Tap("WearBest");
  EXPECT_EQ(CosmeticManager::GetSlotItem("Pet01")->itemId, "cosmetic_pet_goldfish");
  EXPECT_EQ(CosmeticManager::GetSlotItem("Pet02")->itemId, "cosmetic_pet_babyhippo");
  EXPECT_FALSE(CosmeticManager::AnyPetSlotToFill());
  const auto isSmall = [](const PetBehaviour* pet) { return pet->Owner().Scale().y < 0.7F; };
  EXPECT_EQ(std::ranges::count_if(engine::Scenes::All<PetBehaviour>(), isSmall), 2)
      << "In the mirror they leave room for their owner.";
}

TEST_F(PetsTest, ANewPetTellsWhatItDoesAndAnotherOfItsKindBringsItOn) {
  // The frog is the only pet in this egg, so the first hatching brings a new pet and the second
  // one more of the same kind.
  WriteAsset("data/cosmetics/PetEggs.asset", R"({ $type: "DataAssetPetEgg", data: [
      { eggID: "pet_egg_mvp", hatchTime: 60, availablePetIds: ["cosmetic_pet_frog"], weightRare: 1 }] })");
  EnterWithASlot();
  for (const char* told : {"Talks customers into buying more.", "20/20"}) {
    PetEggManager::HatchEgg("pet_egg_mvp");
    Play(1);
    // Before the veil is lifted the text must not give the pet away.
    EXPECT_THAT(Look().texts, testing::Not(testing::Contains(told)));
    Taps({"Veil", "Veil"});  // The second one skips to the pet.
    EXPECT_THAT(Look().texts, testing::IsSupersetOf({std::string("Frog"), std::string(told)}));
    Tap("WelcomePet");
  }

  Gameplay::Stages::StageManager::LoadCastle();
  Play(2);
  PetEggManager::HatchEgg("pet_egg_mvp");
  Play(1);
  Taps({"Veil", "Veil"});
  EXPECT_TRUE(CanTap("WelcomePet")) << "Also on the map, where a level may bring it.";
}

TEST_F(PetsTest, EachWalksAlongAloneAndLeavesWhenItIsTakenOff) {
  EnterWithASlot();
  for (const char* name :
       {"petrock", "goldfish", "pigeon", "mushroom", "frog", "piggyb", "hamsterball", "babyhippo", "capybara"}) {
    SCOPED_TRACE(name);
    const std::string pet = Own(name);
    CosmeticManager::EquipItem(pet, "Pet01");
    // Raising the slot's event again without a change must not put a second pet on the floor.
    for (int refresh = 0; refresh < 3; ++refresh) {
      CosmeticManager::OnSlotUpdated().Raise("Pet01");
      Play(5);
      ASSERT_EQ(PetsOnTheFloor(), 1);
    }
    EXPECT_THAT(SecondsOnTheMove(120), testing::AllOf(testing::Gt(40), testing::Lt(119))) << "It walks, and it rests.";
    CosmeticManager::UnequipItem(pet);
    // A pet finishes what it is doing before it goes, so it gets up to 200 seconds. The loop ends
    // as soon as the floor is empty, and the next pet starts alone.
    for (int second = 0; second < 200 && PetsOnTheFloor() > 0; ++second) Play(1);
    EXPECT_EQ(PetsOnTheFloor(), 0) << "It leaves when it has done what it had begun.";
  }
}

TEST_F(PetsTest, TheHandLeadsToTheNestAndADotToTheEggThatIsReady) {
  services::RemoteConfigTable::Set("pets_unlock_stage", "0");
  engine::Preferences::SetString("Current Stage", "4");
  Enter();
  Gameplay::Tutorial::TutorialManager::Instance()->ForceTutorialStepCompleted("CosmeticTutorial");
  Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
  PetEggManager::AddEgg("pet_egg_mvp");
  // No tap on the nest is written here. The player has to get there by what the game shows, within
  // the limit of 300.
  Keen::PlayUntil([] { return PetEggManager::HasEggHatching(); }, 300);

  CloseAndReopen();
  Boot();
  Play(4);
  EXPECT_TRUE(Zorv::Conditions::ConditionManager::IsConditionEnabled("PetsShouldDisplayEggQueue"));
  EXPECT_FALSE(Zorv::Conditions::ConditionManager::IsConditionEnabled("PetsMissingEggHatching"));
  // An egg that is still hatching gives no dot. Without this check the dot after the night would
  // not prove that the ready egg brought it.
  EXPECT_EQ(Doors::Waiting(Door::Profile, "Wardrobe"), 0);

  constexpr double kNight = 8 * 3600;
  CloseAndReopen(kNight);
  Boot();
  Play(4);
  EXPECT_EQ(Doors::Waiting(Door::Profile, "Wardrobe"), 1) << "The egg is ready.";
}

TEST_F(PetsTest, ThePetThatWasPickedLastComesAlongAlsoAfterALookInTheMirror) {
  OpenTheFirstChoice();
  // Two pets are picked in turn and only the last one counts.
  Taps({"Starter2", "Starter3", "TakePet"});
  EXPECT_EQ(CosmeticManager::GetSlotItem("Pet01")->itemId, "cosmetic_pet_pigeon");
  EXPECT_TRUE(PetEggManager::HasEgg()) << "It brings the first egg.";
}

TEST_F(PetsTest, TheFirstPetIsChosenAmongThoseThatTheGameHas) {
  // The game has no unicorn, so it is dropped from the list. The frog moves up to the first place
  // and there is no second.
  services::RemoteConfigTable::Set("starter_pets", "cosmetic_pet_unicorn, cosmetic_pet_frog");
  OpenTheFirstChoice();
  EXPECT_FALSE(CanTap("Starter2"));
  Taps({"Starter1", "TakePet"});
  EXPECT_EQ(CosmeticManager::GetSlotItem("Pet01")->itemId, "cosmetic_pet_frog");
}

TEST_F(PetsTest, AnEggIsPaidForOnceWhicheverWayItHatches) {
  services::RemoteConfigTable::Set("pets_unlock_stage", "0");
  services::RemoteConfigTable::Set("store_start_seconds_played", "0");
  EnterAt(4);
  Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
  auto& gems = Wallet(CurrencyType::HardCurrency);
  gems.SetCurrency(2000);
  // Returns the old balance minus the present one and keeps the present one for the next call.
  // From 2000 to 1600 gives 400, and gems that come back give a negative number.
  const auto spent = [&] { return std::exchange(before, gems.CurrentAmount()) - gems.CurrentAmount(); };
  before = 2000;
  Game::UI::StoreOpenRequestBehaviour::RequestOpenStore("eggs");
  Play(1.5);
  for (int egg = 0; egg < 4; ++egg) Tap("BuyEgg");
  EXPECT_EQ(spent(), 400);

  Tap("BuyEgg");
  EXPECT_EQ(spent(), 100) << "It is held while the player chooses,";
  PressBack();
  EXPECT_EQ(spent(), -100) << "and comes back.";

  Tap("BuyEgg");
  Tap("MakeSpace");
  // 100 for the egg and 60 for making space.
  EXPECT_EQ(spent(), 160);
  Follow("0 back\n0.1 back");
  EXPECT_FALSE(PetEggManager::HasFreeEggSlot());

  // Just enough for one egg. Buying it leaves 0, which does not cover the 60 for hatching, so a
  // gem pack has to be bought on the way.
  gems.SetCurrency(100);
  Game::UI::StoreOpenRequestBehaviour::RequestOpenStore("eggs");
  Play(1.5);
  Taps({"BuyEgg", "HatchNewEgg", "HatchNewEgg"});
  Play(1);
  Taps({"GemPack2/BuyGems", "Pay"});
  Play(6);
  Tap("EndCelebration");
  // The egg stays paid for while the gems are bought: 100 - 100 + 250 = 250. Tapping BuyEgg again
  // then takes nothing, and hatching brings the balance to 190.
  EXPECT_EQ(gems.CurrentAmount(), 250) << "The egg waits for its gems,";
  Game::UI::StoreOpenRequestBehaviour::RequestOpenStore("eggs");
  Play(1.5);
  Tap("BuyEgg");
  EXPECT_EQ(gems.CurrentAmount(), 250) << "and no other is paid for.";
  Tap("HatchNewEgg");
  EXPECT_EQ(gems.CurrentAmount(), 190);
  Follow("0 back\n0.1 back\n3 back");
  // The balance was set and topped up since the last reading, so the measuring starts afresh.
  before = gems.CurrentAmount();

  Taps({"Nest1", "Nest1"});
  auto& button = engine::Scenes::ByName("UI_Mine").Find("HatchNow")->Require<engine::Button>();
  // Raised directly and twice, as by two quick taps. Only one hatching may be charged, about 60
  // and not 120.
  button.OnClick().Raise();
  button.OnClick().Raise();
  EXPECT_NEAR(spent(), 60, 1);
}

TEST_F(PetsTest, ATreasurePaysOnceAndKeepsItsFinderThere) {
  // The only treasure in the table pays 7 gems, which is the amount checked below.
  WriteAsset("data/cosmetics/PetTreasures.asset",
             R"({ $type: "DataAssetPetTreasureDropRates", data: [["reward_hc", 7, 1, 5]] })");
  EnterWithASlot();
  FillTheStage(engine::Scenes::Loaded().back());
  const std::string snail = Own("bigsnail");
  CosmeticManager::EquipItem(snail, "Pet01");
  Play(200);
  const auto treasures = engine::Scenes::All<PetTreasureBehaviour>();
  ASSERT_EQ(treasures.size(), 1);
  // The snail is taken off while its treasure is still unclaimed, so it has to stay. It may leave
  // only after the claim.
  CosmeticManager::UnequipItem(snail);
  Play(5);
  EXPECT_EQ(PetsOnTheFloor(), 1);

  PressBack();  // The question for a review.
  Play(1);
  Photograph("treasure");
  const double gems = Gems();
  treasures.front()->Claim();
  // The second claim must pay nothing, so the gems rise by 7 and not by 14.
  treasures.front()->Claim();
  EXPECT_EQ(Gems(), gems + 7);
  Play(5);
  EXPECT_EQ(PetsOnTheFloor(), 0);
}

}  // namespace
}  // namespace app

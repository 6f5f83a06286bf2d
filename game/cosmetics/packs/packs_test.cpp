// Tests of what packs hold, and of the queue in which they wait.
#include "engine/scene/object.h"
#include "engine/sound/mixer.h"
#include "engine/storage/preferences.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/cosmetics/cosmetic_fixture_test.h"
#include "game/cosmetics/data/pack_data_accessor.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"
#include "game/cosmetics/packs/pack_content_info_screen.h"
#include "game/cosmetics/packs/skipped_cosmetic_pack_display.h"
#include "game/cosmetics/season/cosmetic_delivery_manager.h"
#include "game/save/save_manager.h"

namespace Gameplay::Cosmetics {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::Ge;
using testing::HasSubstr;

// The tests write their tables with WritePacks and WriteItems before they call Start, and then
// look at packs made from those tables.
class PacksTest : public CosmeticFixture {
 protected:
  // Sums the counts and not the entries, since one entry may stand for several copies of an item.
  static std::map<std::string, int> CopiesByRarity(const PackContents& pack) {
    std::map<std::string, int> copies;
    for (const auto& [id, card] : pack.contents) copies[card.Rarity()] += card.count;
    return copies;
  }
  static int Copies(const PackContents& pack) {
    int copies = 0;
    for (const auto& [id, card] : pack.contents) copies += card.count;
    return copies;
  }
  // Names no packOpenTemplate, so tests that use this handler can check the player's items right
  // after a call, with no view to tap through.
  static CosmeticPackHandler& Handler() {
    return Build(R"({ name: "Packs", CosmeticPackHandler: {} })").Require<CosmeticPackHandler>();
  }
};

TEST_F(PacksTest, GuaranteedCardsComeFirstAndWeightsDecideTheRest) {
  // Five cards at a cost of 250, with one epic guaranteed and all the weight on common. Each pack
  // must therefore hold 1 epic and 5 - 1 = 4 commons.
  WritePacks(R"(["mixed", 5, 0, 250, 0, 1, 0, 0, 100, 0, 0, 0, 0])");
  Start();
  // Cards are drawn at random, so one good pack would prove little.
  for (int pack = 0; pack < 50; ++pack) {
    const PackContents cards = CosmeticsDataAccessor::GeneratePackContents("mixed", CosmeticPackSet::standard);
    EXPECT_EQ(CopiesByRarity(cards), (std::map<std::string, int>{{"common", 4}, {"epic", 1}}));
    EXPECT_EQ(cards.contents.TryGetValue("cosmetic_pet_frog"), nullptr) << "Pets come from eggs.";
    EXPECT_EQ(cards.contents.TryGetValue("cosmetic_head_viking"), nullptr) << "It isn't in the game.";
  }
  EXPECT_EQ(PackDataAccessor::Packs(IAPPackType::Cosmetics).GetPackCost("mixed"), 250);
  // A pack is found only under its own type; asking for another gives null.
  EXPECT_EQ(PackDataAccessor::TryGetPack("mixed", IAPPackType::Spells), nullptr);
}

TEST_F(PacksTest, CardsOfTheSeasonCountTowardsTheGuaranteeOfTheirRarity) {
  WriteItems(
      R"(["cosmetic_head_pumpkinhead", 0, "halloween", "category_head", "rare", false, true, "buffAllProfit", true],)");
  // Three cards, one of them from the season and one a guaranteed rare. The pumpkin head is both,
  // so it fills the two demands at once and leaves two commons. Counted apart, they would make two
  // rares.
  WritePacks(R"(["spooky", 3, 1, 0, 1, 0, 0, 0, 100, 0, 0, 0, 0])");
  Start();
  for (int pack = 0; pack < 50; ++pack) {
    const PackContents cards = CosmeticsDataAccessor::GeneratePackContents("spooky", CosmeticPackSet::halloween);
    EXPECT_EQ(CopiesByRarity(cards), (std::map<std::string, int>{{"common", 2}, {"rare", 1}}));
    EXPECT_NE(cards.contents.TryGetValue("cosmetic_head_pumpkinhead"), nullptr);
  }
}

TEST_F(PacksTest, ASeasonWithoutItemsStillEndsInAPack) {
  WriteItems(
      R"(["cosmetic_head_pumpkinhead", 0, "halloween", "category_head", "legendary", false, false, "buffAllProfit", true],)");
  // Asks for two cards of the season, while the one seasonal item above has its second flag off,
  // unlike in the test before. The pack must still reach its three cards.
  WritePacks(R"(["spooky", 3, 2, 0, 0, 0, 0, 0, 100, 0, 0, 0, 0])");
  Start();
  const PackContents cards = CosmeticsDataAccessor::GeneratePackContents("spooky", CosmeticPackSet::halloween);
  EXPECT_EQ(Copies(cards), 3);
  // Takes the errors without comparing them: this test settles the number of cards, not what is
  // logged.
  TakeErrors();
}

TEST_F(PacksTest, ThePlayerIsToldOfEachRarityThatMayCome) {
  // The weights are 60 common, 20 epic and 20 ultimate. Common has 60 of the 80 that ultimate
  // leaves, a share of 75, and 75 * 80 / 100 brings it back to the 60% expected below.
  WritePacks(R"(["mixed", 5, 0, 0, 0, 1, 0, 0, 60, 0, 20, 0, 20])");
  Start();
  engine::Object& odds = Build(R"({ name: "Odds", children: [
      { template: "cosmetics/Odds", name: "common", rarity: "common" },
      { template: "cosmetics/Odds", name: "legendary", rarity: "legendary" },
      { template: "cosmetics/Odds", name: "ultimate", rarity: "ultimate" }] })");
  // Gives an empty text for a row that has switched itself off, because its label is written even
  // then.
  const auto shown = [&](std::string_view rarity) -> std::string {
    engine::Object& row = *odds.FindBelow(rarity);
    row.Require<PackRarityOdds>().Show("mixed", IAPPackType::Cosmetics);
    return row.IsActiveSelf() ? row.FindBelow("Chance")->Require<engine::Label>().Text() : "";
  };
  EXPECT_EQ(shown("common"), "60%");
  EXPECT_EQ(shown("legendary"), "");
  EXPECT_EQ(shown("ultimate"), "20%");
}

TEST_F(PacksTest, TheNewestPackOpensFirstAndALongQueueIsSavedAsCounts) {
  WritePacks(R"(["A", 1, 0, 0, 0, 0, 0, 0, 100, 0, 0, 0, 0], ["B", 1, 0, 0, 0, 0, 0, 0, 100, 0, 0, 0, 0])");
  Start();
  CosmeticPackHandler& handler = Handler();
  Step();
  std::vector<std::string> opened;
  CosmeticPackHandler::OnPackOpened() += [&](const std::string& id) { opened.push_back(id); };
  for (const char* id : {"A", "A", "A", "A", "B_bonus", "B", "B", "unknown"}) CosmeticPackHandler::AddPackToQueue(id);
  Zorv::Save::SaveManager::SaveAll();
  // The list is opened from its end. After the save equal ids stand together, and the bonus pack,
  // kept apart from the counts, comes last and so opens first.
  EXPECT_THAT(CosmeticPackHandler::AllPendingIds(), ElementsAre("unknown", "B", "B", "A", "A", "A", "A", "B_bonus"));
  EXPECT_EQ(CosmeticPackHandler::GetHasAnyPackWaiting(), "B");

  handler.OpenNextPack();
  EXPECT_EQ(CosmeticManager::CosmeticCount(), 1);
  // With the one above this makes seven, which is every known pack. "unknown" still counts as
  // waiting until the next call tries it.
  for (int pack = 0; pack < 6; ++pack) handler.OpenNextPack();
  // Listeners get the id without its suffix, so the first "B" is the bonus pack.
  EXPECT_THAT(opened, ElementsAre("B", "A", "A", "A", "A", "B", "B"));
  EXPECT_TRUE(CosmeticPackHandler::PacksWaiting());
  handler.OpenNextPack();
  EXPECT_FALSE(CosmeticPackHandler::PacksWaiting());
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("unknown"))) << "It is dropped, and blocks no other.";
}

TEST_F(PacksTest, APackThatAVersionLacksWaitsAsTheLargeOne) {
  WritePacks(R"(["cosmetic_pack03", 8, 0, 0, 0, 0, 0, 0, 100, 0, 0, 0, 0])");
  // Both saved forms, the list and the counts, must be in the preferences before Start for the
  // queue to be loaded from them.
  engine::Preferences::SetString("QueuedCosmeticPacks", R"(["cosmetic_pack_old_bonus"])");
  engine::Preferences::SetString("QueuedCosmeticPacksDictionary", R"({"cosmetic_pack03":1,"cosmetic_pack_old":2})");
  Start();
  PackContents hat;
  hat.AddCard("cosmetic_head_beret", 1, CosmeticPackSet::standard);
  // Added before a handler exists, and yet it must end up behind the saved packs.
  CosmeticPackHandler::AddPackToQueue("rare", hat);
  CosmeticPackHandler& handler = Handler();
  Step();
  const std::string large = "cosmetic_pack03";
  // One large pack and two old ones make three; the old bonus pack changes its id but keeps its
  // suffix.
  EXPECT_THAT(CosmeticPackHandler::AllPendingIds(), ElementsAre(large, large, large, large + "_bonus", "rare"))
      << "The last is a single item, in the parcel of its rarity.";
  handler.OpenNextPack();
  EXPECT_GT(CosmeticManager::CosmeticCount(), 0);
}

TEST_F(PacksTest, AViewSilencesTheMineUntilItGoesAndAnUnknownPackEndsTheChain) {
  Start();
  Castle::GatedContentManager::Instance().UnlockContent(Castle::GatedContentType::Cosmetics);
  engine::Object& place = Build(R"({ name: "Packs", Canvas: {}, UiRect: {},
      CosmeticPackHandler: { packOpenTemplate: "@cosmetics/PackOpening" } })");
  auto& handler = place.Require<CosmeticPackHandler>();
  Step(2);
  const auto isSilent = [] { return engine::Mixer::Gain("MainSFXVolume") == 0; };
  PackContents hat;
  hat.AddCard("cosmetic_head_beret", 1, CosmeticPackSet::standard);
  handler.OpenPack("rare", hat);
  // Queued while the view is up, so it is the pack that going on leads to. It can't be opened: one
  // error is logged, no new view appears and the sound must return.
  CosmeticPackHandler::AddPackToQueue("unknown");
  EXPECT_TRUE(handler.IsPackOpening() && isSilent());
  place.FindBelow("GoOn")->Require<engine::Button>().OnClick().Raise();
  EXPECT_FALSE(handler.IsPackOpening() || isSilent());
  EXPECT_EQ(TakeErrors().size(), 1);

  Step();
  handler.OpenPack("rare", hat);
  EXPECT_TRUE(isSilent());
  // Here nobody taps: the view is destroyed together with its handler, and that alone must bring
  // the sound back.
  place.Destroy();
  Step();
  EXPECT_FALSE(isSilent()) << "The scene went with the view.";
}

TEST_F(PacksTest, PacksThatAreSkippedShowEachItemOnce) {
  Start();
  CosmeticPackHandler& handler = Handler();
  PackContents two;
  two.AddCard("cosmetic_head_beret", 1, CosmeticPackSet::standard);
  two.AddCard("cosmetic_head_crown", 2, CosmeticPackSet::standard);
  for (int pack = 0; pack < 3; ++pack) CosmeticPackHandler::AddPackToQueue("rare", two);
  handler.SkipOpeningQueuedPacks();
  EXPECT_FALSE(CosmeticPackHandler::PacksWaiting());
  // Three packs with two crowns each are six copies, which come to 60 experience on the player's
  // own record.
  EXPECT_EQ(Record("head_crown")->exp, 60);

  // By id the beret would come first, so the crown in front shows that rarity decides. The beret's
  // two copies give an experience of 2, because these records count copies.
  const auto shown =
      SkippedCosmeticPackDisplay::ItemsToShow({"cosmetic_head_beret", "cosmetic_head_crown", "cosmetic_head_beret"});
  ASSERT_EQ(shown.size(), 2);
  EXPECT_EQ(shown[0]->itemId, "cosmetic_head_crown");
  EXPECT_EQ(shown[1]->exp, 2);
}

}  // namespace
}  // namespace Gameplay::Cosmetics

// Tests of the season: its state by the clock, its offer, and the pack that it sells.
#include "engine/scene/scene_event.h"
#include "engine/time/clock.h"
#include "engine/ui/label.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/cosmetics/cosmetic_fixture_test.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"
#include "game/cosmetics/season/season_actions.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/save/save_manager.h"
#include "game/ui/hud/dialog_turns.h"

namespace Gameplay::Cosmetics {
namespace {

using enum CosmeticPackState;
using engine::TimeSpan;
using Season = CosmeticDeliveryManager;

// Starts the game a day before a season of one day. The helpers count the requests for an offer
// and hold dialogs back, so that a test can choose when their turn comes.
class SeasonTest : public CosmeticFixture {
 protected:
  // From the second to the third day after the clock's start.
  void StartBeforeTheSeason(const std::string& set = "halloween", std::string_view roots = "[]") {
    // The rows differ in the seventh value: the pumpkin head is active and the snorkel isn't. The
    // test of a set without active items rests on that.
    WriteItems(
        R"(["cosmetic_head_pumpkinhead", 0, "halloween", "category_head", "rare", false, true, "buffAllProfit", true],
        ["cosmetic_head_snorkel", 0, "travel", "category_head", "rare", false, false, "buffAllProfit", true],)");
    // The 10 is the common weight and the weights add up to 18, from which the test of the
    // displays gets its 56%.
    WritePacks(R"(["spooky", 4, 1, 250, 1, 0, 0, 0, 10, 5, 3, 0, 0])");
    WriteAsset("data/cosmetics/SeasonPacks.asset",
               R"({ $type: "DataAssetCosmeticSetPack", data: [["halloween", "spooky", "Boo"]] })");
    // The asset says Active throughout, yet the tests see Preview before the start and Concluded
    // after the end: the dates decide.
    WriteAsset("data/cosmetics/Season.asset", R"({ $type: "DataAssetCosmeticActivePack", data: { activePack: ")" + set +
                                                  R"(", state: "Active", startDate: "2025-01-07T12:00:00Z",
        endDate: "2025-01-08T12:00:00Z" } })");
    Start(roots);
    Step(2);
    Castle::GatedContentManager::Instance().UnlockContent(Castle::GatedContentType::Cosmetics);
    Step(2);
  }
  static void PassDays(double days) {
    // Shifts add up, so a day forward and a day back end where they began. The game plays on for a
    // moment after each, so that the season can follow the clock before the test looks.
    engine::Clock::ShiftDeviceClock(TimeSpan::FromDays(days));
    Play(0.6);
  }
  // A set is offered while all of them hold.
  void WriteOfferConditions(const std::string& criteria) {
    // The store's own offers are left empty, which leaves the season's condition by itself. The
    // criteria go into the asset as they are, so a caller writes the quotes too. The tests call
    // this before they start the game.
    WriteAsset("data/store/ActiveOffers.asset", R"({ $type: "DataAssetActiveOffers", data: [] })");
    WriteAsset("data/store/Offers.asset", R"({ $type: "DataAssetOffers", data: [] })");
    WriteAsset("conditions/offers.asset",
               R"({ $type: "ConditionsData", conditions: [["OfferCosmeticSet", "ALL", )" + criteria + "]] }");
  }
  void CountOffers() {
    CosmeticDeliveryRequestDisplayOfferBehaviour::OnRequestDisplayOffer() += [this] { ++offers; };
  }
  void KeepTurnsWaiting() {
    // Keeps each dialog's action instead of running it. Calling turns[0]() later is the moment
    // when that dialog has its turn.
    Economy::PostOfflineEarningsDisplayRequestHandler::OnRequestDisplayPostOfflineEarnings() +=
        [this](const engine::Action<>& display, Game::UI::Weight) { turns.push_back(display); };
  }

  int offers = 0;
  std::vector<engine::Action<>> turns;
};

TEST_F(SeasonTest, ItComesAndGoesByItsDates) {
  StartBeforeTheSeason();
  EXPECT_EQ(Season::CurrentState(), Preview);
  EXPECT_EQ(Season::CurrentSet(), CosmeticPackSet::halloween);
  EXPECT_NEAR(Season::RemainingTimeInState().TotalHours(), 24, 0.1);
  PassDays(1);
  EXPECT_EQ(Season::CurrentState(), Active);
  PassDays(-1);
  EXPECT_EQ(Season::CurrentState(), Preview) << "The clock was turned back.";
  // Counted from the first day again, as the clock was turned back: 2.5 days is past the end,
  // which is at 2.
  PassDays(2.5);
  EXPECT_EQ(Season::CurrentState(), Concluded);
}

TEST_F(SeasonTest, ASetWithoutActiveItemsIsNoSeason) {
  StartBeforeTheSeason("travel");
  // The dates would fit by now, so it is the lack of an active item that keeps the season off.
  PassDays(1);
  EXPECT_EQ(Season::CurrentState(), Disabled);
  EXPECT_EQ(Season::CurrentSet(), CosmeticPackSet::standard);
}

TEST_F(SeasonTest, ItsDisplaysFollowAndItsPackIsHandedOver) {
  StartBeforeTheSeason();
  const engine::Object& stall = Build(R"({ name: "Stall", children: [
      { name: "Name", Label: {}, CosmeticDeliverySetNameHandler: { text: ".", format: "Set {0}" } },
      { name: "Odds", Label: {}, CosmeticDeliverySystemSetInfoSetter: {
        infoType: "CommonChance", format: "{0}%", onSetValue: { call: "Label.SetText" } } },
  ] })");
  Step(2);
  // 10 of 18 is 55.6 percent, which is rounded to 56.
  EXPECT_EQ(stall.FindBelow("Odds")->Get<engine::Label>()->Text(), "56%");

  Build(R"({ template: "rewards/Dispatcher" })");
  // The standard set has no row in the table of packs, so nothing may be queued for it.
  Season::HandlePurchaseSetPack(CosmeticPackSet::standard);
  EXPECT_FALSE(CosmeticPackHandler::PacksWaiting());
  Season::HandlePurchaseSetPack(CosmeticPackSet::halloween);
  EXPECT_EQ(CosmeticPackHandler::GetHasAnyPackWaiting(), "spooky");
}

TEST_F(SeasonTest, ItsPacksHoldItsCardsAlsoWhenAllAreOpenedAtOnce) {
  StartBeforeTheSeason();
  auto& packs = Build(R"({ name: "Packs", CosmeticPackHandler: {} })").Require<CosmeticPackHandler>();
  for (int pack = 0; pack < 5; ++pack) CosmeticPackHandler::AddPackToQueue("spooky");
  packs.SkipOpeningQueuedPacks();
  ASSERT_TRUE(Record("head_pumpkinhead"));
  // At least one for each of the five packs, so none may lose its card when they are opened
  // together.
  EXPECT_GE(Record("head_pumpkinhead")->exp, 5);
}

TEST_F(SeasonTest, TheFirstIsAnnouncedAgainUntilItHasHadItsTurn) {
  StartBeforeTheSeason("halloween",
                       R"([{ name: "News", CosmeticDeliveryFirstTimePreviewListener: { validSets: ["halloween"] } }])");
  KeepTurnsWaiting();
  // Goes into the season and back, so that the preview begins anew and the listener hears of it a
  // second time.
  const auto comeAgain = [] {
    PassDays(1);
    PassDays(-1);
  };
  comeAgain();
  ASSERT_EQ(turns.size(), 1);
  // Only this turn marks the preview as seen. The next return to it therefore asks for no further
  // one, and the count stays at 1.
  turns[0]();
  comeAgain();
  EXPECT_EQ(turns.size(), 1);
}

TEST_F(SeasonTest, ASetIsOfferedOnceAlsoAcrossRuns) {
  WriteOfferConditions(R"("CriterionCosmeticSetAvailable")");
  const auto offersInARun = [this] {
    offers = 0;
    StartBeforeTheSeason("halloween", R"([{ name: "Offer", CosmeticDeliveryOfferInitListener: {} }])");
    CountOffers();
    // Here each dialog has its turn at once, so an offer is counted as soon as it is asked for.
    Economy::PostOfflineEarningsDisplayRequestHandler::OnRequestDisplayPostOfflineEarnings() +=
        [](const engine::Action<>& display, Game::UI::Weight) { display(); };
    PassDays(1);
    return offers;
  };
  EXPECT_EQ(offersInARun(), 1);
  // The name of the offered set has to be saved before the game is killed, since the second run
  // relies on it to stay silent.
  Zorv::Save::SaveManager::SaveAll();
  KillAndReopen();
  EXPECT_EQ(offersInARun(), 0);
}

TEST_F(SeasonTest, ASetThatCouldNoLongerBePaidForInItsTurnIsOfferedLater) {
  // The second criterion is turned round: it holds from 100 gems on. So 100 gems allow the offer,
  // the 40 left after the spending don't, and 100 allow it again.
  WriteOfferConditions(R"("CriterionCosmeticSetAvailable",
    { not: { CriterionMaxCurrencyAmount: { currencyType: "HardCurrency", maxAmount: 99 } } })");
  StartBeforeTheSeason("halloween", R"([{ name: "Offer", CosmeticDeliveryOfferInitListener: {} }])");
  CountOffers();
  KeepTurnsWaiting();
  auto& gems = Economy::CurrencyWallet::Gems();
  gems.AddCurrency(100);
  PassDays(1);
  ASSERT_EQ(turns.size(), 1);
  gems.RemoveCurrency(60);
  turns[0]();
  // The turn came with too few gems, so it showed nothing and left the set open for another try.
  EXPECT_EQ(offers, 0);
  gems.AddCurrency(60);
  // Getting back to 100 turned the condition on again, which asked for the second turn.
  ASSERT_EQ(turns.size(), 2);
  turns[1]();
  EXPECT_EQ(offers, 1);
}

TEST_F(SeasonTest, ASetThatComesWhileAnotherWaitsForItsTurnIsOfferedOnce) {
  WriteOfferConditions(R"("CriterionCosmeticSetAvailable")");
  StartBeforeTheSeason("halloween", R"([{ name: "Offer", CosmeticDeliveryOfferInitListener: {} }])");
  CountOffers();
  KeepTurnsWaiting();
  PassDays(1);
  // Raised by hand, while the manager's current set is still halloween. The listener takes it for
  // a change and asks again, so two turns wait for the same set.
  CosmeticDeliveryManager::OnSetCurrentSet().Raise(CosmeticPackSet::travel);
  ASSERT_EQ(turns.size(), 2);
  for (const auto& turn : turns) turn();
  // The first turn saves the set's name, and the second finds it there and ends without an offer.
  EXPECT_EQ(offers, 1);
}

}  // namespace
}  // namespace Gameplay::Cosmetics

// The timed offers: how they come, and the three ways in which they go.
#include "game/store/offers/offer_manager.h"

#include "engine/platform/system_overlay.h"
#include "engine/scene/component.h"
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "game/economy/place/stage_manager.h"
#include "game/save/globals/static_global_data_handler.h"
#include "game/store/offers/data_offer.h"
#include "game/store/offers/offer_screen.h"
#include "game/ui/hud/dialog_turns.h"
#include "services/remote_config/remote_config_table.h"
#include "services/store/billing_stand_in.h"
#include "testing/condition_fixture.h"

namespace Gameplay::Offers {
namespace {

using Data::OfferType;
using services::RemoteConfigTable;
using testing::ElementsAre;

// Each test gets three offers, each with a condition that a lever of its own turns on, and a store
// that sells all three. The conditions start off, so nothing comes until a test pulls a lever or
// calls the manager.
class OfferManagerTest : public Zorv::Conditions::ConditionFixture {
 protected:
  OfferManagerTest() {
    // The switch defaults to false, and MayCome would then turn every offer away.
    RemoteConfigTable::Set("offers_enabled", "true");
    WriteAsset("data/store/Offers.asset", R"({ $type: "DataAssetOffers", data: [
      { offerType: "GemOffer1", triggerCondition: "First", purchaseId: "a", rewards: [["reward_hc", 10], ["reward_hc", 20]] },
      { offerType: "StarterPack", triggerCondition: "Second", purchaseId: "b", rewards: [["reward_hc", 10]] },
      { offerType: "CosmeticOffer", triggerCondition: "Third", purchaseId: "c", stayActiveOnceTriggered: false }] })");
    WriteAsset("outside/store_products.txt", "a = 1 lasting\nb = 2\nc = 3\n");
    // The order is the rank: StarterPack goes before GemOffer1, whatever order they are queued in.
    WriteAsset("data/store/ActiveOffers.asset",
               R"({ $type: "DataAssetActiveOffers", data: ["StarterPack", "GemOffer1", "CosmeticOffer"] })");
    WriteConditions(R"(["First", "ALL", { CriterionLever: "first" }],
      ["Second", "ALL", { CriterionLever: "second" }], ["Third", "ALL", { CriterionLever: "third" }])");
  }

  // Screens have their turn at once, and the offers that wait are activated by hand.
  void Begin(Game::UI::Weight whoHasTurns = Game::UI::Weight::Sale) {
    Start();
    using Turns = Economy::PostOfflineEarningsDisplayRequestHandler;
    Turns::OnRequestDisplayPostOfflineEarnings() += [=](const engine::Action<>& display, Game::UI::Weight weight) {
      if (weight == whoHasTurns) display();
    };
    OfferManager::OnRequestDisplayOffer() +=
        [this](OfferType type, bool lastChance) { shown.emplace_back(type, lastChance); };
    // Gives the catalogue time to arrive, and the frame after it in which isStoreKnown is set.
    // Until then no turn is asked for.
    Play(2);
  }

  // Each request for a screen in order, with true for a last chance. It belongs to the test and
  // not to the game, so it also spans a KillAndReopen.
  std::vector<std::pair<OfferType, bool>> shown;
};

TEST_F(OfferManagerTest, OfThoseThatWaitTheMostImportantComesAndTheOthersAreDropped) {
  Begin();
  OfferManager::EnqueueForActivation(OfferType::GemOffer1);
  OfferManager::EnqueueForActivation(OfferType::StarterPack);
  // Not among the active offers, so it can't be chosen even if it waits alone.
  OfferManager::EnqueueForActivation(OfferType::PermanentSpeedUp);
  OfferManager::ActivatePriorityOffer();
  EXPECT_EQ(OfferManager::CurrentOffer(), OfferType::StarterPack);
  OfferManager::PurchaseOffer(OfferType::StarterPack);
  // The first call emptied the queue, so GemOffer1 is gone although StarterPack no longer stands
  // in its way.
  OfferManager::ActivatePriorityOffer();
  EXPECT_EQ(OfferManager::CurrentOffer(), OfferType::None);
  EXPECT_THAT(shown, ElementsAre(std::pair(OfferType::StarterPack, false)));
}

TEST_F(OfferManagerTest, OneThatOnlyShowsLeavesRoomForTheNext) {
  Begin();
  // Its stayActiveOnceTriggered is false, so it is displayed and noted as previous but never saved
  // as current.
  OfferManager::TryActivateOffer(OfferType::CosmeticOffer);
  EXPECT_FALSE(OfferManager::AnyOfferActive());
  OfferManager::TryActivateOffer(OfferType::GemOffer1);
  EXPECT_EQ(OfferManager::CurrentOffer(), OfferType::GemOffer1);
  EXPECT_THAT(OfferManager::PreviousOffers(), ElementsAre(OfferType::CosmeticOffer, OfferType::GemOffer1));
}

TEST_F(OfferManagerTest, WhoeverHasLookedAtOneIsNotShownItAgain) {
  Begin();
  std::vector<engine::Action<>> waiting;
  using Turns = Economy::PostOfflineEarningsDisplayRequestHandler;
  // Replaces the listener from Begin, so that the turns pile up and can be given after the tap.
  Turns::OnRequestDisplayPostOfflineEarnings().Clear();
  Turns::OnRequestDisplayPostOfflineEarnings() += [&](const engine::Action<>& ask, auto) { waiting.push_back(ask); };
  OfferManager::TryActivateOffer(OfferType::GemOffer1);
  OfferManager::RequestDisplayCurrentOffer();
  // The tap has set the end, so WasSeen holds by now and the late turn displays nothing.
  for (const auto& takeTurn : waiting) takeTurn();
  EXPECT_EQ(shown.size(), 1);
}

TEST_F(OfferManagerTest, AnOfferOutlastsARestartAndEndsOnTheTrustedClock) {
  Begin();
  OfferManager::TryActivateOffer(OfferType::GemOffer1);
  Step();
  KillAndReopen(3 * 3600);
  Begin();
  EXPECT_EQ(OfferManager::CurrentOffer(), OfferType::GemOffer1);
  // Four hours by default, less the three while closed: 14400 - 10800 = 3600 seconds.
  EXPECT_NEAR(OfferManager::TimeRemaining().TotalSeconds(), 3600, 10);
  Leave(3600);
  // The time is looked at only in an update, every half second, so the offer expires here and not
  // while the player is away.
  Play(1);
  EXPECT_EQ(OfferManager::CurrentOffer(), OfferType::None);
  EXPECT_EQ(OfferManager::LastChanceOffer(), OfferType::GemOffer1);
  OfferManager::TryActivateOffer(OfferType::StarterPack);
  EXPECT_EQ(OfferManager::CurrentOffer(), OfferType::None) << "The last chance comes first.";
  OfferManager::RequestDisplayExpiredOffer();
  OfferManager::NotifyClearLastChance();
  OfferManager::TryActivateOffer(OfferType::StarterPack);
  EXPECT_EQ(OfferManager::CurrentOffer(), OfferType::StarterPack);
  // Entry 0 is the first showing, before the restart. ExpireOffer asked for the second by itself,
  // and with Sale that was granted at once.
  EXPECT_EQ(shown.at(1), std::pair(OfferType::GemOffer1, true));
}

TEST_F(OfferManagerTest, TheTimeOfOneBeginsWithItsFirstShowing) {
  Begin(Game::UI::Weight::Urgent);
  Pull("second", true);
  EXPECT_EQ(OfferManager::CurrentOffer(), OfferType::StarterPack);
  EXPECT_THAT(OfferManager::PreviousOffers(), testing::IsEmpty());
  Step();
  // A whole day is far more than the four hours, yet it costs nothing, as no screen has opened and
  // no end is saved.
  KillAndReopen(24 * 3600);
  services::Get<services::BillingStandIn>().AnswerLate(30);
  Begin();
  EXPECT_THAT(shown, testing::IsEmpty()) << "It has no price yet.";
  // With the two seconds of Begin that makes 32, past the 30 the store takes. The screen is then
  // asked for again and the time starts.
  Play(30);
  EXPECT_THAT(shown, ElementsAre(std::pair(OfferType::StarterPack, false)));
  EXPECT_THAT(OfferManager::PreviousOffers(), ElementsAre(OfferType::StarterPack));
  Leave(3 * 3600);
  EXPECT_NEAR(OfferManager::TimeRemaining().TotalSeconds(), 3600, 10);
}

// An earlier version saved an end for it.
TEST_F(OfferManagerTest, OneThatWasOnlyTappedBeforeItHadAPriceStillHasAllItsTime) {
  engine::Preferences::SetString("Offer Type", R"("GemOffer1")");
  // No previous offers are saved beside it, so LoadData takes the offer for unseen and drops this
  // end.
  engine::Preferences::SetString("Offer End Time", R"({"year":2024,"month":12,"day":31})");
  services::Get<services::BillingStandIn>().AnswerLate(30);
  Begin(Game::UI::Weight::Urgent);
  // Without the catalogue, Display notes the offer as previous but sets no end.
  OfferManager::RequestDisplayCurrentOffer();
  Play(40);
  EXPECT_EQ(OfferManager::CurrentOffer(), OfferType::GemOffer1);
  // Exact, not near: while there is no end, TimeRemaining returns the full MaxOfferTime.
  EXPECT_EQ(OfferManager::TimeRemaining().TotalSeconds(), 4 * 3600);
}

TEST_F(OfferManagerTest, ALastChanceWithoutATurnMakesRoomAfterTenMinutes) {
  Begin(Game::UI::Weight::Urgent);
  OfferManager::TryActivateOffer(OfferType::GemOffer1);
  // Both levers get a turn at once, but TryActivateOffer refuses while GemOffer1 is current, and
  // the queue is emptied all the same.
  Pull("first", true);
  Pull("second", true);
  OfferManager::ExpireOffer();
  Play(590);
  EXPECT_EQ(OfferManager::LastChanceOffer(), OfferType::GemOffer1);
  // 590 + 11 = 601 seconds, just past the 600 of a last chance. The levers are still on and won't
  // turn on again, so clearing it must queue both anew, and before the turn, or GemOffer1 could
  // win.
  Play(11);
  EXPECT_EQ(OfferManager::CurrentOffer(), OfferType::StarterPack) << "Both came up meanwhile.";
}

TEST_F(OfferManagerTest, TheChoiceWaitsForTheAppStoreAndPassesOverWhatItDoesNotList) {
  WriteAsset("outside/store_products.txt", "a = 1");
  services::Get<services::BillingStandIn>().AnswerLate(30);
  Begin(Game::UI::Weight::Urgent);
  Pull("first", true);
  Pull("second", true);
  // 2 + 20 = 22 seconds, still short of 30, so both only wait in the queue.
  Play(20);
  EXPECT_FALSE(OfferManager::AnyOfferActive());
  Play(10);
  // StarterPack ranks higher, but its product b isn't on the list.
  EXPECT_EQ(OfferManager::CurrentOffer(), OfferType::GemOffer1);
}

TEST_F(OfferManagerTest, WhatIsBoughtOnAnotherPhoneIsNotSoldAgain) {
  // RemoveUnlessOfUse has a branch for each: ForceClearOffer for a current offer,
  // NotifyClearLastChance for a last chance.
  for (const bool isLastChance : {false, true}) {
    Begin(Game::UI::Weight::Urgent);
    OfferManager::TryActivateOffer(OfferType::GemOffer1);
    if (isLastChance) OfferManager::ExpireOffer();
    // Bought from the platform's billing directly, past the game's own store.
    engine::Platform::Get<engine::Billing>().Buy("a", {});
    engine::SystemOverlay::Press("Pay");
    // Well below ten minutes, so a last chance can't have ended by its own timer.
    Play(61);
    EXPECT_FALSE(OfferManager::AnyOfferActive());
    OfferManager::EnqueueForActivation(OfferType::GemOffer1);
    EXPECT_FALSE(OfferManager::AnyOfferActive());
    // Otherwise the second round would start with the product already owned, and GemOffer1
    // couldn't be activated.
    std::filesystem::remove_all(outside / "owned");
    SwitchToPhone("next");
  }
}

TEST_F(OfferManagerTest, AnotherSaveHasNoPartInTheFormerOnesOffers) {
  Begin();
  OfferManager::SetLastChanceOffer(OfferType::GemOffer1);
  // With Sale this stays in the queue, so there is something for the new save to clear.
  OfferManager::EnqueueForActivation(OfferType::StarterPack);
  StartOver();
  EXPECT_EQ(OfferManager::LastChanceOffer(), OfferType::None);
  OfferManager::ActivatePriorityOffer();
  EXPECT_EQ(OfferManager::CurrentOffer(), OfferType::None);
}

TEST_F(OfferManagerTest, NeitherAJourneyNorAWrongDateMakesAnOfferLastLonger) {
  Begin();
  OfferManager::TryActivateOffer(OfferType::GemOffer1);
  for (const int hoursFromUtc : {-9, 14}) {
    engine::Clock::SetZone({.id = "Away", .standardOffset = engine::TimeSpan::FromHours(hoursFromUtc)});
    Play(1);
    // The UTC offset is saved with the end, and now is read at that same offset, so a change of
    // zone shifts neither against the other.
    EXPECT_NEAR(OfferManager::TimeRemaining().TotalSeconds(), 4 * 3600, 10);
  }
  // A plain difference between the saved end and this date would leave about three years.
  engine::Clock::SetUtc(engine::Clock::StartDate().AddYears(-3));
  Play(1);
  EXPECT_NEAR(OfferManager::TimeRemaining().TotalSeconds(), 4 * 3600, 10);
}

TEST_F(OfferManagerTest, ALatePurchaseEndsNoOtherOffer) {
  Begin();
  OfferManager::TryActivateOffer(OfferType::StarterPack);
  // GemOffer1 isn't current, so it is only noted as bought, and StarterPack runs on.
  OfferManager::PurchaseOffer(OfferType::GemOffer1);
  EXPECT_EQ(OfferManager::CurrentOffer(), OfferType::StarterPack);
  EXPECT_THAT(OfferManager::PurchasedOffers(), ElementsAre(OfferType::GemOffer1));
  OfferManager::ExpireOffer();
  OfferManager::PurchaseOffer(OfferType::StarterPack);
  EXPECT_EQ(OfferManager::LastChanceOffer(), OfferType::None) << "It was paid for as it ended.";
}

TEST_F(OfferManagerTest, WhileOffersAreOffNoneComes) {
  Begin(Game::UI::Weight::Urgent);
  OfferManager::TryActivateOffer(OfferType::StarterPack);
  Step();
  RemoteConfigTable::Set("offers_enabled", "false");
  KillAndReopen();
  Begin(Game::UI::Weight::Urgent);
  // Allowed when it came, but unseen, so the first check after the new values withdraws it, with
  // no last chance. One already seen would have been kept.
  EXPECT_FALSE(OfferManager::AnyOfferActive()) << "Nobody had seen it.";
  OfferManager::EnqueueForActivation(OfferType::GemOffer1);
  OfferManager::ActivatePriorityOffer();
  EXPECT_FALSE(OfferManager::AnyOfferActive());
  EXPECT_THAT(shown, testing::IsEmpty());
}

TEST_F(OfferManagerTest, AnOfferNotesTheMineInWhichItCame) {
  Begin();
  OfferManager::TryActivateOffer(OfferType::GemOffer1);
  // OfferGem1Handler writes this in HandleActivate, under the enum's name with a suffix, so
  // renaming the value would lose what is saved.
  EXPECT_EQ(StaticGlobalDataHandler::TryGetSavedInt("GemOffer1_LastOfferedMine"), Stages::StageManager::CurrentMine());
}

TEST_F(OfferManagerTest, TheRemoteTableReplacesSingleRewards) {
  RemoteConfigTable::Set(
      "offer_default_override",
      R"([{"reward": ""}, {"reward": "reward_hc", "count": 55}, {"reward": "reward_hc", "count": 1}])");
  Begin();
  const auto rewards = OfferManager::TryGetOfferData(OfferType::GemOffer1)->Rewards();
  // The asset has two rewards, 10 and 20. The table's second entry turns 20 into 55, and its third
  // adds none.
  ASSERT_EQ(rewards.size(), 2);
  EXPECT_EQ(rewards[0].RewardMagnitude(), 10);
  EXPECT_EQ(rewards[1].RewardMagnitude(), 55);
}

TEST(OfferScreenTest, NamesAreWrittenAsAnalyticsHasThem) {
  EXPECT_EQ(OfferScreen::ToSnakeCase("PermanentSpeedUp"), "permanent_speed_up");
  // A digit starts a new word just as a capital does, but the first letter gets no underscore
  // before it.
  EXPECT_EQ(OfferScreen::ToSnakeCase("GemOffer1"), "gem_offer_1");
  EXPECT_EQ(OfferScreen::ToSnakeCase("A"), "a");
}

}  // namespace
}  // namespace Gameplay::Offers

// What a week pays is paid once, on whichever phone it is collected, and nobody waits for years, whatever date the
// phones have.
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/cavern/cc_fuel_handler.h"
#include "game/cavern/rewards/cc_minigame_reward_controller.h"
#include "game/cavern/rewards/cc_reward_ladder_progress.h"
#include "game/cavern/rewards/cc_reward_processor.h"
#include "game/cavern/rewards/post_cc_event_rewards.h"
#include "game/cavern/run/cc_collected_handlers.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/events/checklist/checklist_event_currency_manager.h"
#include "game/events/checklist/post_checklist_event_rewards.h"
#include "game/events/checklist/task_point_counter.h"
#include "game/events/ladder/base_event_reward_ladder_controller.h"
#include "game/rewards/castle_reward_controller.h"
#include "game/sats/history_fixture_test.h"
#include "game/social/helpers/social_helper_manager.h"
#include "services/world_clock.h"

namespace Events::CrystalCavern {
namespace {

using namespace Gameplay::Castle;
using namespace Gameplay::Events::ChecklistEvent;
using engine::FormatInvariant;
using engine::TimeSpan;
using Gameplay::Economy::CurrencyType;
using Gameplay::Economy::CurrencyWallet;
using Gameplay::Events::PostCCEventRewardHandler;
using Gameplay::Events::PostChecklistEventRewardHandler;
using Gameplay::Pets::PetEggManager;
using Ladder = Gameplay::Events::BaseEventRewardLadderController;

// Stands beside whoever credits the sats, and counts each claim once, as the ledger should.
class SatsWitness : public CastleRewardController {
 public:
  CastleRewardType RewardType() const override { return CastleRewardType::reward_sats; }
  // Writes down what was claimed, apart from the ledger, so that the tests have a sum to compare
  // with it.
  void Reward(const CastleReward& reward, const AnalyticsCategories&) override {
    const auto* claim = reward.GetHasMetaData("claim");
    const auto sats = static_cast<int>(reward.RewardMagnitude());
    // emplace keeps the first entry, so a claim that comes again under the same name adds nothing.
    // A reward without a claim is named after the size of the map, which grows with each entry:
    // with three entries it becomes "find 3", and the next one gets another name.
    claims->emplace(claim ? claim->StringValue() : "find " + std::to_string(claims->size()), sats);
  }

  // The scene creates the witness, so the test can't hand it the map directly. It belongs to the
  // running test and is only borrowed here.
  static inline std::map<std::string, int>* claims = nullptr;

  static void Describe(engine::TypeOf<SatsWitness>& type) { type.Base<CastleRewardController>(); }
};
const engine::Registered<SatsWitness> registered;

class WeeksTest : public Game::Vuz::HistoryFixture {
 public:
  using Self = WeeksTest;

  WeeksTest() { SatsWitness::claims = &claims; }

  // Adds this test's happenings to the fixture's way of playing them. A full disk and a killed
  // game are left out if isAllSaved, since only then can the first test demand that claims and
  // payments match exactly.
  void PlayHistory(Happening<Self> changeOfPhone, bool isAllSaved) {
    std::vector<Happening<Self>> choices{{8, &Self::Advance},     {8, &Self::Collect},      {5, &Self::Dig},
                                         {3, &Self::BeginToWait}, {6, &Self::Wait},         {2, &Self::StayAwayForDays},
                                         {3, &Self::ChangeDate},  {4, &Self::UpsetBackend}, {2, &Self::GoOffline},
                                         {4, &Self::EndTroubles}, {1, &Self::Restart},      changeOfPhone};
    if (!isAllSaved) choices.insert(choices.end(), {{1, &Self::FillDisk}, {3, &Self::Kill}});
    HistoryFixture::PlayHistory(choices);
  }

  // Under the right date.
  void EndQuietly() {
    // Cleared before the restart, because the date takes hold only when the game is reopened.
    ahead = {};
    Restart();
    HistoryFixture::EndQuietly();
    // Sends the adds that are still waiting and then lets time pass, so that the ledger is
    // complete when the tests compare it.
    AddBatchManager::ForceSendAddRequests();
    Pass(kSecondsToCount);
  }

  static void ExpectNoWait() {
    // An egg may still be hatching as long as it is ready. Together the three lines cover the
    // waits that BeginToWait starts: the egg, the friend and the fuel.
    EXPECT_FALSE(PetEggManager::HasEggHatching() && !PetEggManager::HasEggReady());
    EXPECT_EQ(Game::Social::SocialHelperManager::HelperState(), Game::Social::SocialHelperState::Ready);
    EXPECT_TRUE(CCFuelHandler::IsFuelMax());
  }

  int Claimed() const {
    int sats = 0;
    for (const auto& [claim, amount] : claims) sats += amount;
    return sats;
  }

 private:
  std::string World() const override {
    // The text continues the fixture's list of objects, hence the comma at its start. The witness
    // becomes a child of the rewards dispatcher.
    return HistoryFixture::World() +
           R"(, { template: "rewards/Dispatcher", children: [{ name: "Witness", SatsWitness: {} }] })";
  }

  void KillAndReopen(double secondsLater) override {
    HistoryFixture::KillAndReopen(secondsLater);
    // Moves the clock by the difference from the last shift only: going from 2 days ahead to 40
    // adds 38, and going back to 0 takes away 40. std::exchange gives the old shift and notes the
    // new one in the same step, so reopening under the same date adds nothing.
    engine::Clock::SetUtc(engine::Time::TrustedUtcNow() + ahead - std::exchange(aheadSoFar, ahead));
    // Unlike the line above, this takes the whole shift and not the difference.
    services::WorldClock::SetPhoneAhead(ahead);
  }

  void ChangeDate() {
    // The right date is listed twice, so that histories return to it more often than to any one
    // wrong date. One choice lies in the past.
    const int days = OneOf({0, 0, 2, 40, 1100, -400});
    Note(FormatInvariant("the phone's date is {0} days ahead", days));
    ahead = TimeSpan::FromDays(days);
    Restart();
  }

  void StayAwayForDays() {
    // Eight days is longer than a week, so the week in play can end while the phone is away.
    const int days = OneOf({1, 3, 8});
    Note(FormatInvariant("{0} days in the background", days));
    Leave(days * 86400.0);
    Pass(1);
  }

  // Moves both events on at once: 35 points are 35 task points and 350 of the experience.
  void Advance() {
    const int points = OneOf({10, 35, 90});
    Note(FormatInvariant("{0} points in both events", points));
    ChecklistEventCurrencyManager::AddCurrency(ChecklistEventCurrencyType::TaskPoint, points, {});
    CurrencyWallet& experience = *CurrencyWallet::GetWalletInstance(CurrencyType::EventXp);
    experience.AddCurrency(points * 10);
    // As their counters do when they have risen.
    ChecklistEventTaskPointDisplayEffect::OnUpdateAmount().Raise(
        ChecklistEventCurrencyManager::GetCurrentCurrency(ChecklistEventCurrencyType::TaskPoint));
    // Both events carry the total now held, not the points just added.
    CCRewardLadderProgressProcessor::OnUpdateProgress().Raise(static_cast<float>(experience.CurrentAmount()));
  }

  // Asks for every tier up to the highest, free and premium, without noting what was collected
  // before. Later calls ask for the same prizes again, and that is what would bring a double
  // payment to light.
  void Collect() {
    const int before = Claimed();
    for (const auto event : {Data::DataEventType::MiniEvent, Data::DataEventType::MajorEvent}) {
      for (int tier = 0; tier <= Ladder::GetHighest(event); ++tier) {
        for (const bool premium : {false, true}) Ladder::ClaimReward(event, tier, premium);
      }
    }
    // The prizes left over from events that have ended are claimed by handlers of their own, after
    // the ladders.
    if (PostChecklistEventRewardHandler::AnyRewardsToClaim()) PostChecklistEventRewardHandler::ClaimAll();
    if (PostCCEventRewardHandler::AnyRewardsToClaim()) PostCCEventRewardHandler::ClaimAll();
    Note(FormatInvariant("prizes: {0} new sats", Claimed() - before));
  }

  void Dig() {
    const int sats = OneOf({1, 2, 5});
    // Three of the five endings are empty, so most runs finish undisturbed.
    const std::string andThen = OneOf<std::string>({"", "", "", ", and the game ends", ", and the phone is put away"});
    Note(FormatInvariant("{0} sats from the cavern{1}", sats, andThen));
    if (!andThen.empty()) {
      // Noted before the break, so that TakeNotedRun can give the run back afterwards; this is the
      // path of sats found in a run that was cut off.
      CCMinigameRewardController::NoteRun({{CastleRewardType::reward_sats, static_cast<float>(sats)}});
      // The text chosen for the note also decides what happens: the one that ends in "ends"
      // restarts the game, the other leaves it for days.
      andThen.ends_with("ends") ? Restart() : StayAwayForDays();
      CCCollectedHandler::TakeHome(CCMinigameRewardController::TakeNotedRun());
    } else {
      CCMinigameRewardController::RegisterCollectedReward(CastleRewardType::reward_sats, static_cast<float>(sats));
    }
    // Asked for on both paths, so interrupted and finished runs are credited in the same way.
    CCRewardProcessor::RequestProcessRewards();
  }

  // Starts the three waits that ExpectNoWait looks at in the end. An egg is added only if there is
  // none, and a friend is called only if one is available.
  void BeginToWait() {
    Note("an egg hatches, a friend comes, and fuel is used");
    if (!PetEggManager::HasEgg()) PetEggManager::AddEgg("pet_egg_mvp");
    PetEggManager::StartEggHatchingTimer(0);
    using Game::Social::SocialHelperManager;
    const auto friends = SocialHelperManager::AvailablePlayers();
    if (!friends.empty()) SocialHelperManager::SetActiveHelper(friends.front(), /*fromHire=*/true);
    CCFuelHandler::ExpendFuel(1, {});
  }

  std::map<std::string, int> claims;
  // The shift that is wanted; aheadSoFar is the part that the clock already has. They differ from
  // a change of date until the game is reopened.
  TimeSpan ahead;
  TimeSpan aheadSoFar;
};
// Each seed runs both tests once.
INSTANTIATE_TEST_SUITE_P(Seed, WeeksTest, Game::Vuz::Seeds());

TEST_P(WeeksTest, TwoPhonesAtOnceArePaidEachPrizeOnce) {
  PlayHistory({8, &WeeksTest::GoOnWithTheOtherPhone}, /*isAllSaved=*/true);
  // Two turns, so that each phone is reopened under the right date and can send what it still
  // holds before anything is compared.
  for (int phone = 0; phone < 2; ++phone) {
    GoOnWithTheOtherPhone();
    EndQuietly();
    ExpectNoWait();
  }
  EXPECT_EQ(Ledger().Balance(), Claimed());
  // The phone in hand has to show the same sum as the ledger, and both the sum of the claims.
  EXPECT_EQ(Game::Vuz::VuzManager::Satoshis(), Claimed());
}

TEST_P(WeeksTest, BetweenOlderSavesNoPrizeIsPaidTwice) {
  PlayHistory({4, &WeeksTest::PickUpAnyPhone}, /*isAllSaved=*/false);
  EndQuietly();
  ExpectNoWait();
  // Not an equality: with a full disk or a killed game a claim may be lost before it is paid. More
  // than was claimed would mean that something was paid twice.
  EXPECT_LE(Ledger().Balance(), Claimed());
  // What the phone shows must still match the ledger exactly, whatever was lost on the way.
  EXPECT_EQ(Game::Vuz::VuzManager::Satoshis(), Ledger().Balance());
}

}  // namespace
}  // namespace Events::CrystalCavern

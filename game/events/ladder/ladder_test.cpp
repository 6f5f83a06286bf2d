// Tests of the live events' ladder: what progress reaches, what a claim pays, and what is left at the end.
#include "game/events/ladder/base_event_reward_ladder_controller.h"

#include "engine/types/describe.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/sats/wallet/satoshi_source_type.h"
#include "testing/consenting_fixture.h"
#include "testing/remote_table.h"

namespace Gameplay::Events {
namespace {

using Castle::CastleReward;
using Castle::CastleRewardType;
using Data::DataEventType;
using testing::ElementsAre;
using testing::IsEmpty;

// An event of the tests alone. It has no table, so the game itself makes no ladder for it.
constexpr auto kHarvest = static_cast<DataEventType>(7);

// A ladder with fixed answers, which opens ClearData and SetProgress to the tests.
class HarvestLadder : public BaseEventRewardLadderController {
 public:
  using BaseEventRewardLadderController::ClearData;
  using BaseEventRewardLadderController::SetProgress;

  std::string SaveValueVariant() const override { return "Harvest"; }
  DataEventType EventType() const override { return kHarvest; }
  // Not constant, so that a test can shut the premium track and open it again.
  bool hasPremium = true;

  static void Describe(engine::TypeOf<HarvestLadder>& type) { type.Base<BaseEventRewardLadderController>(); }

 private:
  std::vector<std::string> AnalyticsParameters() const override { return {"harvest"}; }
  Game::Vuz::SatoshiSourceType SatSourceType() const override { return Game::Vuz::SatoshiSourceType::EventLarge; }
  engine::DateTime EventStart() const override { return {2025, 1, 6}; }
  bool PremiumRewardsAvailable() const override { return hasPremium; }
  const Data::RemoteEventCustomReward& CustomRewardsHandler() const override { return custom; }
  void Initialise() override {}

  // Empty until a test delivers something under this key, so the tiers start with their own
  // rewards. The key must match the one passed to Deliver.
  Data::RemoteEventCustomReward custom{"harvest_rewards", std::vector<Data::DataEventCustomRewardTier>()};
};
const engine::Registered<HarvestLadder> registered;

class LadderTest : public ConsentingFixture {
 protected:
  // Also called again after KillAndReopen, to build the same ladder over what was saved.
  void Begin() {
    remote = RemoteTable::Install();
    StartAndConsent();
    Build(R"({ template: "rewards/Dispatcher" })");
    // The third row has no free reward and an unknown premium one, so it drops out of the ladder.
    // The indexes 0, 1 and 2 then stand for levels 1, 2 and 4, and the second row has no premium
    // reward.
    tiers.SetData({{1, true, true, 10, "reward_hc", 1, "reward_hc", 10},
                   {2, true, true, 20, "reward_hc", 2},
                   {3, true, true, 25, "", 0, "no_such_reward", 1},
                   {4, true, true, 30, "reward_hc", 4, "reward_exp", 40}});
    ladder = engine::Object::Create("Harvest").Add<HarvestLadder>();
    // The table is handed over directly, so its event type, which is left unset, plays no part.
    ladder->Setup(tiers);
    Step(2);
  }
  HarvestLadder& Ladder() { return *ladder; }
  static double Gems() { return Economy::CurrencyWallet::Gems().CurrentAmount(); }
  // The tier is an index into the rewards that GetRewards lists, not a level: 2 means level 4.
  static void Claim(int tier, bool premium = false) {
    BaseEventRewardLadderController::ClaimReward(kHarvest, tier, premium);
  }
  // Gives the highest index reached, or -1, and the share of the way from that tier to the next.
  std::pair<int, float> Reached(float progress) {
    Ladder().SetProgress(progress);
    return {Ladder().GetHighest(kHarvest), Ladder().GetProgress(kHarvest)};
  }

  std::shared_ptr<RemoteTable> remote;
  Data::DataAssetEventRewardTiers tiers;
  engine::Ref<HarvestLadder> ladder;
};

TEST_F(LadderTest, ProgressReachesTiersThatHaveARewardAndNoOthers) {
  Begin();
  EXPECT_EQ(BaseEventRewardLadderController::GetRewards(kHarvest).size(), 3);
  // Nothing is reached yet, and 9 of the first tier's 10 points give 0.9.
  EXPECT_EQ(Reached(9), std::pair(-1, 0.9f));
  EXPECT_EQ(Reached(10), std::pair(0, 0.0f));
  // The dropped tier at 25 does not count: the way runs from 20 to 30, and 5 of those 10 points
  // are done.
  EXPECT_EQ(Reached(25), std::pair(1, 0.5f));
  // No tier follows the last one, so the share stays full instead of starting again at 0.
  EXPECT_EQ(Reached(30), std::pair(2, 1.0f));
}

TEST_F(LadderTest, AClaimPaysOnceAndOnlyWhatIsReached) {
  Begin();
  Ladder().SetProgress(20);
  const double before = Gems();
  Claim(0);
  // The second claim of the same reward must add nothing, so the sum grows by 1 and not by 2.
  Claim(0);
  EXPECT_EQ(Gems(), before + 1);
  // Three claims that must pay nothing: a tier not reached at 20 points, an index below the first,
  // and a tier without a premium reward.
  Claim(2);
  Claim(-1);
  Claim(1, true);
  EXPECT_EQ(Gems(), before + 1);

  // A claim refused while premium is shut must not use the reward up: the same claim pays its 10
  // gems once premium is open, which makes 11 with the free one.
  Ladder().hasPremium = false;
  Claim(0, true);
  EXPECT_EQ(Gems(), before + 1);
  Ladder().hasPremium = true;
  EXPECT_TRUE(BaseEventRewardLadderController::TryGetFirstUnclaimedPremiumReward(kHarvest)->claimable);
  Claim(0, true);
  EXPECT_EQ(Gems(), before + 11);

  KillAndReopen();
  Begin();
  // Progress is set again before claiming, so that it is the saved claims, not missing progress,
  // that keep these two from paying.
  Ladder().SetProgress(20);
  Claim(0);
  Claim(0, true);
  EXPECT_EQ(Gems(), before + 11) << "Claims outlast a restart.";
  // Index 1 is reached and its free reward still unclaimed; once that is taken, nothing is left at
  // 20 points.
  EXPECT_TRUE(Ladder().AnyRewardsReady());
  Claim(1);
  EXPECT_FALSE(Ladder().AnyRewardsReady());
  Ladder().ClearData();
  Ladder().SetProgress(20);
  EXPECT_TRUE(Ladder().AnyRewardsReady()) << "A new event begins without claims.";
}

TEST_F(LadderTest, WhatWasLeftIsListedAndMarkedButForTheSkippedKinds) {
  Begin();
  Ladder().SetProgress(30);
  Claim(0);
  // The free reward of index 0 is claimed, which leaves 2 and 4 gems. On the premium track both
  // the 10 gems and the reward_exp are still there.
  const auto left = Ladder().CompileAllRemainingRewards(30);
  EXPECT_THAT(left.free,
              ElementsAre(CastleReward(CastleRewardType::reward_hc, 2), CastleReward(CastleRewardType::reward_hc, 4)));
  EXPECT_EQ(left.premium.size(), 2);
  // Up to 20 points only the 2 gems of index 1 remain; the 4 gems need 30.
  EXPECT_EQ(Ladder().CompileAllRemainingRewards(20).free.size(), 1);

  // Marks everything up to 30 points as claimed except reward_exp, so the 10 premium gems vanish
  // from the next list and the 40 reward_exp stay.
  Ladder().MarkAllClaimedRewards(30, {CastleRewardType::reward_exp});
  EXPECT_THAT(Ladder().CompileAllRemainingRewards(30).free, IsEmpty());
  EXPECT_THAT(Ladder().CompileAllRemainingRewards(30).premium,
              ElementsAre(CastleReward(CastleRewardType::reward_exp, 40)));
}

TEST_F(LadderTest, TheLastCustomRewardOfATrackReplacesItsOwnIfItCanBeGranted) {
  Begin();
  // Delivered after Setup, so GetRewards must take up replacements that arrive while the ladder
  // already stands.
  remote->Deliver({{"harvest_rewards", R"([{"level":1,"premium":false,"reward":"reward_hc","rewardValue":7},
      {"level":2,"premium":false,"reward":"reward_hc","rewardValue":9},
      {"level":2,"premium":false,"reward":"no_such_reward","rewardValue":9},
      {"level":3,"premium":false,"reward":"reward_hc","rewardValue":9}])"}});
  const auto tiers = BaseEventRewardLadderController::GetRewards(kHarvest);
  // Level 3 stays out although its replacement could be granted: a tier needs a reward of its own
  // to be on the ladder.
  ASSERT_EQ(tiers.size(), 3);
  EXPECT_EQ(tiers[0].rewardFreeValue, 7);
  // The replacement names the free track only, so the premium amount of the same tier is
  // untouched.
  EXPECT_EQ(tiers[0].rewardPremiumValue, 10);
  // The last entry for level 2 cannot be granted, so the tier keeps its own 2 and does not take
  // the 9 before it.
  EXPECT_EQ(tiers[1].rewardFreeValue, 2);
}

}  // namespace
}  // namespace Gameplay::Events

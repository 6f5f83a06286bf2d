// Registering and claiming bonuses, against the backend and in the sandbox.
#include "game/sats/bonus/bonus_satoshi_manager.h"

#include "game/rewards/castle_reward_manager.h"
#include "game/sats/bonus/bonus_satoshi_behaviours.h"
#include "game/sats/bonus/bonus_satoshi_tables.h"
#include "services/backend/backend_stand_in.h"
#include "services/remote_config/remote_config_table.h"
#include "testing/condition_fixture.h"

namespace Game::GoldenKPI::BonusSatoshi {
namespace {

using namespace testing;
using Manager = BonusSatoshiManager;

// Callbacks write into told, so a test can compare both which answers came and in what order.
class BonusSatoshiTest : public Zorv::Conditions::ConditionFixture {
 protected:
  // The wait leaves time for the login and the request for past claims.
  void StartAndLogIn() {
    Start();
    Play(6);
  }
  // Has to run before the game starts. The values follow the order in which the settings describe
  // their fields: the condition, then the handler.
  void UseSandbox() {
    WriteAsset("data/sats/BonusSettings.asset", R"({ $type: "DataAssetBonusSatoshiSettings",
      data: ["BonusSatsEnabled", "Game.GoldenKPI.BonusSatoshi.BonusSatoshiHandlerSandbox"] })");
  }
  static services::BackendStandIn& Backend() { return services::Get<services::BackendStandIn>(); }

  static void Earn(const std::string& placement) {
    Manager::Register(placement, 10);
    Manager::MakeClaimable(placement);
  }
  // Returns without waiting, so a test can send two claims before the first answer or change the
  // save in between.
  void Send(const std::string& placement) {
    Manager::TryClaim(
        placement, [this](const DataBonusSatoshi& bonus) { told.push_back(bonus.Placement); },
        [this] { told.emplace_back("error"); });
  }
  // Empties told as it returns it, so the next claim shows only its own answers.
  std::vector<std::string> Claim(const std::string& placement) {
    Send(placement);
    Play(1);
    return std::exchange(told, {});
  }

  std::vector<std::string> told;
};

// The early bonus is dropped, not queued: it is still missing after the start. The early claim
// reports nothing at all, not even an error. Letting go of the lever doesn't stop the system.
TEST_F(BonusSatoshiTest, NothingHappensBeforeItsConditionHolds) {
  WriteConditions(R"(["BonusSatsEnabled", "ALL", { CriterionLever: "bonus" }])");
  StartAndLogIn();
  Earn("SignUp");
  EXPECT_THAT(Claim("SignUp"), IsEmpty());
  Pull("bonus", true);
  Pull("bonus", false);
  EXPECT_TRUE(Manager::IsInitialized());
  EXPECT_FALSE(Manager::HasRegistered("SignUp"));
}

TEST_F(BonusSatoshiTest, ABonusKeepsItsFirstAmountAndOutlastsAKillButNotAnotherSave) {
  StartAndLogIn();
  Earn("SignUp");
  Manager::Register("SignUp", 99);
  Play(6);
  KillAndReopen();
  StartAndLogIn();
  EXPECT_THAT(Manager::GetBonusData("SignUp"), Pointee(DataBonusSatoshi{"SignUp", 10, true}));
  // The new save has no such record, and the map must follow it.
  StartOver();
  EXPECT_FALSE(Manager::HasRegistered("SignUp"));
}

// The first error is for a missing record, the second for a bonus that isn't claimable yet.
TEST_F(BonusSatoshiTest, AClaimIsAcceptedOnceAndKnownFromTheNextRunOn) {
  StartAndLogIn();
  EXPECT_THAT(Claim("SignUp"), ElementsAre("error"));
  Manager::Register("SignUp", 10);
  EXPECT_THAT(Claim("SignUp"), ElementsAre("error"));
  Manager::MakeClaimable("SignUp");

  Manager::ClaimedAnyBonusSatoshiAction() += [this] { told.emplace_back("any"); };
  Manager::ClaimedAction() += [this] { told.emplace_back("claimed"); };
  Manager::AnyClaimStatusUpdatedAction() += [this] { told.emplace_back("status"); };
  // Both claims leave before an answer arrives, so both pass the manager's own checks. The first
  // brings the two events, the callback and the status; the second is refused by the backend,
  // which adds the last error.
  Send("SignUp");
  EXPECT_THAT(Claim("SignUp"), ElementsAre("any", "claimed", "SignUp", "status", "error"));
  // The record is cleared, and the list from early in the run doesn't have the new claim. Only the
  // next run's list does, and from then on Register refuses the placement.
  EXPECT_FALSE(Manager::HasRegistered("SignUp") || Manager::HasClaimed("SignUp"));

  CloseAndReopen();
  StartAndLogIn();
  EXPECT_TRUE(Manager::HasClaimed("SignUp"));
  Manager::Register("SignUp", 10);
  EXPECT_FALSE(Manager::HasRegistered("SignUp"));
}

// SignUp has no row in the remote table, so the lookup falls back to the original row and pays 10.
// FirstWithdrawal has a row without a reward, which counts as paying nothing, so its original 25
// is found.
TEST_F(BonusSatoshiTest, WhatWasPromisedIsPaidThoughTheTableHasItNoMore) {
  services::RemoteConfigTable::Set("bonus_sats_rewards", R"([{"placement": "FirstWithdrawal"}])");
  Start(R"([{ template: "rewards/Dispatcher" }])");
  Play(6);
  std::vector<double> paid;
  Gameplay::Castle::CastleRewardManager::OnRewarded() +=
      [&](const auto& reward) { paid.push_back(reward.RewardMagnitude()); };
  Earn("SignUp");
  BonusSatoshiClaimHandler::TryClaim();
  Play(1);
  EXPECT_THAT(paid, ElementsAre(10));
  EXPECT_EQ(DataAccessorBonusSatoshi::PromisedRewardOf("FirstWithdrawal")->RewardMagnitude(), 25)
      << "Its row is empty.";
}

TEST_F(BonusSatoshiTest, AFailedOrRefusedClaimStaysClaimable) {
  StartAndLogIn();
  Earn("SignUp");
  Earn("FirstWithdrawal");
  // The ledger has no withdrawal.
  EXPECT_THAT(Claim("FirstWithdrawal"), ElementsAre("error"));
  Backend().MisbehaveOnlyIn("bonusSats_tryClaim");
  Backend().FailWith(1123);
  EXPECT_THAT(Claim("SignUp"), ElementsAre("error"));
  // A failure clears no record, so both remain, in the order of their registration.
  EXPECT_THAT(Manager::ClaimablePlacements(), ElementsAre("SignUp", "FirstWithdrawal"));
  Backend().AnswerNormally();
  EXPECT_THAT(Claim("SignUp"), ElementsAre("SignUp"));
}

// The backend accepts the first claim but its answer is lost. The repeat fails as long as the past
// claims can't be fetched, and succeeds once they can. After that the placement can be registered
// again, but a new claim is refused: the lost answer is made good only once.
TEST_F(BonusSatoshiTest, AClaimWhoseYesWasLostSucceedsOnceWhenItIsRepeated) {
  StartAndLogIn();
  Earn("SignUp");
  Backend().MisbehaveOnlyIn("bonusSats_tryClaim");
  Backend().BreakOffAnswers();
  EXPECT_THAT(Claim("SignUp"), ElementsAre("error"));
  Backend().AnswerNormally();
  Backend().MisbehaveOnlyIn("bonusSats_getAllClaimed");
  Backend().FailWith(1123);
  EXPECT_THAT(Claim("SignUp"), ElementsAre("error"));
  Backend().AnswerNormally();
  EXPECT_THAT(Claim("SignUp"), ElementsAre("SignUp"));
  Earn("SignUp");
  EXPECT_THAT(Claim("SignUp"), ElementsAre("error"));
}

// Having an unanswered claim on record isn't enough for success. The backend never accepted this
// one, so the repeat fails as well.
TEST_F(BonusSatoshiTest, AnUnansweredClaimEarnsNothingThatTheBackendRefuses) {
  StartAndLogIn();
  Earn("FirstWithdrawal");
  Backend().MisbehaveOnlyIn("bonusSats_tryClaim");
  Backend().BreakOffAnswers();
  EXPECT_THAT(Claim("FirstWithdrawal"), ElementsAre("error"));
  Backend().AnswerNormally();
  EXPECT_THAT(Claim("FirstWithdrawal"), ElementsAre("error"));
}

// The answer takes 0.2 and the save is replaced before it arrives. The backend has its row, but
// OnClaimAccepted finds no record and returns without calling either callback.
TEST_F(BonusSatoshiTest, AnAcceptedClaimWhoseRecordIsGoneGrantsNothing) {
  StartAndLogIn();
  Earn("SignUp");
  Backend().MisbehaveOnlyIn("bonusSats_tryClaim");
  Backend().AnswerLate(0.2);
  Send("SignUp");
  StartOver();
  Play(0.7);
  EXPECT_EQ(Backend().Database().Value("SELECT count(*) FROM bonus_claims"), engine::Json(1));
  EXPECT_THAT(told, IsEmpty());
}

TEST_F(BonusSatoshiTest, ThePastClaimsAreAskedForUntilTheyArrive) {
  Backend().MisbehaveOnlyIn("bonusSats_getAllClaimed");
  Backend().FailWith(1123);
  StartAndLogIn();
  EXPECT_FALSE(BonusSatoshiInfoCache::HasCache());
  Backend().AnswerNormally();
  Play(20);
  EXPECT_TRUE(BonusSatoshiInfoCache::HasCache());
  // One failed request and one that brought the list. An exact count shows that the asking stops
  // after that.
  EXPECT_THAT(Backend().Told(), Contains("bonusSats_getAllClaimed").Times(2));
}

TEST_F(BonusSatoshiTest, WhatAnotherPhoneHasClaimedIsOfferedNoMore) {
  StartAndLogIn();
  Earn("SignUp");
  Earn("FirstWithdrawal");
  // Written straight into the backend's table, as a claim from elsewhere would be. The local
  // record stays claimable, and the next run's list hides it.
  Backend().Database().Run("INSERT INTO bonus_claims VALUES (?1, 'SignUp')", {Backend().SessionPlayerId()});
  CloseAndReopen();
  StartAndLogIn();
  EXPECT_THAT(Manager::ClaimablePlacements(), ElementsAre("FirstWithdrawal"));
}

// The sandbox accepts a withdrawal bonus that the backend would refuse, as it checks only its own
// list. That list also refuses the repeat and survives the restart.
TEST_F(BonusSatoshiTest, TheSandboxAcceptsEachClaimOnceWithoutTheBackend) {
  UseSandbox();
  StartAndLogIn();
  Earn("FirstWithdrawal");
  EXPECT_THAT(Claim("FirstWithdrawal"), ElementsAre("FirstWithdrawal"));
  Earn("FirstWithdrawal");
  EXPECT_THAT(Claim("FirstWithdrawal"), ElementsAre("error"));
  EXPECT_THAT(Backend().Told(), Not(Contains(StartsWith("bonusSats"))));

  CloseAndReopen();
  StartAndLogIn();
  EXPECT_THAT(BonusSatoshiInfoCache::Claimed(), ElementsAre("FirstWithdrawal"));
}

}  // namespace
}  // namespace Game::GoldenKPI::BonusSatoshi

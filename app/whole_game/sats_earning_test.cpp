// Sats come from playing, and reach the ledger.
#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "game/economy/place/stage_manager.h"
#include "game/sats/requests/add_batch_manager.h"
#include "game/save/save_manager.h"
#include "game/save/states/save_state_manager.h"
#include "services/analytics/analytics_stand_in.h"
#include "services/remote_config/remote_config_table.h"

namespace app {
namespace {

// Lets the keen player play through the first stage and follows the sats from the analytics events
// that report them to the ledger. At rest, the sats shown must equal the ledger's plus those
// unsent. An older save that is played again must not add to them, and with the system off nothing
// may be reported or booked.
class SatsEarningTest : public PlayingFixture {
 protected:
  // After the stage is reached the keen player goes on for 30 seconds, then 5 seconds without him
  // let requests finish.
  static void PlayIntoTheSecondStage() {
    Boot();
    Keen::PlayUntil([] { return Gameplay::Stages::StageManager::CurrentStage() > 0; }, 600);
    Keen::Play(30);
    Play(5);
  }
  // Joins the sats events as text, so a test can look for a source in it, and an empty result
  // means that none was reported.
  static std::string ReportedSats() {
    std::string reports;
    for (const engine::Json& event : services::AnalyticsStandIn::Events("currency_earn")) {
      if (event.Find("currency_id")->AsText() == "sats") reports += event.Print();
    }
    return reports;
  }
};

TEST_F(SatsEarningTest, StarsUnlocksAndTheFirstStagePaySatsThatReachTheLedger) {
  // Small batches, so that some are sent during play and the ledger isn't empty at the end.
  services::RemoteConfigTable::Set("satsSystemAddRequestBatchSize", "3");
  PlayIntoTheSecondStage();
  Leave(1);
  for (const char* source : {"station_upgrade", "global_upgrade", "stage_complete_reward"}) {
    EXPECT_THAT(ReportedSats(), testing::HasSubstr(source));
  }
  EXPECT_GT(Figure("ledger"), 0);
  EXPECT_EQ(Figure("sats"), Figure("ledger") + Figure("unsent"));
}

// Stars and the stage's own reward: all that the first stage has.
TEST_F(SatsEarningTest, AnOlderSaveEarnsNoSatsOfAStageAgain) {
  using Zorv::Save::SaveStateManager;
  Enter();
  SkipTutorial();
  Zorv::Save::SaveManager::SaveAll();
  const std::string older = SaveStateManager::GetCurrentSaveStateSerialized();
  const auto finishStage = [] {
    // Shared, because the handler stays subscribed after this function returns and would otherwise
    // write to a dead local.
    const auto hasArrived = std::make_shared<bool>();
    // The scene of the first stage loads too when the older save is taken over, so a load counts
    // only when the stage is past 0.
    const auto onArrival = [hasArrived] { *hasArrived = Gameplay::Stages::StageManager::CurrentStage() > 0; };
    Gameplay::Stages::StageManager::OnStageSceneLoaded() += onArrival;
    Keen::PlayUntil([&] { return *hasArrived; }, 900);
    Zorv::Security::AddBatchManager::ForceSendAddRequests();
    Play(6);
    return Figure("ledger");
  };

  const std::int64_t once = finishStage();
  EXPECT_GT(once, 0);
  ASSERT_TRUE(SaveStateManager::LoadSaveState(older, {0, std::nullopt}));
  Play(6);
  ASSERT_EQ(Gameplay::Stages::StageManager::CurrentStage(), 0);
  // The stage is finished a second time from the older save, and the ledger's total must be the
  // same as after the first.
  EXPECT_EQ(finishStage(), once);
  EXPECT_EQ(Figure("sats"), once);
}

TEST_F(SatsEarningTest, WithTheSystemOffNoneIsEarnedOrRecorded) {
  services::RemoteConfigTable::Set("sats_system_enabled", "false");
  PlayIntoTheSecondStage();
  Leave(1);
  EXPECT_EQ(ReportedSats(), "");
  EXPECT_EQ(Figure("sats") + Figure("ledger") + Figure("unsent"), 0);
}

}  // namespace
}  // namespace app

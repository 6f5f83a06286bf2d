// Online and offline, against the local server.
#include "game/framework/web/connectivity_manager.h"

#include "services/device/reachability_stand_in.h"
#include "services/web/local_server.h"
#include "services/web/standard_routes.h"
#include "testing/game_fixture.h"

namespace Zorv::Web {
namespace {

using testing::ElementsAre;

class ConnectivityTest : public GameFixture {
 protected:
  ConnectivityTest() {
    // Subscribed before Start so that no change is missed. Each entry is the state that a listener
    // reads during the event.
    ConnectivityManager::OnConnectivityChanged() += [this] { changes.push_back(ConnectivityManager::IsConnected()); };
    Start();
  }

  int Pings() const { return server.TimesAsked(services::kPingAddress); }

  services::LocalServer& server = services::Get<services::LocalServer>();
  std::vector<bool> changes;
};

TEST_F(ConnectivityTest, StartsOfflineThenStaysOnlineWithAPingEveryFiveSeconds) {
  EXPECT_FALSE(ConnectivityManager::IsConnected());
  Play(59);
  EXPECT_THAT(changes, ElementsAre(true));
  // Pings go out at 0, 5 and so on up to 55 seconds, which makes 12.
  EXPECT_EQ(Pings(), 12);
}

TEST_F(ConnectivityTest, CuttingTheLineTurnsTheOfflineStateOnAtTheNextPing) {
  Play(1);
  server.CutTheLine();
  Play(3);
  // At 4 seconds the cut is still unnoticed, because the last ping, at 0, succeeded.
  EXPECT_TRUE(ConnectivityManager::IsConnected());
  Play(3);
  EXPECT_THAT(changes, ElementsAre(true, false));
  // The ping at 5 seconds failed and the clock now stands at 7. The ping at 10 finds the line
  // mended.
  EXPECT_NEAR(ConnectivityManager::TotalDisconnectedTime(), 2, 0.1);

  server.MendTheLine();
  Play(4);
  EXPECT_THAT(changes, ElementsAre(true, false, true));
  EXPECT_EQ(ConnectivityManager::TotalDisconnectedTime(), 0);
}

TEST_F(ConnectivityTest, ALostNetworkIsSeenInTheNextFrameAndCountedFromTheOneAfter) {
  Play(1);
  std::vector<float> offline;
  ConnectivityManager::DisconnectedTimeUpdatedAction() += [&](float seconds) { offline.push_back(seconds); };
  services::Get<services::ReachabilityStandIn>().connected = false;
  Step(3, 0.25);
  EXPECT_THAT(changes, ElementsAre(true, false));
  // The first of the three frames only announces the change, so two are counted.
  EXPECT_THAT(offline, ElementsAre(0.25, 0.5));
}

TEST_F(ConnectivityTest, AnErrorStatusIsOfflineAndATimeOutIsFollowedByAPingAtOnce) {
  server.FailWith(503);
  Play(1);
  server.StaySilent();
  Play(15);
  EXPECT_THAT(changes, ElementsAre());
  // The error at 0 is followed by a ping at 5. That one times out at 10 and the next at 15, each
  // followed by another at once: four by second 16.
  EXPECT_EQ(Pings(), 4);
}

TEST_F(ConnectivityTest, AFailingListenerDoesNotRepeatTheChange) {
  ConnectivityManager::OnConnectivityChanged() += [] { throw engine::Error("Clumsy"); };
  Play(1);
  EXPECT_THAT(changes, ElementsAre(true));
  // One error for a whole second of frames shows that the state was stored although a listener
  // threw.
  EXPECT_EQ(TakeErrors().size(), 1);
}

}  // namespace
}  // namespace Zorv::Web

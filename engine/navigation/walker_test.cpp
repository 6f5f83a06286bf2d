/*
 * Runs a walker in a real scene, frame by frame, on a floor 12 units wide whose top is at height
 * 1. The miner starts at x = -3 and mostly heads for x = 3, so the free way is 6 units, or 3
 * seconds at speed 2. Walls stand across the middle at x = 0. Play lets time pass, while Step is
 * used where a change to the scene has to take hold.
 */
#include "engine/navigation/walker.h"

#include "engine/navigation/navigation.h"
#include "engine/navigation/navigation_link.h"
#include "engine/time/time.h"
#include "testing/engine_fixture.h"

namespace engine {
namespace {

class WalkerTest : public EngineFixture {
 protected:
  // The box is 1 high with its centre at -0.5, so its top is at the object's own height of 1, the
  // height of the positions below.
  static Object& BuildFloor() {
    return Build(R"({ name: "Floor", position: [0, 1, 0],
                      NavigationFloor: { data: { boxes: [{ center: [0, -0.5, 0], size: [12, 1, 12] }] } } })");
  }
  // The quarter turn lays the scaled side across the miner's way, so the length counts along z.
  static Object& BuildWall(float length) {
    Object& wall = Build(R"({ name: "Wall", rotation: [0, 90, 0], NavigationObstacle: {} })");
    wall.SetLocalScale({length, 1, 1});
    Step();
    return wall;
  }

  // Members are made in this order, so the floor is there before the miner.
  Object& ground = BuildFloor();
  Object& miner = Build(R"({ name: "Miner", position: [-3, 1, 0], Walker: { speed: 2 } })");
  Walker& walker = miner.Require<Walker>();
  const Vec3 target{3, 1, 0};
};

TEST_F(WalkerTest, KnowsItsDistanceAtOnceAndWalksItFacingAhead) {
  walker.SetDestination(target);
  EXPECT_FLOAT_EQ(walker.RemainingDistance(), 6);

  Play(1);
  EXPECT_NEAR(walker.RemainingDistance(), 4, 0.2f);
  EXPECT_NEAR(walker.Velocity().x, 2, 0.01f);
  EXPECT_GT(miner.Forward().x, 0.99f);

  // About 4 units are left, and 0.7 seconds at speed 8 would cover 5.6, so it must stop at the
  // target and not run past it.
  walker.SetSpeed(8);
  Play(0.7);
  EXPECT_EQ(miner.Position(), target);
  EXPECT_FALSE(walker.HasPath());
}

TEST_F(WalkerTest, StandsStillWhileStoppedOrWhileTimeDoes) {
  walker.SetDestination(target);
  Play(1);
  const Vec3 place = miner.Position();

  walker.SetStopped(true);
  Play(1);
  EXPECT_EQ(walker.Velocity(), Vec3{});
  walker.SetStopped(false);
  Time::SetScale(0);
  Play(1);
  EXPECT_EQ(miner.Position(), place);

  Time::SetScale(1);
  // The 4 units left take 2 seconds; the rest is slack.
  Play(2.5);
  EXPECT_EQ(miner.Position(), target);
}

TEST_F(WalkerTest, CanBeMovedByHandWhileOff) {
  walker.SetDestination(target);
  Play(1);
  walker.SetEnabled(false);
  miner.SetPosition({3, 1, 4});
  // Has no effect while the walker is off, so after switching on it stays where the hand put it.
  walker.SetDestination(target);
  Step();
  walker.SetEnabled(true);
  Play(1);
  EXPECT_EQ(miner.Position(), (Vec3{3, 1, 4}));

  walker.SetDestination(target);
  EXPECT_FLOAT_EQ(walker.RemainingDistance(), 4);
}

TEST_F(WalkerTest, AnObstacleBlocksWhileItIsOnAndOutlastsTheFloor) {
  Object& wall = BuildWall(6);
  const auto distance = [&] {
    walker.SetDestination(target);
    return walker.RemainingDistance();
  };
  // The wall reaches 3 to each side, so even a bare line round its end takes 2 * 4.24, about 8.5.
  EXPECT_GT(distance(), 8);

  ground.Destroy();
  Step();
  BuildFloor();
  EXPECT_GT(distance(), 8);

  wall.SetActive(false);
  EXPECT_LT(distance(), 6.1f);
}

TEST_F(WalkerTest, ItsNextPositionIsHeldByObstacles) {
  BuildWall(12);
  walker.SetNextPosition({-2, 1, 1});
  EXPECT_EQ(miner.Position(), (Vec3{-2, 1, 1}));

  walker.SetNextPosition({3, 1, 1});
  // Held in front of the wall: half its thickness, 0.5, plus the radius of 0.25 is 0.75.
  EXPECT_NEAR(miner.Position().x, -0.7f, 0.15f);
}

TEST_F(WalkerTest, CanBeLiftedOverALink) {
  BuildWall(12);
  // Joined from far to near, so the miner crosses it from its second end to its first.
  ground.Add<NavigationLink>().Join(Build(R"({ name: "Portal", position: [2, 1, 0] })"),
                                    Build(R"({ name: "Portal", position: [-2, 1, 0] })"), 0);
  walker.SetDestination(target);
  EXPECT_FALSE(walker.IsOnLink());
  // Half a second brings it to the portal at -2, and the other half 1 unit into a link 4 units
  // long.
  Play(1);
  ASSERT_TRUE(walker.IsOnLink());

  // Read before switching off, since off a link the walker gives the object's own position.
  const Vec3 end = walker.LinkEnd();
  walker.SetEnabled(false);
  miner.SetPosition(end);
  walker.SetEnabled(true);
  walker.SetDestination(target);
  EXPECT_NEAR(walker.RemainingDistance(), 1, 0.2f);
}

TEST_F(WalkerTest, TheNearestFloorPointCountsHeightToo) {
  EXPECT_EQ(Navigation::NearestFloorPoint({2, 1.9f, 2}, 1), (Vec3{2, 1, 2}));
  EXPECT_EQ(Navigation::NearestFloorPoint({2, 2.1f, 2}, 1), std::nullopt);
  // The floor ends at 6 and the answer lies 0.2 inside, 0.8 away. With another 0.8 of height
  // below, the distance is 1.13, beyond the reach of 1.
  EXPECT_NEAR(Navigation::NearestFloorPoint({6.6f, 1, 2}, 1).value().x, 5.8f, 0.01f);
  EXPECT_EQ(Navigation::NearestFloorPoint({6.6f, 1.8f, 2}, 1), std::nullopt);
}

}  // namespace
}  // namespace engine

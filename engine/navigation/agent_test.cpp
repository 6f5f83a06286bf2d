/*
 * Plays whole walks on a small floor and judges them by their outcome: time taken, place reached,
 * and how closely agents passed. The fixture owns both crowd and agents and advances them in fixed
 * frames, as their owner has to. While they walk it gathers the smallest distance, the sharp turns
 * and the steps off the floor, which the tests then compare with their limits.
 */
#include "engine/navigation/agent.h"

#include <gtest/gtest.h>

#include <deque>

#include "engine/navigation/crowd.h"

namespace engine {
namespace {

constexpr float kFrame = 1.0f / 60;

class AgentTest : public testing::Test {
 protected:
  // Joining comes first, since a destination set outside a crowd is ignored.
  Agent& Add(Vec2 position, Vec2 destination, float speed = 1.5f) {
    Agent& agent = agents.emplace_back();
    agent.Join(crowd, position);
    agent.SetSpeed(speed);
    agent.SetDestination(destination);
    return agent;
  }

  // Plays until all have arrived or the time is up, and returns the seconds taken.
  float Play(float limit, float frame = kFrame) {
    float time = 0;
    for (; time < limit && std::ranges::any_of(agents, &Agent::IsWalking); time += frame) {
      for (Agent& agent : agents) Step(agent, frame);
    }
    return time;
  }

  void Step(Agent& agent, float frame) {
    if (!agent.IsWalking()) return;
    const Vec2 before = agent.Velocity();
    agent.Advance(frame);
    // A negative product is a turn of more than 90 degrees within one frame. Starting and stopping
    // don't count, as a zero velocity normalizes to zero.
    if (Dot(Normalized(before), Normalized(agent.Velocity())) < 0) ++aboutTurns;
    if (!agent.IsOnLink() && !Grid().NearestOpen(agent.Position(), 0.01f)) ++stepsOffTheFloor;
    for (const Agent& other : agents) {
      if (&other != &agent) closest = Min(closest, Distance(agent.Position(), other.Position()));
    }
  }

  FloorGrid& Grid() { return crowd.Paths().Grid(); }

  // Spans -6 to 6 both ways. Declared before the agents, so that they are destroyed first and can
  // still leave it.
  Crowd crowd{{.boxes = {{{}, {12, 0, 12}}}}};
  // The crowd holds pointers to its agents, and a deque never moves its elements as it grows at
  // the end.
  std::deque<Agent> agents;
  float closest = 100;
  int aboutTurns = 0;
  int stepsOffTheFloor = 0;
};

TEST_F(AgentTest, ArrivesExactlyAndInTimeAtAnySpeedAndFrameRate) {
  Grid().Block({.halfSize = {0.5f, 3}});
  for (const auto& [speed, frame] : {std::pair{1.5f, kFrame}, {0.2f, kFrame}, {40.0f, kFrame}, {5.0f, 1.0f / 3}}) {
    agents.clear();
    const Agent& agent = Add({-3, 0}, {3, 0.5f}, speed);
    const float expected = agent.RemainingDistance() / speed;

    EXPECT_NEAR(Play(100, frame), expected, expected * 0.03f + 0.2f + frame) << speed;
    EXPECT_EQ(agent.Position(), (Vec2{3, 0.5f}));
    EXPECT_EQ(agent.Velocity(), Vec2{});
    EXPECT_EQ(agent.RemainingDistance(), 0);
  }
  EXPECT_EQ(stepsOffTheFloor, 0);
}

TEST_F(AgentTest, TwoWhoMeetHeadOnPassWithoutTouching) {
  Add({-3, 0}, {3, 0});
  Add({3, 0}, {-3, 0});

  // The 6 units take 4 seconds at 1.5, which leaves 0.6 for giving way.
  EXPECT_LT(Play(20), 4.6f);
  EXPECT_GT(closest, 0.45f);
  EXPECT_EQ(aboutTurns, 0);
}

TEST_F(AgentTest, GoesRoundThoseWhoStandAndLeavesThemWhereTheyAre) {
  const Agent& standing = Add({0, 0}, {0, 0});
  Add({0, 0.5f}, {0, 0.5f});
  Add({-3, 0.2f}, {3, 0.2f});

  EXPECT_LT(Play(20), 5.5f);
  EXPECT_GT(closest, 0.45f);
  EXPECT_EQ(standing.Position(), Vec2{});
}

TEST_F(AgentTest, ARingChangesSidesThroughItsMiddle) {
  for (int i = 0; i < 24; ++i) {
    const Vec2 place = Vec2{std::cos(i * kPi / 12), std::sin(i * kPi / 12)} * 4;
    Add(place, -place);
  }

  EXPECT_LT(Play(60), 12);
  EXPECT_GT(closest, 0.25f);
  EXPECT_LT(aboutTurns, 24);
}

TEST_F(AgentTest, TwoCrowdsGetThroughOneNarrowDoor) {
  // The two blocks leave a gap of 0.8, from y -0.4 to 0.4.
  Grid().Block({.center = {0, 3.4f}, .halfSize = {0.5f, 3}});
  Grid().Block({.center = {0, -3.4f}, .halfSize = {0.5f, 3}});
  for (int i = 0; i < 15; ++i) {
    // Three columns by five rows, the row coming from integer division: 7 gives {3, 0}.
    const Vec2 place{2.0f + i % 3, i / 3 - 2.0f};
    Add(place, -place);
    Add(-place, place);
  }

  EXPECT_LT(Play(60), 25);
  EXPECT_EQ(stepsOffTheFloor, 0);
}

TEST_F(AgentTest, ReachesADestinationThatIsTakenAndRingedIn) {
  Add({0, 0}, {0, 0});
  // At radius 1 and 30 degrees apart, neighbours stand 0.52 from each other. Two agents touch at
  // 0.5, so nobody gets in between without squeezing.
  for (int i = 0; i < 12; ++i) {
    const Vec2 place{std::cos(i * kPi / 6), std::sin(i * kPi / 6)};
    Add(place, place);
  }
  const Agent& late = Add({-4, 0}, {0, 0});

  EXPECT_LT(Play(60), 10);
  EXPECT_EQ(late.Position(), Vec2{});
}

TEST_F(AgentTest, FindsAnotherWayWhenAnObstacleAppears) {
  const Agent& agent = Add({-4, 0}, {4, 0});
  Play(1);
  Grid().Block({.halfSize = {0.5f, 3}});
  Play(20);

  EXPECT_EQ(agent.Position(), (Vec2{4, 0}));
  EXPECT_EQ(stepsOffTheFloor, 0);
}

TEST_F(AgentTest, CrossesALinkAndIsNeverLeftOnIt) {
  // This wall cuts the floor from edge to edge, so only the link leads across.
  Grid().Block({.halfSize = {1, 6}});
  crowd.Paths().AddLink({{-2, 0}, {2, 0}});
  Agent& agent = Add({-3, 0}, {3, 0});
  // At 1.5 a second this covers 2.25 units, from -3 to about -0.75, which is in the middle of the
  // link.
  Play(1.5f);
  ASSERT_TRUE(agent.IsOnLink());
  EXPECT_LT(Distance(agent.LinkEnd(), Vec2{2, 0}), 0.2f);
  Play(20);
  EXPECT_EQ(agent.Position(), (Vec2{3, 0}));

  agent.SetDestination({-3, 0});
  Play(1.5f);
  agent.ClearPath();
  EXPECT_LT(Distance(agent.Position(), Vec2{-2, 0}), 0.2f);
}

}  // namespace
}  // namespace engine

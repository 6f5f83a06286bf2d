// Tests of the colour and position listeners.
#include "engine/scene/object.h"
#include "game/ui/parts/motion/lerp_listener_color.h"
#include "game/ui/parts/motion/lerp_listener_vector3.h"
#include "testing/engine_fixture.h"

namespace Zorv::General {

namespace {

using LerpListenersTest = EngineFixture;

TEST_F(LerpListenersTest, APositionRunsFromWhereTheObjectStands) {
  auto& listener = Build(R"({ name: "Cart", position: [2, 0, 0], LerpListenerVector3: { maxValue: [4, 8, 0] } })")
                       .Require<LerpListenerVector3>();
  std::vector<engine::Vec3> positions;
  // Subscribed before the minimum is set, so the three expected positions also show that setting
  // it raises nothing.
  listener.valueUpdatedEvent += [&](engine::Vec3 position) { positions.push_back(position); };
  listener.SetMinToCurrentPosition();
  // Halfway from (2, 0, 0) to (4, 8, 0) is (3, 4, 0); -1 and 1.5 are held to the ends.
  for (const float fraction : {-1.0f, 0.5f, 1.5f}) listener.Lerp(fraction);
  EXPECT_EQ(positions, (std::vector<engine::Vec3>{{2, 0, 0}, {3, 4, 0}, {4, 8, 0}}));
}

TEST_F(LerpListenersTest, AColourStopsAtItsEnds) {
  // The first colour is red with no opacity; the second has no alpha digits and counts as opaque.
  // Halfway, every part that changes is 0.5, alpha included.
  auto& listener = Build(R"({ name: "Lamp", LerpListenerColor: { minValue: "#FF000000", maxValue: "#0000FF" } })")
                       .Require<LerpListenerColor>();
  std::vector<engine::Color> colours;
  listener.valueUpdatedEvent += [&](engine::Color colour) { colours.push_back(colour); };
  for (const float fraction : {-1.0f, 0.5f, 1.5f}) listener.Lerp(fraction);
  EXPECT_EQ(colours, (std::vector<engine::Color>{{1, 0, 0, 0}, {0.5f, 0, 0.5f, 0.5f}, {0, 0, 1, 1}}));
}

}  // namespace

}  // namespace Zorv::General

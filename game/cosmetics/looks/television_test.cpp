// A test of the television that can be worn: its screen is a drawing of its own, over the rest.
#include <algorithm>

#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"
#include "game/cosmetics/looks/worn_item.h"
#include "testing/game_fixture.h"

namespace Gameplay::Cosmetics {
namespace {

using namespace engine;

class TelevisionTest : public GameFixture {
 protected:
  // Of the screen as it usually is.
  static bool ShowsBlue() {
    const auto pixels = Renderer::DrawFrame().Data();
    return std::ranges::count(pixels, ToPixel(*Color::FromHex("#38A0EB"))) > 1000;
  }
};

TEST_F(TelevisionTest, ItsPictureJumpsNowAndThenAndComesBack) {
  Start(R"([{ name: "Eye", position: [0, 4.5, -4], rotation: [45, 0, 0], Camera: { orthographicSize: 1 } }])");
  Step();
  PutOn("cosmetic_head_tvscreen", "Head", Build(R"({ template: "characters/Person" })"), 0);
  Step();
  EXPECT_TRUE(ShowsBlue());
  int jumps = 0;
  for (int moment = 0; moment < 300; ++moment) {
    Play(0.1);
    jumps += !ShowsBlue();
  }
  EXPECT_THAT(jumps, testing::AllOf(testing::Gt(3), testing::Lt(100)));
}

}  // namespace
}  // namespace Gameplay::Cosmetics

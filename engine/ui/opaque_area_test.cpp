// Tests that the world is painted only where something can be seen of it.
#include "engine/draw/renderer.h"
#include "engine/ui/canvas_group.h"
#include "testing/pictures.h"
#include "testing/ui_fixture.h"

namespace engine {
namespace {

class OpaqueAreaTest : public UiFixture {
 protected:
  static Color Seen(int x, int y) { return Renderer::DrawFrame().GetPixel(x, y); }
};

TEST_F(OpaqueAreaTest, HidesTheWorldBehindItWhileNothingShowsThrough) {
  WriteAsset("wall.svg", R"(<svg width="3000" height="3000"><rect width="3000" height="3000" fill="#0f0"/></svg>)");
  Build(R"({ name: "Eye", position: [0, 0, -10], Camera: { orthographicSize: 9.6 } })");
  Build(R"({ name: "Wall", SpriteRenderer: { sprite: "wall" } })");
  // It has no picture of its own here, so that one sees what is behind.
  auto& group = Add(R"({ name: "Panel", UiRect: { size: [200, 200] }, CanvasGroup: {}, OpaqueArea: { inset: 10 } })")
                    .Require<CanvasGroup>();
  Step();
  const Color green{0, 1, 0, 1};
  EXPECT_EQ(Seen(270, 480), Color::Black());
  for (const Vec2 beside : {Vec2{270, 385}, Vec2{270, 575}, Vec2{175, 480}, Vec2{365, 480}, Vec2{175, 385}}) {
    EXPECT_EQ(Seen(static_cast<int>(beside.x), static_cast<int>(beside.y)), green) << beside.x << ", " << beside.y;
  }
  group.SetOpacity(0.9F);
  EXPECT_EQ(Seen(270, 480), green) << "a panel that fades in";
  group.SetOpacity(1);
  group.Owner().SetActive(false);
  EXPECT_EQ(Seen(270, 480), green);
}

}  // namespace
}  // namespace engine

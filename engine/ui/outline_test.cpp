// Tests of outlines, on canvases and in the world.
#include "engine/ui/outline.h"

#include "engine/draw/renderer.h"
#include "testing/pictures.h"
#include "testing/ui_fixture.h"

namespace engine {
namespace {

constexpr Color kRed{1, 0, 0, 1};
constexpr Color kGreen{0, 1, 0, 1};

class OutlineTest : public UiFixture {
 protected:
  // Draws a new frame at each call, so a change made just before it shows.
  static Color Seen(int x, int y) { return Renderer::DrawFrame().GetPixel(x, y); }
};

// The gem is a disc of radius 50 around (270, 480), so its rim reaches from 50 to 56: 53 lies in
// it and 58 beyond.
TEST_F(OutlineTest, OnACanvasItRunsRoundThePictureAndFadesEvenly) {
  auto& outline = Add(R"({ name: "Gem", UiRect: { size: [100, 100] },
    Image: { color: "#00FF00", cornerRadius: 50 }, Outline: { color: "#FF0000", width: 6 } })")
                      .Require<Outline>();
  SavePicture(Renderer::DrawFrame(), "outline_canvas");
  EXPECT_EQ(Seen(270, 480), kGreen);
  EXPECT_EQ(Seen(270, 533), kRed);
  EXPECT_EQ(Seen(270, 538), Color::Black());
  // 37 both ways is about 52.3 from the middle, inside the rim; 41 both ways is about 58, outside.
  EXPECT_EQ(Seen(270 + 37, 480 + 37), kRed) << "as wide on the slant";
  EXPECT_EQ(Seen(270 + 41, 480 + 41), Color::Black());

  outline.SetColor(kRed.WithAlpha(0.5F));
  // Half of the red over black leaves 0.5.
  EXPECT_THAT(Seen(270, 533), LooksLike(Color{0.5F, 0, 0, 1}));
  EXPECT_EQ(Seen(270, 480), kGreen) << "the picture itself takes no colour from it";
  outline.SetEnabled(false);
  EXPECT_EQ(Seen(270, 533), Color::Black());
}

TEST_F(OutlineTest, InTheWorldItRunsRoundAllThatStandsAndBehindWhatIsNearer) {
  WriteAsset("post.svg", R"(<svg width="100" height="200" data-pivot="0.5 0">
    <rect width="100" height="200" fill="#fff"/></svg>)");
  Build(R"({ name: "Eye", position: [0, 0, -10], Camera: { orthographicSize: 9.6 } })");
  // At 50 pixels a unit the cab spans 245 to 295 across and the arm, 0.9 to the right, 290 to 340.
  // Both are 100 high.
  Build(R"({ name: "Digger", Outline: { color: "#FF0000", width: 6 }, children: [
    { name: "Cab", SpriteRenderer: { sprite: "post", color: "#00FF00" } },
    { name: "Arm", position: [0.9, 0, 0.2], SpriteRenderer: { sprite: "post", color: "#00FF00" } },
    { name: "Shadow", position: [0, 0, 0], SpriteRenderer: { sprite: "post", flat: true, color: "#00FF00" } }] })");
  SavePicture(Renderer::DrawFrame(), "outline_world");
  EXPECT_EQ(Seen(270, 480 + 103), kRed);
  EXPECT_EQ(Seen(270 + 45, 480 + 103), kRed);
  // 293 lies where the two overlap, just inside the cab's edge, where a rim of its own for each
  // part could show.
  EXPECT_EQ(Seen(270 + 23, 480 + 50), kGreen) << "no line between its parts";
  // 343 is 3 beyond the arm's edge, in the common rim.
  EXPECT_EQ(Seen(270 + 73, 480 + 50), kRed);

  // Nearer to the camera, and raised by 0.6 it covers 30 to 130 pixels above the middle. So it
  // hides the rim at 103.
  Build(R"({ name: "Passer-by", position: [0, 0.6, -1], SpriteRenderer: { sprite: "post", color: "#0000FF" } })");
  EXPECT_EQ(Seen(270, 480 + 103), (Color{0, 0, 1, 1}));
}

}  // namespace
}  // namespace engine

// Swiping through pages, the light screens, and images that blend.
#include "engine/draw/painter.h"
#include "engine/ui/canvas.h"
#include "game/ui/parts/basic_screens.h"
#include "game/ui/parts/looks/zui_image.h"
#include "game/ui/screens/pagination_screen.h"
#include "testing/ui_fixture.h"

namespace Game::UI {
namespace {

using namespace engine;
using Zorv::UI::ZUIImage;

class PagesAndBlendsTest : public UiFixture {
 protected:
  PaginationScreen& AddPages() {
    // With an offset of 200 the three pages stand at 0, 200 and 400, and the row at 0, -200 or
    // -400 to show them.
    return Add(R"({ name: "Pages", UiRect: {},
      PaginationScreen: { offset: 200, holder: "Row", allPages: ["One", "Two", "Three"], nextButton: "Next",
                          selectionTemplate: "Dot", selectionHolder: "Dots" },
      children: [
        { name: "Row", children: [{ name: "One", PaginationPage: {} }, { name: "Two", PaginationPage: {} },
                                  { name: "Three", PaginationPage: {} }] },
        { name: "Dot", active: false, Image: {} }, { name: "Dots" },
        { name: "Next", UiRect: { anchor: "Bottom", size: [50, 50] }, Button: {} }] })")
        .Require<PaginationScreen>();
  }

  static Texture PaintedOnGrey() {
    Texture picture(Screen::Width(), Screen::Height(), {0.5f, 0.5f, 0.5f, 1});
    Painter painter(picture);
    Canvas::DrawAll(painter);
    return picture;
  }
};

TEST_F(PagesAndBlendsTest, AFlickTurnsOnePageAndASlowDragGoesToTheNearest) {
  PaginationScreen& pages = AddPages();
  struct Case {
    int from;
    float way;
    double held;
    int to;
  };
  // A flick must be longer than 27 of the 540 pixels and shorter than 0.3 seconds. The first drag
  // is held too long: the row at -340 is 1.7 pages along, which rounds to 2. The second is the
  // same way as a flick, and stops at the neighbour, 1. From page 1, 60 to the right is a flick
  // back to 0, while 20 is too short and stays. From page 2 there is no page further on.
  for (const auto [from, way, held, to] :
       {Case{0, -340, 0.5, 2}, {0, -340, 0, 1}, {1, 60, 0, 0}, {1, 20, 0, 1}, {2, -60, 0, 2}}) {
    pages.OpenOnIndex(from);
    Drag({400, 500}, {400 + way, 500});
    Play(held);
    Lift();
    // Gives the row time to slide, as the index changes at once but the position follows over many
    // frames.
    Play(1);
    EXPECT_EQ(pages.CurrentIndex(), to) << from << " by " << way;
    EXPECT_NEAR(Named("Row").LocalPosition().x, -200 * to, 1);
    EXPECT_EQ(Named("Next").IsActiveSelf(), to < 2);
    EXPECT_EQ(Named("Dots").Children().at(1)->Require<Image>().Color().a, to == 1 ? 1 : 0.25f);
  }
}

TEST_F(PagesAndBlendsTest, ABasicScreenGoesOffAfterItsDelayUnlessItIsOpenedAgain) {
  auto& screen = Add(R"({ name: "Note", BasicUIScreen: { disableOnClose: true, disableCloseDelay: 1 } })")
                     .Require<BasicUIScreen>();
  screen.Open();
  screen.Close();
  // Opening again has to call off the switching off that Close() began, so after 2 seconds, twice
  // the delay, the screen is still on.
  screen.Open();
  Play(2);
  EXPECT_TRUE(screen.Owner().IsActiveSelf());
  InputFeed::PressKey(Key::Escape);
  // Half of the delay of 1 second has passed here, and one and a half after the next Play().
  Play(0.5);
  EXPECT_TRUE(screen.Owner().IsActiveSelf());
  Play(1);
  EXPECT_FALSE(screen.Owner().IsActiveSelf());
}

TEST_F(PagesAndBlendsTest, EachModeBlendsWithWhatLiesBehind) {
  auto& image = Add(R"({ name: "Veil", ZUIImage: { color: "#404040" } })").Require<ZUIImage>();
  using enum ZUIImage::BlendMode;
  // #404040 is about 0.25, over a ground of 0.5. Multiply gives 0.5 * 0.25 = 0.125, Screen 1 - 0.5
  // * 0.75 = 0.625, Additive 0.5 + 0.25 = 0.75, and Lighten keeps the brighter, 0.5.
  for (const auto& [mode, grey] : {std::pair{Multiply, 0.125}, {Screen, 0.625}, {Additive, 0.75}, {Lighten, 0.5}}) {
    image.SetMode(mode);
    EXPECT_NEAR(PaintedOnGrey().GetPixel(100, 100).r, grey, 0.01);
  }
}

TEST_F(PagesAndBlendsTest, GradientsRunAcrossOrOutwardsAndFollowAChange) {
  auto& image = Add(R"({ name: "Veil", ZUIImage: { useGradient: true } })").Require<ZUIImage>();
  // This pixel is the middle of the screen, where a gradient that runs across is half way and one
  // that runs outwards is at its start, so one spot tells them apart.
  EXPECT_NEAR(PaintedOnGrey().GetPixel(270, 480).r, 0.25, 0.01);
  image.SetModeGradient(ZUIImage::GradientMode::RadialInCircle);
  EXPECT_NEAR(PaintedOnGrey().GetPixel(270, 480).r, 0, 0.01);
  image.SetGradient(Gradient::Between(Color::White(), Color::Black()));
  EXPECT_NEAR(PaintedOnGrey().GetPixel(270, 480).r, 0.5, 0.01);
}

TEST_F(PagesAndBlendsTest, AFullAtlasIsReportedAndAFreedRowIsTakenAgain) {
  Object& first = Add(R"({ name: "Glow", ZUIImage: { useGradient: true, gradientMode: "RadialAround" } })");
  // Counting starts at 1 because the first image has a row too. The loop fills the atlas, and the
  // copy after it is one too many.
  for (int copies = 1; copies < ZUIImage::GradientAtlasHeight; ++copies) first.Copy(&canvas);
  Object& last = first.Copy(&canvas);
  EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::HasSubstr("radial gradients: 256")));
  // A vertical gradient needs no radial row, so row 0 comes free. Going off and on makes the last
  // image ask again.
  first.Require<ZUIImage>().SetModeGradient(ZUIImage::GradientMode::Vertical);
  last.SetActive(false);
  last.SetActive(true);
  EXPECT_EQ(last.Require<ZUIImage>().GradientRow(), 0);
}

}  // namespace
}  // namespace Game::UI

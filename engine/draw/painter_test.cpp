/*
 * Paints shapes, sprites, triangles and text into a 100 by 100 picture and checks the pixels that
 * come out. Tests either sample pixels whose colour follows from simple geometry, or paint white
 * and compare its total area and centre with calculated ones. Paint piles up within a test, so one
 * that measures twice blackens the picture in between. Rows count from the bottom. The last test
 * only saves a page of lettering to look at.
 */
#include "engine/draw/painter.h"

#include "engine/base/errors.h"
#include "testing/engine_fixture.h"
#include "testing/pictures.h"

namespace engine {
namespace {

constexpr Color kRed{1, 0, 0, 1};
constexpr Color kGreen{0, 1, 0, 1};
constexpr Color kBlue{0, 0, 1, 1};
constexpr Color kBlack = Color::Black();
constexpr Color kWhite = Color::White();

// White, so that a tint shows unchanged and Ink, which reads red alone, counts a covered pixel as
// 1.
std::shared_ptr<Sprite> Square() {
  return Sprite::FromSvg(R"(<svg width="8" height="8"><rect width="8" height="8" fill="#fff"/></svg>)");
}

// Blue, with a red quarter at the top left.
std::shared_ptr<Sprite> Flag() {
  return Sprite::FromSvg(R"(<svg viewBox="0 0 20 20"><rect width="20" height="20" fill="#00f"/>
      <rect width="10" height="10" fill="#f00"/></svg>)");
}

// The green middle leaves red borders of 10 at the left and right, 4 at the top and 12 at the
// bottom, as data-border says.
std::shared_ptr<Sprite> Frame() {
  return Sprite::FromSvg(R"(<svg width="30" height="30" data-border="10 4 10 12">
      <rect width="30" height="30" fill="#f00"/><rect x="10" y="4" width="10" height="14" fill="#0f0"/></svg>)");
}

class PainterTest : public EngineFixture {
 protected:
  Color At(int x, int y) const { return picture.GetPixel(x, y); }

  // The area of the white painted on the black ground, and its centre.
  std::pair<float, Vec2> Ink() const {
    // A half-covered edge pixel adds 0.5, so the area is finer than whole pixels. With nothing
    // painted, the centre has no meaning.
    float area = 0;
    Vec2 moment;
    for (int y = 0; y < picture.Height(); ++y) {
      for (int x = 0; x < picture.Width(); ++x) {
        area += At(x, y).r;
        moment += PixelCentre(x, y) * At(x, y).r;
      }
    }
    return {area, moment / area};
  }

  Texture picture{100, 100, kBlack};
  Painter painter{picture};
};

TEST_F(PainterTest, ShapesCoverTheirTrueAreaAtAnyPlaceAndAngle) {
  for (const float degrees : {0.0F, 17.0F, 90.0F, 225.0F}) {
    const Affine place = Affine::At({50.3F, 49.6F}, degrees, {1, -1});
    const Rect rect{-20, -10, 40, 20};
    const auto expectInk = [&](float expected) {
      const auto [area, centre] = Ink();
      EXPECT_NEAR(area, expected, 3) << degrees;
      EXPECT_LT(Distance(centre, place.origin), 0.03F) << degrees;
      picture.Fill(kBlack);
    };
    painter.FillRect(rect, place, kWhite);
    expectInk(800);
    painter.FillRect(rect, place, kWhite, 99);
    // A radius of 99 is cut to half the shorter side, 10: the 20 by 20 middle gives 400 and the
    // two round ends make a circle of 3.142 * 10 * 10.
    expectInk(400 + 314.2F);
    painter.DrawSprite(*Square(), rect, place);
    expectInk(800);
  }
}

TEST_F(PainterTest, SpritesStandUprightTurnAndTakeTintAndOpacity) {
  painter.DrawSprite(*Flag(), {0, 0, 40, 40}, {});
  EXPECT_THAT(At(10, 30), LooksLike(kRed));
  EXPECT_THAT(At(10, 10), LooksLike(kBlue));

  // The red quarter's middle lies at (-10, 10) from the pivot; a quarter turn anticlockwise takes
  // it to (-10, -10), which is pixel (60, 60).
  painter.DrawSprite(*Flag(), {-20, -20, 40, 40}, Affine::At({70, 70}, 90));
  EXPECT_THAT(At(60, 60), LooksLike(kRed));
  EXPECT_THAT(At(60, 80), LooksLike(kBlue));

  painter.DrawSprite(*Square(), {0, 0, 20, 20}, {}, {.tint = kGreen.WithAlpha(0.5F)});
  EXPECT_THAT(At(10, 10), LooksLike(Color{0, 0.5F, 0.5F, 1}));
}

TEST_F(PainterTest, NineSlicesKeepTheirBorderAndShrinkItWhereItDoesNotFit) {
  // Borders double to 20 at the sides, 24 at the bottom and 8 at the top, so green spans x 20 to
  // 80 and y 24 to 92.
  painter.DrawSprite(*Frame(), {0, 0, 100, 100}, {}, {.borderScale = 2});
  for (const auto& [x, y] : {std::pair{18, 50}, {81, 50}, {50, 22}, {50, 93}}) EXPECT_THAT(At(x, y), LooksLike(kRed));
  for (const auto& [x, y] : {std::pair{21, 50}, {78, 50}, {50, 25}, {50, 90}}) EXPECT_THAT(At(x, y), LooksLike(kGreen));

  painter.DrawSprite(*Frame(), {0, 0, 100, 100}, Affine::At({100, 0}, 90), {.borderScale = 2});
  EXPECT_THAT(At(77, 50), LooksLike(kRed));
  EXPECT_THAT(At(74, 50), LooksLike(kGreen));

  painter.DrawSprite(*Frame(), {0, 0, 100, 16}, {}, {.borderScale = 2});
  EXPECT_THAT(At(50, 5), LooksLike(kRed));
  EXPECT_THAT(At(50, 14), LooksLike(kRed));
}

TEST_F(PainterTest, FillsShowTheirShareOnTheirSide) {
  // Sweeps start at the top: a clockwise quarter fills the upper right, around (75, 75). At 0.75
  // only the upper left stays empty, and the mean of the other three quarters' centres is (175 /
  // 3, 125 / 3).
  const struct {
    FillFrom from;
    float amount;
    Vec2 centre;
  } cases[] = {{FillFrom::Left, 0.25F, {12.5F, 50}},         {FillFrom::Right, 0.25F, {87.5F, 50}},
               {FillFrom::Bottom, 0.5F, {50, 25}},           {FillFrom::Top, 0.5F, {50, 75}},
               {FillFrom::Clockwise, 0.25F, {75, 75}},       {FillFrom::Anticlockwise, 0.25F, {25, 75}},
               {FillFrom::Clockwise, 0.75F, {58.3F, 41.7F}}, {FillFrom::Clockwise, 1, {50, 50}}};
  for (const auto& [from, amount, centre] : cases) {
    picture.Fill(kBlack);
    painter.DrawSprite(*Square(), {0, 0, 100, 100}, {}, {.fillFrom = from, .fillAmount = amount});
    EXPECT_NEAR(Ink().first, amount * 10000, 20);
    EXPECT_LT(Distance(Ink().second, centre), 0.2F);
  }
}

TEST_F(PainterTest, NothingIsPaintedOutsideTheClip) {
  painter.SetClip({10, 10, 500, 30});
  // Hands back the clip from before, already cut to the picture: x 10 to 100 rather than 510. The
  // new one is the overlap, x 10 to 30 and y 10 to 40.
  const Rect outer = painter.NarrowClip({-50, 0, 80, 100});
  painter.FillRect({-1e6F, -1e6F, 2e6F, 2e6F}, {}, kWhite);
  painter.DrawSprite(*Square(), {-50, -50, 200, 200}, {});
  painter.DrawText(*Font::Bold(), U"MM", 90, {}, kWhite);
  EXPECT_EQ(Ink().first, 20 * 30);
  EXPECT_EQ(outer, (Rect{10, 10, 90, 30}));
}

TEST_F(PainterTest, PlacementsWithoutSensePaintNothing) {
  for (const Affine& place : {Affine::At({5, 5}, 0, {0, 1}), Affine::At({NAN, 5}), Affine::At({1e30F, 5})}) {
    painter.FillRect({0, 0, 9, 9}, place, kWhite, 2);
    painter.DrawSprite(*Square(), {0, 0, 9, 9}, place);
    painter.DrawTiled(*Square(), {0, 0, 9, 9}, place, {0, 0, 2, 2});
    painter.DrawText(*Font::Bold(), U"M", 20, place, kWhite);
  }
  EXPECT_EQ(Ink().first, 0);
}

TEST_F(PainterTest, TexturesRepeatAndDoNotFlickerWhenSmall) {
  Texture stripes(64, 1, kBlack);
  for (int x = 0; x < 64; x += 2) stripes.SetPixel(x, 0, kWhite);
  // About nine texels fall on each pixel, so their average must show, not single ones. Pixels 0
  // and 7 are partly covered and left out.
  painter.DrawTexture(stripes, {0.3F, 0, 7, 10}, {});
  for (int x = 1; x < 7; ++x) EXPECT_THAT(At(x, 5), LooksLike(Color{0.5F, 0.5F, 0.5F, 1}));

  stripes.Fill(kGreen);
  painter.DrawTexture(stripes, {0.3F, 0, 7, 10}, {});
  EXPECT_THAT(At(3, 5), LooksLike(kGreen));

  // Two tiles of 50 pixels each way. Pixel 37 is at -0.5 + 37.5 / 50 = 0.25 across and 0.75 up, in
  // the red quarter; pixel 12 is at -0.25 across, which wraps to 0.75, the blue side.
  painter.DrawTiled(*Flag(), {0, 0, 100, 100}, {}, {-0.5F, 0, 2, 2});
  EXPECT_THAT(At(37, 37), LooksLike(kRed));
  EXPECT_THAT(At(87, 87), LooksLike(kRed));
  EXPECT_THAT(At(12, 37), LooksLike(kBlue));
}

TEST_F(PainterTest, AnUprightFaceRepeatsItsSpriteAsTilesDo) {
  const auto tile = std::make_shared<Texture>(7, 5);
  // 11 and 35 share no factor, so no two of the 35 texels have the same red.
  for (int i = 0; i < 35; ++i) tile->SetPixel(i % 7, i / 7, {static_cast<float>(i * 11 % 35) / 35, 0, 0, 1});
  const auto sprite = Sprite::FromTexture(tile);
  Texture tiled{100, 100, kBlack};
  // The negative width mirrors the tiles. The far corner, 2.2 - 3.3 = -1.1 and -0.4 + 2.7 = 2.3,
  // is the one given to the face below.
  Painter(tiled).DrawTiled(*sprite, {0, 0, 100, 100}, {}, {2.2F, -0.4F, -3.3F, 2.7F});

  const std::array<FaceCorner, 4> corners{
      {{{0, 0}, {2.2F, -0.4F}}, {{100, 0}, {-1.1F, -0.4F}}, {{100, 100}, {-1.1F, 2.3F}}, {{0, 100}, {2.2F, 2.3F}}}};
  painter.SetClip({3, 0, 94, 100});
  painter.DrawFace(corners, Color::White(), sprite.get(), Wrap::Repeat);
  for (int y = 0; y < 100; ++y) {
    for (int x = 3; x < 97; ++x) ASSERT_NEAR(At(x, y).r, tiled.GetPixel(x, y).r, 0.015F) << x << ", " << y;
  }
}

TEST_F(PainterTest, TrianglesBlendTheirColoursAndMeetWithoutASeam) {
  const Color glass = kWhite.WithAlpha(0.5F);
  std::array<Vertex, 4> quad{{{{0, 0}, glass}, {{100, 0}, glass}, {{100, 100}, glass}, {{0, 100}, glass}}};
  const std::array indices{0, 1, 2, 2, 3, 0};
  painter.DrawTriangles(quad, indices, {});
  // 0.5 everywhere means one coat on each pixel: along the shared diagonal, two coats would give
  // 0.75 and none 0.
  for (const Pixel pixel : picture.Data()) ASSERT_NEAR(ToColor(pixel).r, 0.5, 0.01);

  quad[0].color = quad[3].color = kRed;
  quad[1].color = quad[2].color = kBlue;
  painter.DrawTriangles(quad, indices, {});
  EXPECT_THAT(At(25, 80), LooksLike(Color{0.75F, 0, 0.25F, 1}));
  EXPECT_THROW(painter.DrawTriangles(quad, std::array{0, 1, 4}, {}), Error);
}

TEST_F(PainterTest, LettersStandOnTheBaselineAndMoveBetweenPixels) {
  const Font& font = *Font::Bold();
  painter.DrawText(font, U"H", 60, Affine::At({20, 30}), kWhite);
  const auto [area, centre] = Ink();
  // An H is alike on both sides, so its ink centres on half the advance and half the cap height,
  // which at size 60 makes a factor of 30.
  EXPECT_NEAR(centre.x, 20 + font.Advance('H') * 30, 0.5);
  EXPECT_NEAR(centre.y, 30 + font.CapHeight() * 30, 0.5);

  picture.Fill(kBlack);
  painter.DrawText(font, U"H", 60, Affine::At({20.25F, 30.5F}), kWhite);
  EXPECT_NEAR(Ink().first, area, area / 50);
  EXPECT_LT(Distance(Ink().second, centre + Vec2{0.25F, 0.5F}), 0.1F);
}

TEST_F(PainterTest, OutlineSurroundsALetterAndItsShadowLiesBehind) {
  const Font& font = *Font::Bold();
  const Affine place = Affine::At({50 - font.Advance('I') * 40, 25});
  painter.DrawText(font, U"I", 80, place, kWhite, {0.1F, kRed, {0, -0.1F}, kBlue});
  EXPECT_THAT(At(50, 50), LooksLike(kWhite));
  EXPECT_THAT(At(59, 50), LooksLike(kRed));
  // The outline is 0.1 * 80 = 8 pixels wide and ends at y = 17, below the baseline at 25. The
  // shadow, just as wide and 8 lower, shows from there down to 9.
  EXPECT_THAT(At(50, 13), LooksLike(kBlue));
  EXPECT_THAT(At(66, 50), LooksLike(kBlack));
}

TEST_F(PainterTest, LeavesASpecimenOfTheLetters) {
  Texture page(540, 480, *Color::FromHex("#fff6e4"));
  Painter pen(page);
  const Color ink = *Color::FromHex("#3a2c4a");
  float y = 475;
  for (const float size : {11.0F, 13.0F, 16.0F, 22.0F}) {
    for (const auto& font : {Font::Medium(), Font::Bold()}) {
      y -= size * font->LineHeight();
      pen.DrawText(*font, U"AVATAR Tower: fifty gems, 1,234.5K × jÄÉß €9", size, Affine::At({10, y}), ink);
    }
  }
  const TextEffects dressed{0.08F, ink, {0, -0.07F}, ink};
  pen.FillRect({10, 190, 520, 100}, {}, *Color::FromHex("#4fb0e8"), 24);
  pen.DrawText(*Font::Bold(), U"Upgrade 25", 48, Affine::At({30, 225}), kWhite, dressed);
  pen.DrawText(*Font::Bold(), U"Best value!", 20, Affine::At({380, 220}, 15), kWhite, dressed);
  pen.DrawText(*Font::Bold(), U"Sag&", 190, Affine::At({20, 45}), *Color::FromHex("#ffc93c"), {0.04F, ink});
  SavePicture(page, "letters");
}

}  // namespace
}  // namespace engine

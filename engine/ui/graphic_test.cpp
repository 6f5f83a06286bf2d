// Tests of images and labels, and of what canvases paint.
#include "engine/ui/graphic.h"

#include "engine/draw/painter.h"
#include "engine/draw/renderer.h"
#include "engine/time/time.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/label.h"
#include "engine/ui/mesh_image.h"
#include "engine/ui/raw_image.h"
#include "engine/ui/ui_hits.h"
#include "testing/ui_fixture.h"

namespace engine {
namespace {

// Each test starts with a black image behind what it adds, so a spot that nothing paints reads
// #000000. Seen draws a fresh frame at every call and counts y upwards from the bottom.
class GraphicTest : public UiFixture {
 protected:
  GraphicTest() { Add(R"({ name: "Ground", Image: { color: "#000000" } })"); }
  static std::string Seen(int x, int y) { return Renderer::DrawFrame().GetPixel(x, y).ToHex(); }
};

TEST_F(GraphicTest, AFadeRunsOnUnscaledTimeAndOnlyTheOneThatEndsTells) {
  Graphic& ground = Named("Ground").Require<Graphic>();
  std::string told;
  // With game time stopped, only a fade on unscaled time can move.
  Time::SetScale(0);
  ground.FadeOpacity(0, 1, [&] { told += "first "; });
  Step(30);
  EXPECT_NEAR(ground.Color().a, 0.5, 0.02);

  // Replaces the first fade halfway, so "first" is never told. White has an alpha of 1, so the
  // lost opacity comes back as well.
  ground.FadeColor(Color::White(), 0.1f, [&] { told += "second "; });
  Step(60);
  EXPECT_EQ(ground.Color(), Color::White());
  ground.FadeOpacity(0, 1, [&] { told += "stopped "; });
  // Stopped before any step, so the alpha is still 1 after the 90 that follow.
  ground.StopFade();
  Step(90);
  EXPECT_EQ(ground.Color().a, 1);
  ground.FadeOpacity(0.25f, 0, [&] { told += "instant"; });
  EXPECT_EQ(ground.Color().a, 0.25f);
  EXPECT_EQ(told, "second instant");
}

TEST_F(GraphicTest, ANewFontBringsItsMaterialButALaterMaterialStays) {
  // Inactive from the start, so the font and material are set before the label is ever enabled.
  Label& label = Add(R"({ name: "Never on", active: false, Label: "a" })").Require<Label>();
  const auto own = std::make_shared<Material>();
  label.SetMaterial(own);
  label.SetFont(Font::Medium());
  EXPECT_EQ(label.FontMaterial(), Font::Medium()->DefaultMaterial());

  // Being enabled for the first time must not put the font's own material back.
  label.SetMaterial(own);
  label.Owner().SetActive(true);
  Step();
  EXPECT_EQ(label.FontMaterial(), own);
}

TEST_F(GraphicTest, LinksAndWordsAreFoundAtScreenPoints) {
  const Label& label = Add(R"({ name: "Terms", UiRect: { anchor: "BottomLeft", size: [200, 60] },
    Label: { text: "Read the\n<link=terms>small print</link>", size: 25, align: "BottomLeft" } })")
                           .Require<Label>();
  // Twice the width and height that the other tests draw at, so a unit is two pixels and the label
  // covers 400 by 120. The link stands in the lower line, around y 30, and "Read the" in the
  // upper, around y 90. The point at x 390 is inside the rectangle but to the right of the text.
  InputFeed::Resize(1080, 1920);
  EXPECT_EQ(label.LinkAt({20, 30}), "terms");
  EXPECT_EQ(label.LinkAt({20, 90}), std::nullopt);
  EXPECT_EQ(label.LinkAt({390, 30}), std::nullopt);
  EXPECT_EQ(label.Words().at(label.WordAt({20, 30}).value()), "small");
  EXPECT_EQ(label.WordAt({390, 90}), std::nullopt);
}

TEST_F(GraphicTest, TagsColourLettersAndShowSpritesExceptInAPlainLabel) {
  // Counts the strongly coloured pixels in the row through the middle of the screen. White letters
  // on black add none, and each text is switched off again so that it can't count towards the
  // next.
  const auto colouredPixels = [&](const std::string& component) {
    Object& object = Add(R"({ name: "Text", )" + component + "}");
    const Texture& frame = Renderer::DrawFrame();
    int count = 0;
    for (int x = 0; x < 540; ++x) count += frame.GetPixel(x, 480).ToHsv().saturation > 0.5f;
    object.SetActive(false);
    return count;
  };
  EXPECT_GT(colouredPixels(R"(Label: "<color=#FF0000>HHH</color>")"), 20);
  EXPECT_GT(colouredPixels(R"(Label: "<sprite=0>")"), 10);
  EXPECT_GT(colouredPixels(R"(Label: "<sprite name='coin'>")"), 10);
  EXPECT_GT(colouredPixels(R"(Label: "<color=#FF0000><sprite='ArrowSprite' index=0, tint=1></color>")"), 4);
  // Without tint=1 the sprite ignores the colour tag around it, so no red is found.
  EXPECT_EQ(colouredPixels(R"(Label: "<color=#FF0000><sprite='ArrowSprite' index=0></color>")"), 0);
  EXPECT_EQ(colouredPixels(R"(Label: "<sprite=999><sprite name='no such'><sprite='NoSheet' index=0>")"), 0);
  EXPECT_EQ(colouredPixels(R"(PlainLabel: "<color=#FF0000>HHH<sprite=0>")"), 0);
}

// Has no rectangle at all, to show that drawing doesn't need one: it paints 100 units to each side
// of its object's origin, with the tint handed down.
struct Spark : Component, CanvasDrawable {
  void DrawOnCanvas(Painter& painter, const CanvasLook& look) const override {
    painter.FillRect({-100, -100, 200, 200}, look.toPixels, Color{0, 1, 0, 1} * look.tint);
  }
};

TEST_F(GraphicTest, SiblingsMasksGroupsAndFillsDecideWhatIsSeen) {
  Add(R"({ name: "Spark" })").Add<Spark>();
  Add(R"({ name: "Bar", UiRect: { height: 20 }, Image: { color: "#FF0000", fillAmount: 0.5 } })");
  Add(R"({ name: "Mask", UiRect: { anchor: "Top", height: 100 }, RectMask: {}, CanvasGroup: 0.6, children: [
    { name: "Cut", UiRect: { margin: -50 }, Image: { color: "#0000FF" } }] })");

  // The bar is 540 wide and half filled, so it ends at x 270: 260 is red, and 280 shows the spark
  // behind it.
  EXPECT_EQ(Seen(260, 480), "#FF0000");
  EXPECT_EQ(Seen(280, 480), "#00FF00");
  // The mask reaches from y 860 to 960. Blue at an opacity of 0.6 over black gives 0.6 * 255 =
  // 153, which is 99 in hex.
  EXPECT_EQ(Seen(270, 900), "#000099");
  // The child reaches 50 below the mask, down to 810, so only the mask keeps 840 black.
  EXPECT_EQ(Seen(270, 840), "#000000");
}

TEST_F(GraphicTest, AGradientRunsSmoothlyToTheBottomAndFadesWithItsImage) {
  Image& sky = Add(R"({ name: "Sky", UiRect: { size: [100, 256] },
    Image: { color: "#FF0000", bottomColor: "#0000FF", cornerRadius: 20 } })")
                   .Require<Image>();
  const Texture& frame = Renderer::DrawFrame();
  // The image covers rows 352 to 607. Over its 256 rows each colour changes by about 1/255 a row;
  // the tolerance leaves room for rounding to whole colour steps.
  for (int y = 353; y < 608; ++y) {
    const Color step = frame.GetPixel(270, y) - frame.GetPixel(270, y - 1);
    EXPECT_NEAR(step.r, 1 / 255.0, 1.1 / 255) << y;
    EXPECT_NEAR(step.b, -1 / 255.0, 1.1 / 255) << y;
  }
  EXPECT_GT(frame.GetPixel(270, 606).r, 0.98);
  EXPECT_GT(frame.GetPixel(270, 354).b, 0.98);
  EXPECT_EQ(Seen(221, 353), "#000000") << "a round corner";

  // The opacity belongs to the main colour, yet the bottom colour has to vanish with it.
  sky.SetOpacity(0);
  EXPECT_EQ(Seen(270, 360), "#000000");
}

TEST_F(GraphicTest, AButtonLooksPressedAndOffWithoutChangingItsObject) {
  Button& button = Add(R"({ template: "ui/Button" })").Require<Button>();
  const std::string atRest = Seen(190, 480);
  InputFeed::Press({270, 480});
  Step();
  EXPECT_NE(Seen(190, 480), atRest);
  // The pressed look must not come from scaling the object itself.
  EXPECT_EQ(button.Owner().LocalScale(), Vec3::One());
  Lift();
  // Gives the look time to return to rest.
  Play(0.5);
  EXPECT_EQ(Seen(190, 480), atRest);

  button.SetInteractable(false);
  const std::string off = Seen(190, 480);
  EXPECT_LT(Color::FromHex(off)->ToHsv().saturation, 0.3);

  button.SetInteractable(true);
  // A group on the canvas that refuses input must give the same look as the button's own switch.
  CanvasGroup& group = canvas.Add<CanvasGroup>();
  group.SetInteractable(false);
  EXPECT_EQ(Seen(190, 480), off);
  group.SetInteractable(true);
  EXPECT_EQ(Seen(190, 480), atRest);
}

TEST_F(GraphicTest, CanvasesInTheWorldAreSeenAndHitThroughTheCamera) {
  // The ground lies on an overlay, which would hide the canvases in the world.
  Named("Ground").SetActive(false);
  Object& eye = Build(R"({ name: "Eye", position: [0, 0, -10], Camera: { orthographicSize: 4.8 }, children: [
    { name: "Lens", Canvas: { mode: "Camera", camera: "Eye" }, children: [
      { name: "Corner", UiRect: { anchor: "TopRight", size: [40, 40] }, Image: { color: "#00FF00" } }] }] })");
  Build(R"({ name: "Sign", position: [1, 0, 0], scale: 0.01, UiRect: { size: [40, 40] }, Canvas: { mode: "World" },
    Image: { color: "#FF0000" } })");
  // The camera canvas has to follow this move, while the sign stays where it is.
  eye.Move({0, 1, 0});
  Step();

  // An orthographic size of 4.8 shows 9.6 units on 960 pixels, so 100 pixels to the unit. The sign
  // is 1 right of the camera and 1 below it: 270 + 100 and 480 - 100.
  EXPECT_EQ(Seen(370, 380), "#FF0000");
  EXPECT_LT(Distance(FindTapPoint("Sign"), Vec2{370, 380}), 1);
  EXPECT_EQ(Seen(520, 940), "#00FF00");
  // The corner's centre is 250 pixels right of the middle and 460 above it, so 2.5 and 4.6 units,
  // plus the camera's height of 1. Its depth is the camera's -10 plus the default distance of 1.
  EXPECT_LT(Distance(eye.FindBelow("Corner")->Position(), Vec3{2.5f, 5.6f, -9}), 0.01);
}

// Turns the vertices left of the middle black and tints the others, so the colour grows evenly
// from left to right.
struct Shaded : MeshImage {
  void EditMesh(UiMesh& plain) const override {
    for (Vertex& vertex : plain.vertices) vertex.color *= vertex.place.x > 0 ? right : Color::Black();
  }
  engine::Color right{1, 0, 0, 1};
};

TEST_F(GraphicTest, AnImageOfItsOwnIsDrawnFromVerticesThatLastUntilMarked) {
  Shaded& image = Add(R"({ name: "Shaded" })").Add<Shaded>();
  // 135 is a quarter of the width of 540, so a quarter of the red is seen there.
  EXPECT_NEAR(Renderer::DrawFrame().GetPixel(135, 700).r, 0.25, 0.01);

  image.right = {0, 0, 1, 1};
  // A changed field alone rebuilds nothing: the kept mesh is still red until it is marked.
  EXPECT_EQ(image.Mesh().vertices.back().color.r, 1);
  image.MarkVerticesDirty();
  EXPECT_NEAR(Renderer::DrawFrame().GetPixel(405, 100).b, 0.75, 0.01);
}

// Adds red from left to right to what lies behind.
struct Glow : MeshImage {
  void EditMesh(UiMesh& plain) const override {
    for (Vertex& vertex : plain.vertices) {
      vertex.extra1.x = vertex.uv.x;
      // A constant in the second set, by which the shader can tell that both sets arrive.
      vertex.extra2.x = 7;
    }
  }
  PixelShader ChooseShader() const override {
    return [](const Fragment& pixel) {
      const float red = pixel.extra2.x == 7 ? pixel.extra1.x : 0;
      // What lies behind is already in the result, so the alpha only decides how much of the added
      // red stays.
      return (pixel.behind + engine::Color{red, 0, 0, 0}).WithAlpha(pixel.color.a);
    };
  }
};

TEST_F(GraphicTest, AShaderOfItsOwnReadsTheExtraSetsAndWhatLiesBehind) {
  Named("Ground").Require<Graphic>().SetColor({0, 0, 1, 1});
  // The half unit of offset puts the edges on whole pixels, 143 and 398.
  Object& glow = Add(R"({ name: "Glow", UiRect: { size: [255, 20], offset: [0.5, 0] } })");
  glow.Add<Glow>();
  // The centre of pixel 194 is 51.5 from the left edge, and 51.5 / 255 is about 0.2.
  EXPECT_NEAR(Renderer::DrawFrame().GetPixel(194, 480).r, 0.2, 0.01);
  glow.Add<CanvasGroup>().SetOpacity(0.5f);
  const Color faded = Renderer::DrawFrame().GetPixel(347, 480);
  // The red here is 204.5 / 255, about 0.8, and the group's opacity halves it. Blue stays 1, since
  // it is the same in both colours that are mixed.
  EXPECT_NEAR(faded.r, 0.4, 0.01);
  EXPECT_EQ(faded.b, 1);
}

TEST_F(GraphicTest, ARadialFillSweepsFromTheTopWithASpriteOrWithout) {
  WriteAsset("white.svg", R"(<svg width="8" height="8"><rect width="8" height="8" fill="#fff"/></svg>)");
  // The quarters that show, clockwise from the top right.
  const std::pair<std::string, const char*> cases[] = {
      {R"(fillFrom: "Clockwise", fillAmount: 0.25)", "x..."},
      {R"(fillFrom: "Clockwise", fillAmount: 0.75)", "xxx."},
      {R"(fillFrom: "Anticlockwise", fillAmount: 0.5)", "..xx"},
      {R"(fillFrom: "Anticlockwise", fillAmount: 1)", "xxxx"},
  };
  for (const std::string look : {R"(sprite: "white")", "cornerRadius: 50"}) {
    for (const auto& [fill, quarters] : cases) {
      Object& dial = Add(R"({ name: "Dial", UiRect: { size: [100, 100] }, Image: { )" + look + ", " + fill + "} }");
      const Texture& frame = Renderer::DrawFrame();
      std::string seen;
      // The same order as in the cases: top right, bottom right, bottom left, top left.
      for (const auto& [x, y] : {std::pair(290, 500), {290, 460}, {250, 460}, {250, 500}}) {
        seen += frame.GetPixel(x, y) == Color::White() ? 'x' : '.';
      }
      EXPECT_EQ(seen, quarters) << look << ", " << fill;
      // This point is 5 pixels in from both sides at the top right. A corner radius of 50 makes a
      // circle that leaves it out, while the square sprite covers it when the first quarter shows.
      EXPECT_EQ(frame.GetPixel(315, 525) == Color::White(), look.starts_with("sprite") && seen[0] == 'x');
      dial.Destroy();
    }
  }
}

TEST_F(GraphicTest, ARawImageShowsItsPartOfATextureThatRepeats) {
  // The left ten pixels are red and the right ten blue.
  const auto flag = std::make_shared<Texture>(20, 1, Color{1, 0, 0, 1});
  flag->SetPixels(10, 0, std::vector(10, Color{0, 0, 1, 1}));
  RawImage& image = Add(R"({ name: "Flag", RawImage: {} })").Require<RawImage>();
  EXPECT_EQ(Seen(135, 480), "#FFFFFF");
  image.SetTexture(flag);
  EXPECT_EQ(Seen(135, 480) + Seen(405, 480), "#FF0000#0000FF");
  // The two points now read the texture at -2.25 and -1.75, which repeat as 0.75 and 0.25, so the
  // colours swap.
  image.SetTextureRect({-2.5f, 0, 1, 1});
  EXPECT_EQ(Seen(135, 480) + Seen(405, 480), "#0000FF#FF0000");
  // Half the texture is stretched over the whole width: the points read 0.125 and 0.375, both red.
  image.SetTextureRect({0, 0, 0.5f, 1});
  EXPECT_EQ(Seen(135, 480) + Seen(405, 480), "#FF0000#FF0000");
}

// Fails in both passes of the drawing, and leaves the clip at a single pixel when it throws.
struct Smudge : UiComponent, CanvasDrawable {
  void Adjust(CanvasLook&) const override { throw Error("no look"); }
  void DrawOnCanvas(Painter& painter, const CanvasLook&) const override {
    painter.NarrowClip({0, 0, 1, 1});
    throw Error("no paint");
  }
};

TEST_F(GraphicTest, ADrawingThatFailsCostsNoOtherItsPlace) {
  Add(R"({ name: "Smudge" })").Add<Smudge>();
  Add(R"({ name: "Later", Image: {} })");
  // White in the middle shows that the clip was put back for the next sibling.
  EXPECT_EQ(Seen(270, 480), "#FFFFFF");
  // One from Adjust and one from DrawOnCanvas, in the single frame that was drawn.
  EXPECT_EQ(TakeErrors().size(), 2u);
}

TEST_F(GraphicTest, AScreenComesBackFromAnySizeAndFromWhatIsNoNumber) {
  Object& panel = Add(R"({ name: "Panel", UiRect: { size: [300, 600] }, VerticalLayout: { padding: 8 }, children: [
    { template: "ui/Button" }, { template: "ui/Slider" }, { template: "ui/ProgressBar" }, { template: "ui/TextInput" },
    { template: "ui/Text", Label: { text: "Dig <sprite=0> deeper and deeper" } },
    { name: "Dial", UiRect: { height: 40 }, Image: { fillFrom: "Clockwise", fillAmount: 0.3, cornerRadius: 9 } },
    { name: "Grid", GridLayout: { cellSize: [30, 30] }, children: [{ name: "Cell", RawImage: "sprites/icons/coin" }] },
    { template: "ui/ScrollView", UiRect: { height: "fill" } }] })");
  UiRect& rect = UiRect::Of(panel);
  // Steps first so that the layout settles, then copies the pixels out of a frame that a later
  // drawing may reuse.
  const auto picture = [] {
    Step();
    const auto pixels = Renderer::DrawFrame().Data();
    return std::vector(pixels.begin(), pixels.end());
  };
  InputFeed::Resize(135, 240);
  const std::vector<Pixel> before = picture();

  for (const float odd : {0.0f, -50.0f, NAN, INFINITY}) {
    rect.SetSize({odd, odd});
    rect.SetAnchoredPosition({odd, 0});
    panel.SetLocalScale({odd, 1, 1});
    picture();
    // Drawn again at a normal scale, because a scale of 0 ends the drawing early and the odd size
    // and position would never be reached.
    panel.SetLocalScale(Vec3::One());
    picture();
    UiHitsAt({odd, odd});
    rect.SetSize({300, 600});
    rect.SetAnchoredPosition({});
    // Every pixel must match, so no odd number may linger in the layout. The plain comparison
    // keeps a failure from printing both pictures.
    EXPECT_TRUE(picture() == before) << odd;
  }
  for (const auto& [width, height] : {std::pair(0, -1), {1, 700}, {700, 2}}) {
    InputFeed::Resize(width, height);
    TapAt({});
    picture();
    // The size is in units, so even a screen of no size must leave it alone.
    EXPECT_EQ(rect.Size(), (Vec2{300, 600}));
  }
}

}  // namespace
}  // namespace engine

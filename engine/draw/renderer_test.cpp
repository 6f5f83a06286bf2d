/*
 * Draws small frames and checks the colour of single pixels in them. A typical test builds objects
 * from text, asks for the colour at a place in the world, changes one thing and asks again. Each
 * question draws a new frame, so a change shows at once. The camera looks down at the origin,
 * which therefore lies in the middle of the 200 by 200 screen.
 */
#include "engine/draw/renderer.h"

#include "engine/assets/resources.h"
#include "engine/draw/camera.h"
#include "engine/draw/line_renderer.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/draw/world_painter.h"
#include "engine/input/input_feed.h"
#include "engine/scene/object.h"
#include "testing/engine_fixture.h"
#include "testing/pictures.h"
#include "testing/sample_stage.h"

namespace engine {
namespace {

constexpr Color kRed{1, 0, 0, 1};
constexpr Color kGreen{0, 1, 0, 1};
constexpr Color kBlue{0, 0, 1, 1};
constexpr Color kBlack = Color::Black();

class RendererTest : public EngineFixture {
 protected:
  RendererTest() {
    InputFeed::Resize(200, 200);
    WriteAsset("post.svg", R"(<svg width="100" height="200" data-pivot="0.5 0">
        <rect width="100" height="200" fill="#fff"/></svg>)");
    // Red on the left, blue on the right.
    WriteAsset("tile.svg", R"(<svg width="200" height="200">
        <rect width="200" height="200" fill="#00f"/><rect width="100" height="200" fill="#f00"/></svg>)");
    WriteAsset("green.asset", R"({ $type: "Material", color: "#00ff00", shader: "Unlit" })");
    LookFrom(0);
  }

  // Stands 10 units back along its own line of sight, so the origin stays in the middle at any
  // heading. The turn comes first, since Forward() depends on it.
  void LookFrom(float heading) {
    camera.Owner().SetEuler({45, heading, 0});
    camera.Owner().SetPosition(camera.Owner().Forward() * -10);
  }

  // A post is 1 unit wide and 2 high, from 100 by 200 pixels at 100 to the unit, and its pivot
  // puts its foot on the place.
  static SpriteRenderer& Post(Vec3 place, Color color) {
    Object& post = Build(R"({ name: "Post", SpriteRenderer: { sprite: "post" } })");
    post.SetPosition(place);
    post.Require<SpriteRenderer>().SetColor(color);
    return post.Require<SpriteRenderer>();
  }

  Color SeenAt(Vec3 place) const {
    const Vec3 pixel = camera.WorldToScreenPoint(place);
    return Renderer::DrawFrame().GetPixel(FloorToInt(pixel.x), FloorToInt(pixel.y));
  }

  Camera& camera = Build(R"({ name: "Eye", Camera: {} })").Require<Camera>();
};

// Both posts cover the place asked about and the red one is nearer, so blue shows only when the
// overlay paints layer 8 once more on top.
TEST_F(RendererTest, AStackedCameraDrawsItsLayersOverTheWorld) {
  Post({0, 0, -0.2f}, kRed);
  Post({0, 0, 0}, kBlue).Owner().SetLayer(8);
  auto& overlay = Build(R"({ name: "Overlay", Camera: { isMain: false, layers: [8] } })").Require<Camera>();
  overlay.Owner().SetParent(&camera.Owner(), Keep::LocalPlacement);
  EXPECT_EQ(SeenAt({0, 1, 0}), kRed);
  camera.AddToStack(overlay);
  EXPECT_EQ(SeenAt({0, 1, 0}), kBlue);
  camera.RemoveFromStack(overlay);
  EXPECT_EQ(SeenAt({0, 1, 0}), kRed);
  camera.SetLayers({});
  EXPECT_EQ(SeenAt({0, 1, 0}), kBlack);
}

// The post stands 100 units aside of the main camera, so green in the middle of the frame has to
// come through the portrait's texture and the canvas. That needs the texture to be painted before
// the canvases.
TEST_F(RendererTest, ACameraDrawsIntoItsTextureOnDemandAndWithEachFrame) {
  SpriteRenderer& model = Post({100, 0, 0}, kRed);
  Object& studio = Build(R"({ name: "Studio", children: [
    { name: "Portrait", position: [100, 1, -5], Camera: { targetSize: [40, 20], orthographicSize: 1, background: "#00000000" } },
    { name: "Screen", Canvas: {}, RawImage: { camera: "Portrait" } }] })");
  const Camera& portrait = *studio.GetBelow<Camera>();
  Renderer::DrawToTarget(portrait);
  EXPECT_EQ(portrait.Target()->GetPixel(20, 10), kRed);
  EXPECT_EQ(portrait.Target()->GetPixel(2, 10).a, 0);

  model.SetColor(kGreen);
  EXPECT_EQ(Renderer::DrawFrame().GetPixel(100, 100), kGreen);
  camera.SetEnabled(false);
  EXPECT_EQ(Camera::Main(), nullptr);
}

TEST_F(RendererTest, AVignetteDarkensTheCornersAndNotTheMiddle) {
  camera.SetBackground(kRed);
  Object& depth = Build(R"({ name: "Depth", Vignette: { intensity: 0.4 } })");
  EXPECT_EQ(Renderer::DrawFrame().GetPixel(100, 100), kRed);
  // An intensity of 0.4 leaves 1 - 0.4 = 0.6 of the red.
  EXPECT_NEAR(Renderer::DrawFrame().GetPixel(0, 0).r, 0.6, 0.02);
  depth.SetActive(false);
  EXPECT_EQ(Renderer::DrawFrame().GetPixel(0, 0), kRed);
}

TEST_F(RendererTest, AVignettesClearPlaceGoesWithItsLight) {
  camera.SetBackground(kRed);
  Object& lamp = Build(R"({ name: "Lamp" })");
  Build(R"({ name: "Depth", Vignette: { intensity: 0.4, light: ">Lamp" } })");
  // With the lamp at x = -50, pixel 0 keeps its full red and pixel 199 - 0 = 199 is darkened; then
  // the sides change places.
  for (const int side : {0, 199}) {
    lamp.SetPosition({side == 0 ? -50.0F : 50.0F, 0, 0});
    EXPECT_EQ(Renderer::DrawFrame().GetPixel(side, 100), kRed);
    EXPECT_NEAR(Renderer::DrawFrame().GetPixel(199 - side, 100).r, 0.6, 0.02);
  }
}

TEST_F(RendererTest, NearerSpritesLieInFrontUnlessTheSortingOrderSaysOtherwise) {
  SpriteRenderer& near = Post({0, 0, -0.5F}, kRed);
  SpriteRenderer& far = Post({0, 0, 0}, kBlue);
  const Vec3 both{0, 1, 0};
  EXPECT_THAT(SeenAt(both), LooksLike(kRed));
  far.SetSortingOrder(1);
  EXPECT_THAT(SeenAt(both), LooksLike(kBlue));
  far.SetEnabled(false);
  EXPECT_THAT(SeenAt(both), LooksLike(kRed));
  near.Owner().SetActive(false);
  // One unit behind the camera, which stands at -10 on the same line.
  Post(camera.Owner().Forward() * -11, kGreen);
  EXPECT_THAT(SeenAt(both), LooksLike(kBlack));
}

// The turn by 90 degrees counts only once the tile lies flat; until then it faces the camera.
// Flat, its left side points to +z, and the flip still in force puts red at -z instead. It reaches
// 1 unit from its centre, so 1.2 is past its rim.
TEST_F(RendererTest, SpritesFaceTheCameraOrLieFlatAndCanBeFlipped) {
  auto& tile =
      Build(R"({ name: "Tile", rotation: [0, 90, 0], SpriteRenderer: { sprite: "tile" } })").Require<SpriteRenderer>();
  EXPECT_THAT(SeenAt({-0.5F, 0, 0}), LooksLike(kRed));
  tile.SetFlipX(true);
  EXPECT_THAT(SeenAt({-0.5F, 0, 0}), LooksLike(kBlue));
  tile.SetFlat(true);
  EXPECT_THAT(SeenAt({0, 0, -0.8F}), LooksLike(kRed));
  EXPECT_THAT(SeenAt({0, 0, 0.8F}), LooksLike(kBlue));
  EXPECT_THAT(SeenAt({0, 0, 1.2F}), LooksLike(kBlack));
}

// Post, mark and floor all cover the first place, just behind the post's foot. The second is past
// the post's edge at x = 0.5, and the third past the mark's at x = 1. Even an order of -5 doesn't
// put the mark below the floor.
TEST_F(RendererTest, FloorsLieUnderMarksAndBothUnderWhatStands) {
  Post({0, 0, 0.5F}, Color::White());
  Build(R"({ name: "Mark", SpriteRenderer: { sprite: "tile", flat: true, sortingOrder: -5 } })");
  Build(
      R"({ name: "Floor", position: [0, 0, -2], MeshRenderer: { shape: "Floor", size: [9, 0, 9], materials: ["green"] } })");
  EXPECT_THAT(SeenAt({0.2F, 0, 0.8F}), LooksLike(Color::White()));
  EXPECT_THAT(SeenAt({0.8F, 0, 0}), LooksLike(kBlue));
  EXPECT_THAT(SeenAt({2, 0, 0}), LooksLike(kGreen));
}

// Half-clear green over black gives 0.5, while paint laid twice at the bend would give about 0.75,
// so an even colour shows that the pieces don't overlap. The point named twice makes a piece
// without length, which mustn't disturb the bend.
TEST_F(RendererTest, ALineBendsWithoutSeamsAndOnTheFloorPeopleStandOnIt) {
  auto& line = Build(R"({ name: "Rope", LineRenderer: {
    points: [[-2, 0, 0], [0, 0, 0], [0, 0, 0], [0, 0, 2]], width: 0.4, color: "#00FF0080" } })")
                   .Require<LineRenderer>();
  for (const float at : {0.1F, 0.5F, 1.0F, 1.5F, 1.9F}) {
    EXPECT_THAT(SeenAt({-at, 0, 0}), LooksLike(Color{0, 0.5F, 0, 1})) << at;
    EXPECT_THAT(SeenAt({0, 0, at}), LooksLike(Color{0, 0.5F, 0, 1})) << at;
  }
  EXPECT_THAT(SeenAt({0.1F, 0, -0.1F}), LooksLike(Color{0, 0.5F, 0, 1})) << "the outer corner";
  EXPECT_THAT(SeenAt({-1, 0, 0.5F}), LooksLike(kBlack));

  Post({-1, 0, 0.05F}, kRed);
  EXPECT_THAT(SeenAt({-1, 0, 0.1F}), LooksLike(kRed));
  // Raised by 0.5, the line is no longer on the floor and passes before the post, so half the red
  // shows through it.
  line.SetPoints({{-2, 0.5F, 0}, {0, 0.5F, 0}});
  EXPECT_THAT(SeenAt({-1, 0.5F, 0}), LooksLike(Color{0.5F, 0.5F, 0, 1}));
  line.SetPoints({{1, 1, 1}});
  EXPECT_THAT(SeenAt({1, 1, 1}), LooksLike(kBlack));
}

// Sorting by the depth of centres would fail here. At a heading of 40 the view runs along about
// (0.45, -0.71, 0.54), so the post at (3, 0, -0.7) is 0.98 deep and the counter's middle -0.35,
// yet the post belongs in front.
TEST_F(RendererTest, PeoplePassBeforeAndBehindAllOfALongCounterAndThingsStandOnIt) {
  LookFrom(40);
  Build(R"({ name: "Counter", MeshRenderer: { size: [9, 1, 1], materials: ["green"] } })");
  const Vec3 up = camera.Owner().Up();
  for (const float x : {-3.0F, 3.0F}) {
    // A destroyed object is still drawn until Step(), so the post can be given up before it is
    // looked at.
    Post({x, 0, -0.7F}, kRed).Owner().Destroy();
    EXPECT_THAT(SeenAt(Vec3{x, 0, -0.7F} + up * 0.7F), LooksLike(kRed)) << x;
    Step();
    Post({x, 0, 0.7F}, kRed).Owner().Destroy();
    EXPECT_THAT(SeenAt(Vec3{x, 0, 0.7F} + up * 0.2F), LooksLike(kGreen)) << x;
    Step();
    Post({x, 1, 0}, kRed);
    EXPECT_THAT(SeenAt(Vec3{x, 1, 0} + up * 0.2F), LooksLike(kRed)) << x;
  }
}

TEST_F(RendererTest, ABoxIsShadedAndShowsNoSeams) {
  LookFrom(30);
  // The box's cyan has no red in it, so red along an edge would be the background showing through
  // a seam.
  camera.SetBackground(kRed);
  Build(R"({ name: "Box", MeshRenderer: { size: [4, 3, 4], materials: [{ color: "#00ffff" }] } })");
  const float top = SeenAt({0, 3, 0}).g;
  const float left = SeenAt({-2, 1, 0}).g;
  const float front = SeenAt({0, 1, -2}).g;
  EXPECT_EQ(top, 1);
  EXPECT_GT(top, left + 0.03F);
  EXPECT_GT(left, front + 0.03F);
  for (float along = 0.5F; along < 2.5F; along += 0.25F) {
    EXPECT_EQ(SeenAt({-2, along, -2}).r, 0);
    EXPECT_EQ(SeenAt({along - 2, 3, -2}).r, 0);
  }
}

// The box has the camera's own heading of 30 degrees, so only its top and front are seen. The four
// places are the middles of edges around these two faces.
TEST_F(RendererTest, ABoxIsOutlinedAlongTheEdgesThatAreSeen) {
  LookFrom(30);
  Build(R"({ name: "Box", rotation: [0, 30, 0], MeshRenderer: {
    size: [2, 2, 2], materials: ["green"], outline: "#FF0000", outlineWidth: 0.2 } })");
  const Quat turn = Quat::FromEuler({0, 30, 0});
  for (const Vec3 edge : {Vec3{0, 2, -1}, {0, 2, 1}, {1, 1, -1}, {0, 0, -1}}) {
    EXPECT_THAT(SeenAt(turn * edge), LooksLike(kRed)) << edge.x << edge.y << edge.z;
  }
  for (const Vec3 face : {Vec3{0, 2, 0}, {0, 1, -1}}) EXPECT_LT(SeenAt(turn * face).r, 0.1F);
}

// A tile is 2 units wide, its first half red, so x = -1.5, 0.5 and 2.5 all read at 0.25 of a tile.
// Offsets count in tiles: the 1000 whole ones change nothing, and with the other 0.25 x = 0 reads
// at 0.25 and x = 1 at 0.5 + 0.25 = 0.75.
TEST_F(RendererTest, AFloorsTilesKeepTheirPlacesInPerspectiveAndMoveWithTheOffset) {
  LookFrom(25);
  auto& floor =
      Build(
          R"({ name: "Floor", MeshRenderer: { shape: "Floor", size: [80, 0, 80], materials: [{ sprite: "tile" }] } })")
          .Require<MeshRenderer>();
  for (const bool orthographic : {true, false}) {
    camera.SetOrthographic(orthographic);
    floor.SharedMaterial()->SetMainTextureOffset({});
    for (const Vec3 red : {Vec3{0.5F, 0, 0}, {-1.5F, 0, -3}, {2.5F, 0, 4}}) {
      EXPECT_THAT(SeenAt(red), LooksLike(kRed));
      EXPECT_THAT(SeenAt(red + Vec3::Right()), LooksLike(kBlue));
    }
    floor.SharedMaterial()->SetMainTextureOffset({1000.25F, 0});
    EXPECT_THAT(SeenAt({0, 0, 0}), LooksLike(kRed));
    EXPECT_THAT(SeenAt({1, 0, 0}), LooksLike(kBlue));
  }
}

// Materials() gives a renderer its own copies, so red reaches only the left post. Once they are
// set it returns the same ones, not copies of copies, but a copied object gets a material of its
// own.
TEST_F(RendererTest, ASharedMaterialChangesAllAndAnOwnCopyOnlyItsRenderer) {
  const auto shared = Resources::Load<Material>("green");
  SpriteRenderer& left = Post({-2, 0, 0}, Color::White());
  SpriteRenderer& right = Post({2, 0, 0}, Color::White());
  left.SetMaterials({shared, nullptr});
  right.SetMaterial(shared);
  shared->SetMainColor(kBlue);

  const auto own = left.Materials();
  own.at(0)->SetMainColor(kRed);
  EXPECT_THAT(SeenAt({-2, 1, 0}), LooksLike(kRed));
  EXPECT_THAT(SeenAt({2, 1, 0}), LooksLike(kBlue));
  EXPECT_THAT(own[0]->Name(), testing::StartsWith("green"));
  EXPECT_EQ(own.at(1), nullptr);

  left.SetMaterials(own);
  EXPECT_EQ(left.Materials(), own);
  EXPECT_NE(left.Owner().Copy().Require<SpriteRenderer>().OwnMaterial(), own[0]);
}

// Broken is added before Sign, so an error that got out of it would leave Sign undrawn. One frame
// is drawn, hence exactly one error.
TEST_F(RendererTest, OtherComponentsDrawInTheWorldAndOneThatFailsSpoilsNothingElse) {
  struct Broken : Component, IWorldDrawable {
    void DrawInWorld(WorldPainter&) const override { throw Error("no paint"); }
  };
  struct Sign : Component, IWorldDrawable {
    void DrawInWorld(WorldPainter& world) const override {
      world.DrawCustom({2, 0, 0}, 0,
                       [](Painter& painter, const Affine& at) { painter.FillRect({0, 0, 1, 1}, at, kRed); });
    }
  };
  Object& object = Object::Create("Things");
  object.Add<Broken>();
  object.Add<Sign>();
  EXPECT_THAT(SeenAt({2.5F, 1, 0}), LooksLike(kRed));
  EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::HasSubstr("no paint")));
}

// The rectangle is in pixels and covers the left half of the screen, so x = -0.2 is under it and x
// = 0.2 isn't. Without a camera the frame is black, but listeners still get their turn.
TEST_F(RendererTest, CanvasesDrawLastAlsoWithoutACameraAndAtTheScreensSize) {
  Post({}, kRed);
  Renderer::WorldDrawn() += [](Painter& painter) { painter.FillRect({0, 0, 100, 200}, {}, kGreen); };
  EXPECT_THAT(SeenAt({-0.2F, 1, 0}), LooksLike(kGreen));
  camera.SetEnabled(false);
  EXPECT_THAT(SeenAt({-0.2F, 1, 0}), LooksLike(kGreen));
  EXPECT_THAT(SeenAt({0.2F, 1, 0}), LooksLike(kBlack));
  InputFeed::Resize(30, 50);
  EXPECT_EQ(Renderer::DrawFrame().Height(), 50);
}

using SampleStageTest = EngineFixture;

// Compares nothing; it only saves the stage in both kinds of view.
TEST_F(SampleStageTest, LeavesItsPictures) {
  Camera& camera = BuildSampleStage();
  SavePicture(Renderer::DrawFrame(), "sample_stage");
  TurnSampleCamera(camera);
  SavePicture(Renderer::DrawFrame(), "sample_stage_in_perspective");
}

}  // namespace
}  // namespace engine

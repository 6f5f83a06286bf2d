/*
 * Checks the decoration of stages by loading small scenes written as text and looking at which
 * objects are on and what colours their materials have. The fixture writes the theme and template
 * assets, and OpenStage starts the game at a given stage, so that a test can compare several
 * loads. Floating objects and objects built after the load are tried here as well.
 */
#include "engine/draw/vignette.h"
#include "engine/random/random.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "game/stages/decor/decor_manager.h"
#include "game/stages/decor/material_setters.h"
#include "testing/game_fixture.h"
#include "testing/pictures.h"

namespace Gameplay::Stages {
namespace {

using namespace engine;

// The first mine's rocks are black, the second's white.
class DecorTest : public GameFixture {
 protected:
  // The placeholder is red, which neither theme uses, so a rock that was missed can be told from a
  // dressed one. Of a spot's three alternatives, "i" may stand only in the ice.
  DecorTest() {
    WriteAsset("rocks.asset", R"({ $type: "Material", color: "red" })");
    WriteAsset("data/floor/EnvironmentThemes.asset", R"({ $type: "DataAssetEnvironmentTheme", data: [
      ["grass", [["extras_rocks", { color: "#000000" }]]], ["ice", [["extras_rocks", { color: "#FFFFFF" }]]]] })");
    WriteAsset("Spot.template", R"({ name: "Spot", DecorNode: {}, children: [
      { name: "a", DecorObjectInstance: {} }, { name: "b", DecorObjectInstance: {} },
      { name: "i", DecorObjectInstance: { themeLimited: true, validThemes: { Ids: ["ice"] } } }] })");
  }

  // The stage is stored before the scene starts, because the manager reads it as soon as it is
  // created. Rock is inactive to show that hidden renderers are dressed too, and its blue second
  // material is one that must be left alone.
  void OpenStage(int stage) {
    KillAndReopen();
    Preferences::SetString("Current Stage", std::to_string(stage));
    Start(R"([
      { name: "Decor", DecorManager: { materialSetters: ["."] },
        EnvironmentMaterialSetter: { materialId: "extras_rocks", defaultMaterial: "rocks" },
        Vignette: {}, DepthVignetteSetter: { incrementPerLevel: 0.05, ppVolume: "." } },
      { name: "Rock", active: false, MeshRenderer: { materials: ["rocks", { color: "blue" }] } },
      { name: "IceOnly", DecorNode: { allInstances: ["Snow"] },
        children: [{ name: "Snow", DecorObjectInstance: { themeLimited: true, validThemes: { Ids: ["ice"] } } }] },
      { name: "Spots", children: [{ template: "Spot" }, { template: "Spot" }, { template: "Spot" }, { template: "Spot" },
                                  { template: "Spot" }, { template: "Spot" }, { template: "Spot" }, { template: "Spot" }] }])");
  }

  static Object& Named(std::string_view name) { return *Scenes::Active().Find(name); }
  static Color ColorOf(const Object& object, int slot = 0) {
    return object.Require<ObjectRenderer>().SharedMaterials().at(slot)->MainColor();
  }
  // One letter for each active alternative, spot by spot, so eight spots with one choice each give
  // eight letters.
  static std::string Shown() {
    std::string names;
    for (const Object* spot : Named("Spots").Children()) {
      for (const Object* choice : spot->Children()) names += choice->IsActiveSelf() ? choice->Name() : "";
    }
    return names;
  }
};

TEST_F(DecorTest, AStageLooksTheSameAtEveryLoadAndLeavesOtherDrawsAlone) {
  OpenStage(7);
  const std::string first = Shown();
  // Eight letters without an "i": each spot shows one alternative, and none that is kept for the
  // ice.
  EXPECT_THAT(first, testing::MatchesRegex("[ab]{8}"));
  OpenStage(8);
  EXPECT_NE(Shown(), first);
  OpenStage(7);
  EXPECT_EQ(Shown(), first);

  // Loading seeds the generator and draws from it, yet its state must be the same afterwards.
  const RandomGenerator before = Random::SaveState();
  DecorManager::Instance()->LoadVisuals();
  EXPECT_EQ(Random::SaveState(), before);
}

TEST_F(DecorTest, TheMineDecidesTheMaterialsAndWhatMayStand) {
  OpenStage(4);
  EXPECT_THAT(ColorOf(Named("Rock")), LooksLike(Color::Black()));
  EXPECT_GT(ColorOf(Named("Rock"), 1).b, 0.5);
  // Its only alternative doesn't suit the grass, so the spot stays empty.
  EXPECT_FALSE(Named("Snow").IsActiveSelf());

  // Stage 14 lies in the second mine.
  OpenStage(14);
  EXPECT_THAT(ColorOf(Named("Rock")), LooksLike(Color::White()));
  EXPECT_TRUE(Named("Snow").IsActiveSelf());
  Step();
  // The vignette counts within the mine: stage 14 counts as 4 there, and 4 * 0.05 = 0.2.
  EXPECT_FLOAT_EQ(Named("Decor").Require<Vignette>().Intensity(), 0.2f);
}

TEST_F(DecorTest, ALatecomerIsDressedOnlyWhereThereIsAManager) {
  constexpr std::string_view kLatecomer = R"({ name: "Late", MeshRenderer: { materials: ["rocks"] },
    InstanceMaterialSetter: { materialId: "extras_rocks", defaultMaterial: "rocks" } })";
  OpenStage(0);
  const Object& dressed = Build(kLatecomer);
  // Gives the renderer its own copy before the setter has run, so the placeholder must be
  // recognised in a copy as well.
  dressed.Require<ObjectRenderer>().OwnMaterial();
  Step();
  EXPECT_THAT(ColorOf(dressed), LooksLike(Color::Black()));

  Named("Decor").Destroy();
  Step();
  const Object& bare = Build(kLatecomer);
  Step();
  // Without a manager there is no theme to ask, and the placeholder's red remains.
  EXPECT_GT(ColorOf(bare).r, 0.5);
}

TEST_F(DecorTest, AFloatingObjectKeepsBobbingAfterItsCurveHasEnded) {
  Start();
  const Object& boat = Build(R"({ name: "Boat", position: [3, 1, 0], rotation: [0, 90, 0],
    FloatingObject: { verticalOffsetCurve: [[0, 0], [1, 2], [2, 0]], noiseScrollRate: [1, 1], maxEulerValue: 5 } })");
  Play(5);
  // The curve ends at 2 seconds, so 5 seconds is read at 1, where it is 2 high; added to the
  // starting height of 1 that makes 3.
  EXPECT_NEAR(boat.Position().y, 3, 0.05);
  EXPECT_EQ(boat.Position().x, 3);
  EXPECT_FLOAT_EQ(boat.LocalEuler().y, 90);
}

}  // namespace
}  // namespace Gameplay::Stages

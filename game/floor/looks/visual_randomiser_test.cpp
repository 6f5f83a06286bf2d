/*
 * Checks that showing a model picks one entry from each of its look groups, that a forced pick
 * outlasts repeated randomising, and that invisibility empties the groups it names. The first two
 * tests share one model, built anew for each test, and read its state back as the names of the
 * active hats and the coat's colour. The last test builds its own miner and follows a pickaxe
 * through animation states.
 */
#include "game/floor/looks/visual_randomiser.h"

#include <set>

#include "engine/animation/animator.h"
#include "engine/random/random.h"
#include "game/floor/parts/character_visuals.h"
#include "testing/engine_fixture.h"
#include "testing/pictures.h"

namespace {

using namespace engine;

class VisualRandomiserTest : public EngineFixture {
 protected:
  Color Coat() const { return model.Require<ObjectRenderer>().SharedMaterials().at(1)->MainColor(); }
  // Joins the names of all active children, so two hats shown at once give "CapCrown" and fail a
  // comparison with one name.
  std::string Hats() const {
    std::string shown;
    for (const Object* hat : model.Children()) shown += hat->IsActiveSelf() ? hat->Name() : "";
    return shown;
  }
  // The fixed seed makes the picks repeat from run to run. Each pass switches the model off first,
  // so that switching it on is a new showing, and the set drops looks seen before.
  std::set<std::string> LooksOfManyShowings() {
    Random::Seed(1);
    std::set<std::string> looks;
    for (int i = 0; i < 60; ++i) {
      model.SetActive(false);
      model.SetActive(true);
      looks.insert(Hats() + Coat().ToHex());
    }
    return looks;
  }

  Object& model = Build(R"({ name: "Model", MeshRenderer: { materials: [{}, {}] },
    VisualRandomiser: {
      materialGroups: [["coat", [[".", 1]], [{ color: "#000000" }, { color: "#FFFFFF" }]]],
      objectGroups: [["hat", ["Cap", "Crown"]], ["none", []]] },
    SetCharacterInvisible: { invisibleMaterial: { color: "#00000000" }, materialsToSetInvisible: ["coat"],
                             objectGroupsToDeactivate: ["hat"] },
    children: [{ name: "Cap" }, { name: "Crown" }] })");
  // Initialised from `model`, so it has to stay declared after it.
  VisualRandomiser& randomiser = model.Require<VisualRandomiser>();
};

TEST_F(VisualRandomiserTest, AForcedLookHoldsUntilItIsHiddenAndThenEveryLookComesUp) {
  // One index for each group, in the order of the data: 0 is the black coat, 1 the Crown, and the
  // last 0 stands for the group without objects.
  randomiser.SetValues({0}, {1, 0});
  for (int i = 0; i < 10; ++i) {
    randomiser.Randomise();
    EXPECT_EQ(Hats(), "Crown");
    EXPECT_THAT(Coat(), LooksLike(Color::Black()));
  }
  // Two hats times two coats make four looks; the empty group adds none.
  EXPECT_EQ(LooksOfManyShowings().size(), 4);
}

TEST_F(VisualRandomiserTest, InvisibilityClearsTheNamedGroups) {
  model.Require<SetCharacterInvisible>().SetInvisible();
  EXPECT_EQ(Hats(), "");
  EXPECT_EQ(Coat().a, 0);
}

TEST_F(VisualRandomiserTest, ThePickaxeShowsOnlyWhileMiningWithAFreeHand) {
  // The clip is long enough to be still playing through the few frames stepped below.
  WriteAsset("MineRock.asset", R"({ $type: "Clip", length: 9 })");
  Object& miner = Build(R"({ name: "Miner", Animator: { graph: { states: [["Idle"], ["Dig", "MineRock"]] } },
    AnimatorTurnOffPickaxe: { theAnimator: ".", pickaxe: "Pickaxe", rightHandParent: "Hand", checkforItemInRightHand: true },
    children: [{ name: "Pickaxe" }, { name: "Hand" }] })");
  const Object& pickaxe = *miner.FindChild("Pickaxe");
  Step(2);
  EXPECT_FALSE(pickaxe.IsActiveSelf());
  miner.Require<Animator>().Play("Dig");
  Step();
  EXPECT_TRUE(pickaxe.IsActiveSelf());
  Object::Create("Coal", miner.FindChild("Hand"));
  Step();
  EXPECT_FALSE(pickaxe.IsActiveSelf());
}

}  // namespace

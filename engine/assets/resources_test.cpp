/*
 * Writes small asset files and checks what Resources hands back for them: one shared object, none,
 * or an Error. Recipe is the class they load, and its needs field lets two files point at each
 * other.
 */
#include "engine/assets/resources.h"

#include "engine/types/describe.h"
#include "testing/engine_fixture.h"

namespace engine {
namespace {

struct Recipe : Asset {
  static void Describe(TypeOf<Recipe>& type) {
    type.Base<Asset>().Field("needs", &Recipe::needs).Field("minutes", &Recipe::minutes);
  }

  std::shared_ptr<Recipe> needs;
  int minutes = 5;
};
const Registered<Recipe> registered;

using ResourcesTest = EngineFixture;

TEST_F(ResourcesTest, AnAssetIsOneObjectAndWhatIsMissingOrOfAnotherClassIsNone) {
  EXPECT_FALSE(Resources::Load<Recipe>("food/Soup"));
  // The miss above must not stick: the same path has to load once its file exists.
  WriteAsset("food/Soup.asset", R"({ $type: "Recipe" })");
  const auto soup = Resources::Load<Recipe>("food/Soup");
  ASSERT_TRUE(soup);
  EXPECT_EQ(soup->Name(), "Soup");
  EXPECT_EQ(soup->minutes, 5);
  EXPECT_THAT(Resources::LoadAll<Recipe>("food"), testing::ElementsAre(soup));
  EXPECT_FALSE(Resources::Load<TextAsset>("food/Soup"));
  EXPECT_FALSE(Resources::Load<Recipe>("../overlay/food/Soup"));
}

TEST_F(ResourcesTest, AssetsMayReferToEachOtherAndStillEndWithTheRun) {
  WriteAsset("Hen.asset", R"({ $type: "Recipe", needs: "Egg" })");
  WriteAsset("Egg.asset", R"({ $type: "Recipe", needs: "Hen" })");
  // Held weakly, so that the test itself doesn't keep the pair alive past the run.
  const std::weak_ptr<Recipe> hen = Resources::Load<Recipe>("Hen");
  // Two steps, Hen to Egg to Hen, must lead back to the same object.
  EXPECT_EQ(hen.lock()->needs->needs, hen.lock());
  KillAndReopen();
  EXPECT_TRUE(hen.expired());
}

TEST_F(ResourcesTest, AFlawIsAnErrorEachTimeEvenInACircle) {
  // Describe lists no field called minuets, which is the flaw.
  WriteAsset("Hen.asset", R"({ $type: "Recipe", needs: "Egg", minuets: 3 })");
  WriteAsset("Egg.asset", R"({ $type: "Recipe", needs: "Hen" })");
  EXPECT_THROW(Resources::Load<Recipe>("Hen"), Error);
  EXPECT_THROW(Resources::Load<Recipe>("Hen"), Error);
}

}  // namespace
}  // namespace engine

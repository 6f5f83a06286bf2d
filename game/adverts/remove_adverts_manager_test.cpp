/*
 * Checks how remove rules turn into removed and cacheable advert types, from the asset and
 * conditions to what listeners are told. The fixture writes two conditions and two overlapping
 * rules before Start, and each test then pulls levers and reads the announced list, the static
 * queries or a handler's effect in a scene.
 */
#include "game/adverts/remove_adverts_manager.h"

#include "engine/scene/object.h"
#include "testing/condition_fixture.h"

namespace Zorv::Adverts {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum AdType;

class RemoveAdvertsTest : public Conditions::ConditionFixture {
 protected:
  RemoveAdvertsTest() {
    WriteConditions(R"(["A", "ALL", { CriterionLever: "a" }], ["B", "ALL", { CriterionLever: "b" }])");
    // Both rules remove VideoReward, but the true in A's entry lets it go on being cached. B's
    // plain entry doesn't.
    WriteAsset("Zorv/AdvertSettings.asset", R"({ $type: "AdvertSettings", removeAdvertsSettings: { removeAdvertsRules: [
      { conditionId: "A", removeAdConfigurations: ["Interstitial", ["VideoReward", true]] },
      { conditionId: "B", removeAdConfigurations: ["VideoReward", "Banner"] },
    ] } })");
    RemoveAdvertsManager::RemoveAdvertsUpdateStateWithInfoAction() +=
        [this](const RemoveAdvertsUpdateStateInfo& info) { announced = info.RemovedAdTypes; };
  }

  static std::vector<AdType> Cacheable() {
    std::vector<AdType> adTypes;
    std::ranges::copy_if(kAdTypes, std::back_inserter(adTypes), &RemoveAdvertsManager::CanCacheAdvertType);
    return adTypes;
  }

  std::vector<AdType> announced;
};

TEST_F(RemoveAdvertsTest, RulesAddUpAndOneThatKeepsCachingIsEnough) {
  Start();
  // A removes Interstitial and VideoReward. Banner is untouched and VideoReward keeps its caching,
  // so those two remain cacheable.
  Pull("a", true);
  EXPECT_THAT(announced, ElementsAre(Interstitial, VideoReward));
  EXPECT_THAT(Cacheable(), ElementsAre(VideoReward, Banner));
  // All three types are removed now, yet A's permission for VideoReward outweighs B's plain
  // removal.
  Pull("b", true);
  EXPECT_THAT(Cacheable(), ElementsAre(VideoReward));
  // With B alone nobody grants VideoReward its caching, so Interstitial is what's left.
  Pull("a", false);
  EXPECT_THAT(Cacheable(), ElementsAre(Interstitial));
  Pull("b", false);
  EXPECT_THAT(announced, IsEmpty());
  EXPECT_FALSE(RemoveAdvertsManager::IsAnyTypeOfAdvertRemoved());
}

TEST_F(RemoveAdvertsTest, WithoutAListOfRulesEverythingIsLoaded) {
  // Replaces the fixture's asset, which has to happen before Start.
  WriteAsset("Zorv/AdvertSettings.asset", R"({ $type: "AdvertSettings" })");
  Start();
  EXPECT_THAT(Cacheable(), ElementsAre(Interstitial, VideoReward, Banner));
}

TEST_F(RemoveAdvertsTest, AHandlerTellsItsScene) {
  Start();
  // Offer starts inactive, so finding it active later shows that notRemovedAdsEvent has run.
  engine::Object& handler =
      Build(R"({ name: "Handler", children: [{ name: "Offer", active: false }], RemoveAdsHandler: {
    removeAdType: "Banner",
    removedAdsEvent: { target: "Offer", call: "Object.SetActive", value: false },
    notRemovedAdsEvent: { target: "Offer", call: "Object.SetActive", value: true } } })");
  const engine::Object& offer = *handler.FindBelow("Offer");
  Step();
  Pull("a", true);
  EXPECT_TRUE(offer.IsActiveSelf());
  Pull("b", true);
  EXPECT_FALSE(offer.IsActiveSelf());
}

}  // namespace
}  // namespace Zorv::Adverts

/*
 * Runs the floor by itself, without the rest of the gallery, and samples where everybody is to see
 * that trade goes on, nobody stands still for good and few get too close.
 */
#include "app/gallery/market.h"
#include "engine/draw/renderer.h"
#include "engine/navigation/navigation.h"
#include "engine/navigation/walker.h"
#include "testing/engine_fixture.h"
#include "testing/pictures.h"

namespace app {
namespace {

using namespace engine;

class GalleryFloorTest : public EngineFixture {
 protected:
  Object& floor = Build(R"({ template: "gallery/Floor" })");
};

TEST_F(GalleryFloorTest, SixtyKeepTradingOnTheFloorAndOutOfEachOther) {
  Play(20);
  const std::vector<Walker*> walkers = floor.AllBelow<Walker>();
  ASSERT_EQ(walkers.size(), 60u);

  constexpr int kLooks = 200;
  const int servedBefore = floor.Require<Market>().Served();
  std::vector<int> seenWalking(walkers.size());
  int overlaps = 0;
  // 200 looks half a second apart cover 100 seconds, in which more than 110 customers must be
  // served.
  for (int look = 0; look < kLooks; ++look) {
    Play(0.5);
    for (std::size_t i = 0; i < walkers.size(); ++i) {
      const Vec3 place = walkers[i]->Owner().Position();
      ASSERT_TRUE(Navigation::NearestFloorPoint(place, 0.01f));
      seenWalking[i] += walkers[i]->HasPath();
      // Counts each pair once per look, 1,770 pairs for 60 walkers. A few brushes are allowed,
      // fewer than 100 over all looks.
      for (std::size_t j = 0; j < i; ++j) overlaps += Distance(place, walkers[j]->Owner().Position()) < 0.32f;
    }
  }

  EXPECT_GT(floor.Require<Market>().Served() - servedBefore, 110);
  // Everybody must have had a path in more than 20 looks.
  EXPECT_THAT(seenWalking, testing::Each(testing::Gt(kLooks / 10)));
  EXPECT_LT(overlaps, kLooks / 2);
  SavePicture(Renderer::DrawFrame(), "gallery_floor");
}

}  // namespace
}  // namespace app

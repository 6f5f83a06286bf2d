#include "engine/colliders/collider.h"

#include "engine/scene/object.h"
#include "testing/engine_fixture.h"

namespace engine {
namespace {

using testing::ElementsAre;
using ColliderTest = EngineFixture;

TEST_F(ColliderTest, RaysHitWhatIsOnWhereItStandsNow) {
  Object& far =
      Build(R"({ name: "Far", position: [0, 0, 9], scale: [1, 1, 4], BoxCollider: { center: [0, 0, 0.5] } })");
  Object& near = Build(R"({ name: "Near", position: [0, 0, 5], scale: [1, -4, 1], SphereCollider: {} })");
  Build(R"({ name: "Off", position: [0, 0, 2], active: false, SphereCollider: {} })");

  EXPECT_EQ(Collider::RaycastAll({}).size(), 2u);
  EXPECT_EQ(Collider::Raycast({}).value().point, (Vec3{0, 0, 3}));

  near.SetPosition({3, 0, 5});
  EXPECT_EQ(&Collider::Raycast({}).value().collider->Owner(), &far);
  EXPECT_FLOAT_EQ(Collider::Raycast({}).value().distance, 9);

  far.Destroy();
  Step();
  EXPECT_FALSE(Collider::Raycast({}));
}

TEST_F(ColliderTest, EachEntryIsToldOnce) {
  Object& aura = Build(R"({ name: "Aura", SphereCollider: { radius: 2 }, BoxCollider: {} })");
  Object& miner = Build(R"({ name: "Miner", position: [5, 0, 0], BoxCollider: {} })");
  int entries = 0;
  aura.Require<Collider>().Entered() += [&](Collider& other) {
    EXPECT_EQ(&other.Owner(), &miner);
    ++entries;
  };
  const auto entriesAt = [&](float x) {
    miner.SetPosition({x, 0, 0});
    Play(0.1);
    return entries;
  };

  EXPECT_THAT((std::vector{entriesAt(5), entriesAt(2), entriesAt(1), entriesAt(5), entriesAt(2)}),
              ElementsAre(0, 1, 1, 1, 2));
  aura.SetActive(false);
  aura.SetActive(true);
  EXPECT_EQ(entriesAt(2), 3);
}

TEST_F(ColliderTest, AHandlerMaySwitchOffWhatHasNotBeenToldYet) {
  Object& aura = Build(R"({ name: "Aura", SphereCollider: {} })");
  Object& pair =
      Build(R"({ name: "Pair", children: [{ name: "A", SphereCollider: {} }, { name: "B", SphereCollider: {} }] })");
  int entries = 0;
  aura.Require<Collider>().Entered() += [&] {
    ++entries;
    pair.SetActive(false);
  };
  Play(0.1);

  EXPECT_EQ(entries, 1);
}

}  // namespace
}  // namespace engine

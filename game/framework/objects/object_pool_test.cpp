// Handing copies out and taking them back.
#include "game/framework/objects/object_pool.h"

#include "engine/types/describe.h"
#include "testing/engine_fixture.h"
#include "testing/is_near.h"

namespace Zorv::Helper {
namespace {

// Counts its returns, and scales its own object on creation to play a copy that changes its size
// in its first steps. With the default growth of 1 the size stays as it was.
struct TestPebble : engine::Component, IPoolObject {
  void OnReturnToPool() override { ++returns; }
  void WhenCreated() override { Owner().SetLocalScale(Owner().LocalScale() * growth); }
  static void Describe(engine::TypeOf<TestPebble>& type) {
    type.Base<engine::Component>().Field("growth", &TestPebble::growth);
  }
  float growth = 1;
  int returns = 0;
};
const engine::Registered<TestPebble> registeredPebble;

// Supplies the original, which the pools leave open, and gives each of the two kinds the name by
// which the scene below refers to it.
template <class Kind>
struct PebblePool : Kind {
  TestPebble& ObjectOriginal() const override { return *original; }
  static void Describe(engine::TypeOf<PebblePool>& type) {
    type.Name(std::is_same_v<Kind, ObjectPoolGeneric<TestPebble>> ? "FixedPebbles" : "GrowingPebbles")
        .template Base<Kind>()
        .Field("original", &PebblePool::original);
  }
  engine::Ref<TestPebble> original;
};
using GrowingPool = PebblePool<ExpandingObjectPoolGeneric<TestPebble>>;
using FixedPool = PebblePool<ObjectPoolGeneric<TestPebble>>;
const engine::Registered<GrowingPool> registeredGrowing;
const engine::Registered<FixedPool> registeredFixed;

class Pools : public EngineFixture {
 protected:
  // Each pool makes two inactive copies on its creation. Heap is moved and scaled so that a copy
  // which merely took over its parent's place or size would be noticed.
  engine::Object& root = Build(R"({ name: "Pools",
      GrowingPebbles: { original: "Pebble", poolParent: "Heap", initialPoolSize: 2, instanceName: "Stone" },
      FixedPebbles: { original: "Pebble", poolParent: "Heap", totalObjectsToPool: 2 },
      children: [{ name: "Pebble", position: [1, 2, 3], TestPebble: {} }, { name: "Heap", position: [5, 0, 0], scale: 2 }] })");
  // Has to stay below root, since members are initialized in the order of their declaration.
  GrowingPool& growing = root.Require<GrowingPool>();
  FixedPool& fixed = root.Require<FixedPool>();
};

TEST_F(Pools, AnExpandingPoolGrowsAndKeepsWhatItMade) {
  EXPECT_EQ(growing.GetAvailableObjectsRemaining(), 2);
  growing.GetFirstAvailableObject();
  growing.GetFirstAvailableObject();
  const engine::Object& third = growing.GetFirstAvailableObject().Owner();
  // Numbers start at 0 and two copies were made at the start, so the one made on demand gets 2.
  EXPECT_EQ(third.Path(), "Pools/Heap/Stone (2)");
  EXPECT_TRUE(IsNear(third.Position(), {1, 2, 3}));
  // Heap has scale 2, so CopyOf has set the local scale to 0.5.
  EXPECT_TRUE(IsNear(third.Scale(), {1, 1, 1}));
  EXPECT_EQ(growing.ActiveObjects().size(), 3u);
  growing.Reset();
  EXPECT_EQ(growing.GetAvailableObjectsRemaining(), 3);
  EXPECT_TRUE(growing.ActiveObjects().empty());
}

TEST_F(Pools, ACopyKeepsTheSizeThatItGivesItself) {
  // Only copies made from now on have this growth. The new one scales itself to 3, CopyOf divides
  // by Heap's 2, and the local 1.5 is 3 again in the world.
  growing.original->growth = 3;
  EXPECT_TRUE(IsNear(growing.CreateNewObject(false).Owner().Scale(), {3, 3, 3}));
}

TEST_F(Pools, AFixedPoolRunsOut) {
  TestPebble* first = fixed.GetFirstAvailableObject();
  // This pool has no instanceName, so the number is added straight to the name of the copy.
  EXPECT_EQ(fixed.GetFirstAvailableObject()->Owner().Name(), "Pebble1");
  EXPECT_FALSE(fixed.GetFirstAvailableObject());
  fixed.ReturnObjectToPool(*first);
  EXPECT_EQ(fixed.GetFirstAvailableObject(), first);
}

TEST_F(Pools, ACopyComesBackByItself) {
  std::string heard;
  growing.objectEndLifespanEvent += [&] { heard += "ended "; };
  growing.ObjectReturnedToPoolAction() += [&] { heard += "returned"; };
  TestPebble& pebble = growing.GetFirstAvailableObject();
  // Moved out of Heap first, so that the check of the parent below shows that the return puts it
  // back.
  pebble.Owner().SetParent(nullptr);
  pebble.LifespanEndAction().Raise(&pebble);
  EXPECT_EQ(heard, "ended returned");
  // The Reset at the end of InitializePool passes over inactive copies, so this is the first
  // return.
  EXPECT_EQ(pebble.returns, 1);
  EXPECT_EQ(pebble.Owner().Parent()->Name(), "Heap");
  EXPECT_FALSE(pebble.Owner().IsActiveSelf());
}

TEST_F(Pools, ADestroyedCopyIsPassedOver) {
  growing.GetFirstAvailableObject().Owner().Destroy();
  Step();
  EXPECT_TRUE(growing.ActiveObjects().empty());
  growing.Reset();
  // The destroyed copy keeps its place in the list as an empty reference, which is skipped, and
  // the next in order is number 1.
  EXPECT_EQ(growing.GetFirstAvailableObject().Owner().Name(), "Stone (1)");
}

}  // namespace
}  // namespace Zorv::Helper

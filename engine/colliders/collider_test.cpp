/*
 * Checks rays, balls and contact events against objects built in a scene. Contacts are looked for
 * in fixed steps, so these tests place their objects, let time play and then compare what the
 * handlers have noted. The largest test compares the narrowed search with a plain Overlap test of
 * each collider in the field.
 */
#include "engine/colliders/collider.h"

#include "engine/colliders/box_collider.h"
#include "engine/scene/object.h"
#include "testing/engine_fixture.h"

namespace engine {
namespace {

using testing::ElementsAre;
using ColliderTest = EngineFixture;

TEST_F(ColliderTest, RaysHitWhatIsOnWhereItStandsNow) {
  // Its scale moves the centre to z 9 + 0.5 * 4 = 11 and makes the box 4 deep, so its front is at
  // 9.
  Object& far =
      Build(R"({ name: "Far", position: [0, 0, 9], scale: [1, 1, 4], BoxCollider: { center: [0, 0, 0.5] } })");
  // The largest scale counts without its sign: radius 0.5 * 4 = 2, so the ray enters at z 3.
  Object& near = Build(R"({ name: "Near", position: [0, 0, 5], scale: [1, -4, 1], SphereCollider: {} })");
  Build(R"({ name: "Off", position: [0, 0, 2], active: false, SphereCollider: {} })");

  EXPECT_EQ(Collider::RaycastAll({}).size(), 2u);
  EXPECT_EQ(Collider::Raycast({}).value().point, (Vec3{0, 0, 3}));

  // Three aside with a radius of 2, it no longer meets the ray.
  near.SetPosition({3, 0, 5});
  EXPECT_EQ(&Collider::Raycast({}).value().collider->Owner(), &far);
  EXPECT_FLOAT_EQ(Collider::Raycast({}).value().distance, 9);

  far.Destroy();
  Step();
  EXPECT_FALSE(Collider::Raycast({}));
}

TEST_F(ColliderTest, EachEntryIsToldOnce) {
  // The box lies within the ball of the same object, and the handler checks that neither is
  // reported to the other.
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

  // The ball's radius of 2 and half the miner's width make them touch up to x 2.5. Braces evaluate
  // from left to right, so the miner comes, stays, leaves and comes back in this order.
  EXPECT_THAT((std::vector{entriesAt(5), entriesAt(2), entriesAt(1), entriesAt(5), entriesAt(2)}),
              ElementsAre(0, 1, 1, 1, 2));
  // Switching off forgets the contacts, so the miner, still in place, is told of a third time.
  aura.SetActive(false);
  aura.SetActive(true);
  EXPECT_EQ(entriesAt(2), 3);
}

// A digger through a field of rocks must hear of each that its grinder meets and leaves, as if it had asked them all.
TEST_F(ColliderTest, ContactsBeginAndEndWithTheTouch) {
  // Its top is at y -4.5 and the grinder's bottom at -0.5, so they never touch, but its reach of
  // 90 makes the search along x start far to the left.
  Object& field = Build(R"({ name: "Field", BoxCollider: { center: [0, -5, 0], size: [90, 1, 90] } })");
  for (int i = 0; i < 400; ++i) {
    Object& rock = Object::Create("Rock", &field);
    // The rock is placed and turned before its collider is built, since a collider that doesn't
    // move is measured when it is switched on.
    rock.SetLocalPosition({float(i % 20), 0, float(i / 20)});
    rock.SetLocalEuler({0, float(i * 17 % 90), 0});
    Build(i % 2 ? R"({ name: "Face", BoxCollider: { size: [0.9, 1, 0.9] } })"
                : R"({ name: "Face", BoxCollider: { size: [0.9, 1, 0.9], moves: false } })",
          &rock);
  }
  Object& grinder = Build(R"({ name: "Grinder", BoxCollider: { size: [1.4, 1, 0.7] } })");
  std::vector<Object*> touched;
  grinder.Require<Collider>().Entered() += [&](Collider& other) { touched.push_back(&other.Owner()); };
  grinder.Require<Collider>().Left() += [&](Collider& other) { std::erase(touched, &other.Owner()); };

  for (int step = 0; step < 60; ++step) {
    // The path ends at x 16.75 and z 14.21, within the 20 by 20 rocks, so there is something to
    // touch at each step.
    grinder.SetPosition({2 + step * 0.25f, 0, 3 + step * 0.19f});
    grinder.SetEuler({0, step * 11.0f, 0});
    Play(0.04);
    std::vector<Object*> expected;
    for (const Collider* rock : field.AllBelow<Collider>()) {
      if (Overlap(rock->WorldShape(), grinder.Require<Collider>().WorldShape())) expected.push_back(&rock->Owner());
    }
    ASSERT_FALSE(expected.empty());
    ASSERT_THAT(touched, testing::UnorderedElementsAreArray(expected)) << step;
  }

  touched.front()->SetActive(false);
  const auto left = touched.size();
  Play(0.1);
  EXPECT_EQ(touched.size(), left) << "What is switched off leaves without a word.";
}

TEST_F(ColliderTest, ABallFindsWhatItTouches) {
  Object& near = Build(R"({ name: "Near", position: [2, 0, 0], BoxCollider: {} })");
  Build(R"({ name: "Far", position: [2, 0, 2], BoxCollider: {} })");
  Build(R"({ name: "Off", active: false, SphereCollider: {} })");

  // The near box begins at x 1.5, within 1.6. The far one's closest edge is at 1.5 on both x and
  // z, about 2.12 away.
  EXPECT_THAT(Collider::InBall({}, 1.6f), ElementsAre(near.Get<Collider>()));
}

TEST_F(ColliderTest, AHandlerMaySwitchOffWhatHasNotBeenToldYet) {
  Object& aura = Build(R"({ name: "Aura", SphereCollider: {} })");
  Object& pair =
      Build(R"({ name: "Pair", children: [{ name: "A", SphereCollider: {} }, { name: "B", SphereCollider: {} }] })");
  int entries = 0;
  // Both children touch the aura in the same step, and the first call switches off the one still
  // waiting.
  aura.Require<Collider>().Entered() += [&] {
    ++entries;
    pair.SetActive(false);
  };
  Play(0.1);

  EXPECT_EQ(entries, 1);
}

}  // namespace
}  // namespace engine

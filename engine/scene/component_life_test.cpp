// What components may do in the middle of their own steps.
#include <random>

#include "engine/scene/component_life.h"
#include "engine/scene/scenes.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "testing/engine_fixture.h"

namespace engine {
namespace {

enum class Moment { Created, Enabled, Started, Frame, Routine, Focus, Disabled, Destroyed };

struct Actor;
// All actors raise on this one event, so a handler that a test adds hears the whole cast.
constinit Static<Event<Actor*, Moment>> script;

// Does what the test's script says, and checks that its steps come in an order that makes sense.
struct Actor : Component {
  // An actor that was never created may not be told of its end, and one that was created must be.
  ~Actor() override { EXPECT_EQ(created, destroyed); }

  void WhenCreated() override {
    // The exchange sets the flag and returns its old value, so a repeated call fails as surely as
    // one out of turn.
    EXPECT_FALSE(std::exchange(created, true));
    script->Raise(this, Moment::Created);
  }
  void WhenEnabled() override {
    EXPECT_TRUE(created && !destroyed && !std::exchange(on, true));
    script->Raise(this, Moment::Enabled);
  }
  void WhenStarted() override {
    EXPECT_TRUE(on && !std::exchange(started, true));
    script->Raise(this, Moment::Started);
  }
  void EachFrame() override {
    EXPECT_TRUE(on && started);
    // The exchange returns the frame last seen, so a second call within one frame compares equal
    // and fails.
    EXPECT_NE(std::exchange(lastFrame, Time::FrameCount()), Time::FrameCount());
    script->Raise(this, Moment::Frame);
  }
  void WhenFocusChanged(bool) override { script->Raise(this, Moment::Focus); }
  void WhenDisabled() override {
    EXPECT_TRUE(std::exchange(on, false));
    script->Raise(this, Moment::Disabled);
  }
  void WhenDestroyed() override {
    EXPECT_TRUE(created && !on && !std::exchange(destroyed, true));
    script->Raise(this, Moment::Destroyed);
  }

  // Goes on by awaiting itself, until its actor is destroyed or the routine is stopped.
  Routine Act(RoutineHandle after) {
    script->Raise(this, Moment::Routine);
    co_await after;
    co_await NextFrame{};
    // An actor that is merely disabled passes, since only the activity of its object is asked for.
    EXPECT_TRUE(Owner().IsActiveInHierarchy() && !destroyed);
    if (!destroyed) co_await Act({});
  }

  static void Describe(TypeOf<Actor>& type) { type.Base<Component>(); }

  bool created = false;
  bool on = false;
  bool started = false;
  bool destroyed = false;
  int lastFrame = -1;
};
const Registered<Actor> registered;

class ComponentLifeTest : public EngineFixture {
 protected:
  ComponentLifeTest() {
    WriteAsset("scenes/empty.scene", "[]");
    WriteAsset("scenes/stage.scene", R"([{ name: "a", Actor: {}, children: [{ name: "b", Actor: {} }] }])");
  }
  ~ComponentLifeTest() override {
    // Handlers may refer to locals of the test, which are gone by now, so they are cleared before
    // the remaining actors raise their last moments.
    script->Clear();
    for (Object* root : Scenes::Persistent().Roots()) root->Destroy();
    Scenes::Load("empty");
    Step();
  }

  static void At(Moment wanted, std::function<void(Actor&)> deed) {
    *script += [=](Actor* actor, Moment moment) {
      if (moment == wanted) deed(*actor);
    };
  }
};

TEST_F(ComponentLifeTest, WhatDestroysItselfDuringALoadNeverStarts) {
  At(Moment::Created, [](Actor& actor) { actor.Owner().Destroy(); });
  At(Moment::Started, [](Actor&) { ADD_FAILURE(); });
  Scenes::Load("stage");
  Step(2);
  EXPECT_TRUE(Scenes::Active().Roots().empty());
}

TEST_F(ComponentLifeTest, AChildCanBeRescuedUntilTheLastStepsBegin) {
  Object& parent =
      Build(R"({ name: "parent", Actor: {}, children: [{ name: "early" }, { name: "late", Actor: {} }] })");
  const Ref<Object> early = parent.FindChild("early");
  const Ref<Object> late = parent.FindChild("late");
  // Once the last steps have begun, moving out no longer helps: late is destroyed all the same,
  // while early, moved before Step(), lives on.
  At(Moment::Disabled, [&](Actor&) { late->SetParent(nullptr); });
  parent.Destroy();
  early->SetParent(nullptr);
  Step();
  EXPECT_TRUE(early);
  EXPECT_FALSE(late);
}

TEST_F(ComponentLifeTest, AnUnloadEndsThoughEachObjectMakesItsSuccessor) {
  Scenes::Load("stage");
  Step();
  // The successors are actors too and would make successors in turn, so an unload that waited for
  // the last of them would not end.
  At(Moment::Destroyed, [](Actor&) { Object::Create("phoenix").Add<Actor>(); });
  Scenes::Load("empty");
  Step();
  EXPECT_EQ(Scenes::Active().Name(), "empty");
  EXPECT_TRUE(Scenes::All<Actor>().empty());
}

TEST_F(ComponentLifeTest, UnscaledTimeIsRightInTheFocusCallAndTheNextStepCarriesTheAbsence) {
  float heardAt = 0;
  At(Moment::Focus, [&](Actor&) { heardAt = Time::UnscaledNow(); });
  Object::Create("a").Add<Actor>();
  Leave(600);
  EXPECT_EQ(heardAt, 600);
  Step(1, 1);
  // 600 seconds away and 1 of the step itself.
  EXPECT_EQ(Time::UnscaledDelta(), 601);
}

TEST_F(ComponentLifeTest, ADeclinedStepStaysAwayUntilItIsWantedAgain) {
  int frames = 0;
  At(Moment::Frame, [&](Actor&) { ++frames; });
  auto& actor = Object::Create("a").Add<Actor>();
  Step();
  ComponentLife::Decline(actor, FrameStep::EachFrame);
  Step();
  // Enabling must not bring the declined step back, so the count stays at 1 until Want().
  actor.SetEnabled(false);
  actor.SetEnabled(true);
  Step();
  EXPECT_EQ(frames, 1);
  ComponentLife::Want(actor, FrameStep::EachFrame);
  Step();
  EXPECT_EQ(frames, 2);
}

// The actors' own checks and the sanitizers are the judges.
TEST_F(ComponentLifeTest, StepsKeepTheirOrderWhateverIsDoneInThem) {
  // The fixed seed rolls the same numbers in each run, so a failure can be repeated.
  std::mt19937 dice(1);
  std::vector<Ref<Actor>> cast;
  RoutineHandle routine;
  int deedsLeft = 0;
  const auto doSomething = [&](Actor& self) {
    // Actors that are gone leave empty references behind, which must not be picked below.
    std::erase(cast, Ref<Actor>());
    Actor& other = dice() % 2 ? self : *cast.at(dice() % cast.size());
    Object& object = other.Owner();
    // Two deeds hold back. Copying stops at nine actors below an object, or copies of copies would
    // swell the tree. Moving below self's object becomes moving to the root where self lies below
    // the object, because SetParent would throw.
    const std::function<void()> deeds[] = {
        [&] { object.SetActive(!object.IsActiveSelf()); },
        [&] { object.Root().SetActive(true); },
        [&] { other.SetEnabled(!other.IsEnabled()); },
        [&] { object.Destroy(); },
        [&] { other.DestroyComponent(); },
        [&] { object.Add<Actor>(); },
        [&] { Object::Create("new", &object).Add<Actor>(); },
        [&] { object.AllBelow<Actor>(Include::Inactive).size() < 9 ? void(object.Copy(&self.Owner())) : void(); },
        [&] { object.SetParent(self.Owner().IsBelow(object) ? nullptr : &self.Owner()); },
        [&] { object.Persist(); },
        [&] { routine = object.IsActiveInHierarchy() ? other.StartRoutine(other.Act(routine)) : routine; },
        [&] { routine.Stop(); },
        [&] { ComponentLife::Decline(other, FrameStep::EachFrame); },
        [&] { ComponentLife::Want(other, FrameStep::EachFrame); },
        [&] { Scenes::Load("stage", dice() % 4 ? LoadMode::Additive : LoadMode::Single); },
        [&] { throw Error("mishap"); },
    };
    deeds[dice() % std::size(deeds)]();
  };
  *script += [&](Actor* actor, Moment moment) {
    if (moment == Moment::Created) cast.emplace_back(actor);
    // A deed can raise further moments inside its own call, and those roll here again. Counting
    // down before the deed makes them share one budget, which bounds the nesting.
    while (deedsLeft > 0 && dice() % 3 == 0) {
      --deedsLeft;
      doSomething(*actor);
    }
  };

  for (int round = 0; round < 400; ++round) {
    // Rounds 0, 10, 20 and so on begin with a fresh stage, since the deeds may have destroyed the
    // whole cast or filled the persistent scene.
    if (round % 10 == 0) {
      for (Object* root : Scenes::Persistent().Roots()) root->Destroy();
      Scenes::Load("stage");
    }
    deedsLeft = 30;
    if (round % 7 == 0) Leave(1);
    Step();
  }
  // Only the error thrown on purpose may turn up; one raised by the engine itself fails the test.
  EXPECT_THAT(TakeErrors(), testing::Each("mishap"));
}

}  // namespace
}  // namespace engine

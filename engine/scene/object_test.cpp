/*
 * Checks objects, templates and scenes through a component that writes its steps into one shared
 * diary. A test builds objects from written text, lets frames pass with Step() and compares the
 * diary with the expected sequence. Taking the diary empties it, so an expectation covers only
 * what happened since the last time. Tests of scenes share a fixture that writes three scene files
 * and starts the loop beforehand.
 */
#include "engine/scene/object.h"

#include "engine/assets/resources.h"
#include "engine/loop/loop.h"
#include "engine/scene/scene_event.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/scenes.h"
#include "engine/types/describe.h"
#include "testing/engine_fixture.h"
#include "testing/is_near.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

constinit Static<std::string> diary;
std::string TakeDiary() { return std::exchange(*diary, ""); }

struct Diarist : Component {
  void Note(const std::string& step) { *diary += Owner().Name() + "." + step + " "; }
  void WhenCreated() override { Note("created"); }
  void WhenEnabled() override { Note("enabled"); }
  void WhenStarted() override { Note("started"); }
  void EachFrame() override {
    // Thrown before the note, so a failing frame leaves no entry in the diary.
    if (fails) throw Error("broken");
    Note("frame");
  }
  void WhenDisabled() override { Note("disabled"); }
  void WhenDestroyed() override { Note("destroyed"); }
  void WhenFocusChanged(bool has) override { Note(has ? "focus" : "blur"); }
  void WhenPauseChanged(bool is) override { Note(is ? "pause" : "resume"); }
  void WhenQuitting() override { Note("quit"); }

  // Note is described twice, for a text and for a number. An event that passes on its own 1 writes
  // "#1", while a call with a written text writes that text.
  static void Describe(TypeOf<Diarist>& type) {
    type.Base<Component>()
        .Field("fails", &Diarist::fails)
        .Field("friends", &Diarist::friends)
        .Field("onNews", &Diarist::onNews)
        .Operation("Note", &Diarist::Note)
        .Operation("Note", [](Diarist& diarist, int number) { diarist.Note("#" + std::to_string(number)); });
  }

  bool fails = false;
  std::vector<Ref<Diarist>> friends;
  SceneEvent<int> onNews;
};
const Registered<Diarist> registered;

// The order of -1 puts its starts and frames before those of a plain Diarist.
struct EarlyDiarist : Diarist {
  static void Describe(TypeOf<EarlyDiarist>& type) { type.Base<Diarist>().Mark(StepOrder{-1}); }
};
const Registered<EarlyDiarist> registeredEarly;

using ObjectTest = EngineFixture;
// The child has the earlier step order, so the order of the tree and the order of steps can be
// told apart.
constexpr std::string_view kPair = R"({ name: "a", Diarist: {}, children: [{ name: "b", EarlyDiarist: {} }] })";

TEST_F(ObjectTest, AWholeTreeIsCreatedThenEnabledAndStartsInTheNextFrameByStepOrder) {
  Object& a = Build(kPair);
  // Creating and enabling happen inside Build and follow the tree; starts and frames wait for
  // Step() and follow the step order.
  EXPECT_EQ(TakeDiary(), "a.created b.created a.enabled b.enabled ");
  Step();
  EXPECT_EQ(TakeDiary(), "b.started a.started b.frame a.frame ");

  a.SetActive(false);
  Step();
  a.SetActive(true);
  a.Require<Diarist>().SetEnabled(false);
  Step();
  // Nothing starts a second time after being switched back on, and a, disabled before the last
  // step, gets no further frame.
  EXPECT_EQ(TakeDiary(), "a.disabled b.disabled a.enabled b.enabled a.disabled b.frame ");
}

TEST_F(ObjectTest, WhatWasNeverActiveTakesNoStepAndADisabledComponentIsOnlyCreated) {
  Build(R"({ name: "off", active: false, Diarist: {} })").Destroy();
  Build(R"({ name: "idle", Diarist: { enabled: false } })").Destroy();
  Step();
  // The object that was never active isn't even told of its destruction. The idle one was never
  // enabled, so no "disabled" comes before its end.
  EXPECT_EQ(TakeDiary(), "idle.created idle.destroyed ");
}

TEST_F(ObjectTest, WhatIsDestroyedWorksUntilTheEndOfTheFrame) {
  const Ref<Object> a = Build(kPair);
  const Ref<Diarist> b = a->GetBelow<EarlyDiarist>();
  Step();
  TakeDiary();

  // Destroyed twice, with one component destroyed on its own as well, yet each last step must come
  // once.
  a->Destroy();
  a->Destroy();
  b->DestroyComponent();
  b->Note("alive");
  Step(2);
  // The frame still runs in full, and both are disabled before either is destroyed.
  EXPECT_EQ(TakeDiary(), "b.alive b.frame a.frame b.disabled a.disabled b.destroyed a.destroyed ");
  EXPECT_FALSE(a);
  // Using an emptied reference throws instead of reaching into freed memory.
  EXPECT_THROW(b->Note("gone"), Error);
}

TEST_F(ObjectTest, AFailingStepIsLoggedWithItsOwnerAndTheNextOneRuns) {
  Build(R"({ name: "a", Diarist: { fails: true }, children: [{ name: "b", Diarist: {} }] })");
  Step();
  // The parent's component fails, and the child's must still get its frame.
  EXPECT_THAT(TakeDiary(), HasSubstr("b.frame"));
  EXPECT_EQ(log.at(0).owner, "Diarist on a");
  EXPECT_THAT(TakeErrors(), ElementsAre("broken"));
}

TEST_F(ObjectTest, FocusAndQuitComeInTheirOrderAndNoFrameRunsAfterwards) {
  Build(R"({ name: "a", Diarist: {} })");
  TakeDiary();
  Leave(5);
  Loop::Quit();
  Step();
  // Leaving gives the first four entries and quitting the last three. Quit() comes before the
  // first Step(), so neither a start nor a frame appears.
  EXPECT_EQ(TakeDiary(), "a.blur a.pause a.resume a.focus a.blur a.pause a.quit ");
}

TEST_F(ObjectTest, ACopyPointsIntoItselfAndLeavesListenersBehind) {
  // The friends are one object inside the copied tree and one outside it. The first call has no
  // value and passes on the raised number; the second has no target and goes to the object itself.
  Object& room = Build(R"({ name: "room", children: [
    { name: "outsider", Diarist: {} },
    { name: "a", Diarist: { friends: ["b", "outsider"], onNews: [{ target: "b", call: "Diarist.Note" },
                                                                { call: "Diarist.Note", value: "told" }] },
      children: [{ name: "b", Diarist: {} }] }] })");
  Object& original = *room.FindChild("a");
  original.Require<Diarist>().onNews += [] { *diary += "listener "; };

  Object& copy = original.Copy(&room);
  // Renamed so that the diary can tell the copied child from the original; both parents are still
  // called a.
  copy.FindChild("b")->SetName("twin");
  TakeDiary();
  copy.Require<Diarist>().onNews.Raise(1);
  original.Require<Diarist>().onNews.Raise(2);
  EXPECT_EQ(TakeDiary(), "twin.#1 a.told b.#2 a.told listener ");
  EXPECT_EQ(copy.Require<Diarist>().friends.at(0)->Owner().Name(), "twin");
  // The reference that led out of the copied tree still points to the same outsider.
  EXPECT_EQ(copy.Require<Diarist>().friends.at(1), room.GetBelow<Diarist>());
}

TEST_F(ObjectTest, PlacesFollowTheParentsUnlessTheWorldPlacementIsKept) {
  Object& parent = Build(R"({ name: "parent", position: [10, 0, 0], rotation: [0, 90, 0], scale: 2 })");
  Object& kept = Build(R"({ name: "kept", position: [0, 0, 1] })");
  Object& carried = kept.Copy();
  // Keeps the world position (0, 0, 1) by taking a new local one: less the parent's 10 it is (-10,
  // 0, 1), turned back (-1, 0, -10), halved (-0.5, 0, -5).
  kept.SetParent(&parent);
  // Keeps its local numbers instead, so the parent's scale, turn and position now act on them.
  carried.SetParent(&parent, Keep::LocalPlacement);

  EXPECT_TRUE(IsNear(kept.Position(), {0, 0, 1}));
  EXPECT_TRUE(IsNear(kept.Forward(), {0, 0, 1}));
  EXPECT_TRUE(IsNear(kept.Scale(), {1, 1, 1}));
  EXPECT_TRUE(IsNear(carried.Position(), {12, 0, 0}));
  EXPECT_THROW(parent.SetParent(&kept), Error);
}

TEST_F(ObjectTest, TemplatesMergeAndEachUseRefersToItsOwnObjects) {
  WriteAsset("Pair.template",
             R"({ name: "pair", Diarist: { friends: ["child"] }, children: [{ name: "child", Diarist: {} }] })");
  EXPECT_EQ(Resources::Load<Template>("Pair")->Root().Name(), "pair");
  // Loading a template runs no steps; only what is placed in a scene is created.
  EXPECT_EQ(TakeDiary(), "");

  // The second use changes the name and one field, and reaches a child through its overrides. Its
  // friends list still comes from the template and must lead to its own child, not to that of the
  // first use.
  Object& room = Build(R"({ name: "room", children: [
    { template: "Pair" },
    { template: "Pair", name: "second", Diarist: { fails: true }, overrides: { child: { tag: "changed" } } }] })");
  const auto& second = room.FindChild("second")->Require<Diarist>();
  EXPECT_TRUE(second.fails);
  EXPECT_EQ(second.friends.at(0)->Owner().Path(), "room/second/child");
  EXPECT_EQ(second.friends.at(0)->Owner().Tag(), "changed");
}

TEST_F(ObjectTest, ACallWrittenOverATemplatesKeepsNothingOfIt) {
  WriteAsset("Teller.template", R"({ name: "a", Diarist: { onNews: { call: "Diarist.Note", value: "old" } } })");
  Object& teller = Build(R"({ template: "Teller", Diarist: { onNews: { call: "Diarist.Note" } } })");
  TakeDiary();
  teller.Require<Diarist>().onNews.Raise(1);
  // Had the old value survived the merge, the diary would read "old" instead of the raised number.
  EXPECT_EQ(TakeDiary(), "a.#1 ");
}

TEST_F(ObjectTest, TemplatesInTemplatesAreChangedForOneUseAlone) {
  WriteAsset("Leaf.template", R"({ name: "leaf", rotation: [-30, 0, 0], Diarist: {} })");
  WriteAsset("Twig.template", R"({ name: "twig", children: [{ template: "Leaf", tag: "green" }] })");
  // The override reaches a leaf that comes from a template inside the template, and null removes
  // its component. That leaves one Diarist in the whole tree.
  Object& tree = Build(R"({ name: "tree", children: [
    { template: "Twig", name: "dry", overrides: { leaf: { tag: "brown", Diarist: null } } }, { template: "Twig" }] })");
  EXPECT_EQ(tree.FindChild("dry/leaf")->Tag(), "brown");
  EXPECT_EQ(tree.FindChild("twig/leaf")->Tag(), "green");
  EXPECT_EQ(tree.AllBelow<Diarist>().size(), 1u);
  EXPECT_EQ(tree.FindChild("twig/leaf")->LocalEuler().x, -30);
}

TEST_F(ObjectTest, AStarStandsForEveryTemplateOfAFolder) {
  WriteAsset("leaves/Oak.template", R"({ name: "oak", Diarist: { friends: ["trunk"] } })");
  WriteAsset("leaves/Elm.template", R"({ name: "elm" })");
  WriteAsset("leaves/Note.txt", "no template");
  const Object& tree =
      Build(R"({ name: "tree", children: [{ name: "trunk", Diarist: {} }, { template: "leaves/*" }] })");
  std::vector<std::string> names;
  for (const Object* child : tree.Children()) names.push_back(child->Name());
  // The templates come in the order of their names, not in the order of writing, and the text file
  // is passed over.
  EXPECT_THAT(names, ElementsAre("trunk", "elm", "oak"));
}

TEST_F(ObjectTest, AReferenceOutOfATemplateIsFoundWhereTheTemplateIsPlacedOrCopiedTo) {
  WriteAsset("Guest.template", R"({ name: "guest", Diarist: {
    friends: [">host", "."], onNews: { target: ">host", call: "Diarist.Note", value: "greeted" } } })");
  const Object& mould = Resources::Load<Template>("Guest")->Root();
  Object& inn = Build(R"({ name: "inn", children: [{ name: "host", Diarist: {} }, { template: "Guest" }] })");

  // One guest was placed by the written tree and the other copied by code; both must find the same
  // host, and "." must mean the guest itself.
  for (Object* guest : {inn.FindChild("guest"), &mould.Copy(&inn)}) {
    auto& diarist = guest->Require<Diarist>();
    EXPECT_EQ(diarist.friends.at(0)->Owner().Path(), "inn/host");
    EXPECT_EQ(diarist.friends.at(1).Get(), &diarist);
    TakeDiary();
    diarist.onNews.Raise(1);
    EXPECT_EQ(TakeDiary(), "host.greeted ");
  }

  inn.FindChild("host")->SetName("ghost");
  mould.Copy(&inn);
  // Two references lead to the missing host, but reading the component ends at the first, so there
  // is one error. The copy itself goes through.
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("there is no object host")));
}

struct Torch : Component {
  static void Describe(TypeOf<Torch>& type) { type.Base<Component>().Field("next", &Torch::next); }
  Ref<Component> next;
};
const Registered<Torch> registeredTorch;
struct Shed {
  enum class Torch { Oil };
};

TEST_F(ObjectTest, AComponentMayShareItsNameWithWhatIsNoComponent) {
  // Makes sure that the two names really clash, or the rest would prove nothing.
  ASSERT_EQ(TypeFor<Shed::Torch>().name, "Torch");
  Object& object = Build(R"({ name: "a", Diarist: { onNews: { call: "Torch.SetEnabled", value: false } },
    Torch: { next: ".:Torch" } })");
  EXPECT_EQ(object.Require<Torch>().next.Get(), &object.Require<Torch>());
}

TEST_F(ObjectTest, ATemplateCanBeNeitherDestroyedNorTakenIntoAScene) {
  WriteAsset("Mould.template", R"({ name: "mould" })");
  const Ref<Object> mould = Resources::Load<Template>("Mould")->Root();
  // Persist() refuses at once, whereas Destroy() is only carried out in the step and so ends in a
  // logged error. The template can still be copied afterwards.
  EXPECT_THROW(mould->Persist(), Error);
  mould->Destroy();
  Step();
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("template")));
  EXPECT_EQ(mould->Copy().Name(), "mould");
}

class ScenesTest : public EngineFixture {
 protected:
  // The empty entry keeps index 1 occupied, so "two" has index 2, and "three" is left off the
  // list. The diarists are disabled, so that only their creation and destruction show up between
  // the scene events. What the start itself wrote is thrown away.
  ScenesTest() {
    WriteAsset("scenes/SceneList.asset", R"({ $type: "SceneList", scenes: ["one", "", "two"] })");
    for (const std::string name : {"one", "two", "three"}) {
      WriteAsset("scenes/" + name + ".scene", "[{ name: \"" + name + "\", Diarist: { enabled: false } }]");
    }
    Scenes::SceneLoaded() += [](const Scene& scene, LoadMode) { *diary += "+" + scene.Name() + " "; };
    Scenes::SceneUnloaded() += [](const Scene& scene) { *diary += "-" + scene.Name() + " "; };
    Loop::Start();
    TakeDiary();
  }
};

TEST_F(ScenesTest, AnAdditiveLoadSurvivesTheSingleLoadAskedForJustBefore) {
  const Ref<Object> lasting = Object::Create("lasting");
  lasting->Persist();
  const Scene coming = Scenes::Load(2);
  Scenes::LoadAsync("three", LoadMode::Additive);
  // A load is only asked for here; the scene comes in with the next step.
  EXPECT_FALSE(coming.IsLoaded());

  Step();
  // The single load removes scene one and brings in two, and the additive load then joins it
  // instead of being swept away.
  EXPECT_EQ(TakeDiary(), "one.destroyed -one two.created +two three.created +three ");
  EXPECT_EQ(Scenes::Active(), coming);
  EXPECT_EQ(coming.BuildIndex(), 2);
  EXPECT_EQ(Scenes::ByName("three").BuildIndex(), -1);
  EXPECT_TRUE(lasting);
}

TEST_F(ScenesTest, AreSearchedInTheOrderOfTheirTreesWhicheverWayThoseGrew) {
  const auto names = [](Include include = Include::ActiveOnly) {
    std::string found;
    for (const Diarist* diarist : Scenes::All<Diarist>(include)) found += diarist->Owner().Name() + " ";
    return found;
  };
  // The component on "off" is made before the one on "late", and the moves below put late first in
  // the tree, so a search in order of creation would give itself away.
  Object& shelf = Build(R"({ name: "shelf", children: [{ name: "off", active: false, EarlyDiarist: {} }] })");
  Object& late = Build(R"({ name: "late", EarlyDiarist: {} })");
  EXPECT_EQ(names(), "one late ");
  EXPECT_EQ(names(Include::Inactive), "one off late ");

  late.SetParent(&shelf);
  late.SetAsFirstSibling();
  Build(R"({ name: "last", Diarist: {} })");
  EXPECT_EQ(names(Include::Inactive), "one late off last ");
  // The inactive one is passed over, and late is also found through its base class.
  EXPECT_EQ(Scenes::Get<EarlyDiarist>(), late.Get<Diarist>());

  late.Require<Diarist>().DestroyComponent();
  shelf.FindChild("off")->Destroy();
  Step();
  EXPECT_EQ(names(Include::Inactive), "one last ");
  // With both members of the kind gone, the search must come up empty.
  EXPECT_EQ(Scenes::Get<EarlyDiarist>(), nullptr);
}

TEST_F(ScenesTest, AHeldLoadStopsShortAndBlocksNoOther) {
  const auto held = Scenes::LoadAsync("two", LoadMode::Additive);
  held->mayActivate = false;
  Scenes::Load("three", LoadMode::Additive);
  Step(3);
  EXPECT_EQ(TakeDiary(), "three.created +three ");
  // Three steps have passed and the held load still waits at this mark, though the one asked for
  // later is done.
  EXPECT_EQ(held->progress, 0.9f);

  held->mayActivate = true;
  Scenes::Unload(Scenes::ByIndex(0));
  Step();
  // The released load finishes before the unload that was asked for after it.
  EXPECT_EQ(TakeDiary(), "two.created +two one.destroyed -one ");
  EXPECT_TRUE(held->isDone);
}

TEST_F(ScenesTest, AFileThatGoesBetweenRequestAndLoadIsAnError) {
  Scenes::Load("two");
  // The request was accepted while the file existed, so the failure can only come up in the step.
  std::filesystem::remove(Resources::Locate("scenes/two.scene"));
  Step();
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("There is no scene two")));
  EXPECT_EQ(Scenes::Active().Name(), "one");
}

TEST_F(ScenesTest, AFlawNamesFileObjectAndFieldAndLeavesTheOldSceneStanding) {
  // Each flaw is written into an object called a, and the message must lead from the file down to
  // the faulty spot.
  const std::pair<std::string, std::string> cases[] = {
      {R"(Diarest: {})", "a: Diarest: there is no such component"},
      {R"(Diarist: { failz: true })", "a: Diarist: Diarist has no field failz"},
      {R"(Diarist: { friends: ["nobody"] })", "a: Diarist: friends: [0]: there is no object nobody"},
      {R"(Diarist: { onNews: { call: "Diarist.Nope" } })", "a: Diarist: onNews: Diarist has no operation Nope"},
      {R"(Diarist: { onNews: { call: "Object.SetActive" } })", "a: Diarist: onNews: Object.SetActive needs a value"},
      {R"(template: "Missing")", "Missing.template"},
      {R"(template: "Snake")", "Snake.template: Snake.template contains itself"},
      {R"(template: "Nest", Diarest: null)", "there is no Diarest to remove"},
      {R"(template: "Nest", overrides: { egg: { template: "Nest" } })", "egg can't be given another template"},
  };
  // Needed by the cases on templates: one that holds itself, and one with a child that an override
  // tries to replace.
  WriteAsset("Snake.template", R"({ name: "head", children: [{ template: "Snake" }] })");
  WriteAsset("Nest.template", R"({ name: "nest", children: [{ name: "egg" }] })");
  int number = 0;
  for (const auto& [flaw, message] : cases) {
    // A file of its own for each case: flawed1, flawed2 and so on.
    const std::string name = "flawed" + std::to_string(++number);
    WriteAsset("scenes/" + name + ".scene", "[{ name: \"a\", " + flaw + " }]");
    Scenes::Load(name);
    Step();
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("scenes/" + name + ".scene: " + message)));
    // Scene one must still stand after each failed load, so every case begins from the same state.
    EXPECT_EQ(Scenes::Active().Name(), "one");
  }
}

}  // namespace
}  // namespace engine

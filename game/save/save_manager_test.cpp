// When everything is saved, and how declared fields come by their values.
#include "engine/loop/hooks.h"
#include "engine/storage/files.h"
#include "engine/time/clock.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/save/fields/managed_save_lookup_cache_accessor.h"
#include "game/save/save_fixture_test.h"
#include "services/crash_reports/crash_reports_stand_in.h"

namespace Zorv::Save {
namespace {

using namespace testing;

// The order of the fields matters to the tests: wick blocks its automatic filling and stands
// before glass, and soot does the same before hours. That shows how differently the single and
// multi-save passes treat a blocked field. The empty keys of oil and hours make the manager derive
// them from the object's name.
struct Lamp : engine::Component {
  static void Describe(engine::TypeOf<Lamp>& type) {
    type.Base<engine::Component>()
        .Field("oil", &Lamp::oil, ManagedSaveValueAttribute("", true))
        .Field("wick", &Lamp::wick, ManagedSaveValueAttribute("Wick", false, true))
        .Field("glass", &Lamp::glass, ManagedSaveValueAttribute("Glass"))
        .Field("soot", &Lamp::soot, ManagedMultiSaveValueAttribute("Soot", MultiSaveGroup::GameplayType, false, true))
        .Field("hours", &Lamp::hours, ManagedMultiSaveValueAttribute("", MultiSaveGroup::GameplayType));
  }

  Saved<SaveValueInt> oil, wick, glass;
  Saved<MultiSaveValueOf<SaveValueInt>> soot, hours;
};
const engine::Registered<Lamp> registered;

// Lets a test run code in the CodeLoaded phase, before the manager is initialised. It must be set
// before Start.
constinit engine::Static<engine::Action<>> beforeTheManager;
const engine::StartupHook hook([] { (*beforeTheManager)(); }, engine::HookPhase::CodeLoaded);

class SaveManagerTest : public SaveFixture {
 protected:
  // Counts from the call onwards, so tests call it after Start to leave out whatever start-up
  // does.
  void CountSaves() {
    SaveManager::SavedAllAction() += [this] { ++saves; };
  }

  int saves = 0;
};

// The early Initialize must not start the manager ahead of the cache, so creating a value still
// fails and the action is raised once. By then the static fields are filled, which the check on
// coins inside the handler shows.
TEST_F(SaveManagerTest, BeforeItIsInitialisedNoValueCanBeCreated) {
  *beforeTheManager = [] {
    SaveRegistry::Initialize();  // Waits for the cache.
    SaveValue::CreateInstance<SaveValueInt>("Hasty");
  };
  int initialisations = 0;
  SaveManager::InitializedAction() += [&] {
    ++initialisations;
    EXPECT_TRUE(Purse::state->coins);
  };
  Start();
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("SaveValueKey: Hasty. You cannot create an instance")));
  EXPECT_EQ(initialisations, 1);
}

TEST_F(SaveManagerTest, RemembersAfterACloseAFocusLossASceneChangeAndAGameReset) {
  WriteAsset("scenes/Boot.scene", "[]");
  WriteAsset("scenes/Other.scene", "[]");
  const std::function<void()> endings[] = {
      [&] { CloseAndReopen(); },
      [&] { Leave(1), KillAndReopen(); },
      [&] { Lifecycle::SceneLoader::LoadScene("Other"), KillAndReopen(); },
      [&] { Lifecycle::ResetGameHandler::ResetGame(), Step(), KillAndReopen(); },
  };
  Start();
  std::size_t count = 0;
  for (const auto& end : endings) {
    // Changes the list in place without SetValue, so it is up to the ending to store it.
    Purse::state->ores->Value().push_back("tin");
    end();
    Start();
    // Each round adds one entry to those brought back by the round before, so the sizes must be 1,
    // 2, 3 and 4. An ending that lost its entry would leave the count behind.
    EXPECT_THAT(Purse::state->ores->Value(), SizeIs(++count));
  }
}

// coins is saved on change and takes along what else changed in that frame, hence "tin". In the
// next frame only ores changes, which triggers no save, so "lead" is lost with the kill.
TEST_F(SaveManagerTest, AKillKeepsTheFrameInWhichAValueLastSavedOnChange) {
  Start();
  Purse::state->coins->SetValue(12);
  Purse::state->ores->SetValue({"tin"});
  Step();
  Purse::state->ores->SetValue({"lead"});
  Step();
  Restart();
  EXPECT_EQ(Purse::state->coins->Value(), 12);
  EXPECT_THAT(Purse::state->ores->Value(), ElementsAre("tin"));

  // A reset counts as a change as well, so the 0 must survive the restart.
  Purse::state->coins->ResetValue();
  Step();
  Restart();
  EXPECT_EQ(Purse::state->coins->Value(), 0);
}

TEST_F(SaveManagerTest, RefusesABlockedSaveAndPutsOffAHastyOneButNotAfterTheClockWasSetBack) {
  Start();
  CountSaves();
  int preSaves = 0;
  SaveManager::PreSaveAction() += [&] { ++preSaves; };
  SaveManager::SaveAll();
  // The second call comes 9 milliseconds after the first and is put off, so the count stays at 1.
  engine::Clock::Pass(0.009);
  SaveManager::SaveAll();
  EXPECT_EQ(saves, 1);

  // The last save now seems to lie an hour in the future. The time since then is negative, and
  // must not be taken for a save that was only just made.
  engine::Clock::ShiftDeviceClock(engine::TimeSpan::FromHours(-1));
  SaveManager::SaveAll();
  EXPECT_EQ(saves, 2);

  SaveManager::BlockAllSaves(true);
  SaveAll();
  EXPECT_EQ(saves, 2);
  // Two for the two saves that went through: neither the call that was put off nor the blocked one
  // raised PreSaveAction.
  EXPECT_EQ(preSaves, 2);
}

TEST_F(SaveManagerTest, NeitherAFailingHandlerNorAFailingValueStopsTheSave) {
  Start();
  CountSaves();
  SaveManager::PreSaveAction() += [] { throw engine::Error("cave-in"); };
  // A class the engine has no description of, so the value that contains it cannot be written.
  struct Stray : Pick {};
  SaveValue::CreateInstance<SaveValueOf<std::vector<engine::Any>>>("Odd")->SetValue({engine::Any::Of(Stray())});
  // Created after the failing value, to show that the save goes on past it.
  SaveValue::CreateInstance<SaveValueInt>("After")->SetValue(1);
  SaveAll();
  EXPECT_EQ(saves, 1);
  EXPECT_THAT(TakeErrors(), ElementsAre(EndsWith("An invocation handler to PreSaveAction errored. Error: cave-in"),
                                        EndsWith("Despite PreSaveAction invocation error, will still save state"),
                                        HasSubstr("SaveValue Odd failed to save. Error: ")));
  // The same two failures must also reach the crash reports, not just the log.
  EXPECT_THAT(engine::Files::ReadText(services::CrashReportsStandIn::File()),
              AllOf(HasSubstr("cave-in"), HasSubstr("SaveValue Odd failed to save. Check exceptions")));
  KillAndReopen();
  EXPECT_EQ(Stored("After"), "1");
}

// Runs in steps of one second against a limit of 600. After 601 the first save is made; 590 more
// are too few, but leaving saves and starts the count anew. The next 595 are again too few, and 10
// more bring it to 605 and the third save.
TEST_F(SaveManagerTest, SavesTenMinutesAfterTheLastSave) {
  Start();
  CountSaves();
  Step(2);
  Step(601, 1);
  EXPECT_EQ(saves, 1);
  Step(590, 1);
  Leave(0);
  EXPECT_EQ(saves, 2);
  Step(595, 1);
  EXPECT_EQ(saves, 2);
  Step(10, 1);
  EXPECT_EQ(saves, 3);
}

// The object is inactive and gets its values all the same. Among the single fields the blocked
// wick stops glass too, while the blocked soot does not stop hours.
TEST_F(SaveManagerTest, FillsTheFieldsOfAScenesComponentsUpToABlockedOne) {
  Start(R"([{ name: "Hall", active: false, Lamp: {} }])");
  Lamp& lamp = Named<Lamp>("Hall");
  lamp.oil->SetValue(3);
  // Can be read back at once, without a SaveAll, because oil is saved on change.
  EXPECT_EQ(Stored("HalloilSaveKey"), "3");
  EXPECT_FALSE(lamp.wick);
  EXPECT_FALSE(lamp.glass);
  EXPECT_FALSE(lamp.soot);
  EXPECT_EQ(lamp.hours->UniqueId(), "Hallhours");
}

TEST_F(SaveManagerTest, AComponentMadeLaterGetsItsValuesWhenItAsksOrAtTheNextLoad) {
  WriteAsset("scenes/Other.scene", "[]");
  Start();
  Lamp& asking = engine::Object::Create("Asking").Add<Lamp>();
  SaveManager::InitializeManagedSaveValuesOnObject(asking);
  EXPECT_TRUE(asking.oil && asking.hours);

  Lamp& lasting = engine::Object::Create("Lasting").Add<Lamp>();
  // Persisting keeps the object through the scene change, so the load finds it among the
  // persistent components and fills it.
  lasting.Owner().Persist();
  Lifecycle::SceneLoader::LoadScene("Other");
  Step();
  const Saved<SaveValueInt> oil = lasting.oil;
  EXPECT_TRUE(oil);
  Lifecycle::SceneLoader::LoadScene("Other");
  Step();
  // The second load must leave the field with the value it already held, not give it a new one.
  EXPECT_EQ(lasting.oil, oil);
}

// Several parts of the manager build on these lists: the inherited fields let a child class create
// its whole variant, the parents are cleared by DeleteVariant, and the children are entered by
// UpdateVariantBaseSaveKeyLookup.
TEST_F(SaveManagerTest, ListsFieldsByClassWithTheInheritedOnesLast) {
  using Cache = ManagedSaveLookupCacheAccessor;
  Start();
  const engine::Type& shaft = engine::TypeFor<Shaft>();
  const engine::Type& deepShaft = engine::TypeFor<DeepShaft>();
  EXPECT_THAT(*Cache::TryGetManagedSaveFieldInfosForType<ManagedSaveValueAttribute>(deepShaft),
              ElementsAre(Field(&engine::Field::name, "pumps"), Field(&engine::Field::name, "depth")));
  EXPECT_THAT(*Cache::TryGetParentTypesWithManagedSaveFields(deepShaft), ElementsAre(&shaft));
  EXPECT_THAT(*Cache::TryGetChildrenOfVariant(shaft), ElementsAre(&deepShaft));
  EXPECT_THAT(SaveRegistry::CategoryContainingTypes().at("Money"), ElementsAre(&engine::TypeFor<Purse>()));
  EXPECT_EQ(SaveManager::SingleSaveValuesByContainingTypeLookup().at(&engine::TypeFor<Purse>()).at(1)->Description(),
            "gems");
}

}  // namespace
}  // namespace Zorv::Save

/*
 * Exercises snapshots, loads and cloud records in a game that the fixture runs. The tests fill
 * values, load a state from an object, a text or a file, and step the game so that the old scenes
 * go. Then they compare the live values, or the stored text where it matters what was really
 * written. Some restart the game as well, to see that the loaded data lasts.
 */
#include "game/save/states/save_state_manager.h"

#include "engine/platform/system_overlay.h"
#include "engine/storage/files.h"
#include "engine/storage/sealing.h"
#include "game/save/save_fixture_test.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::Save {
namespace {

using namespace testing;
using Manager = SaveStateManager;
using enum SaveStateInfo::Source;

class SaveStateTest : public SaveFixture {
 protected:
  // The scene in which the game starts again after a reset. Its Bystander lets a test act when the
  // new scene is created, and its Shaft "a" brings variant values.
  SaveStateTest() { WriteAsset("scenes/Boot.scene", R"([{ name: "New", Bystander: {} }, { name: "a", Shaft: {} }])"); }

  static std::string StateOf(const std::string& entries) { return R"({"saveStateEntries":{)" + entries + "}}"; }
  // The content goes in as raw JSON, so strings must bring their own quotes: Entry("Gems", "2",
  // "System.Int32") gives "Gems":{"$content":2,"$type":"System.Int32"}.
  static std::string Entry(const std::string& key, const std::string& content, const std::string& type) {
    return '"' + key + R"(":{"$content":)" + content + R"(,"$type":")" + type + R"("})";
  }

  // With no delay the old scenes are gone after one Step.
  const Lifecycle::ResetGameOptions atOnce{0, {}};
};

TEST_F(SaveStateTest, HoldsTheManagedValuesThatHaveData) {
  // A list that breaks off can't be read, so Ores keeps its text and must be missing from the
  // snapshot.
  Store("Ores", "[1,");
  Start();
  TakeErrors();
  Purse::state->coins->SetValue(5);
  Purse::state->pick->SetValue(std::make_shared<Pick>(Pick{2}));
  Purse::state->token->SetValue("open sesame");
  SaveValue::CreateInstance<SaveValueInt>("Loose")->SetValue(1);
  // Gems was never set, Ores is unreadable, Token is protected, and Loose was created by hand and
  // is not a managed value.
  EXPECT_THAT(Manager::GetCurrentSaveState().saveStateEntries,
              AllOf(IsSupersetOf({Key("EstablishedVariantIdsByTypeSaveKey"), Key("Coins"), Key("Pick")}),
                    Each(Key(Not(AnyOf("Gems", "Ores", "Token", "Consent", "Gold", "Loose"))))));
  // A plain number is wrapped in "$content" beside its type, while an object carries "$type" among
  // its own members.
  EXPECT_THAT(Manager::GetCurrentSaveStateSerialized(),
              HasSubstr(Entry("Coins", "5.0", "System.Double") + R"(,"Pick":{"level":2,"$type":"Zorv.Save.Pick"})"));
}

TEST_F(SaveStateTest, TheGameRestartsWithASnapshotAndKeepsIt) {
  Start();
  Purse::state->gems->SetValue(3);
  Purse::state->ores->Value() = {"tin", "tin"};
  const SaveState snapshot = Manager::GetCurrentSaveState();
  Purse::state->gems->SetValue(4);
  Purse::state->coins->SetValue(50);
  Purse::state->ores->Value().clear();
  // Set after the snapshot was taken and still 9 after the load, so a load leaves this value
  // alone.
  Keepsakes::state->launches->SetValue(9);

  Manager::LoadSaveState(snapshot, atOnce);
  Step();
  EXPECT_EQ(engine::Scenes::Active().Name(), "Boot");
  // Coins had no data in the snapshot, so its 50 must be gone; a load replaces everything and
  // doesn't merge.
  EXPECT_FALSE(Purse::state->coins->IsPopulated());
  EXPECT_EQ(Keepsakes::state->launches->Value(), 9);
  Restart();
  EXPECT_EQ(Purse::state->gems->Value(), 3);
  EXPECT_EQ(Purse::state->coins->Value(), 0);
  EXPECT_THAT(Purse::state->ores->Value(), ElementsAre("tin", "tin"));
}

TEST_F(SaveStateTest, WhatWasOnlyChangedInPlaceIsDataToo) {
  Start();
  // Value() hands out a reference, so no setter learns of this change; the snapshot must find it
  // nonetheless.
  Purse::state->coins->Value() += 5;
  Purse::state->pick->Value() = std::make_shared<Pick>(Pick{2});
  // Merely reading a value must not turn it into data: Gems is expected to be missing below.
  EXPECT_EQ(Purse::state->gems->Value(), 0);
  const SaveState snapshot = Manager::GetCurrentSaveState();
  EXPECT_THAT(snapshot.saveStateEntries, AllOf(IsSupersetOf({Key("Coins"), Key("Pick")}), Not(Contains(Key("Gems")))));

  ++Keepsakes::state->launches->Value();
  Manager::LoadSaveState(snapshot, atOnce);
  Step();
  EXPECT_EQ(Keepsakes::state->launches->Value(), 1);
}

TEST_F(SaveStateTest, AValueThatItsOwnerHasBlockedTakesTheLoadedData) {
  Start();
  Purse::state->coins->SetValue(1);
  // One blocked value with old data to fall back on and one without; RewriteSaveData must lift
  // both blocks, or the entries would be refused.
  Purse::state->coins->SetBlockChanges(true);
  Purse::state->gems->SetBlockChanges(true);
  Manager::LoadSaveState(StateOf(Entry("Coins", "5.0", "System.Double") + "," + Entry("Gems", "2", "System.Int32")),
                         atOnce);
  Step();
  Restart();
  EXPECT_EQ(Purse::state->coins->Value(), 5);
  EXPECT_EQ(Purse::state->gems->Value(), 2);
}

TEST_F(SaveStateTest, TheOldSceneCantWriteOverItAndTheNewOneCan) {
  Start(R"([{ name: "Old", Bystander: {} }])");
  // This runs while the blocks hold. It tries a setter, two changes in place that no block can
  // stop, and a save of everything.
  Bystander::state->whenDestroyed = [] {
    Purse::state->coins->SetValue(666);
    Purse::state->ores->Value().push_back("old");
    Purse::state->pick->Value()->level = 666;
    SaveAll();
  };
  // The new scene is created after the blocks have fallen, so its change must be stored.
  Bystander::state->whenCreated = [] { Purse::state->gems->SetValue(2); };
  SaveState loaded;
  loaded.saveStateEntries = {{"Coins", engine::Any::Of(5.0)}, {"Pick", engine::Any::Of(Pick{1})}};
  Manager::LoadSaveState(loaded, atOnce, [] { Purse::state->consent->SetValue(true); });
  // The load has rewritten the data and set the blocks before it returned, so this change must be
  // refused as well.
  Purse::state->coins->SetValue(666);
  Step();
  SaveAll();
  EXPECT_EQ(Stored("Coins"), "5.0");
  // The loaded state has no Ores, so there was no copy to return to; only the reset in Unblock
  // takes "old" out again.
  EXPECT_EQ(Stored("Ores"), "[]");
  EXPECT_EQ(Stored("Pick"), R"({"level":1})");
  EXPECT_EQ(Stored("Gems"), "2");
  EXPECT_EQ(Stored("Consent"), "true");
}

TEST_F(SaveStateTest, OfTwoLoadsInOneFrameTheSecondHolds) {
  Start();
  // The second load arrives while the blocks of the first still hold, and must lift them before it
  // can write.
  for (const char* coins : {"1.0", "2.0"}) {
    Manager::LoadSaveState(StateOf(Entry("Coins", coins, "System.Double")), atOnce);
  }
  Step();
  EXPECT_EQ(Stored("Coins"), "2.0");
  // The blocks must not outlast the scene change, however many loads led to it.
  EXPECT_FALSE(SaveManager::BlockSaves());
}

TEST_F(SaveStateTest, BringsVariantsThatThisDeviceHasNeverSeen) {
  Start(R"([{ name: "a", Shaft: {} }, { name: "far", Shaft: {} }])");
  Named<Shaft>("a").depth->SetValue(8);
  // A variant of a variant: the key joins the field's key, the shaft's id and "Challenge" to
  // "LoadfarChallenge".
  Named<Shaft>("far").load->GetSaveValueVariant("Challenge").Save("6");
  Named<Shaft>("far").load->GetSaveValueVariant("Challenge").Load();
  const std::string json = Manager::GetCurrentSaveStateSerialized();
  // With the stored data wiped, the variants' values can only come from the snapshot's text.
  engine::Preferences::DeleteAll();
  engine::Preferences::Flush();

  Restart();
  EXPECT_TRUE(Manager::LoadSaveState(json, atOnce));
  Step();
  EXPECT_EQ(Named<Shaft>("a").depth->Value(), 8);
  EXPECT_EQ(Stored("LoadfarChallenge"), "6");
  EXPECT_THAT(*SaveRegistry::TryGetVariantsForType(engine::TypeFor<Shaft>()), ElementsAre("a", "far"));
}

TEST_F(SaveStateTest, TheKnownVariantsAreLoadedFirstWhereverTheyStand) {
  constexpr std::string_view kIds = SaveRegistry::EstablishedVariantIdsByTypeSaveKey;
  Start();
  SaveState loaded;
  // Inserted ahead of the known variants, which must be loaded first all the same for "far" to be
  // recognized.
  loaded.saveStateEntries["Pumpsfar"] = engine::Any::Of(1);
  loaded.saveStateEntries[kIds] = Manager::GetCurrentSaveState().saveStateEntries.at(kIds);
  Manager::LoadSaveState(loaded, atOnce);
  Step();
  EXPECT_TRUE(SaveRegistry::HasTypeRegisteredVariant(engine::TypeFor<DeepShaft>(), "far"));
}

TEST_F(SaveStateTest, EntriesThatDontFitAreReportedAndTheRestLoads) {
  Start();
  // Each entry takes another path. Gone has an unknown type, which fails the reading as a whole
  // and leads to the reading by entry. Nobody's fits no managed value and gives a warning. Gems is
  // text where an integer belongs and fails in its Load. Coins is sound and must arrive.
  EXPECT_TRUE(Manager::LoadSaveState(
      StateOf(Entry("Gone", "1", "No.Such.Type") + "," + Entry("Nobody's", "1", "System.Int32") + "," +
              Entry("Gems", R"("many")", "System.String") + "," + Entry("Coins", "5.0", "System.Double")),
      atOnce));
  // No Step is needed, because with no delay the data is rewritten within the call.
  EXPECT_EQ(Purse::state->coins->Value(), 5);
  EXPECT_THAT(Logged(engine::LogLevel::Warning), Contains(EndsWith("matching save key: Nobody's")));
  // In order: the failed reading of the whole, the complaint of Load, and that of LoadSaveValue,
  // which may quote the text because Gems isn't protected.
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Will try deserializing individual save state entries"),
                                        StartsWith("Could not load save value: Gems"),
                                        EndsWith(R"(for save key: Gems. Serialized data: "many")")));
}

TEST_F(SaveStateTest, AProtectedEntryNeverReachesTheLog) {
  Start();
  // Two ways to fail: a text that is no date, and an array where Token holds a string. Neither
  // complaint may quote the content.
  for (const std::string& entry :
       {Entry("Token", R"("sesame")", "System.DateTime"), Entry("Token", R"(["sesame"])", "System.String[]")}) {
    Manager::LoadSaveState(StateOf(entry), atOnce);
    Step();
    EXPECT_THAT(log, Each(Field(&engine::LogEntry::text, Not(HasSubstr("sesame")))));
    // The key may be named; only the value must stay out.
    EXPECT_THAT(TakeErrors(), Contains(HasSubstr("Token")));
  }
  // The text that couldn't be read is kept under a key of its own, and must be sealed there too.
  EXPECT_TRUE(engine::IsSealed(Stored("unreadable1:Token")));
}

TEST_F(SaveStateTest, WhatIsNoStateOrMayNotResetChangesNothing) {
  Start();
  Purse::state->coins->SetValue(5);
  // An empty state, no text, broken JSON and a bare number must all be refused before any data is
  // touched.
  for (const char* text : {R"({"saveStateEntries":{}})", "", "[", "7"}) {
    EXPECT_FALSE(Manager::LoadSaveState(text, atOnce)) << text;
    EXPECT_THAT(TakeErrors(), Contains(EndsWith("as regular save state or cloud save state")));
  }
  // Default options don't allow a reset, so the empty state must not wipe Coins and the completion
  // must not run.
  Manager::LoadSaveState(SaveState(), {}, [] { ADD_FAILURE(); });
  Step();
  EXPECT_EQ(Purse::state->coins->Value(), 5);
  EXPECT_EQ(engine::Scenes::Active().Name(), "Test");
}

TEST_F(SaveStateTest, TheCloudRecordLeavesOutWhatIsExcludedVariantsIncluded) {
  Start(R"([{ name: "a", Shaft: {} }])");
  Purse::state->coins->SetValue(5);
  Purse::state->consent->SetValue(true);
  Named<Shaft>("a").depth->SetValue(8);
  // The record goes through text and back, so this covers the fields named in Describe as well as
  // the stripping.
  const auto record = Manager::TryDeserializeToCloudSaveState(
      Serialization::Serializer::Serialize(CloudSave::CloudSaveState{Manager::GetCurrentSaveState(), 90, {}, 1, true}));
  EXPECT_EQ(record.value().playTime, 90);
  // Depth is stored per shaft, with the shaft's id after the field's key, so the match is on the
  // beginning of the key.
  EXPECT_THAT(record->saveState->saveStateEntries,
              AllOf(IsSupersetOf({Key("EstablishedVariantIdsByTypeSaveKey"), Key("Coins")}),
                    Each(Key(Not(AnyOf("Consent", StartsWith("Depth")))))));
}

TEST_F(SaveStateTest, StartingOverTakesTwoSecondsAndForgetsNoVariantInUse) {
  Start(R"([{ name: "a", Shaft: {} }])");
  Purse::state->coins->SetValue(5);
  Named<Shaft>("a").depth->SetValue(8);
  Step(2);
  EXPECT_TRUE(Manager::ResetSaveState());
  Play(1.9);
  EXPECT_EQ(Purse::state->coins->Value(), 5);
  // Together with the 1.9 seconds before, this passes the two seconds of delay.
  Play(0.2);
  EXPECT_EQ(Purse::state->coins->Value(), 0);
  EXPECT_EQ(Named<Shaft>("a").depth->Value(), 0);
  // The Boot scene has a Shaft "a" too, so its id must be known again although the data was
  // replaced.
  EXPECT_TRUE(SaveRegistry::HasTypeRegisteredVariant(engine::TypeFor<Shaft>(), "a"));
}

TEST_F(SaveStateTest, SnapshotFilesAreListedLoadedOverwrittenOnConsentAndDeleted) {
  Start();
  // Both rounds use the same file name; deleting the file at the end of the first lets the second
  // start without one.
  for (const bool asCloudSave : {false, true}) {
    const SaveStateInfo info{"Rich", DuringGameplaySave, asCloudSave};
    Purse::state->coins->SetValue(1);
    Manager::SaveCurrentState(info);
    // The list doesn't tell cloud records apart, so the flag is false in both rounds.
    EXPECT_THAT(Manager::GetSaveStateInfos(),
                ElementsAre(FieldsAre("ResetState", EditorAsset, false), FieldsAre("Rich", DuringGameplaySave, false)));
    // "Cancel" keeps the file with 1 coin, and "OK" replaces it with the 2 coins held at that
    // time.
    for (const auto& [answer, coins] : {std::pair("Cancel", 1), {"OK", 2}}) {
      Purse::state->coins->SetValue(2);
      Manager::SaveCurrentState(info);
      Step();
      engine::SystemOverlay::Press(answer);
      Step(3);
      // A third number, so that neither expected result can be a leftover in memory.
      Purse::state->coins->SetValue(3);
      EXPECT_TRUE(Manager::LoadSaveState(info, atOnce));
      Step();
      EXPECT_EQ(Purse::state->coins->Value(), coins);
    }
    Manager::DeleteSaveState(info);
    EXPECT_FALSE(Manager::LoadSaveState(info, atOnce));
  }
  EXPECT_THROW(Manager::SaveCurrentState({"../Rich", DuringGameplaySave}), engine::Error);
}

TEST_F(SaveStateTest, ASnapshotAmongTheAssetsCanBeLoadedAndIsNeverOverwritten) {
  Start();
  const SaveStateInfo info{"Rich", EditorAsset};
  // The second round finds the asset in place and leaves it alone, so the load brings back 1 and
  // not 2.
  for (const int coins : {1, 2}) {
    Purse::state->coins->SetValue(coins);
    Manager::SaveCurrentState(info);
  }
  EXPECT_TRUE(Manager::LoadSaveState(info, atOnce));
  EXPECT_EQ(Purse::state->coins->Value(), 1);
}

}  // namespace
}  // namespace Zorv::Save

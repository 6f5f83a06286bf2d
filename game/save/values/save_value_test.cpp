// One value: what it stores, when it counts as populated, its blocks, its digest and its protection.
#include "engine/storage/digest.h"
#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "engine/storage/sealing.h"
#include "game/save/save_fixture_test.h"

namespace Zorv::Save {
namespace {

using namespace testing;
using enum SaveValueSecurityCheckType;

class SaveValueTest : public SaveFixture {
 protected:
  // Takes a new value of kind V through three stages. Saved untouched, it must store the first
  // text and stay unpopulated; after SetValue it must store the second; and another instance under
  // the same key must then read an equal value. Each call needs a key of its own that no managed
  // field has, or the first save would meet an entry that is already there.
  template <class V>
  void ExpectForms(const std::string& key, std::string_view untouched, typename V::ValueType value,
                   std::string_view assigned) {
    SCOPED_TRACE(key);
    const Saved<V> saved = SaveValue::CreateInstance<V>(key);
    saved->Save();
    EXPECT_EQ(Stored(key), untouched);
    EXPECT_FALSE(saved->IsPopulated());
    saved->SetValue(value);
    saved->Save();
    EXPECT_EQ(Stored(key), assigned);
    // An unmanaged key gives a new object at each call, so this reads the stored text and not the
    // value that was just assigned.
    EXPECT_TRUE(SaveValue::CreateInstance<V>(key)->Value() == value);
  }
};

// Each line pins the exact text of one kind, since saves on players' devices hold these forms and
// a change of form would make them unreadable.
TEST_F(SaveValueTest, StoresCompactJsonAndReadsItBack) {
  Start();
  ExpectForms<SaveValueBool>("a", "false", true, "true");
  // A float is written in its short form: 0.1f gives 0.1 and not the longer digits it has as a
  // double.
  ExpectForms<SaveValueFloat>("b", "0.0", 0.1f, "0.1");
  // With no value the text is empty, while an assigned empty string gives two quotes, so the two
  // can be told apart when read back.
  ExpectForms<SaveValueString>("c", "", "", R"("")");
  ExpectForms<SaveValueArrayVector2>("d", R"({"x":0.0,"y":0.0})", {1, 2}, R"({"x":1.0,"y":2.0})");
  // Equal items are both kept.
  ExpectForms<SaveValueListInt>("e", "[]", {1, 1}, "[1,1]");
  // The entries keep the order in which they were put in, so "b" stays before "a".
  ExpectForms<SaveValueDictionaryStringInt>("f", "{}", {{"b", 1}, {"a", 2}}, R"({"b":1,"a":2})");
  // Keys that are no strings cannot name the members of a JSON object, so a filled dictionary
  // becomes a list of pairs; an empty one is still written as {}.
  ExpectForms<SaveValueDictionaryIntBool>("g", "{}", {{3, true}}, R"([{"Key":3,"Value":true}])");
  ExpectForms<SaveValueDateTime>("h", "", Serialization::SerializableDateTime(2024, 3, 5, 14, 7, 9),
                                 R"({"year":2024,"month":3,"day":5,"hour":14,"minute":7,"second":9})");
  EXPECT_EQ(SaveValue::CreateInstance<SaveValueDateTime>("h")->DateTime().Year(), 2024);
  EXPECT_EQ(SaveValue::CreateInstance<SaveValueDateTime>("never")->DateTime(), engine::DateTime());
}

// There is no Start before this, so the field has no save value behind it yet and reading it must
// fail loudly instead of giving a 0 that could later be saved.
TEST_F(SaveValueTest, AFieldThatHasNoValueYetThrows) { EXPECT_THROW(Purse::state->coins->Value(), engine::Error); }

TEST_F(SaveValueTest, AManagedKeyGivesTheOneValueAndAnyOtherANewOne) {
  Start();
  EXPECT_EQ(SaveValue::CreateInstance<SaveValueDouble>("Coins"), Purse::state->coins);

  const auto first = SaveValue::CreateInstance<SaveValueInt>("Loose");
  const auto second = SaveValue::CreateInstance<SaveValueInt>("Loose");
  // Both have the same key and the same value, yet they are unequal: the comparison goes by the
  // object.
  EXPECT_FALSE(*first == *second);
  // Of several loose values with one key, the lookup holds the one created last.
  EXPECT_EQ(SaveManager::AllSaveValueInstancesLookup().at("Loose").get(), second.Get());
  EXPECT_FALSE(SaveRegistry::FindManaged("Loose"));

  // Coins is a double, so asking for an int is an error, but the caller still gets a usable value
  // and not null.
  EXPECT_TRUE(SaveValue::CreateInstance<SaveValueInt>("Coins"));
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr(" but the SaveKey: Coins returned a type of: ")));
}

TEST_F(SaveValueTest, ACollectionFilledInPlaceIsPopulatedAFrameLater) {
  Start();
  // Reading hands out a reference through which the list may be filled, so it is looked at again a
  // frame later. Here it is still empty and must stay unpopulated.
  Purse::state->ores->Value();
  Step();
  EXPECT_FALSE(Purse::state->ores->IsPopulated());
  // Nothing tells the save value of a change in place, hence it is still unpopulated on the next
  // line and populated only after the Step.
  Purse::state->ores->Value().push_back("tin");
  EXPECT_FALSE(Purse::state->ores->IsPopulated());
  Step();
  EXPECT_TRUE(Purse::state->ores->IsPopulated());
}

TEST_F(SaveValueTest, AnAbsentRecordStaysUnpopulatedFromRunToRun) {
  Start();
  // A null pointer is written as absent, while coins, a plain number, counts as populated in the
  // second run merely because SaveAll wrote it.
  Purse::state->pick->SetValue(nullptr);
  SaveAll();
  Restart();
  EXPECT_FALSE(Purse::state->pick->IsPopulated());
  EXPECT_TRUE(Purse::state->coins->IsPopulated());
}

TEST_F(SaveValueTest, TellsWhetherItDiffersFromWhatIsStored) {
  Store("Ores", R"(["tin"])");
  Start();
  EXPECT_FALSE(Purse::state->ores->IsSavedValueDifferentToCurrentValue());
  Purse::state->ores->Value().clear();
  EXPECT_TRUE(Purse::state->ores->IsSavedValueDifferentToCurrentValue());
  // This is stored after Start but before the test first touches launches, and must not show up as
  // a difference.
  Store("Launches", "5");
  EXPECT_FALSE(Keepsakes::state->launches->IsSavedValueDifferentToCurrentValue());
}

TEST_F(SaveValueTest, AnUnreadableTextOutlastsSavesUntilTheValueIsAssignedOrFilled) {
  Store("Coins", "lots");
  Store("Ores", "[1,");
  // The second round proves that the first one's saves left both texts alone: the same two errors
  // come again.
  for (int run = 0; run < 2; ++run) {
    Restart();
    EXPECT_THAT(TakeErrors(), ElementsAre(StartsWith("Could not load save value: Coins. Error: "),
                                          StartsWith("Could not load save value: Ores. Error: ")));
    // An unreadable entry still counts as populated, because something is stored there.
    EXPECT_TRUE(Purse::state->coins->IsPopulated());
    EXPECT_THAT(Purse::state->ores->Value(), IsEmpty());
    // Lifting the block puts the values back as they were, which must not pass for an assignment
    // and overwrite the texts.
    SaveManager::BlockAllChanges(true);
    SaveManager::BlockAllChanges(false);
    SaveAll();
    EXPECT_EQ(Stored("Coins"), "lots");
    EXPECT_EQ(Stored("Ores"), "[1,");
  }

  // 0 is what coins already holds after the failed load. Assigning it counts all the same, so the
  // entry becomes 0.0.
  Purse::state->coins->SetValue(0);
  Purse::state->ores->Value().push_back("tin");
  SaveAll();
  EXPECT_EQ(Stored("Coins"), "0.0");
  EXPECT_EQ(Stored("Ores"), R"(["tin"])");
  // The text is set aside once, when it is first overwritten. The saves of the two runs before
  // made no copies, so the second place is free.
  EXPECT_EQ(Stored("unreadable1:Coins"), "lots");
  EXPECT_EQ(Stored("unreadable2:Coins"), "(no entry)");
}

TEST_F(SaveValueTest, NaNAnIntegerEntryAndNothingInPlaceOfAListAreUnreadableToo) {
  Store("Coins", "NaN");
  Store("Ores", "null");
  engine::Preferences::SetInt("Gold", 1250);
  Start();
  EXPECT_THAT(TakeErrors(), ElementsAre(StartsWith("Could not load save value: Coins. Error: "),
                                        StartsWith("Could not load save value: Ores. Error: "),
                                        StartsWith("Could not load save value: Gold. Error: ")));
  // The failed load left 0, so this gives 5; had NaN been let in, the sum would be NaN too.
  Purse::state->coins->SetValue(Purse::state->coins->Value() + 5);
  SaveAll();
  EXPECT_EQ(Stored("Coins"), "5.0");
  // Gold was not assigned, so its integer entry stays as it was, beside the copy of it that is
  // kept as text.
  EXPECT_EQ(engine::Preferences::GetInt("Gold"), 1250);
  EXPECT_EQ(Stored("unreadable1:Coins"), "NaN");
  EXPECT_EQ(Stored("unreadable1:Gold"), "1250");
}

TEST_F(SaveValueTest, ANumberThatNoPlayLeadsToIsUnreadable) {
  Store("endless", "Infinity");
  Store("countless", "2147483647");
  // One bad item makes the whole list unreadable: the sound 1.0 is not kept either.
  Store("endlessItem", "[1.0,Infinity]");
  Store("countlessItem", R"({"tin":2147483647})");
  Store("large", "1000000000");
  Start();
  EXPECT_EQ(SaveValue::CreateInstance<SaveValueDouble>("endless")->Value(), 0);
  EXPECT_EQ(SaveValue::CreateInstance<SaveValueInt>("countless")->Value(), 0);
  EXPECT_THAT(SaveValue::CreateInstance<SaveValueListFloat>("endlessItem")->Value(), IsEmpty());
  EXPECT_TRUE(SaveValue::CreateInstance<SaveValueDictionaryStringInt>("countlessItem")->Value().empty());
  // Four errors for five entries: 1,000,000,000 is still accepted, while 2,147,483,647, the
  // largest int, is not.
  EXPECT_EQ(TakeErrors().size(), 4u);
  EXPECT_EQ(SaveValue::CreateInstance<SaveValueInt>("large")->Value(), 1'000'000'000);
}

TEST_F(SaveValueTest, BlockedChangesAreIgnoredOrUndone) {
  Start();
  auto& pick = *Purse::state->pick;
  pick.SetValue(std::make_shared<Pick>(Pick{3}));
  pick.SetBlockChanges(true);
  // A block cannot stop a change made through the pointer, so the level reads 4 until the block is
  // lifted. The two calls after this one are simply ignored.
  pick.Value()->level = 4;
  pick.SetValue(nullptr);
  pick.Save();
  EXPECT_EQ(pick.Value()->level, 4);
  EXPECT_EQ(Stored("Pick"), "(no entry)");
  pick.SetBlockChanges(false);
  // The 3 comes back only if the value was kept apart from the shared object; a copied pointer
  // would show 4 here.
  EXPECT_EQ(pick.Value()->level, 3);
}

TEST_F(SaveValueTest, BlockedSavesStillWriteOnChange) {
  Start();
  SaveManager::BlockAllSaves(true);
  Purse::state->ores->Save();
  Purse::state->ores->Save("[]");
  // Only asked-for saves are blocked. Coins saves on change, and that still goes through.
  Purse::state->coins->SetValue(2);
  EXPECT_EQ(Stored("Ores"), "(no entry)");
  EXPECT_EQ(Stored("Coins"), "2.0");
  // The argument must be exactly a double to reach this overload. It writes 3.0 to the entry, and
  // the value in memory stays 2.
  Purse::state->coins->Save(3.0);
  EXPECT_EQ(Stored("Coins"), "3.0");
  EXPECT_EQ(static_cast<double>(*Purse::state->coins), 2);
}

TEST_F(SaveValueTest, AResetDeletesTheEntryAndSparesWhatIsBlockedUnlessForced) {
  Start();
  Purse::state->gems->SetValue(5);
  Keepsakes::state->launches->SetValue(9);
  SaveManager::Reset();
  EXPECT_EQ(Purse::state->gems->Value(), 0);
  EXPECT_FALSE(Purse::state->gems->IsPopulated());
  EXPECT_EQ(Stored("Gems"), "(no entry)");
  // The digest outlives the value's entry, so the next load must not take a digest without a value
  // for tampering.
  EXPECT_NE(Stored("hashGems"), "(no entry)");
  EXPECT_EQ(Keepsakes::state->launches->Value(), 9);
  SaveManager::Reset(true);
  EXPECT_EQ(Keepsakes::state->launches->Value(), 0);
}

TEST_F(SaveValueTest, AGrabFunctionRunsAtEachSaveUntilItFailsOrItsOwnerIsGone) {
  Start();
  auto& launches = *Keepsakes::state->launches;
  int calls = 0;
  // Gives 1, then 2, and throws at the third save. The fourth save no longer calls it, so calls
  // stops at 3 and the last good 2 stays stored.
  launches.SetGrabSaveValueFunction([&] { return ++calls < 3 ? calls : throw engine::Error("worn out"); });
  for (int save = 0; save < 4; ++save) SaveAll();
  EXPECT_EQ(calls, 3);
  EXPECT_EQ(Stored("Launches"), "2");
  EXPECT_THAT(TakeErrors(), ElementsAre(EndsWith("Setting function to null now. Error: worn out")));

  engine::Object& owner = engine::Object::Create("Owner");
  owner.SetLayer(7);
  launches.SetGrabSaveValueFunction({&owner, &engine::Object::Layer});
  SaveAll();
  // The 8 is there to be missed: if the function outlived its owner, the last save would store it
  // in place of 7.
  owner.SetLayer(8);
  owner.Destroy();
  Step();
  SaveAll();
  EXPECT_EQ(Stored("Launches"), "7");
}

TEST_F(SaveValueTest, SoundDataPassesItsCheckHoweverItWasWritten) {
  Start();
  Purse::state->gems->SetValue(5);
  Step();
  Restart();
  // The digest is taken of the key in lower case with the text right behind it: "gems" and "5".
  EXPECT_EQ(Stored("hashGems"), engine::Md5Hex("gems5"));
  EXPECT_EQ(Purse::state->gems->Value(), 5);

  Purse::state->gems->ResetValue();
  SaveAll();
  Restart();
  EXPECT_FALSE(Purse::state->gems->HasDetectedTamper());
}

TEST_F(SaveValueTest, TamperingIsFlaggedOrUndone) {
  // Gems has no digest at all, and Medals has that of the text 1. Both count as changed, but only
  // Gems is reset; its text is set aside first.
  Store("Gems", "999");
  Store("Medals", "999");
  Store("hashMedals", engine::Md5Hex("medals1"));
  Start();
  EXPECT_TRUE(Purse::state->gems->HasDetectedTamper());
  EXPECT_EQ(Purse::state->gems->Value(), 0);
  EXPECT_EQ(Stored("Gems"), "(no entry)");
  EXPECT_EQ(Stored("unreadable1:Gems"), "999");
  EXPECT_THAT(TakeErrors(), ElementsAre(StartsWith("Could not load save value: Gems. Error: It was changed")));

  const auto medals = SaveValue::CreateInstance<SaveValueInt>("Medals", FlagOnTamper);
  EXPECT_TRUE(medals->HasDetectedTamper());
  EXPECT_EQ(medals->Value(), 999);
  // With no entry there is nothing to check, so a new player is not flagged.
  EXPECT_FALSE(SaveValue::CreateInstance<SaveValueInt>("Nothing", FlagOnTamper)->HasDetectedTamper());
}

TEST_F(SaveValueTest, AProtectedValueReadsOlderPlainTextAndStoresItSealed) {
  Store("Token", R"("open sesame")");
  Start();
  SaveAll();
  const std::string sealed = Stored("Token");
  EXPECT_TRUE(engine::IsSealed(sealed));
  Restart();
  EXPECT_EQ(Purse::state->token->Value(), "open sesame");

  // Without its key the sealed text cannot be opened. The value is then absent, and SaveAll must
  // leave the text as it is, in case the key returns.
  engine::Files::Delete(engine::Folders::SealingKeyFile());
  Restart();
  SaveAll();
  EXPECT_THAT(TakeErrors(), ElementsAre("Could not load save value: Token"));
  EXPECT_EQ(Purse::state->token->Value(), std::nullopt);
  EXPECT_EQ(Stored("Token"), sealed);
}

TEST_F(SaveValueTest, ADictionarysCopyIsOfTheFirstLoadAndOnlyToolsSaveIt) {
  Store("Veins", R"({"tin":1})");
  // Start has not been called, so no game runs and Save writes the edited copy, giving 2, not the
  // loaded map with its 1.
  const auto inTool = SaveValue::CreateInstance<SaveValueDictionaryStringInt>("Veins");
  inTool->DictionaryValue().SetItem("tin", 2);
  inTool->Save();
  EXPECT_EQ(Stored("Veins"), R"({"tin":2})");

  engine::Preferences::Flush();
  Restart();
  const auto inGame = SaveValue::CreateInstance<SaveValueDictionaryStringInt>("Veins");
  inGame->Value()["tin"] = 3;
  inGame->Save();
  EXPECT_EQ(Stored("Veins"), R"({"tin":3})");
  // The copy was made at this run's load, when 2 was stored, and does not follow the 3 put into
  // the live map.
  EXPECT_EQ(inGame->DictionaryValue().Item("tin"), 2);
}

}  // namespace
}  // namespace Zorv::Save

// Values for each object of a class, and copies for each variant of a group.
#include "game/save/save_fixture_test.h"
#include "game/save/save_settings.h"

namespace Zorv::Save {
namespace {

using namespace testing;
using VariantsTest = SaveFixture;
using MultiSaveTest = SaveFixture;

constexpr std::string_view kGroup = MultiSaveGroup::GameplayType;
constexpr std::string_view kTwoShafts = R"([{ name: "west", Shaft: {} }, { name: "East", Shaft: {} }])";

template <class Owner>
std::vector<std::string> VariantsOf() {
  const auto* variants = SaveRegistry::TryGetVariantsForType(engine::TypeFor<Owner>());
  return variants ? *variants : std::vector<std::string>();
}

// The first start gives each object its own values, the save writes them, and the restart must
// find them by key alone through FindManaged.
TEST_F(VariantsTest, EachObjectHasItsOwnValuesWhichExistFromTheNextStartOn) {
  Start(kTwoShafts);
  // The ids are already stored by the start itself, before any SaveAll.
  EXPECT_THAT(Stored("EstablishedVariantIdsByTypeSaveKey"), HasSubstr(R"("Shaft":{"collection":["East","west"]})"));
  EXPECT_THAT(SaveManager::VariantSaveValuesByContainingTypeLookup().at(&engine::TypeFor<Shaft>()),
              ElementsAre(Key("East"), Key("west")));
  Named<Shaft>("west").depth->SetValue(3);
  Named<Shaft>("East").load->SetValue(4);
  SaveAll();

  Restart();
  EXPECT_EQ(Saved<SaveValueInt>(SaveRegistry::FindManaged("Depthwest"))->Value(), 3);
  EXPECT_EQ(Saved<SaveValueInt>(SaveRegistry::FindManaged("DepthEast"))->Value(), 0);
  EXPECT_EQ(Saved<SaveValueInt>(SaveRegistry::FindManaged("LoadEast"))->Value(), 4);
}

TEST_F(VariantsTest, DataWithoutAnIdBecomesTheEmptyVariants) {
  Store("Depth", "7");
  Start();
  EXPECT_THAT(VariantsOf<Shaft>(), ElementsAre(""));
  EXPECT_EQ(Saved<SaveValueInt>(SaveRegistry::FindManaged("Depth"))->Value(), 7);
}

TEST_F(VariantsTest, DeletingOneResetsItsValuesInTheClassAndItsBases) {
  Start(R"([{ name: "a", DeepShaft: {} }, { name: "b", DeepShaft: {} }])");
  for (const char* name : {"a", "b"}) {
    Named<DeepShaft>(name).depth->SetValue(1);
    Named<DeepShaft>(name).pumps->SetValue(1);
    // Fills each copy of the group, so that both "Loada" and "LoadaChallenge" have something to
    // lose.
    Named<DeepShaft>(name).load->SetAllValues(1);
  }
  // Without this save the entries would be missing anyway, and the checks after the deletion would
  // prove nothing.
  SaveAll();
  SaveManager::DeleteVariant(engine::TypeFor<DeepShaft>(), "a");
  for (const char* key : {"Deptha", "Pumpsa", "Loada", "LoadaChallenge"}) EXPECT_EQ(Stored(key), "(no entry)") << key;
  EXPECT_FALSE(SaveRegistry::FindManaged("Deptha"));
  EXPECT_EQ(Stored("Depthb"), "1");
  // DeepShaft's ids stand in the list of its base Shaft too. An id left in either list would bring
  // its values back at the next start.
  EXPECT_THAT(Stored("EstablishedVariantIdsByTypeSaveKey"),
              AllOf(HasSubstr(R"("DeepShaft":{"collection":["b"]})"), HasSubstr(R"("Shaft":{"collection":["b"]})")));
}

// The keys are chosen to be hard to split: "DepthOfDepth" repeats its base key inside the id
// "OfDepth", "LoadnorthChallenge" has the id "north" before the group's variant, and
// "LoadChallengersouth" has an id that merely begins like the variant "Challenge".
TEST_F(VariantsTest, AKeyGivesBackItsOwnersVariantExactly) {
  Start();
  for (const char* key : {"DepthOfDepth", "LoadnorthChallenge", "LoadChallengersouth"}) {
    const auto value = SaveRegistry::TryCreatePossibleVariantFromSaveKey(key);
    ASSERT_TRUE(value) << key;
    EXPECT_EQ(value->SaveKey(), key);
  }
  // Sorted without regard to case: "north" comes before "OfDepth", though a capital letter would
  // come first by character code.
  EXPECT_THAT(VariantsOf<DeepShaft>(), ElementsAre("Challengersouth", "north", "OfDepth"));
  EXPECT_FALSE(SaveRegistry::TryCreatePossibleVariantFromSaveKey("Unheard of"));
}

TEST_F(VariantsTest, CodeCreatesVariantsOfDeclaredAndOfOtherKeys) {
  Start(kTwoShafts);
  Shaft& west = Named<Shaft>("west");
  // The value for "Depthwest" exists already, so west's own is given back instead of a second one
  // under the same key.
  EXPECT_EQ(SaveValue::CreateInstanceVariant<SaveValueInt>("Depth", west), west.depth);
  const auto props =
      SaveValue::CreateMultipleVariantInstances<SaveValueInt>("Props", {"z", "y"}, engine::TypeFor<Purse>());
  // The values come back in the order asked for, z then y, while the registered ids are sorted, y
  // then z.
  EXPECT_EQ(props.at(0)->SaveKey(), "Propsz");
  EXPECT_EQ(props.at(1)->SaveKey(), "Propsy");
  EXPECT_THAT(VariantsOf<Purse>(), ElementsAre("y", "z"));
}

TEST_F(MultiSaveTest, AChallengeLeavesTheNormalBalanceUntouched) {
  Start();
  auto& gold = *Purse::state->gold;
  gold.SetValue(100);
  SaveManager::SetMultiSaveGroupVariant(kGroup, "Challenge");
  EXPECT_FALSE(gold.IsCurrentValuePopulated());
  gold.SetValue(5);
  EXPECT_EQ(gold.GetVariantValue(""), 100);
  SaveAll();
  EXPECT_EQ(Stored("Gold"), "100.0");
  EXPECT_EQ(Stored("GoldChallenge"), "5.0");

  SaveManager::SetMultiSaveGroupVariant(kGroup, "");
  SaveManager::ResetMultiSaveGroupVariantSaveValues(kGroup, "Challenge");
  EXPECT_EQ(gold.Value(), 100);
  EXPECT_EQ(gold.GetVariantValue("Challenge"), 0);
  // Fills only copies without a value: the starting copy keeps its 100, while "Challenge", just
  // reset, goes from 0 to 1.
  gold.SetUnpopulatedValues(1);
  EXPECT_EQ(gold.Value(), 100);
  EXPECT_EQ(gold.GetVariantValue("Challenge"), 1);
}

TEST_F(MultiSaveTest, OnlyTheCurrentCopyGrabsAndItDoesFromTheStart) {
  Start();
  double live = 1;
  // Captured by reference, so each save reads the number of that moment.
  Purse::state->gold->SetGrabSaveValueFunction([&] { return live; });
  SaveAll();
  SaveManager::SetMultiSaveGroupVariant(kGroup, "Challenge");
  live = 2;
  SaveAll();
  // The second save ran with live at 2. Gold still at 1.0 shows that the copy left behind did not
  // grab again.
  EXPECT_EQ(Stored("Gold"), "1.0");
  EXPECT_EQ(Stored("GoldChallenge"), "2.0");
}

TEST_F(MultiSaveTest, OneMadeInCodeExistsOnceAndStartsOnTheGroupsCurrentVariant) {
  using Multi = MultiSaveValueOf<SaveValueInt>;
  Start(kTwoShafts);
  SaveManager::SetMultiSaveGroupVariant(kGroup, "Challenge");
  const auto carts = MultiSaveValue::CreateMultiSaveValueVariant<Multi>(Named<Shaft>("west"), kGroup, "Carts");
  // The key is joined in the order base, object, group variant: Carts, west, Challenge.
  EXPECT_EQ(carts->CurrentSaveValue().SaveKey(), "CartswestChallenge");
  EXPECT_EQ(carts->GetSaveValueVariant("").SaveKey(), "Cartswest");
  // A value is known by its joined key, so "Cartswest" asked for as a plain key finds the one made
  // from "Carts" for west.
  EXPECT_EQ(MultiSaveValue::CreateMultiSaveValue<Multi>(engine::TypeFor<Shaft>(), kGroup, "Cartswest"), carts);
  EXPECT_THROW(MultiSaveValue::CreateMultiSaveValue<Multi>(engine::TypeFor<Purse>(), kGroup, "Gold"), engine::Error);
}

TEST_F(MultiSaveTest, WhatTheSettingsLackIsAnErrorAndChangesNothing) {
  Start();
  SaveManager::SetMultiSaveGroupVariant("Weather", "");
  SaveManager::SetMultiSaveGroupVariant(kGroup, "Picnic");
  EXPECT_FALSE(MultiSaveValue::CreateMultiSaveValue<MultiSaveValueOf<SaveValueInt>>(engine::TypeFor<Purse>(), "Weather",
                                                                                    "Rain"));
  // Switching and creating log an error and go on, in the order of the three calls above; reading
  // an unknown variant throws instead.
  EXPECT_THAT(TakeErrors(), ElementsAre(EndsWith("But the group 'Weather' doesn't exist"),
                                        EndsWith("But the variant 'Picnic' doesn't exist in group 'GameplayType'"),
                                        EndsWith("Cannot create MultiSaveValue as the group: Weather doesn't exist")));
  EXPECT_EQ(Purse::state->gold->CurrentVariant(), "");
  EXPECT_THROW(Purse::state->gold->GetVariantValue("Picnic"), engine::Error);
}

TEST_F(MultiSaveTest, TheSettingsHaveTheGroupsThatTheCodeNames) {
  Start();
  // The order is compared too, and matters because values start on the first variant.
  EXPECT_THAT(SaveRegistry::TryGetMultiSaveGroupInfo(kGroup)->variants,
              ElementsAreArray(MultiSaveGroupVariantGameplayType::AllValues));
  EXPECT_THAT(SaveRegistry::TryGetMultiSaveGroupInfo(MultiSaveGroup::GameplayTypeRetryPersist)->variants,
              ElementsAreArray(MultiSaveGroupVariantGameplayTypeRetryPersist::AllValues));
}

}  // namespace
}  // namespace Zorv::Save

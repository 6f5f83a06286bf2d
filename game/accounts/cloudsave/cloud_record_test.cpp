// The cloud's record: its form, its checks, and reading it.
#include "engine/json/json.h"
#include "game/accounts/cloudsave/cloud_fixture_test.h"
#include "game/accounts/cloudsave/cloud_save_state_deserializer.h"
#include "game/accounts/cloudsave/cloud_save_verification.h"
#include "game/economy/data/castle_reward.h"
#include "game/rewards/gated_content_type.h"

namespace Zorv::CloudSave {

// Stands for a repair that is applied to the text before it is parsed. It is off until a test
// turns it on, and then takes away the first character, whatever that is.
struct FixerOfMarkedTexts : IPreDeserializeCloudSaveStateFixer {
  struct State {
    bool isOn = false;
    int textsRead = 0;
  };
  // Static, because a test doesn't get hold of the instance that the deserializer uses.
  static inline constinit engine::Static<State> state;

  bool ShouldFix() const override { return state->isOn; }
  std::string FixSerializedState(std::string text) override { return text.substr(1); }
  void OnSuccessfulDeserialize() override { ++state->textsRead; }
  static void Describe(engine::TypeOf<FixerOfMarkedTexts>& type) {
    type.Implements<IPreDeserializeCloudSaveStateFixer>();
  }
};

namespace {

using namespace testing;
using CloudSaveStateDeserializer::TryDeserializeCloudSaveState;
using Serialization::Serializer;

const engine::Registered<FixerOfMarkedTexts> fixer;

using CloudRecordTest = CloudFixture;

// The names are compared in order, so a member that is added, renamed or moved fails here. Reading
// the text and writing it again must give the same text, which shows that no member is lost on the
// way.
TEST_F(CloudRecordTest, HasItsNineMembersAndNothingThatStaysOnThePhone) {
  Start();
  barrels->SetValue(3);
  thisPhonesOnly->SetValue(4);
  password->SetValue("sesame");
  const std::string text = Manager::ConvertLocalSaveToSerialziedCloudSave(engine::TimeSpan::FromSeconds(90), true);
  EXPECT_THAT(text, AllOf(HasSubstr("CellarBarrels"), Not(HasSubstr("CellarPhone")), Not(HasSubstr("sesame"))));

  const engine::Json json = engine::Json::Parse(text);
  std::vector<std::string> names;
  for (const auto& member : json.Members()) names.push_back(member.name);
  EXPECT_THAT(names, ElementsAre("playTime", "startDate", "totalSessions", "saveDate", "saveState", "buildVersion",
                                 "deviceModel", "operatingSystem", "overwriteLocal"));

  const CloudSaveState read = TryDeserializeCloudSaveState(text).value();
  EXPECT_EQ(Serializer::Serialize(read), text);
  EXPECT_THAT(read.ToString(), AllOf(StartsWith("Play Time: 90\nSave Date: "), HasSubstr("[CellarBarrels, 3]")));
}

// Ranges from an empty text to valid JSON that makes no sense as a record, such as a play time
// that is no number or a thirteenth month. Each is refused with exactly two errors, one for the
// record and one for the cause.
TEST_F(CloudRecordTest, WhatIsNoRecordIsReported) {
  Start();
  for (const char* text : {"", "{", "[]", "{}", "null", R"({"playTime":NaN,"saveState":{}})",
                           R"({"saveDate":{"year":2025,"month":13},"saveState":{}})"}) {
    SCOPED_TRACE(text);
    EXPECT_FALSE(TryDeserializeCloudSaveState(text));
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Could not convert json to CloudSaveState"),
                                          HasSubstr("Deserialize Json exception: ")));
  }
}

// Four entries are added and one survives. "Wish" has a value, "Well" a type and "Prizes" a reward
// that the game doesn't know, and they are dropped; the content of "Doors" can still be read.
// Hence known + 1, with the play time untouched.
TEST_F(CloudRecordTest, WhatAnUpdateTookOutOfTheGameCostsOnlyItsOwnEntry) {
  Start();
  engine::Json record = engine::Json::Parse(Serializer::Serialize(RecordOf(70, 3600)));
  engine::Json& entries = *record.Find("saveState")->Find("saveStateEntries");
  const std::size_t known = entries.Members().size();
  entries.Set("Wish", engine::Json::Parse(R"({"$type":"Gameplay.Goals.GoalType","$content":"AskTheWell"})"));
  entries.Set("Well", engine::Json::Parse(R"({"$type":"Gameplay.Wells.DataWell","depth":3})"));
  // Takes the type's name from the running game, so that just the content can be at fault in these
  // entries.
  const auto entry = [](const engine::Type& type, const std::string& content) {
    return engine::Json::Parse(R"({"$type":")" + type.fullName + R"(","$content":)" + content + "}");
  };
  entries.Set("Prizes", entry(engine::TypeFor<std::vector<Gameplay::Castle::CastleReward>>(),
                              R"([{"rewardType":"reward_well"}])"));
  entries.Set("Doors", entry(engine::TypeFor<Gameplay::Castle::GatedContentType>(), R"("Spells,Cosmetics")"));
  const CloudSaveState read = TryDeserializeCloudSaveState(record.Print()).value();
  EXPECT_EQ(read.saveState->saveStateEntries.size(), known + 1);
  EXPECT_TRUE(read.saveState->saveStateEntries.at("Doors"));
  EXPECT_EQ(read.playTime, 3600);

  // A copy, because the undamaged record is needed again below.
  engine::Json damaged = record;
  // The type int is known, but "many" doesn't fit it. No update explains that, so it counts as
  // damage and the whole record is refused.
  damaged.Find("saveState")->Find("saveStateEntries")->Set("Broken", entry(engine::TypeFor<int>(), R"("many")"));
  EXPECT_FALSE(TryDeserializeCloudSaveState(damaged.Print())) << "It may have lost more than one entry.";
  // Both errors come from the damaged record: the reading that dropped three entries reported
  // none.
  EXPECT_THAT(TakeErrors(), SizeIs(2));

  // Now the same three unknown entries come with a build version that is taken for a later one.
  // Dropping them would lose what the updated game could still read, so the record is refused as a
  // whole.
  record.Set("buildVersion", "0.10.0");
  EXPECT_FALSE(TryDeserializeCloudSaveState(record.Print())) << "An update will read all of it.";
  EXPECT_THAT(TakeErrors(), SizeIs(2));
}

// The "#" in front makes the text invalid JSON, so a success proves that the fixer ran before the
// parser. The count shows that it was told exactly once.
TEST_F(CloudRecordTest, AFixerRepairsTheTextFirstAndHearsOfTheSuccess) {
  Start();
  FixerOfMarkedTexts::state->isOn = true;
  EXPECT_TRUE(TryDeserializeCloudSaveState("#" + Serializer::Serialize(RecordOf(1, 1))));
  EXPECT_EQ(FixerOfMarkedTexts::state->textsRead, 1);
}

// An id may come after its reference and have a space before its value. It must match as a whole:
// "19" doesn't serve a reference to "9". References that are empty, not in quotes or cut off don't
// count as broken.
TEST(BrokenRefDetectionTest, EveryReferenceNeedsItsId) {
  const std::pair<const char*, bool> cases[] = {
      {R"({"a":1})", true},
      {R"([{"$ref":"7"},{"$id":"1"},{"$id": "3"},{"$id":"7"},{"$ref":"3"},{"$ref":"3"}])", true},
      {R"([{"$id":"1"},{"$ref":  "9"}])", false},
      {R"([{"$id":"19"},{"$ref":"9"}])", false},
      {R"([{"$ref":""},{"$ref":9},{"$ref":"cut)", true},
  };
  for (const auto& [text, isSound] : cases) {
    EXPECT_EQ(CloudSaveVerificationBrokenRefDetection().VerifyState(text), isSound) << text;
  }
}

}  // namespace
}  // namespace Zorv::CloudSave

/*
 * Checks remote values of every shape, single, list and JSON, against a table whose contents each
 * test delivers. A delivery acts as a fetch: it refreshes the values that are already initialised
 * and ends the sharing of earlier readings. Values are made either by constructor or from authored
 * text, which also reaches the test data and separator fields. Where a text is rejected, the tests
 * for lists and JSON take the logged errors as well.
 */
#include "engine/assets/authored_reader.h"
#include "engine/platform/app_facts.h"
#include "engine/text/culture.h"
#include "game/data/remote_config/remote_csv.h"
#include "game/data/remote_config/remote_json.h"
#include "game/save/serialization/serializable_time_span.h"
#include "testing/game_fixture.h"
#include "testing/remote_table.h"

namespace Zorv::RemoteConfig {
namespace {

using Serialization::SerializableTimeSpan;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;

class RemoteValueTest : public GameFixture {
 protected:
  // Value() gives the bare default unless the game is running, so the start comes before any
  // reading.
  RemoteValueTest() {
    Start();
    Step();
  }

  // Reads into a default-constructed value, as an asset would. Once its fields are read it starts
  // afresh, so its first use looks up the key just read.
  template <class Kind>
  static Kind Authored(std::string_view text) {
    Kind value;
    engine::AuthoredReader().Read(engine::TypeFor<Kind>(), &value, engine::Json::ParseAuthored(text));
    return value;
  }

  static void SetDevelopment(bool value) { engine::Platform::Get<engine::AppFacts>().isDevelopment = value; }

  const std::shared_ptr<RemoteTable> remote = RemoteTable::Install();
};

TEST_F(RemoteValueTest, AValueIsItsDefaultUntilATextParses) {
  const RemoteBool loud("loud", false);
  EXPECT_FALSE(loud.Value());
  EXPECT_TRUE(loud.IsDefaultValue());

  // German writes a decimal comma, yet " 0.5" must still read as a half.
  engine::Culture::SetCurrent("de-DE");
  remote->Deliver({{"loud", "TRUE "},
                   {"one", "1"},
                   {"big", "3000000000"},
                   {"half", " 0.5"},
                   {"endless", "Infinity"},
                   {"name", " a "},
                   {"", "9"}});
  EXPECT_TRUE(loud);
  EXPECT_FALSE(loud.IsDefaultValue());
  // Only words are truth values, so "1" leaves the default.
  EXPECT_FALSE(RemoteBool("one", false).Value());
  // 3000000000 is above the largest int, 2147483647, and is refused rather than wrapped.
  EXPECT_EQ(RemoteInt("big", 7).Value(), 7);
  EXPECT_EQ(RemoteDouble("half", 7).Value(), 0.5);
  EXPECT_EQ(RemoteDouble("endless", 7).Value(), 7);
  EXPECT_EQ(RemoteString("name", "").Value(), " a ");
  // The table does hold "9" under the empty key, but that key is never looked up. Nor is it
  // cached, so 7 and 8 don't mix.
  EXPECT_EQ(RemoteInt("", 7).Value(), 7);
  EXPECT_EQ(RemoteInt("", 8).Value(), 8);
}

TEST_F(RemoteValueTest, SubscribersHearOfEachChangeOnceAndReadTheNewValue) {
  remote->Deliver({{"n", "1"}});
  const RemoteInt number("n", 0);
  std::vector<int> heard;
  const engine::Action<> listen = [&] { heard.push_back(number); };
  number.SubscribeToValueChangeDetection(listen);
  // A forced start neither drops the listener nor reports the "1" already in the table.
  number.Initialize(true);

  // Heard are 2 for "2", 2 for "02", 0 for the first "two" and 3 for "3". The repeated texts, and
  // the "1" known from before, stay silent.
  for (const char* text : {"1", "2", "2", "02", "two", "two", "3"}) remote->Deliver({{"n", text}});
  // The first empty table takes 3 back to the default 0; the second changes nothing.
  remote->Deliver({});
  remote->Deliver({});
  number.UnsubscribeFromValueChangeDetection(listen);
  remote->Deliver({{"n", "4"}});
  EXPECT_THAT(heard, ElementsAre(2, 2, 0, 3, 0));
}

TEST_F(RemoteValueTest, ValuesOfOneKeyShareTheFirstReadingUntilTheNextFetch) {
  RemoteInt first("n", 1);
  EXPECT_EQ(first.Value(), 1);
  // The first value's default was cached under "n", so this one's own default of 2 isn't used.
  EXPECT_EQ(RemoteInt("n", 2).Value(), 1);
  first.SetDefaultValue(3);
  EXPECT_EQ(first.Value(), 1);

  remote->Deliver({{"a", "42"}, {"b", "42"}, {"c", "many"}});
  EXPECT_EQ(first.Value(), 3);
  // The first reading caches an int, which the text kind then reads as "42". For "b" it is the
  // other way round, and the cached text is parsed as an int.
  EXPECT_EQ(RemoteInt("a", 0).Value(), 42);
  EXPECT_EQ(RemoteString("a", "").Value(), "42");
  EXPECT_EQ(RemoteString("b", "").Value(), "42");
  EXPECT_EQ(RemoteInt("b", 0).Value(), 42);
  EXPECT_EQ(RemoteString("c", "").Value(), "many");
  // On its own this would give the default 0, but the cached text "many" is consulted first, and
  // it can't be converted.
  EXPECT_THAT(
      [] { RemoteInt("c", 0).Value(); },
      testing::ThrowsMessage<engine::Error>("Failed to cast remote value c of type Int32 from remote value many"));
}

TEST_F(RemoteValueTest, DebugKeysAndTestDataHoldOnlyInDevelopment) {
  remote->Deliver({{"n", "1"}, {"debug_n", "2"}});
  for (const bool isDevelopment : {false, true}) {
    SetDevelopment(isDevelopment);
    EXPECT_EQ(Authored<RemoteInt>(R"(["n", 0, "debug_n"])").Value(), isDevelopment ? 2 : 1);
    // Without a debug key it reads "n" in development too. Readings are cached under the key in
    // use, so this 1 and the 2 of "debug_n" don't meet.
    EXPECT_EQ(RemoteInt("n", 0).Value(), 1);
    const auto tested = Authored<RemoteInt>(R"({ key: "absent", useTestData: true, testData: 9 })");
    // The first pass caches 0 for "absent". The second still gives 9, since test data is returned
    // before the cache is asked.
    EXPECT_EQ(tested.Value(), isDevelopment ? 9 : 0);
    EXPECT_EQ(tested.IsDefaultValue(), !isDevelopment);
  }
}

TEST_F(RemoteValueTest, ACopyFollowsFetchesAfterItsOriginalIsGone) {
  auto original = std::make_unique<RemoteInt>("n", 0);
  const RemoteInt copy = *original;
  original.reset();
  // This first use is what subscribes the copy, so the delivery below reaches it by its own
  // subscription.
  EXPECT_TRUE(copy.IsDefaultValue());
  remote->Deliver({{"n", "1"}});
  EXPECT_FALSE(copy.IsDefaultValue());
}

TEST_F(RemoteValueTest, AListParsesWholeOrNotAtAll) {
  EXPECT_THAT(
      Authored<RemoteCsvString>(
          R"({ key: "raw", defaultRawValue: "a,b; c", useOtherSeparatorValue: true, otherSeparatorValue: ";" })")
          .Value(),
      ElementsAre("a,b", "c"));

  // An empty item is a valid text but not a number, so "a,,b" keeps three items while "1,,3" is
  // refused as a whole.
  remote->Deliver({{"good", "1, 2,3"}, {"gap", "1,,3"}, {"words", "a,,b"}});
  EXPECT_THAT(RemoteCsvInt("good", {}).Value(), ElementsAre(1, 2, 3));
  EXPECT_THAT(RemoteCsvString("words", {}).Value(), ElementsAre("a", "", "b"));
  const RemoteCsvDouble gap("gap", {7});
  // Already logged by the constructor, which reads the table at once.
  EXPECT_THAT(TakeErrors(), ElementsAre(EndsWith("Key: gap. Csv: 1,,3"), HasSubstr("Remote serialize error: ")));
  EXPECT_THAT(gap.Value(), ElementsAre(7));
  // A rejected text isn't remembered, so reading the value parsed it and logged the failure again.
  TakeErrors();
}

TEST_F(RemoteValueTest, JsonGivesOneObjectWhoseChangesStay) {
  const auto wait = Authored<RemoteJson<SerializableTimeSpan>>(R"(["wait", "00:05:00"])");
  EXPECT_EQ(wait.Value()->minutes, 5);
  remote->Deliver({{"wait", R"({"hours":2})"}});
  // Each reading gives the same object until the next fetch, so this second is still there on the
  // next line.
  wait.Value()->seconds = 1;
  EXPECT_EQ(*wait.Value(), SerializableTimeSpan(2, 0, 1));

  // Broken syntax, a null and a member of the wrong type all lead back to the default of five
  // minutes.
  for (const std::string text : {"{", "null", R"({"hours":"two"})"}) {
    remote->Deliver({{"wait", text}});
    EXPECT_THAT(TakeErrors(), ElementsAre(EndsWith("Remote json failed to deserialize. Key: wait. Json: " + text),
                                          HasSubstr("Remote serialize error: ")));
    EXPECT_EQ(wait.Value()->minutes, 5);
    TakeErrors();
  }
}

}  // namespace
}  // namespace Zorv::RemoteConfig

/*
 * Checks that the stored dictionary keeps its list of records and its index of keys in step. The
 * cases cover order under changes, repeated keys from code, from saved text and from assets, the
 * saved form, copying, walks and references as keys. Most use a map from text to int. The fixture
 * lets a case run first as in a tool and then, after Start(), as in the running game.
 */
#include "game/save/serialization/serializable_dictionary.h"

#include "engine/assets/authored_reader.h"
#include "engine/scene/object.h"
#include "game/save/serialization/serializer.h"
#include "testing/game_fixture.h"

namespace Zorv::Serialization {
namespace {

using testing::ElementsAre;
using testing::Pair;
using testing::ThrowsMessage;
using Counts = SerializableDictionary<std::string, int>;
using SerializableDictionaryTest = GameFixture;

TEST_F(SerializableDictionaryTest, KeepsItsOrderThroughSettingAndRemoving) {
  Counts counts{{"x", 1}, {"y", 2}, {"z", 3}};
  // The value 99 doesn't match the stored 2, yet the pair is removed, since the key alone decides.
  EXPECT_TRUE(counts.Remove(Counts::Pair{"y", 99}));
  EXPECT_FALSE(counts.Remove("y"));
  counts.SetItem("x", 10);
  // "x" was still there and kept its place, but "y" was removed before, so setting it appends it
  // at the end.
  counts.SetItem("y", 20);
  EXPECT_THAT(counts.Keys(), ElementsAre("x", "z", "y"));
  EXPECT_THAT(counts.Values(), ElementsAre(10, 3, 20));
  EXPECT_EQ(counts.Item("z"), 3);

  counts.Clear();
  EXPECT_EQ(counts.TryGetValue("z"), nullptr);
  EXPECT_THROW(counts.Item("z"), engine::Error);
}

TEST_F(SerializableDictionaryTest, ARepeatedKeyIsLoggedInAToolAndAnErrorInTheGame) {
  Counts counts{{"x", 1}};
  counts.Add("x", 2);
  EXPECT_THAT(TakeErrors(),
              ElementsAre("Could not add key to serializable dictionary because the key already exists: x"));

  Start();
  EXPECT_THAT([&] { counts.Add("x", 2); },
              ThrowsMessage<engine::Error>("An element with the same key already exists in the dictionary."));
  EXPECT_THAT(counts.Values(), ElementsAre(1));
  // Saved text is read through the checked Add, so in the running game a repeated key fails the
  // whole read.
  EXPECT_THROW(Serializer::Deserialize<Counts>(R"([{"Key":"a","Value":1},{"Key":"a","Value":2}])"), engine::Error);
}

TEST_F(SerializableDictionaryTest, IsSavedAsAListOfPairs) {
  const std::string text = R"([{"Key":"b","Value":1},{"Key":"a","Value":2}])";
  EXPECT_EQ(Serializer::Serialize(Serializer::Deserialize<Counts>(text)), text);
  EXPECT_EQ(Serializer::Serialize(Counts()), "[]");
  EXPECT_THROW(Serializer::Deserialize<Counts>(R"({"a":1})"), engine::Error);
  EXPECT_THROW(Serializer::Deserialize<Counts>(R"([{"Key":"a"}])"), engine::Error);

  // A derived class inherits the description as pairs but not the dictionary's tag name, which is
  // given to the plain type alone.
  struct Derived : Counts {};
  EXPECT_EQ(Serializer::Deserialize<Derived>(text).Item("a"), 2);
  const std::string tag = "Zorv.Serialization.SerializableDictionary`2[[System.String, a],[System.Int32, b]]";
  const auto tagged = Serializer::Deserialize<engine::Any>(R"({"$content":)" + text + R"(,"$type":")" + tag + "\"}");
  EXPECT_NE(tagged.As<Counts>(), nullptr);
}

TEST_F(SerializableDictionaryTest, OfAKeyThatAnAssetRepeatsTheLastRecordIsFound) {
  Counts counts;
  // The asset reader appends records without the check for repeated keys, so all three stay in the
  // list. The index is filled from front to back, and "k" ends at position 2, the record with the
  // value 3.
  engine::AuthoredReader().Read(engine::TypeFor<Counts>(), &counts,
                                engine::Json::Parse(R"([["k",1],["j",2],["k",3]])"));
  EXPECT_THAT(counts.Keys(), ElementsAre("k", "j", "k"));
  EXPECT_EQ(counts.Item("k"), 3);
  // The second "k" overwrites the value of the first but not its place, so "k" still comes before
  // "j".
  EXPECT_THAT(Counts::ToDictionary(counts), ElementsAre(Pair("k", 3), Pair("j", 2)));

  // Takes out the record that the index knows, at position 2. The first "k" stays in the list,
  // where Values() shows its 1, but lookups go by the index and no longer find the key.
  counts.Remove("k");
  EXPECT_THAT(counts.Values(), ElementsAre(1, 2));
  EXPECT_FALSE(counts.ContainsKey("k"));
}

TEST_F(SerializableDictionaryTest, CopyToWritesNothingWithoutRoom) {
  const auto counts = Counts::FromDictionary(std::map<std::string, int>{{"a", 1}, {"b", 2}});
  std::vector<Counts::Pair> array(3);
  // From index 2 an array of 3 has room for 1 pair, and 2 are needed.
  EXPECT_THAT([&] { counts.CopyTo(array, 2); }, ThrowsMessage<engine::Error>("arrayIndex"));
  // By the room check alone -1 would pass, as 3 + 1 is at least 2, so a negative index has a check
  // of its own.
  EXPECT_THROW(counts.CopyTo(array, -1), engine::Error);
  counts.CopyTo(array, 1);
  EXPECT_THAT(array, ElementsAre(Pair("", 0), Pair("a", 1), Pair("b", 2)));
}

TEST_F(SerializableDictionaryTest, AChangeFailsAWalk) {
  Counts counts{{"a", 1}, {"b", 2}};
  const auto removeWhileWalking = [&] {
    // The two additions make the change count 2 and the removal makes it 3. The walk still holds
    // 2, so its step after the first pair throws.
    for (const auto& [key, value] : counts) counts.Remove(key);
  };
  EXPECT_THROW(removeWhileWalking(), engine::Error);
}

TEST_F(SerializableDictionaryTest, SceneObjectsAreKeysButAnEmptyReferenceIsNot) {
  SerializableDictionary<engine::Ref<engine::Object>, int> heights;
  engine::Object& door = engine::Object::Create("Door");
  heights.Add(door, 2);
  EXPECT_EQ(heights.Item(door), 2);
  // The lookup that Add makes first refuses the empty reference, so nothing is appended.
  EXPECT_THROW(heights.Add(nullptr, 1), engine::Error);
}

}  // namespace
}  // namespace Zorv::Serialization

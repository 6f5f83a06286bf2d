/*
 * Checks how values become saved text and come back, above all when a text names types or
 * enumeration values that the game doesn't have. Small records in a namespace of their own stand
 * for game data, and their tags appear in the texts. Most cases parse entries one by one: a failed
 * entry is cleaned and read again if cleaning is on, and left out if that fails too. The expected
 * log lines are part of the behaviour under test. The last cases call a cleaning pass and the
 * lightweight wrapper directly.
 */
#include "game/save/serialization/serializer.h"

#include <map>

#include "engine/json/saved_form.h"
#include "engine/text/culture.h"
#include "game/save/serialization/json_clean_passes.h"
#include "game/save/serialization/lightweight_json_serializer_wrapper.h"
#include "testing/engine_fixture.h"

namespace Mine {

enum class Ore { Coal, Iron, Gold };

// Has one field for each place where an outdated name can turn up: a bare enumeration value, a
// list of them, the keys and values of a map, a value of any type and a list of such values.
struct Cart {
  // Makes the type polymorphic, so that a Wagon can be recognised behind a reference or pointer to
  // Cart.
  virtual ~Cart() = default;

  Ore best = Ore::Iron;
  std::vector<Ore> load;
  engine::OrderedMap<Ore, engine::Any> prices;
  engine::Any extra;
  std::vector<engine::Any> gifts;
  int wheels = 4;

  static void Describe(engine::TypeOf<Cart>& type) {
    type.Field("best", &Cart::best).Field("load", &Cart::load).Field("prices", &Cart::prices);
    type.Field("extra", &Cart::extra).Field("gifts", &Cart::gifts).Field("wheels", &Cart::wheels);
  }
};

struct Wagon : Cart {
  bool covered = true;
  // The base is named first, but in the text the record's own field "covered" comes before the
  // base's fields.
  static void Describe(engine::TypeOf<Wagon>& type) { type.Base<Cart>().Field("covered", &Wagon::covered); }
};
static const engine::Registered<Wagon> registered;

}  // namespace Mine

namespace Zorv::Serialization {
namespace {

using engine::Any;
using engine::LogLevel;
using Mine::Cart;
using Mine::Ore;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Key;
using testing::Not;

class SerializerTest : public EngineFixture {
 protected:
  // Wraps the entries in an object under "state" and has the hierarchy lead there, so that a case
  // needs to write only the entries themselves.
  static Serializer::Lookup ParseEntries(const std::string& entries, bool clean = true,
                                         const Serializer::IsSecret& isSecret = {}) {
    return Serializer::Parse(R"({"state":{)" + entries + "}}", clean, {"state"}, isSecret);
  }
};

TEST_F(SerializerTest, AnAbsentValueIsEmptyTextWhichDoesNotReadBack) {
  EXPECT_EQ(Serializer::Serialize(std::shared_ptr<Cart>()), "");
  EXPECT_EQ(Serializer::Serialize(Any()), "");
  // Empty text is no JSON at all. An absent pointer is read from "null", which a plain int can't
  // accept.
  EXPECT_THROW(Serializer::Deserialize<std::shared_ptr<Cart>>(""), engine::Error);
  EXPECT_EQ(Serializer::Deserialize<std::shared_ptr<Cart>>("null"), nullptr);
  EXPECT_THROW(Serializer::Deserialize<int>("null"), engine::Error);
}

TEST_F(SerializerTest, TheOutermostValueIsWrittenAsWhatItIsWithoutATag) {
  const Mine::Wagon wagon;
  const std::string text = R"({"covered":true,"best":"Iron","load":[],"prices":{},"extra":null,"gifts":[],"wheels":4})";
  // The argument is a Cart by its declared type, yet "covered" is written, because the run-time
  // type decides.
  EXPECT_EQ(Serializer::Serialize<Cart>(wagon), text);
  EXPECT_EQ(Serializer::Serialize(std::shared_ptr<Cart>(new Mine::Wagon)), text);
  EXPECT_EQ(Serializer::Serialize(Any::Of(5.0)), "5.0");
}

TEST_F(SerializerTest, ConvertGivesATaggedValueTheDeclaredTypeWithoutLosingOrder) {
  using Sorted = std::map<std::string, int>;
  using Ordered = engine::OrderedMap<std::string, int>;
  // The value holds another container than the one asked for, but both have the same stored form.
  EXPECT_EQ(Serializer::Convert<Sorted>(Any::Of(Ordered{{"b", 1}})), (Sorted{{"b", 1}}));
  const auto entries = ParseEntries(
      R"("m":{"b":1,"a":2,"$type":"System.Collections.Generic.Dictionary`2[[System.String, x],[System.Int32, y]]"},
         "w":{"covered":false,"$type":"Mine.Wagon"})");
  // "b" stays before "a" as in the text; a sorted container on the way would have swapped them.
  EXPECT_EQ(Serializer::Convert<Ordered>(entries.at("m")), (Ordered{{"b", 1}, {"a", 2}}));
  // The entry was read as the record itself, and the receiver wants a pointer to its base. The
  // cast throws if the conversion loses the derived type.
  EXPECT_FALSE(dynamic_cast<Mine::Wagon&>(*Serializer::Convert<std::shared_ptr<Cart>>(entries.at("w"))).covered);
  EXPECT_EQ(Serializer::Convert<std::optional<int>>(Any::Of(3)), 3);
  // The stored form of 3 is a number, which isn't turned into a text.
  EXPECT_THROW(Serializer::Convert<std::string>(Any::Of(3)), engine::Error);
}

TEST_F(SerializerTest, EntriesWithoutAKnownTypeAreLeftOutAndTheOthersKept) {
  // "a" has no tag and "b" names an unknown type, so both are skipped with a warning. The number
  // in "c" has no members to hold a tag, so it stands under "$content" beside one.
  const auto entries = ParseEntries(R"("a":5,"b":{"$type":"Mine.Gone"},"c":{"$content":5,"$type":"System.Int32"})");
  ASSERT_THAT(entries, ElementsAre(Key("c")));
  EXPECT_EQ(*entries.at("c").As<int>(), 5);
  EXPECT_THAT(Logged(LogLevel::Warning), ElementsAre("[a] Missing $type, skipping.", "[b] Unknown type: Mine.Gone"));
  // A tag that isn't a text fails the whole parse instead of costing one entry.
  EXPECT_THROW(ParseEntries(R"("a":{"$type":5})"), engine::Error);
}

TEST_F(SerializerTest, AHierarchyThatLeadsToNoObjectGivesNothing) {
  // The first path breaks off, as "a" has no member "b". The second arrives, but at a list. Each
  // logs its own error and gives an empty lookup.
  EXPECT_THAT(Serializer::Parse(R"({"a":{}})", true, {"a", "b"}), IsEmpty());
  EXPECT_THAT(Serializer::Parse(R"({"a":[]})", true, {"a"}), IsEmpty());
  EXPECT_THAT(TakeErrors(), ElementsAre("Key 'b' not found in JSON hierarchy.", "Target is not a dictionary."));
}

// A cart with "Tin", which Ore doesn't have, as a field, a list element, a map key and a tagged
// map value, and with two types that aren't known. "Gold", "Coal" and the 3 wheels are sound and
// should survive cleaning.
const std::string kOutdated =
    R"({"best":"Tin","load":["Gold","Tin","Coal"],)"
    R"("prices":{"Tin":null,"Coal":{"$content":"Tin","$type":"Mine.Ore"},"Gold":{"$content":9,"$type":"System.Int32"}},)"
    R"("extra":{"$type":"Mine.Gone"},"gifts":[{"x":1,"$type":"Mine.Lost"}],"wheels":3,"$type":"Mine.Cart"})";

TEST_F(SerializerTest, AnOutdatedEntryLosesOnlyWhatTheGameNoLongerHas) {
  const auto entries = ParseEntries(R"("cart":)" + kOutdated);
  // The field "best" is dropped and falls back to its default Iron, and "load" loses one element.
  // In "prices" the key "Tin" goes, and "Coal" goes because of its value. The unknown gift becomes
  // null, so the list keeps its length.
  EXPECT_EQ(Serializer::Serialize(entries.at("cart")),
            R"({"best":"Iron","load":["Gold","Coal"],"prices":{"Gold":{"$content":9,"$type":"System.Int32"}},)"
            R"("extra":null,"gifts":[null],"wheels":3})");
  // The first read stops at the first flaw, so the error names "best" alone; the warnings then
  // list what cleaning took out.
  EXPECT_THAT(TakeErrors(), ElementsAre("[cart] Deserialization failed: best: Mine.Ore has no value \"Tin\".. Will try "
                                        "and clean data of missing types. Data: " +
                                        kOutdated));
  EXPECT_THAT(Logged(LogLevel::Warning),
              ElementsAre("Invalid enum key: Tin for dictionary with enum type Ore.",
                          "Invalid enum value: Tin for dictionary value of type Ore. Removing entry 'Coal'.",
                          "Missing nested type: Mine.Gone. Removing field 'extra'.",
                          "Missing type: Mine.Lost. Removing entire dictionary."));
  EXPECT_THAT(Logged(LogLevel::Info), ElementsAre("[cart] Clean success. Deserialization of data succeeded"));
}

// Outside a record no field tells the element type, so cleaning has to take it from the tag: the
// array's element type and the map's key type.
TEST_F(SerializerTest, TaggedCollectionsAreCleanedToo) {
  const auto entries = ParseEntries(
      R"("list":{"$content":["Tin","Iron"],"$type":"Mine.Ore[]"},
         "map":{"Tin":null,"Iron":null,"$type":"System.Collections.Generic.Dictionary`2[[Mine.Ore, a],[System.Object, b]]"})");
  EXPECT_EQ(Serializer::Serialize(entries.at("list")), R"(["Iron"])");
  // The null under "Iron" is a valid value of any type and stays; only the entry with the unknown
  // key goes.
  EXPECT_EQ(Serializer::Serialize(entries.at("map")), R"({"Iron":null})");
  EXPECT_EQ(TakeErrors().size(), 2);
}

TEST_F(SerializerTest, WhatCleaningCannotSaveIsLeftOut) {
  // "ore" consists of nothing but the bad value, so cleaning leaves nothing to read. In "cart" the
  // text "x" stands where a number belongs, which is neither a missing type nor a missing
  // enumeration value, so the second read fails like the first.
  EXPECT_THAT(ParseEntries(R"("ore":{"$content":"Tin","$type":"Mine.Ore"},"cart":{"wheels":"x","$type":"Mine.Cart"})"),
              IsEmpty());
  EXPECT_THAT(Logged(LogLevel::Warning), ElementsAre("Invalid enum value: Tin for type Mine.Ore. Removing entry."));
  EXPECT_THAT(Logged(LogLevel::Info), ElementsAre(HasSubstr("[ore] Clean succeeded but then deserialization failed")));
  EXPECT_EQ(TakeErrors().back(),
            "[cart] Clean and deserialization failed: wheels: Expected a number but found a text.. Will not include "
            "this data in lookup");
}

TEST_F(SerializerTest, WithoutCleaningAFailedEntryIsLeftOutSilently) {
  // The same cart that cleaning rescues is dropped whole here, and no line is logged at any level.
  EXPECT_THAT(ParseEntries(R"("cart":)" + kOutdated, false), IsEmpty());
  EXPECT_THAT(log, IsEmpty());
}

TEST_F(SerializerTest, OfASecretEntryOnlyTheNameIsLogged) {
  // The two entries take both ways through cleaning: "token" is rescued, while "key" fails again,
  // since "Tin" is no number of wheels.
  const auto entries = ParseEntries(R"("token":)" + kOutdated + R"(,"key":{"wheels":"Tin","$type":"Mine.Cart"})", true,
                                    [](std::string_view) { return true; });
  EXPECT_THAT(entries, ElementsAre(Key("token")));
  // Looks at lines of every level for a value, a type name or a field name from the entries.
  for (const engine::LogEntry& line : log) EXPECT_THAT(line.text, Not(testing::ContainsRegex("Tin|Mine|wheels")));
  // "token" logs one error for its first read. "key" logs two, for the first read and for the one
  // after cleaning.
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("[token]"), HasSubstr("[key]"), HasSubstr("[key]")));
}

TEST_F(SerializerTest, CleaningReachesTheBottomOfADeepEntry) {
  const auto nest = [](std::string inner) {
    // Each round puts the text so far into the prices of a new cart, so the bad value ends up 60
    // carts deep.
    for (int level = 0; level < 60; ++level) inner = R"({"prices":{"Coal":)" + inner + R"(},"$type":"Mine.Cart"})";
    return inner;
  };
  engine::Json node = engine::Json::Parse(nest(R"({"best":"Tin","$type":"Mine.Cart"})"));
  Save::JsonCleanPassMissingEnums::CleanJsonInvalidEnumValues(node);
  // The same 60 layers around a cart without "best" show that nothing else in the tree was
  // changed.
  EXPECT_EQ(node.Print(), nest(R"({"$type":"Mine.Cart"})"));
}

TEST_F(SerializerTest, TheLightweightWrapperWritesSingleValuesBareInThePlayersCulture) {
  using Wrapper = ::Save::LightweightJsonSerializerWrapper;
  // German writes a decimal comma, which tells text in the player's culture from JSON, where it
  // would be a point.
  engine::Culture::SetCurrent("de-DE");
  EXPECT_EQ(Wrapper::ToJson(Any::Of(1.5)), "1,5");
  EXPECT_EQ(Wrapper::ToJson(Any::Of(true)), "True");
  // Gold is the third value, counted from 0. The plain form writes enumerations as numbers, where
  // the Serializer writes their names.
  EXPECT_EQ(Wrapper::ToJson(Any::Of(std::vector{Ore::Gold})), "[2]");
  EXPECT_EQ(Wrapper::FromJson<float>("1,5"), 1.5f);
  EXPECT_EQ(Wrapper::FromJson<int>("many"), 0);
  // A text is taken as it is and not parsed as JSON, so a lone quotation mark is no error.
  EXPECT_EQ(Wrapper::FromJson<std::string>("\"a"), "\"a");
  EXPECT_THAT([] { Wrapper::FromJson<std::int64_t>("1"); },
              testing::ThrowsMessage<engine::Error>("Serializer doesn't handle primitive type: Int64"));
  EXPECT_THROW(Wrapper::ToJson({}), engine::Error);
  // The holder isn't empty, but the pointer in it is, which counts as an absent value too.
  EXPECT_THROW(Wrapper::ToJson(Any::Of(std::shared_ptr<Cart>())), engine::Error);
}

}  // namespace
}  // namespace Zorv::Serialization

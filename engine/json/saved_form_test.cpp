/*
 * Pins down the saved form from both sides: the exact text that a value is written as, and what a
 * text yields or how it fails when read. The small types at the top supply the shapes that the
 * rules turn on, such as pointers to a base type or a type that can reach itself. Two helpers
 * carry a value to text and back. Round trips are judged by writing the value that was read once
 * more, so what gets compared is text.
 */
#include "engine/json/saved_form.h"

#include <gmock/gmock.h>

#include <cfloat>
#include <cmath>
#include <map>
#include <set>

#include "engine/assets/resources.h"
#include "engine/base/ordered_map.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "engine/time/date_time.h"
#include "engine/types/describe.h"

namespace Saved {

using engine::Any;
using engine::TypeOf;

enum class Ore { Coal, Iron };
// Digging is Lamp and Pick together, so a value of 3 has three names that fit.
enum class Gear { None = 0, Lamp = 1, Pick = 2, Rope = 4, Digging = 3 };
void Describe(TypeOf<Gear>& type) { type.Flags(); }

// The field `mood` is described as not serialized, so it is absent from the expected texts. The
// virtual destructor makes the type polymorphic, which lets a pointer to a Tool reveal that it
// holds a Drill.
struct Tool {
  virtual ~Tool() = default;
  int wear = 7;
  int mood = 0;
  static void Describe(TypeOf<Tool>& type) {
    type.Field("wear", &Tool::wear).Field("mood", &Tool::mood, engine::NotSerialized());
  }
};

// Its own field comes before that of its base in the text. As a double, 0.1f is 0.10000000149, so
// the expected "0.1" also shows the rounding to seven digits.
struct Drill : Tool {
  float speed = 0.1f;
  static void Describe(TypeOf<Drill>& type) { type.Base<Tool>().Field("speed", &Drill::speed); }
};
static const engine::Registered<Drill> drill;

// Both pointers are declared as Tool. A plain Tool needs no tag there, a Drill does, and one
// object can sit in both.
struct Shed {
  std::shared_ptr<Tool> first;
  std::shared_ptr<Tool> second;
  static void Describe(TypeOf<Shed>& type) { type.Field("first", &Shed::first).Field("second", &Shed::second); }
};

// The defaults differ from zero and empty, so a test can tell a field that was left alone from one
// that was emptied.
struct Site {
  engine::Vec2 place{1, 2};
  std::vector<int> depths{5};
  std::string name = "Pit";
  static void Describe(TypeOf<Site>& type) {
    type.Field("place", &Site::place).Field("depths", &Site::depths).Field("name", &Site::name);
  }
};

// Its single field is a text, which is what lets a bare text stand for the whole record.
struct Sign {
  std::string words;
  static void Describe(TypeOf<Sign>& type) { type.Field("words", &Sign::words); }
};

// A link can reach itself through `next`, which shares, while `copies` holds links by value, so a
// reference in there has to be copied out.
struct Link {
  std::shared_ptr<Link> next;
  std::vector<Link> copies;
  static void Describe(TypeOf<Link>& type) { type.Field("next", &Link::next).Field("copies", &Link::copies); }
};

struct Lamp : engine::Component {
  static void Describe(TypeOf<Lamp>& type) { type.Base<engine::Component>(); }
};
static const engine::Registered<Lamp> lamp;

}  // namespace Saved

namespace engine {
namespace {

using namespace Saved;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

// Uses the static type T. For an Any, the writer unwraps the top value and writes it without a
// tag.
template <class T>
std::string Written(const T& value) {
  return WriteSavedForm(TypeFor<T>(), &value).Print();
}

// Copies the result out, because the holder that ReadSavedForm returns is gone at the end of the
// statement.
template <class T>
T Read(std::string_view text) {
  return *ReadSavedForm(TypeFor<T>(), Json::Parse(text)).template As<T>();
}

TEST(SavedFormTest, EachKindHasItsExactTextAndReadsBack) {
  // Several values sit on an edge. 9007199254740993 is 2^53 + 1, which a double can't hold, so
  // integers must not pass through one. 1 + 2^-23 needs more than seven digits and becomes 1.0,
  // while FLT_MAX is exempt from the rounding. Ore{9} has no name and stays a number. A map
  // becomes a list of pairs if its keys aren't texts or if one is a reserved name such as "$ref",
  // but an empty map is "{}".
  const std::pair<Any, std::string> cases[] = {
      {Any::Of(true), "true"},
      {Any::Of(std::int64_t{9007199254740993}), "9007199254740993"},
      {Any::Of(5.0), "5.0"},
      {Any::Of(1e20), "1E+20"},
      {Any::Of(0.1f), "0.1"},
      {Any::Of(1 + 0x1p-23f), "1.0"},
      {Any::Of(FLT_MAX), "3.4028234663852886E+38"},
      {Any::Of(-INFINITY), "-Infinity"},
      {Any::Of(NAN), "NaN"},
      {Any::Of('x'), R"("x")"},
      {Any::Of(std::string("\"é")), R"("\"\u00e9")"},
      {Any::Of(Ore::Iron), R"("Iron")"},
      {Any::Of(Ore{9}), "9"},
      {Any::Of(Gear::None), R"("")"},
      {Any::Of(Gear{5}), R"("Lamp,Rope")"},
      {Any::Of(Gear::Digging), R"("Lamp,Pick,Digging")"},
      {Any::Of(DateTime(2024, 3, 5, 14, 7, 9, DateTimeKind::Utc)), R"("2024-03-05T14:07:09.0000000Z")"},
      {Any::Of(TimeSpan(1, 2, 3, 4)), R"("1.02:03:04")"},
      {Any::Of(Vec3{1, 0.1f, 0}), R"({"x":1.0,"y":0.1,"z":0.0})"},
      {Any::Of(std::vector{true, false}), "[true,false]"},
      {Any::Of(OrderedMap<Ore, int>{{Ore::Iron, 1}, {Ore::Coal, 2}}), R"({"Iron":1,"Coal":2})"},
      {Any::Of(std::map<int, bool>{{3, true}}), R"([{"Key":3,"Value":true}])"},
      {Any::Of(std::map<int, bool>{}), "{}"},
      {Any::Of(OrderedMap<std::string, int>{{"$ref", 1}}), R"([{"Key":"$ref","Value":1}])"},
      {Any::Of(Drill()), R"({"speed":0.1,"wear":7})"},
      {Any::Of(Shed{std::make_shared<Tool>(), std::make_shared<Drill>()}),
       R"({"first":{"wear":7},"second":{"speed":0.1,"wear":7,"$type":"Saved.Drill"}})"},
      {Any::Of(std::vector{Any::Of(5), Any(), Any::Of(std::vector{Ore::Coal})}),
       R"([{"$content":5,"$type":"System.Int32"},null,)"
       R"({"$content":["Coal"],"$type":"System.Collections.Generic.List`1[[Saved.Ore, Game]]"}])"},
  };
  for (const auto& [value, text] : cases) {
    EXPECT_EQ(Written(value), text);
    // Comparing the texts also works for NaN, which doesn't equal itself, and for pointers, which
    // would compare by address.
    EXPECT_EQ(Written(ReadSavedForm(*value.GetType(), Json::Parse(text))), text);
  }
}

TEST(SavedFormTest, ReadingForgivesOrderGapsStrangersAndNulls) {
  // The unknown member is skipped, and the missing ones keep the defaults of Site. Halves go to
  // the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
  EXPECT_EQ(Written(Read<Site>(R"({"gone":[1],"depths":[2.5,3.5]})")),
            R"({"place":{"x":1.0,"y":2.0},"depths":[2,4],"name":"Pit"})");
  // A null empties a text or a list instead of keeping the default. A nested record that is
  // present starts from zero, so x is 0 here and not the 1 that Site gives it.
  EXPECT_EQ(Written(Read<Site>(R"({"name":null,"depths":null,"place":{"y":3}})")),
            R"({"place":{"x":0.0,"y":3.0},"depths":[],"name":""})");
  EXPECT_EQ(Read<Ore>("1"), Ore::Iron);
}

TEST(SavedFormTest, WhatHoldsOneTextMayBeWrittenAsThat) {
  // Both spellings may be mixed in one list, and writing always gives the long one.
  EXPECT_EQ(Written(Read<std::vector<Sign>>(R"(["Mind your head",{"words":"Exit"}])")),
            R"([{"words":"Mind your head"},{"words":"Exit"}])");
  EXPECT_THROW(Read<Sign>("5"), Error);
  EXPECT_THROW(Read<Site>(R"("Pit")"), Error) << "It holds more.";
}

TEST(SavedFormTest, AnyOtherFlawFailsTheWholeText) {
  // 3000000000 is above 2147483647, the largest int. The last two texts carry a tag for a type
  // that isn't Site and a reference to an id that nothing has.
  for (const char* text : {"null", "[]", R"({"name":5})", R"({"place":null})", R"({"depths":[3000000000]})",
                           R"({"depths":[NaN]})", R"({"depths":{}})", R"({"$type":"Saved.Shed"})", R"({"$ref":"0"})"}) {
    EXPECT_THROW(Read<Site>(text), Error) << text;
  }
  // Ore isn't a flags type, so a list of names is no value of it.
  EXPECT_THROW(Read<Ore>(R"("Coal,Iron")"), Error);
  EXPECT_THROW(Read<Shed>(R"({"first":{"$type":"Saved.Site"}})"), Error);
  // The message leads to the flaw through the names of the members around it.
  EXPECT_THAT([] { Read<Shed>(R"({"second":{"wear":true}})"); }, ThrowsMessage<Error>(HasSubstr("second: wear: ")));
}

TEST(SavedFormTest, ATagMayNameAnyContainerOfTheSameStoredForm) {
  // The tags differ in container and in what follows the name of the element type, but in all of
  // them the elements are Int16.
  for (const std::string tag : {"System.Int16[]", "System.Collections.Generic.HashSet`1[[System.Int16, core]]",
                                "System.Collections.Generic.List`1[[System.Int16, core, Version=4.0, Key=b7]]"}) {
    const std::string text = R"({"$content":[2,1,2],"$type":")" + tag + "\"}";
    // The declared type decides the container: a set sorts and drops the second 2. With nothing
    // declared, even the HashSet tag gives a vector, which keeps the order and the duplicate. A
    // list of int fails, since its elements aren't Int16.
    EXPECT_THAT(Read<std::set<std::int16_t>>(text), ElementsAre(1, 2));
    EXPECT_THAT(*Read<Any>(text).As<std::vector<std::int16_t>>(), ElementsAre(2, 1, 2));
    EXPECT_THROW(Read<std::vector<int>>(text), Error);
  }
}

TEST(SavedFormTest, AnObjectMetTwiceStaysOne) {
  const auto tool = std::make_shared<Drill>();
  const std::string text = R"({"first":{"speed":0.1,"wear":7,"$type":"Saved.Drill","$id":"0"},"second":{"$ref":"0"}})";
  EXPECT_EQ(Written(Shed{tool, tool}), text);
  EXPECT_EQ(Written(Read<Shed>(text)), text);
  // A reference may come before the object it names. Ids aren't kept: "4" is written as "0" the
  // next time, and the id moves to the first occurrence.
  EXPECT_EQ(Written(Read<Shed>(R"({"first":{"$ref":"4"},"second":{"$id":"4","$type":"Saved.Drill"}})")), text);
  // The list holds its tools by value, so the reference yields a copy of the first, with wear 1
  // and not the default 7.
  EXPECT_EQ(Read<std::vector<Tool>>(R"([{"wear":1,"$id":"0"},{"$ref":"0"}])").at(1).wear, 1);
}

TEST(SavedFormTest, AValueThatReachesItselfComesBackInThatShape) {
  const std::string text = R"({"next":{"$ref":"0"},"copies":[],"$id":"0"})";
  const auto link = Read<std::shared_ptr<Link>>(text);
  EXPECT_EQ(link->next, link);
  EXPECT_EQ(Written(link), text);
  // The link owns itself through `next`, so without this its count would never reach zero and it
  // would leak.
  link->next.reset();
}

TEST(SavedFormTest, ATextMakesNothingThatBelongsToScenesOrAssets) {
  for (const std::string tag :
       {"Saved.Lamp", "engine.Object", "engine.Asset", "System.Object", "Saved.Gone", "[[", ""}) {
    EXPECT_THROW(Read<Any>(R"({"$type":")" + tag + "\"}"), Error) << tag;
  }
  // The rule holds for the declared type as well, without any tag in the text.
  EXPECT_THROW(Read<std::shared_ptr<Lamp>>("{}"), Error);
  EXPECT_THROW(Written(std::vector{std::make_shared<Asset>()}), Error);
}

// A list of links, each of which is `body` with # for the id of the one before.
std::string Links(int count, const std::string& body) {
  // Links(2, R"("next":#)") gives [{"$id":"0"},{"$id":"1","next":{"$ref":"0"}}]. The first link
  // has no body, since there is none before it to refer to.
  std::string text = R"([{"$id":"0"})";
  for (int id = 1; id < count; ++id) {
    text += R"(,{"$id":")" + std::to_string(id) + "\",";
    for (const char letter : body)
      text += letter == '#' ? R"({"$ref":")" + std::to_string(id - 1) + "\"}" : std::string{letter};
    text += "}";
  }
  return text + "]";
}

TEST(SavedFormTest, HostileReferencesEndInAnError) {
  using Pointers = std::vector<std::shared_ptr<Link>>;
  // A chain of 200 references is still followed, so the limit lies somewhere between that and the
  // 2000 of the next check.
  EXPECT_EQ(Read<Pointers>(Links(200, R"("next":#)")).size(), 200);
  EXPECT_THAT([] { Read<Pointers>(Links(2000, R"("next":#)")); }, ThrowsMessage<Error>(HasSubstr("too long")));
  // Each link copies the one before twice, so link n stands for 2^(n+1) - 1 links. The last, with
  // id 39, would need 2^40 - 1, about a trillion, from a short text.
  const std::string doubling = Links(40, R"("padding":0,"copies":[#,#])");
  EXPECT_THAT([&] { Read<Pointers>(doubling); }, ThrowsMessage<Error>(HasSubstr("repeat too much")));
  // A link that contains a copy of itself would have no end. Through `next` the same reference is
  // fine, because a pointer can share.
  EXPECT_THROW(Read<Link>(R"({"$id":"0","copies":[{"$ref":"0"}]})"), Error);
  EXPECT_THROW(Read<Link>(R"({"next":{"$id":"0","$ref":"0"}})"), Error);
  EXPECT_THROW(Read<Pointers>(R"([{"$id":"0"},{"$id":"0"}])"), Error);
}

TEST(SavedFormTest, AValueTooDeepToReadBackIsNotWritten) {
  Link chain;
  // Every round moves the chain one pointer further down. The writer nests twice per level, once
  // for the pointer and once for the link behind it.
  for (int level = 0; level < 500; ++level) chain = {std::make_shared<Link>(chain), {}};
  EXPECT_THROW(Written(chain), Error);
}

}  // namespace
}  // namespace engine

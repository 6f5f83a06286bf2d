// The JSON tree: its printed forms, what it reads and what it refuses.
#include "engine/json/json.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/base/errors.h"

namespace engine {
namespace {

// Gives the message of the Error that parsing raises, or "none" if it succeeds; an exception of
// another kind passes through and fails the test.
std::string FlawOf(std::string_view text, Json (*parse)(std::string_view) = Json::Parse) {
  try {
    parse(text);
  } catch (const Error& error) {
    return error.what();
  }
  return "none";
}

TEST(Json, StoredTextReadsBackUnchanged) {
  for (const char* text :
       {R"({"z":1,"a":[true,false,null,{}],"m":[]})", "[5,5.0,-0.25,100.0,0.0001,1E-05,1E+15,1.5E+300]",
        "[123456789012345.0,1234567890123456.0,0.30000000000000004]", "[9223372036854775807,-9223372036854775808]",
        "[Infinity,-Infinity,NaN]", R"("\"\\\a\b\f\n\r\t\0/\u00e9\ud83d\ude00")", "\"\x01\""}) {
    EXPECT_EQ(Json::Parse(text).Print(), text);
  }
  // Hex digits may be in either case, and the first half of a pair without its second is read as
  // U+FFFD.
  EXPECT_EQ(Json::Parse(R"("\u00E9\n\ud83d\ude00\ud83d")").AsText(), "é\n😀\uFFFD");
  // This integer is beyond 64 bits and becomes a real.
  EXPECT_EQ(Json::Parse("100000000000000000000"), Json(1e20));
}

TEST(Json, StandardStyleIsStrictJson) {
  // The length of 7 counts bytes, two of them for é, and keeps the text from ending at its zero
  // character. The last byte, 0xFF, isn't UTF-8 and is printed as U+FFFD.
  const Json value = Json::List{std::string("é\a\0\x01\n\xFF", 7), std::nan(""), 2.0};
  EXPECT_EQ(value.Print(Json::Style::Standard), "[\"é\\u0007\\u0000\\u0001\\n\uFFFD\",null,2.0]");
}

TEST(Json, FlawsAreRefusedWithTheirPlace) {
  for (const char* text : {"", "[1,]", "[1 2]", "{a:1}", "{\"a\" 1}", "{\"a\":1,}", "1 // one", "\"open", "\"\\",
                           "\"\\x\"", "\"\\u12\"", "-", "1.", "1e", "1e999", "nul", "[", "truely"}) {
    EXPECT_NE(FlawOf(text), "none") << text;
  }
  // Columns count characters, not bytes: on the second line é is the fourth and the question mark
  // the eighth, though it is the ninth byte.
  EXPECT_EQ(FlawOf("{\n  \"é\": ?}"), "Expected a value at line 2, column 8.");
}

TEST(Json, NestingIsBounded) {
  const Json deepest = Json::Parse(std::string(Json::kMaxDepth, '[') + std::string(Json::kMaxDepth, ']'));
  EXPECT_NO_THROW(deepest.Print());
  EXPECT_THROW(Json(Json::List(1, deepest)).Print(), Error);
  EXPECT_THROW(Json::Parse(std::string(100000, '[')), Error);
}

TEST(Json, AuthoredFilesMayBeLooser) {
  EXPECT_EQ(Json::ParseAuthored("// top\n{ $type: \"a//b\", // why\n size_2: [1, 2,], }// end").Print(),
            R"({"$type":"a//b","size_2":[1,2]})");
  // The place is that of the second name, and a bare name equals a quoted one.
  EXPECT_EQ(FlawOf("{a: 1, \"a\": 2}", Json::ParseAuthored), "The member \"a\" stands twice at line 1, column 8.");
  EXPECT_NE(FlawOf("[,]", Json::ParseAuthored), "none");
}

TEST(Json, TheLastValueOfARepeatedNameHolds) {
  for (const size_t count : {3, 3000}) {
    std::string text = "{";
    for (size_t i = 0; i < count; ++i) text += "\"m" + std::to_string(i) + "\":0,";
    // The repeated m1 keeps its place at index 1 and takes the new value, so the count doesn't
    // grow.
    const Json object = Json::Parse(text + "\"m1\":7}");
    EXPECT_EQ(object.Members().size(), count);
    EXPECT_EQ(object.Members()[1].value, Json(7));
  }
}

TEST(Json, EditsKeepTheOrder) {
  Json object = Json::Parse(R"({"a":1,"b":null,"c":[3]})");
  object.Set("a", "one");
  object.Set("d", true);
  EXPECT_TRUE(object.Find("b")->IsNull());
  EXPECT_TRUE(object.Remove("b"));
  EXPECT_EQ(object.Find("b"), nullptr);
  EXPECT_EQ(object.Print(), R"({"a":"one","c":[3],"d":true})");

  // The source lies inside the target here, so the assignment must not lose it by destroying the
  // old tree first.
  object = *object.Find("c");
  EXPECT_EQ(object.Print(), "[3]");
}

TEST(Json, KindsAreExactButAnyValueHasAText) {
  EXPECT_THROW(Json(1.0).AsInteger(), Error);
  EXPECT_THROW(Json("1").AsNumber(), Error);
  EXPECT_NE(Json(1), Json(1.0));

  std::string texts;
  const Json values = Json::Parse(R"(["a",true,2.0,2.5,7,{"k":false}])");
  for (const Json& value : values.Items()) texts += value.ToText() + " ";
  EXPECT_EQ(texts, R"(a True 2 2.5 7 {"k":false} )");
}

}  // namespace
}  // namespace engine

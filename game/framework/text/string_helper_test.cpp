// The operations on names and texts.
#include "game/framework/text/string_helper.h"

#include <gtest/gtest.h>

#include "engine/base/errors.h"

namespace Zorv::Helper::StringHelper {
namespace {

using Texts = std::vector<std::string>;

// An emoji takes two UTF-16 units. In pieces of 2 it can't share one with the "a" before it, and
// in pieces of 1 it still comes out whole.
TEST(StringHelper, ChunksCountUtf16UnitsAndKeepCharactersWhole) {
  const auto chunks = SplitIntoChunks("abédé", 2);
  EXPECT_EQ(chunks.ToVector(), (Texts{"ab", "éd", "é"}));
  // Reading from the start again after ToVector must give the first piece once more.
  EXPECT_EQ(*chunks.begin(), "ab");
  EXPECT_EQ(SplitIntoChunks("a😀b", 2).ToVector(), (Texts{"a", "😀", "b"}));
  EXPECT_EQ(SplitIntoChunks("😀b", 1).ToVector(), (Texts{"😀", "b"}));
  EXPECT_EQ(SplitIntoChunks("", 100).ToVector(), Texts{});
  EXPECT_THROW(SplitIntoChunks("a", 0), engine::Error);
}

// Doubled and trailing separators vanish, and letters beyond ASCII get their capital too.
TEST(StringHelper, NamesBecomeCamelCase) {
  EXPECT_EQ(TitleCase("a_b__c_", '_'), "aBC");
  EXPECT_EQ(FormatClassOrVariableName("my_field état"), "MyFieldÉtat");
  EXPECT_THROW(FirstCharToUpper(""), engine::Error);
  EXPECT_EQ(RemoveNamespace("Zorv.Save.SaveValue"), "SaveValue");
  EXPECT_EQ(RemoveNamespace("Job"), "Job");
}

TEST(StringHelper, TrailingDigits) {
  EXPECT_EQ(RemoveDigitsFromEnd("12a3"), "12a");
  EXPECT_TRUE(DoesStringEndWithDigits("item12"));
  EXPECT_FALSE(DoesStringEndWithDigits("12a"));
  // The hyphen isn't read as a minus, and leading zeros don't matter.
  EXPECT_EQ(GetDigitsFromEnd("item-012"), 12);
  EXPECT_EQ(GetDigitsFromEnd("item"), -1);
  EXPECT_EQ(GetDigitsFromEnd("42"), 42);
  // One more than the largest 32-bit int.
  EXPECT_THROW(GetDigitsFromEnd("item2147483648"), engine::Error);
}

TEST(StringHelper, CountsAndRemoves) {
  EXPECT_EQ(GetSnippetCount("aaaaa", "aa"), 2);
  EXPECT_EQ(RemoveNonAlphanumericCharacters("Gold-é mine_7!"), "Gold- mine7");
  EXPECT_EQ(RemoveWhitespace(" a\tb\u00A0é\n"), "abé");
  // "<<i>" goes as one tag and leaves the second ">". The "<" after 1 is given up at the line
  // break, and the last one is never closed, so both stay.
  EXPECT_EQ(RemoveHtmlTags("<b>gold</b> <<i>> 1<2\n3>2 <"), "gold > 1<2\n3>2 <");
}

}  // namespace
}  // namespace Zorv::Helper::StringHelper

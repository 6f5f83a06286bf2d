// Plain texts: cutting, case, order and regular expressions.
#include "engine/text/strings.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/base/errors.h"
#include "engine/text/compare.h"
#include "engine/text/culture.h"
#include "engine/text/regex.h"
#include "engine/text/unicode.h"

namespace engine {
namespace {

using Texts = std::vector<std::string>;

TEST(Strings, SplitJoinAndReplace) {
  EXPECT_EQ(Split(",a,,b,", ','), (Texts{"", "a", "", "b", ""}));
  EXPECT_EQ(Split("E+1E+E+2", "E+", EmptyPieces::Drop), (Texts{"1", "2"}));
  EXPECT_EQ(Join({"", "a", "b"}, ", "), ", a, b");
  EXPECT_EQ(Replace("aaa()", "aa", "aaa"), "aaaa()");
  EXPECT_THROW(Replace("a", "", "b"), Error);
}

TEST(Strings, TrimKnowsUnicodeBlanks) {
  EXPECT_EQ(Trim("\u00A0\t à b\u3000\n"), "à b");
  EXPECT_TRUE(IsBlank(" \u202F"));
  EXPECT_FALSE(IsBlank(" ."));
}

TEST(Strings, CaseGoesBeyondAscii) {
  EXPECT_EQ(ToUpper("az{ éÿłžß÷ ệ ωά яё 日"), "AZ{ ÉŸŁŽß÷ Ệ ΩΆ ЯЁ 日");
  EXPECT_EQ(ToLower("AZ[ ÉŸŁŽ× Ệ ΩΆ ЯЁ 日"), "az[ éÿłž× ệ ωά яё 日");
  EXPECT_EQ(Culture::Closest("tr").ToUpper("ılık iş"), "ILIK İŞ");
  EXPECT_EQ(Culture::Closest("tr").ToLower("ILIK İŞ"), "ılık iş");
}

TEST(Unicode, LengthsAndCutsCountUtf16Units) {
  EXPECT_EQ(Utf16Length("aé日😀"), 5u);
  EXPECT_EQ(Utf16Prefix("aé😀b", 3), "aé");
  EXPECT_EQ(Utf16Prefix("aé😀b", 4), "aé😀");
  EXPECT_EQ(Utf16Prefix("aé", 9), "aé");
  EXPECT_EQ(FromUtf16(ToUtf16("\xC0\xAFx\xE6\x97")), "\uFFFD\uFFFDx\uFFFD\uFFFD");
}

TEST(Compare, ByCodeUnitWithAndWithoutCase) {
  EXPECT_LT(CompareOrdinal("Z", "a"), 0);
  EXPECT_LT(CompareOrdinal("😀", "\uFF21"), 0);
  EXPECT_GT(CompareIgnoringCase("Z", "a"), 0);
  EXPECT_TRUE(EqualsIgnoringCase("Été", "éTÉ"));
  EXPECT_FALSE(EqualsIgnoringCase("usd", "USD1"));
}

TEST(Compare, IdsCollateBySignsDigitsAndLetters) {
  const Texts sorted = {"Coal", "ore", "Ore", "ore_b", "ore10", "ore2", "oreA", "Tin", "zinc"};
  Texts ids(sorted.rbegin(), sorted.rend());
  std::ranges::sort(ids, CollatesBefore);
  EXPECT_EQ(ids, sorted);
}

TEST(Regex, FindsAndReplacesCharacters) {
  const auto price = Regex(R"([-+]?([0-9]*)\.?[0-9]+)").FirstMatch("€4.99 or 7");
  ASSERT_TRUE(price);
  EXPECT_EQ(price->text, "4.99");
  EXPECT_EQ(price->groups, Texts{"4"});
  EXPECT_FALSE(Regex("\\d").FirstMatch("free"));
  EXPECT_EQ(Regex("[^a-zé]").ReplaceAll("été à😀z", "$1"), "été$1$1$1z");
}

TEST(Regex, ABadPatternIsAnErrorAndALongTextIsNot) {
  EXPECT_THROW(Regex("(a"), Error);
  const Regex run("(a|b)+");
  EXPECT_EQ(run.ReplaceAll(std::string(100000, 'a'), "x"), "x");
}

}  // namespace
}  // namespace engine

// Tests of rich text: its tags, its words, and how it is broken into lines and fitted.
#include "engine/ui/text_layout.h"

#include "engine/draw/font.h"
#include "engine/text/unicode.h"
#include "testing/engine_fixture.h"

namespace engine {
namespace {

class TextLayoutTest : public EngineFixture {
 protected:
  // Writes a sprite as its sheet, name and index, with no index when that is negative, and "!"
  // when tinted. Sheet "ArrowSprite" with index 0 and a tint gives "ArrowSprite0!".
  static std::string Shown(const RichText& text) {
    std::string shown;
    for (const RichText::Character& character : text.characters) {
      if (character.sprite < 0) {
        AppendUtf8(shown, character.code);
        continue;
      }
      const RichText::InlineSprite& sprite = text.sprites[character.sprite];
      shown += sprite.sheet + sprite.name + (sprite.index < 0 ? "" : std::to_string(sprite.index));
      shown += sprite.isTinted ? "!" : "";
    }
    return shown;
  }

  // The limit of a million keeps the text on one line. Expected breaks are built from such widths,
  // so they do not depend on the font's exact numbers.
  float WidthOf(std::string_view text) const { return TextLayout::Measure(RichText::Parse(text), *font, {}, 1e6).x; }

  // The text with a bar wherever a new line begins.
  std::string Lines(std::string_view text, float width) const {
    const RichText rich = RichText::Parse(text);
    const TextLayout layout = TextLayout::Fit(rich, *font, {}, {0, 0, width, 1000});
    std::string lines;
    for (size_t i = 0; i < rich.characters.size(); ++i) {
      // Cells on one line share their y, and y falls from line to line. A newline belongs to the
      // line that it ends, so the bar comes after it.
      if (i > 0 && layout.cells[i].y < layout.cells[i - 1].y) lines += '|';
      AppendUtf8(lines, rich.characters[i].code);
    }
    return lines;
  }

  const std::shared_ptr<Font> font = Font::Bold();
};

TEST_F(TextLayoutTest, KnownTagsVanishAndAllElseIsShownAsItStands) {
  // A stray closing tag vanishes too, while a tag with an unknown name, a missing value or a
  // malformed number stays in the text letter for letter.
  const std::pair<const char*, const char*> cases[] = {
      {"<color=#FF0000>é</color><sprite=1><link=\"a\">b</link>", "é1b"},
      {"1 < 2 <sprite=\"3\"> > 0", "1 < 2 3 > 0"},
      {"</color></link>a", "a"},
      {R"(<sprite name="coin"> <sprite name='big gem' tint=1><sprite index=2>)", "coin big gem!2"},
      {R"(Lv. 1 <sprite="ArrowSprite" index=0, tint=1> 2)", "Lv. 1 ArrowSprite0! 2"},
      {R"(<sprite="Arrow"><sprite name=><sprite colour="red"><sprites=1>)",
       R"(<sprite="Arrow"><sprite name=><sprite colour="red"><sprites=1>)"},
      {"<b>a</b><color=#GG><sprite=-1><sprite=1x><sprite=><", "<b>a</b><color=#GG><sprite=-1><sprite=1x><sprite=><"},
  };
  for (const auto& [text, shown] : cases) EXPECT_EQ(Shown(RichText::Parse(text)), shown);
  EXPECT_EQ(Shown(RichText::Plain("<sprite=1>")), "<sprite=1>");
}

// A closing tag returns to the colour around it: b is green, c is red again and d has none. The
// link runs on across the end of the inner colour. Its number is an index into linkIds, and -1
// means no link.
TEST_F(TextLayoutTest, ColoursNestAndLinksKeepTheirIds) {
  const RichText text = RichText::Parse("<color=#FF0000>a<link=x><color=#00FF0080>b</color>c</link></color>d");
  EXPECT_EQ(text.characters[1].color, Color::FromBytes(0, 255, 0, 128));
  EXPECT_EQ(text.characters[2].color, Color::FromBytes(255, 0, 0));
  EXPECT_EQ(text.characters[3].color, std::nullopt);
  EXPECT_EQ(text.linkIds.at(text.characters[2].link), "x");
  EXPECT_EQ(text.characters[3].link, -1);
}

// Apostrophes and hyphens inside a word stay, but a hyphen on its own is no word. A sprite parts
// its neighbours, so "2" and "für" are two words.
TEST_F(TextLayoutTest, WordsLeaveOutPunctuationTagsAndSprites) {
  std::vector<std::string> words;
  for (const auto& word : RichText::Parse("It's <color=#FFFFFF>e-mail</color>, 2<sprite=0>für - you.").Words()) {
    words.push_back(word.text);
  }
  EXPECT_THAT(words, testing::ElementsAre("It's", "e-mail", "2", "für", "you"));
}

TEST_F(TextLayoutTest, LinesBreakWhereAReaderExpects) {
  EXPECT_EQ(Lines("dig the gold", WidthOf("dig the gold")), "dig the gold");
  // All three blanks stay on the first line, though only "dig the" was given room.
  EXPECT_EQ(Lines("dig the   gold", WidthOf("dig the")), "dig the   |gold");
  EXPECT_EQ(Lines("a\n\nb", 500), "a\n|\n|b");
  EXPECT_EQ(Lines("gold-digger", WidthOf("gold-dig")), "gold-|digger");
  // Filling the first line would leave "you" by itself; balancing moves the break forward.
  EXPECT_EQ(Lines("a friend stays for you", WidthOf("a friend stays for")), "a friend |stays for you")
      << "and leaves no word alone";
  // Here "these" would be alone, and the break goes between the sentences rather than to the most
  // even width.
  EXPECT_EQ(Lines("Come in! Take one of these", WidthOf("Come in! Take one of")), "Come in! |Take one of these");
  EXPECT_EQ(Lines("pay -500", WidthOf("pay -50")), "pay |-500");
  // The default style may not shrink, so the word is cut into 3, 3 and 1 digits. A cut word does
  // not fit, so the lines are not balanced.
  EXPECT_EQ(Lines("1111111", WidthOf("111")), "111|111|1");
  // Even without any room, each line takes one character.
  EXPECT_EQ(Lines("ab", 0), "a|b");
}

TEST_F(TextLayoutTest, ATextShrinksRatherThanCutAWordButNotBelowItsLeast) {
  const RichText text = RichText::Parse("Unbelievable");
  const float width = WidthOf("Unbelievable");
  const TextStyle style{.size = 24, .minScale = 0.5f};

  EXPECT_EQ(TextLayout::Fit(text, *font, style, {0, 0, width, 100}).fontSize, 24);
  const TextLayout shrunk = TextLayout::Fit(text, *font, style, {0, 0, width * 0.75f, 100});
  // Sizes fall by 4% a step: seven steps give 18.03 and eight give 17.31. The tolerance admits
  // both, as the slack in fitting may decide between them.
  EXPECT_NEAR(shrunk.fontSize, 17.6, 0.5);
  // Equal heights show that the word is still on one line.
  EXPECT_EQ(shrunk.cells.front().y, shrunk.cells.back().y);
  // Stops at 24 * 0.5 = 12, although the word is still too wide for 10.
  EXPECT_EQ(TextLayout::Fit(text, *font, style, {0, 0, 10, 10}).fontSize, 12);
}

TEST_F(TextLayoutTest, AlignmentPutsTheTextAgainstItsEdges) {
  // The blank at the end must not count: aligned to the right, the b and not the blank touches the
  // edge at 10 + 200 = 210.
  const RichText text = RichText::Parse("ab ");
  const Rect area{10, 20, 200, 100};
  const TextLayout topLeft = TextLayout::Fit(text, *font, {.alignment = Alignment::TopLeft}, area);
  EXPECT_FLOAT_EQ(topLeft.cells[0].x, 10);
  // y points up, so the top edge is 20 + 100 = 120.
  EXPECT_FLOAT_EQ(topLeft.cells[0].YMax(), 120);
  const TextLayout bottomRight = TextLayout::Fit(text, *font, {.alignment = Alignment::BottomRight}, area);
  EXPECT_NEAR(bottomRight.cells[1].XMax(), 210, 0.01);
  EXPECT_NEAR(bottomRight.cells[1].y, 20, 0.01);
}

}  // namespace
}  // namespace engine

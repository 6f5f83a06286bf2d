/*
 * Turns marked-up text into a flat list of characters that carry their colour, link and sprite.
 * RichText::Parse uses a Parser once, from left to right: a tag that it understands changes the
 * open colours or the current link, which Add stamps on the characters that follow, and anything
 * else is added as plain characters. Sprites and link ids go into lists of their own, to which
 * characters refer by index. Words reads the finished characters and gives each word with its
 * range, so a caller can get back from a word to its characters.
 */
#include "engine/ui/rich_text.h"

#include <algorithm>
#include <charconv>

#include "engine/text/unicode.h"

namespace engine {
namespace {

constexpr char32_t kSpriteCode = U'\uFFFC';

std::string_view Unquoted(std::string_view value) {
  const bool quoted = value.size() >= 2 && (value.front() == '"' || value.front() == '\'') && value.back() == value[0];
  return quoted ? value.substr(1, value.size() - 2) : value;
}

// Starts from -1 because std::from_chars leaves the number alone when it fails: an empty text, or
// one too large for an int such as 99999999999, ends up as no number. "7x" is refused since the
// parse stops before the end.
std::optional<int> ToNumber(std::string_view text) {
  int number = -1;
  const bool isWhole = std::from_chars(text.begin(), text.end(), number).ptr == text.end();
  return isWhole && number >= 0 ? std::optional(number) : std::nullopt;
}

struct Attribute {
  std::string_view name;
  std::string_view value;
};

// Takes the first one off a tag; commas between them count as blanks.
std::optional<Attribute> TakeAttribute(std::string_view& tag) {
  constexpr std::string_view kBetween = " ,";
  tag.remove_prefix(std::min(tag.find_first_not_of(kBetween), tag.size()));
  const size_t equals = tag.find('=');
  if (equals == tag.npos) return std::nullopt;
  // A quoted value runs to its closing quote and may hold blanks and commas; without a closing
  // quote it ends at the next blank or comma, like a bare one.
  const bool isQuoted = equals + 1 < tag.size() && (tag[equals + 1] == '"' || tag[equals + 1] == '\'');
  const size_t closing = isQuoted ? tag.find(tag[equals + 1], equals + 2) : tag.npos;
  const size_t end = std::min(closing == tag.npos ? tag.find_first_of(kBetween, equals) : closing + 1, tag.size());
  const Attribute first{tag.substr(0, equals), Unquoted(tag.substr(equals + 1, end - equals - 1))};
  tag.remove_prefix(end);
  return first;
}

class Parser {
 public:
  RichText Parse(std::string_view text) {
    for (size_t position = 0; position < text.size();) {
      // The search also stops at another '<', so in "1 < 2" with a tag after it the lone '<'
      // becomes a plain character and the tag still counts.
      const size_t end = text[position] == '<' ? text.find_first_of("<>", position + 1) : text.npos;
      if (end != text.npos && text[end] == '>' && ApplyTag(text.substr(position + 1, end - position - 1))) {
        position = end + 1;
      } else {
        Add(NextCodePoint(text, position));
      }
    }
    return std::move(result);
  }

 private:
  void Add(char32_t code, int sprite = -1) {
    result.characters.push_back({code, sprite, link, colors.empty() ? std::nullopt : std::optional(colors.back())});
  }

  bool ApplyTag(std::string_view tag) {
    if (tag == "/color") {
      if (!colors.empty()) colors.pop_back();
      return true;
    }
    if (tag == "/link") {
      link = -1;
      return true;
    }
    if (tag.starts_with("sprite")) return AddSprite(tag);
    const size_t equals = tag.find('=');
    if (equals == tag.npos) return false;
    const std::string_view name = tag.substr(0, equals);
    const std::string_view value = Unquoted(tag.substr(equals + 1));
    if (name == "color") return OpenColor(value);
    if (name != "link") return false;
    // The index is taken before the id is added, so the first link gets 0. Links don't nest,
    // unlike colours: a new one replaces the last, and the closing tag leaves none.
    link = static_cast<int>(result.linkIds.size());
    result.linkIds.emplace_back(value);
    return true;
  }

  bool OpenColor(std::string_view value) {
    const std::optional<Color> color = Color::FromHex(value);
    if (color) colors.push_back(*color);
    return color.has_value();
  }

  bool AddSprite(std::string_view tag) {
    if (tag.starts_with("sprite ")) tag.remove_prefix(std::string_view("sprite ").size());
    RichText::InlineSprite sprite;
    while (const std::optional<Attribute> attribute = TakeAttribute(tag)) {
      const auto [name, value] = *attribute;
      const std::optional<int> number = ToNumber(value);
      if (name == "name") {
        sprite.name = value;
      } else if (name == "tint") {
        sprite.isTinted = value == "1";
      } else if ((name == "sprite" || name == "index") && number) {
        sprite.index = *number;
      } else if (name == "sprite" && value.find_first_not_of("-0123456789") == 0) {
        // A value that starts with neither a digit nor a minus names a sheet; -1 or 12x is neither
        // index nor sheet and falls through to the refusal.
        sprite.sheet = value;
      } else {
        return false;
      }
    }
    // What TakeAttribute couldn't read is still in the tag and refuses it. The result is untouched
    // up to here, so a refused tag can still be shown as text.
    if (!tag.empty() || (sprite.index < 0 && sprite.name.empty())) return false;
    Add(kSpriteCode, static_cast<int>(result.sprites.size()));
    result.sprites.push_back(std::move(sprite));
    return true;
  }

  RichText result;
  std::vector<Color> colors;
  int link = -1;
};

bool IsLetterOrDigit(char32_t code) {
  if (code < 0xC0) return (code >= '0' && code <= '9') || ((code | 0x20) >= 'a' && (code | 0x20) <= 'z');
  const bool isSignOrPunctuation = code == U'×' || code == U'÷' || (code >= 0x2000 && code <= 0x303F) ||
                                   (code >= 0xFF00 && code <= 0xFF0F) || code == kSpriteCode;
  return !isSignOrPunctuation;
}

bool JoinsWord(char32_t code) { return code == '-' || code == '\'' || code == U'’'; }

}  // namespace

RichText RichText::Parse(std::string_view text) { return Parser().Parse(text); }

RichText RichText::Plain(std::string_view text) {
  RichText result;
  for (size_t position = 0; position < text.size();) result.characters.push_back({NextCodePoint(text, position)});
  return result;
}

std::vector<RichText::Word> RichText::Words() const {
  const int count = static_cast<int>(characters.size());
  const auto isLetter = [&](int i) { return i < count && IsLetterOrDigit(characters[i].code); };

  std::vector<Word> words;
  for (int i = 0; i < count; ++i) {
    if (!isLetter(i)) continue;
    Word word{.first = i};
    // isLetter(i + 1) also keeps i in range for the read beside it. "don't go" gives 0 to 5 and 6
    // to 8, while the apostrophe that ends "players'" stays out, as no letter follows it.
    while (isLetter(i) || (isLetter(i + 1) && JoinsWord(characters[i].code))) {
      AppendUtf8(word.text, characters[i++].code);
    }
    word.end = i;
    words.push_back(std::move(word));
  }
  return words;
}

}  // namespace engine

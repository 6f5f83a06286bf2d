// Reads text into a JSON tree.
#include <algorithm>
#include <charconv>
#include <limits>
#include <unordered_map>

#include "engine/base/errors.h"
#include "engine/json/json.h"
#include "engine/text/unicode.h"

namespace engine {
namespace {

bool IsDigit(char c) { return c >= '0' && c <= '9'; }
bool IsBlank(char c) { return c == ' ' || c == '\n' || c == '\r' || c == '\t'; }
bool IsNameCharacter(char c) {
  return IsDigit(c) || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_' || c == '$';
}

// Finds members by name while their object is being read: by looking while they are few, then by an index.
class MemberFinder {
 public:
  // Use one finder for one object, and only append to its members between calls: the index stores
  // places, which an erased or moved member would make wrong. The result holds until the next
  // append.
  Json::Member* Find(Json::Object& members, const std::string& name) {
    if (members.size() <= kFew) {
      const auto found = std::ranges::find(members, name, &Json::Member::name);
      return found == members.end() ? nullptr : &*found;
    }
    // The size of the index is also the number of members indexed so far. This works because names
    // stay unique: a repeated name replaces a value and appends nothing. The first call with 17
    // members indexes all of them, later ones only what is new.
    for (size_t place = places.size(); place < members.size(); ++place) places.emplace(members[place].name, place);
    const auto found = places.find(name);
    return found == places.end() ? nullptr : &members[found->second];
  }

 private:
  static constexpr size_t kFew = 16;
  std::unordered_map<std::string, size_t> places;
};

class Parser {
 public:
  enum class Dialect { Plain, Authored };

  Parser(std::string_view text, Dialect dialect) : text(text), authored(dialect == Dialect::Authored) {}

  Json ReadAll() {
    Take("\xEF\xBB\xBF");  // A byte order mark.
    Json value = ReadValue(0);
    SkipBlanks();
    if (!AtEnd()) Fail("Unexpected text after the value");
    return value;
  }

 private:
  Json ReadValue(int depth) {
    SkipBlanks();
    // Taken after the blanks and before the value, so that a list over several lines gets the line
    // of its opening bracket.
    const int startLine = authored ? CurrentLine() : 0;
    Json value = ReadValueHere(depth);
    value.SetLine(startLine);
    return value;
  }

  int CurrentLine() {
    // Continues where the last count stopped. As position never moves back, the text is gone
    // through only once, however many values ask.
    for (; counted < position; ++counted) line += text[counted] == '\n';
    return line;
  }

  Json ReadValueHere(int depth) {
    if (Peek() == '"') return ReadText();
    if (Peek() == '[' || Peek() == '{') {
      // The outermost value has depth 0, so 128 levels are read and the 129th fails. This also
      // bounds the recursion.
      if (depth == Json::kMaxDepth) Fail("Nested too deeply");
      // The bracket is consumed here; ReadList and ReadObject start behind it.
      return text[position++] == '[' ? ReadList(depth + 1) : ReadObject(depth + 1);
    }
    // Must stand before the test for numbers, which would take the minus and then fail for want of
    // a digit.
    if (Take("-Infinity")) return -std::numeric_limits<double>::infinity();
    if (IsDigit(Peek()) || Peek() == '-') return ReadNumber();
    if (Take("true")) return true;
    if (Take("false")) return false;
    if (Take("null")) return nullptr;
    if (Take("Infinity")) return std::numeric_limits<double>::infinity();
    if (Take("NaN")) return std::numeric_limits<double>::quiet_NaN();
    Fail("Expected a value");
  }

  Json ReadList(int depth) {
    Json::List items;
    for (bool more = !TakeToken("]"); more; more = MoreBefore("]")) items.push_back(ReadValue(depth));
    return items;
  }

  Json ReadObject(int depth) {
    Json::Object members;
    MemberFinder finder;
    for (bool more = !TakeToken("}"); more; more = MoreBefore("}")) {
      SkipBlanks();
      const size_t start = position;
      std::string name = ReadName();
      Json::Member* earlier = finder.Find(members, name);
      if (earlier && authored) FailAt(start, "The member \"" + name + "\" stands twice");
      if (!TakeToken(":")) Fail("Expected ':'");

      if (earlier) {
        // The pointer is still good, since reading the value appends nothing to this object's
        // members. The member keeps its first place: {"a":1,"b":2,"a":3} gives a = 3, then b = 2.
        earlier->value = ReadValue(depth);
      } else {
        members.push_back({std::move(name), ReadValue(depth)});
      }
    }
    return members;
  }

  // After an entry: takes the comma or the closing bracket, and tells whether another entry follows.
  bool MoreBefore(std::string_view closing) {
    // In authored text [1,] is a list of one item. In plain text the comma promises an entry, and
    // reading that entry fails at the bracket.
    if (TakeToken(",")) return !(authored && TakeToken(closing));
    if (!TakeToken(closing)) Fail("Expected ',' or '" + std::string(closing) + "'");
    return false;
  }

  std::string ReadName() {
    if (Peek() == '"') return ReadText();
    if (!authored || !IsNameCharacter(Peek())) Fail("Expected a member name");
    return std::string(TakeWhile(IsNameCharacter));
  }

  Json ReadNumber() {
    const size_t start = position;
    Take("-");
    TakeDigits();
    const size_t wholeEnd = position;
    if (Take(".")) TakeDigits();
    if (Take("e") || Take("E")) {
      if (!Take("+")) Take("-");
      TakeDigits();
    }

    const char* first = text.data() + start;
    const char* last = text.data() + position;
    std::int64_t whole = 0;
    // A fraction or an exponent makes the number real, so 1.0 and 1e2 are not whole.
    // 9223372036854775808 is one too large for 64 bits: from_chars reports it, and the number is
    // read again as a double.
    if (position == wholeEnd && std::from_chars(first, last, whole).ec == std::errc()) return whole;
    double real = 0;  // Also for a whole number past 64 bits, such as a price written out in a table.
    if (std::from_chars(first, last, real).ec != std::errc()) FailAt(start, "The number is out of range");
    return real;
  }

  void TakeDigits() {
    if (TakeWhile(IsDigit).empty()) Fail("Expected a digit");
  }

  std::string ReadText() {
    // Remembers the opening quote, so that a text without an end is reported where it begins.
    const size_t start = position++;
    std::string result;
    while (true) {
      result += TakeWhile([](char c) { return c != '"' && c != '\\'; });
      if (AtEnd()) FailAt(start, "The text has no closing quote");
      if (Take("\"")) return result;

      // The two halves of a surrogate pair are two escapes in a row.
      std::u16string units;
      while (Take("\\")) units += ReadEscape();
      result += FromUtf16(units);
    }
  }

  char16_t ReadEscape() {
    if (Take("u")) return ReadHexUnit();
    // The two tables run in parallel: n has index 6 in the first, and index 6 of the second is the
    // line break. A new escape needs an entry at the same place in both.
    constexpr std::string_view kLetters = "\"\\/abfnrt0";
    constexpr char16_t kMeanings[] = u"\"\\/\a\b\f\n\r\t\0";
    // At the end Peek gives a zero character, which is not the digit 0 in the table, so an escape
    // that is cut off fails here too.
    const size_t found = kLetters.find(Peek());
    if (found == std::string_view::npos) Fail("Unknown escape");
    ++position;
    return kMeanings[found];
  }

  char16_t ReadHexUnit() {
    const std::string_view digits = text.substr(position, 4);
    std::uint16_t unit = 0;
    // Exactly four digits must be used up. Near the end substr yields fewer, and in "12G4" the
    // conversion stops after two; both fail.
    if (std::from_chars(digits.data(), digits.data() + digits.size(), unit, 16).ptr - digits.data() != 4) {
      Fail("Expected four hexadecimal digits");
    }
    position += 4;
    return unit;
  }

  void SkipBlanks() {
    TakeWhile(IsBlank);
    // Each round takes one comment and the blanks behind it, so any number of comment lines may
    // follow one another. In plain text the slashes stay and fail as an unexpected character.
    while (authored && Take("//")) {
      TakeWhile([](char c) { return c != '\n'; });
      TakeWhile(IsBlank);
    }
  }

  bool AtEnd() const { return position == text.size(); }
  // The zero character matches nothing that the callers look for, so they need no test of their
  // own for the end. A zero byte in the text looks the same, which is why the end itself is told
  // by AtEnd.
  char Peek() const { return AtEnd() ? '\0' : text[position]; }

  bool Take(std::string_view word) {
    // The word must not be empty. Only the beginning is compared: of "nullx" it takes "null", and
    // the x fails at the next step.
    if (Peek() != word.front() || !text.substr(position).starts_with(word)) return false;
    position += word.size();
    return true;
  }

  bool TakeToken(std::string_view token) {
    SkipBlanks();
    return Take(token);
  }

  template <class Test>
  std::string_view TakeWhile(Test fits) {
    const size_t start = position;
    while (!AtEnd() && fits(text[position])) ++position;
    return text.substr(start, position - start);
  }

  [[noreturn]] void Fail(const std::string& flaw) const { FailAt(position, flaw); }

  [[noreturn]] void FailAt(size_t place, const std::string& flaw) const {
    const std::string_view before = text.substr(0, place);
    // Counted afresh from the start, since plain text keeps no running count and the place may lie
    // before the current position.
    const auto placeLine = std::ranges::count(before, '\n') + 1;
    // On the first line rfind finds nothing, and npos + 1 wraps around to 0, so all of the text
    // before the place is measured.
    const size_t column = Utf16Length(before.substr(before.rfind('\n') + 1)) + 1;
    throw Error(flaw + " at line " + std::to_string(placeLine) + ", column " + std::to_string(column) + ".");
  }

  // Not owned: the text must outlive the parser.
  std::string_view text;
  bool authored;
  size_t position = 0;
  size_t counted = 0;  // How far the line breaks have been counted.
  int line = 1;
};

}  // namespace

// A parser never goes back to the start, so each call makes its own.
Json Json::Parse(std::string_view text) { return Parser(text, Parser::Dialect::Plain).ReadAll(); }
Json Json::ParseAuthored(std::string_view text) { return Parser(text, Parser::Dialect::Authored).ReadAll(); }

}  // namespace engine

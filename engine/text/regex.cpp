#include "engine/text/regex.h"

#include <unicode/regex.h>

#include "engine/base/errors.h"

namespace engine {
namespace {

// What a match may keep for going back. It takes some bytes for each character that a repeated group takes.
constexpr int kStackBytes = 64 << 20;

std::string Narrow(const icu::UnicodeString& wide) {
  std::string text;
  return wide.toUTF8String(text);
}

// One pass over one text.
class Search {
 public:
  Search(const icu::RegexPattern& pattern, std::string_view text)
      : wide(icu::UnicodeString::fromUTF8(text)), matcher(pattern.matcher(wide, status)) {
    if (matcher) matcher->setStackLimit(kStackBytes, status);
  }

  bool Next() {
    const bool found = matcher && matcher->find(status);
    if (U_FAILURE(status)) throw Error(std::string("A regular expression failed: ") + u_errorName(status));
    return found;
  }

  int GroupCount() const { return matcher->groupCount(); }
  std::string Group(int group) { return Narrow(matcher->group(group, status)); }
  int Start() { return matcher->start(status); }
  int End() { return matcher->end(status); }
  std::string Between(int start, int end = INT32_MAX) const { return Narrow(wide.tempSubStringBetween(start, end)); }

 private:
  UErrorCode status = U_ZERO_ERROR;
  icu::UnicodeString wide;
  std::unique_ptr<icu::RegexMatcher> matcher;
};

}  // namespace

struct Regex::Compiled {
  std::unique_ptr<icu::RegexPattern> pattern;
};

Regex::Regex(std::string_view pattern) {
  UErrorCode status = U_ZERO_ERROR;
  std::unique_ptr<icu::RegexPattern> made(icu::RegexPattern::compile(icu::UnicodeString::fromUTF8(pattern), 0, status));
  if (U_FAILURE(status))
    throw Error("\"" + std::string(pattern) + "\" is no regular expression: " + u_errorName(status));
  compiled = std::make_shared<Compiled>(std::move(made));
}

std::optional<Regex::Match> Regex::FirstMatch(std::string_view text) const {
  Search search(*compiled->pattern, text);
  if (!search.Next()) return std::nullopt;

  Match match{search.Group(0)};
  for (int group = 1; group <= search.GroupCount(); ++group) match.groups.push_back(search.Group(group));
  return match;
}

std::string Regex::ReplaceAll(std::string_view text, std::string_view replacement) const {
  Search search(*compiled->pattern, text);
  std::string result;
  int rest = 0;
  for (; search.Next(); rest = search.End()) result.append(search.Between(rest, search.Start())).append(replacement);
  return result + search.Between(rest);
}

}  // namespace engine

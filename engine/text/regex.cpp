#include "engine/text/regex.h"

#include <regex>

#include "engine/base/errors.h"
#include "engine/text/unicode.h"

namespace engine {
namespace {

static_assert(sizeof(wchar_t) == sizeof(char32_t));

std::wstring Widen(std::string_view text) {
  std::wstring wide;
  for (size_t position = 0; position < text.size();) wide += static_cast<wchar_t>(NextCodePoint(text, position));
  if (wide.size() > Regex::kMaxTextLength) throw Error("The text is too long for a regular expression.");
  return wide;
}

std::string Narrow(std::wstring_view wide) {
  std::string text;
  for (const wchar_t character : wide) AppendUtf8(text, character);
  return text;
}

}  // namespace

struct Regex::Compiled {
  std::wregex expression;
};

Regex::Regex(std::string_view pattern) {
  try {
    compiled = std::make_shared<Compiled>(std::wregex(Widen(pattern)));
  } catch (const std::regex_error& error) {
    throw Error("\"" + std::string(pattern) + "\" is no regular expression: " + error.what());
  }
}

std::optional<Regex::Match> Regex::FirstMatch(std::string_view text) const {
  const std::wstring wide = Widen(text);
  std::wsmatch found;
  if (!std::regex_search(wide, found, compiled->expression)) return std::nullopt;

  Match match{Narrow(found.str())};
  for (size_t group = 1; group < found.size(); ++group) match.groups.push_back(Narrow(found.str(group)));
  return match;
}

std::string Regex::ReplaceAll(std::string_view text, std::string_view replacement) const {
  const std::wstring wide = Widen(text);
  std::string result;
  auto rest = wide.begin();
  for (std::wsregex_iterator found(wide.begin(), wide.end(), compiled->expression), end; found != end; ++found) {
    result.append(Narrow(found->prefix().str())).append(replacement);
    rest = (*found)[0].second;
  }
  return result + Narrow({rest, wide.end()});
}

}  // namespace engine

/*
 * Applies a culture's rules for signs and for upper and lower case, and holds the culture in use.
 * That is a pointer, "en-US" at first, which SetCurrent moves to what Closest finds and Current
 * follows without a check.
 */
#include "engine/text/culture.h"

#include "engine/base/static.h"
#include "engine/text/strings.h"

namespace engine {
namespace {

struct State {
  const Culture* current = Culture::Find("en-US");
};
constinit Static<State> state;

// A name without a hyphen is given whole, as find then returns npos.
std::string_view LanguageOf(std::string_view name) { return name.substr(0, name.find('-')); }

}  // namespace

std::string Culture::SignedPatterns::Apply(std::string_view number) const {
  const bool isNegative = number.starts_with('-');
  const Pattern& pattern = isNegative ? negative : positive;
  // The pattern brings its own minus, so the number's is cut off: "-5" between "-" and " %" gives
  // "-5 %".
  return pattern.before + std::string(number.substr(isNegative ? 1 : 0)) + pattern.after;
}

std::string Culture::ToUpper(std::string_view text) const {
  if (LanguageOf(name) != "tr") return engine::ToUpper(text);
  // The Turkish letters go first, since the general rule would make a plain "I" of "i".
  return engine::ToUpper(Replace(Replace(text, "i", "İ"), "ı", "I"));
}

std::string Culture::ToLower(std::string_view text) const {
  if (LanguageOf(name) != "tr") return engine::ToLower(text);
  return engine::ToLower(Replace(Replace(text, "I", "ı"), "İ", "i"));
}

const Culture& Culture::Invariant() {
  static const Culture kInvariant{"",  "Invariant Language",      ".",
                                  ",", {{"", " %"}, {"-", " %"}}, {"", "¤", {{"¤", ""}, {"-¤", ""}}}};
  return kInvariant;
}

const Culture& Culture::Current() { return *state->current; }

void Culture::SetCurrent(std::string_view name) { state->current = &Closest(name); }

}  // namespace engine

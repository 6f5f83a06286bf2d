#include "engine/text/culture.h"

#include "engine/base/static.h"
#include "engine/text/compare.h"
#include "engine/text/strings.h"

namespace engine {
namespace {

struct State {
  const Culture* current = &Culture::All().front();
};
constinit Static<State> state;

std::string_view LanguageOf(std::string_view name) { return name.substr(0, name.find('-')); }

}  // namespace

std::string Culture::ToUpper(std::string_view text) const {
  if (LanguageOf(name) != "tr") return engine::ToUpper(text);
  return engine::ToUpper(Replace(Replace(text, "i", "İ"), "ı", "I"));
}

std::string Culture::ToLower(std::string_view text) const {
  if (LanguageOf(name) != "tr") return engine::ToLower(text);
  return engine::ToLower(Replace(Replace(text, "I", "ı"), "İ", "i"));
}

const Culture& Culture::Current() { return *state->current; }

void Culture::SetCurrent(std::string_view name) { state->current = &Closest(name); }

const Culture* Culture::Find(std::string_view name) {
  for (const Culture& culture : All()) {
    if (EqualsIgnoringCase(culture.name, name)) return &culture;
  }
  return nullptr;
}

const Culture& Culture::Closest(std::string_view name) {
  if (const Culture* exact = Find(name)) return *exact;
  for (const Culture& culture : All()) {
    if (EqualsIgnoringCase(LanguageOf(culture.name), LanguageOf(name))) return culture;
  }
  return All().front();
}

}  // namespace engine

/*
 * Keeps a saved list of strings that have been told; being in the list is the whole state.
 */
#include "game/ui/hud/told.h"

#include <algorithm>

#include "game/save/saved.h"

namespace Game::UI {

using namespace Zorv::Save;

static StaticSaved<Told, SaveValueListString> saveTold("ToldByTheHud", SaveOnChange());

bool Told::Has(std::string_view what) { return std::ranges::count(saveTold->Value(), what) > 0; }

// The early return keeps a string from being listed twice and leaves the saved value untouched.
void Told::Note(std::string_view what) {
  if (Has(what)) return;
  std::vector<std::string> all = saveTold->Value();
  all.emplace_back(what);
  saveTold->SetValue(std::move(all));
}

void Told::Forget(std::string_view what) {
  std::vector<std::string> all = saveTold->Value();
  if (std::erase(all, what) > 0) saveTold->SetValue(std::move(all));
}

}  // namespace Game::UI

/*
 * Draws random ids and keeps the used ones in a single shared set, so that GetNewId can't return
 * one already drawn or registered. GenerateId alone records nothing.
 */
#include "game/leveleditor/placeables/level_editor_unique_identifier_manager.h"

#include <string_view>
#include <unordered_set>

#include "engine/base/static.h"
#include "engine/random/random.h"

namespace LevelEditor {

namespace {
constexpr std::string_view kValidChars = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ";

struct State {
  std::unordered_set<std::string> usedIds;
};
constinit engine::Static<State> state;
}  // namespace

std::string LevelEditorUniqueIdentifierManager::GetNewId() {
  std::string id;
  do {
    // The insert fails for an id that is already in the set, and then another is drawn.
    id = GenerateId();
  } while (!state->usedIds.insert(id).second);
  return id;
}

std::string LevelEditorUniqueIdentifierManager::GenerateId() {
  std::string id;
  for (int letter = 0; letter < kIdLength; ++letter) id += kValidChars[engine::Random::Index(kValidChars.size())];
  return id;
}

void LevelEditorUniqueIdentifierManager::RegisterId(const std::string& id) { state->usedIds.insert(id); }

}  // namespace LevelEditor

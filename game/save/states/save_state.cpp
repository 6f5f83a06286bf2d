/*
 * Tells from a key alone whether its value is protected, and prints a snapshot with such values
 * left blank.
 */
#include "game/save/states/save_state.h"

#include "engine/text/strings.h"
#include "game/save/fields/managed_save_lookup_cache_accessor.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::Save {

bool SaveState::IsProtectedKey(std::string_view saveKey) {
  // The whole key is tried first, then ever shorter beginnings of it, since a variant's key starts
  // with the key of its field: "LoadfarChallenge" gets to "Load" after twelve cuts. A beginning
  // whose fields bear no mark doesn't end the search, and an empty key is not protected.
  for (std::size_t length = saveKey.size(); length > 0; --length) {
    const FieldInfos* fields =
        ManagedSaveLookupCacheAccessor::TryGetFieldInfosMarkedWithManagedSaveAttribute(saveKey.substr(0, length));
    if (!fields) continue;
    for (const engine::Field* field : *fields) {
      if (field->marks.Find<ProtectedSaveValueAttribute>() || field->marks.Find<ProtectedMemberAttribute>())
        return true;
    }
  }
  return false;
}

std::string SaveState::ToString() const {
  std::vector<std::string> lines;
  for (const auto& [key, value] : saveStateEntries) {
    lines.push_back("[" + key + ", " + (IsProtectedKey(key) ? "" : Serialization::Serializer::Serialize(value)) + "]");
  }
  return engine::Join(lines, "\n");
}

void SaveState::Describe(engine::TypeOf<SaveState>& type) {
  type.Field("saveStateEntries", &SaveState::saveStateEntries);
}

}  // namespace Zorv::Save

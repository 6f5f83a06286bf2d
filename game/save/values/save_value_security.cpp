#include "game/save/values/save_value_security.h"

#include "engine/storage/digest.h"
#include "engine/storage/preferences.h"
#include "engine/text/strings.h"

namespace Zorv::Save {

std::string SaveValueSecurity::PrefsSaveKey() const { return "hash" + valueSaveKey; }

// The key is lowered by no culture's rules, so that a digest outlasts a change of the device's language.
std::string SaveValueSecurity::GetHashFromData(std::string_view text) const {
  return engine::Md5Hex(engine::ToLower(valueSaveKey).append(text));
}

bool SaveValueSecurity::CheckData(std::string_view text) const { return GetHashFromData(text) == SavedHash(); }

void SaveValueSecurity::OnSave(std::string_view text) const { SetSavedHash(GetHashFromData(text)); }

std::string SaveValueSecurity::SavedHash() const { return engine::Preferences::GetString(PrefsSaveKey()); }

void SaveValueSecurity::SetSavedHash(std::string_view hash) const {
  engine::Preferences::SetString(PrefsSaveKey(), hash);
}

}  // namespace Zorv::Save

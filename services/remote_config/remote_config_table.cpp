/*
 * Hands each call on to one SettingsFile, which does the reading and writing. No values are held
 * here, so each Read asks it again.
 */
#include "services/remote_config/remote_config_table.h"

#include "services/settings_file.h"

namespace services {

static constexpr SettingsFile kFile("remote_config");

engine::OrderedMap<std::string, std::string> RemoteConfigTable::Read() { return kFile.Read(); }
void RemoteConfigTable::MakeFile() { kFile.MakeFile(); }
void RemoteConfigTable::Set(std::string_view key, std::string_view value) { kFile.Set(key, value); }
void RemoteConfigTable::Remove(std::string_view key) { kFile.Remove(key); }

}  // namespace services

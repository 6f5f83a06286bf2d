// Reads what is left in a preferences file that SQLite can't make sense of.
#pragma once

#include <string_view>

#include "engine/storage/preferences_file.h"

namespace engine {

// Takes the contents of the file and of its write-ahead log, either of which may be empty or hold anything. Each page
// is read by itself, so no damage to the header, the table's definition or another page hides its rows.
PreferencesFile::Rows RescuePreferences(std::string_view file, std::string_view log);

}  // namespace engine

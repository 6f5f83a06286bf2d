// What an outside party was told, in a file of the outside folder that a person or jq can read: a line of JSON each.
#pragma once

#include <filesystem>
#include <string_view>
#include <vector>

#include "engine/json/json.h"

namespace services::Journal {

// The line begins with the time. A file that can't be written is no concern of the game's.
void Append(const std::filesystem::path& file, engine::Json::Object members);

// The lines whose member `key` is that text, of earlier runs too.
std::vector<engine::Json> Find(const std::filesystem::path& file, std::string_view key, std::string_view text);

}  // namespace services::Journal

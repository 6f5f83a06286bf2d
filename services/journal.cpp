/*
 * Appends records to a file as lines of JSON, and searches such a file by one member. Both open
 * the file anew at each call, so a search also sees what another phone has appended since.
 */
#include "services/journal.h"

#include <fstream>

#include "engine/time/time.h"

namespace services::Journal {

using engine::Json;

void Append(const std::filesystem::path& file, Json::Object members) {
  members.insert(members.begin(), {"time", engine::Time::UtcNow().ToString("yyyy-MM-dd HH:mm:ss")});
  // In one write, since several phones may share the file.
  std::ofstream(file, std::ios::app) << Json(std::move(members)).Print(Json::Style::Standard) + '\n';
}

std::vector<Json> Find(const std::filesystem::path& file, std::string_view key, std::string_view text) {
  std::vector<Json> found;
  // A file that isn't there yields no lines, and so an empty result.
  std::ifstream lines(file);
  for (std::string line; std::getline(lines, line);) {
    Json record = Json::Parse(line);
    if (const Json* value = record.Find(key); value && *value == Json(text)) found.push_back(std::move(record));
  }
  return found;
}

}  // namespace services::Journal

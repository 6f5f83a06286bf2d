#include "services/remote_config/remote_config_table.h"

#include "engine/assets/resources.h"
#include "engine/storage/files.h"
#include "engine/text/strings.h"
#include "services/outside.h"

namespace services {
namespace {

std::filesystem::path TableFile() { return Outside::File("remote_config.txt"); }

std::string TableText() {
  if (engine::Files::Exists(TableFile())) return engine::Files::ReadText(TableFile());
  const auto initial = engine::Resources::Load<engine::TextAsset>("outside/remote_config");
  return initial ? initial->text : "";
}

std::vector<std::string> ReadLines() {
  const std::string text = engine::TrimEnd(TableText());
  return text.empty() ? std::vector<std::string>() : engine::Split(text, '\n');
}

void WriteLines(const std::vector<std::string>& lines) {
  engine::Files::WriteText(TableFile(), engine::Join(lines, "\n") + "\n");
}

// Empty for a line that holds no value.
std::string KeyOf(std::string_view line) {
  const size_t sign = line.find('=');
  const std::string key = sign == line.npos ? "" : engine::Trim(line.substr(0, sign));
  return key.starts_with('#') ? "" : key;
}

}  // namespace

engine::OrderedMap<std::string, std::string> RemoteConfigTable::Read() {
  engine::OrderedMap<std::string, std::string> values;
  for (const std::string& line : ReadLines()) {
    if (const std::string key = KeyOf(line); !key.empty()) values[key] = engine::Trim(line.substr(line.find('=') + 1));
  }
  return values;
}

void RemoteConfigTable::MakeFile() {
  if (!engine::Files::Exists(TableFile())) engine::Files::WriteText(TableFile(), TableText());
}

void RemoteConfigTable::Set(std::string_view key, std::string_view value) {
  const std::string entry = std::string(key) + " = " + std::string(value);
  if (key.empty() || KeyOf(entry) != key || engine::Contains(entry, "\n")) {
    throw engine::Error("\"" + entry + "\" can't be a line of the remote table.");
  }
  std::vector<std::string> lines = ReadLines();
  const auto hasKey = [key](const std::string& line) { return KeyOf(line) == key; };
  if (std::ranges::none_of(lines, hasKey)) lines.push_back(entry);
  std::ranges::replace_if(lines, hasKey, entry);
  WriteLines(lines);
}

void RemoteConfigTable::Remove(std::string_view key) {
  std::vector<std::string> lines = ReadLines();
  std::erase_if(lines, [key](const std::string& line) { return !key.empty() && KeyOf(line) == key; });
  WriteLines(lines);
}

}  // namespace services

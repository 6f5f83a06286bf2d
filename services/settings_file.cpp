/*
 * Reads and edits text files of "key = value" lines. Nothing is cached: each call reads the file
 * again, so an edit by hand counts from the next call on. A change reads all lines, alters the
 * list and writes it back whole. While there is no file the asset's lines are used instead, so the
 * first Set also writes the asset's other lines to the new file.
 */
#include "services/settings_file.h"

#include "engine/assets/resources.h"
#include "engine/storage/files.h"
#include "engine/text/strings.h"
#include "services/outside.h"

namespace services {
namespace {

std::filesystem::path PathOf(std::string_view name) { return Outside::File(std::string(name) + ".txt"); }

std::string InitialText(std::string_view name) {
  const auto initial = engine::Resources::Load<engine::TextAsset>("outside/" + std::string(name));
  return initial ? initial->text : "";
}

// Dropping the end of the text keeps the newline that WriteLines adds from becoming an empty line
// at the next reading.
std::vector<std::string> LinesOf(const std::string& text) {
  const std::string trimmed = engine::TrimEnd(text);
  return trimmed.empty() ? std::vector<std::string>() : engine::Split(trimmed, '\n');
}

std::vector<std::string> ReadLines(std::string_view name) {
  const bool exists = engine::Files::Exists(PathOf(name));
  return LinesOf(exists ? engine::Files::ReadText(PathOf(name)) : InitialText(name));
}

void WriteLines(std::string_view name, const std::vector<std::string>& lines) {
  engine::Files::WriteText(PathOf(name), engine::Join(lines, "\n") + "\n");
}

// Empty for a line that holds no value.
std::string KeyOf(std::string_view line) {
  // The first = ends the key, so a value may hold more of them: "a = b=c" has the key "a". "# a =
  // 1" counts as having none.
  const size_t sign = line.find('=');
  const std::string key = sign == line.npos ? "" : engine::Trim(line.substr(0, sign));
  return key.starts_with('#') ? "" : key;
}

// Also of a line that is switched off.
bool Mentions(const std::string& line, std::string_view key) {
  // "# volume = 3" mentions "volume", though KeyOf alone finds no key in it. The min is for a line
  // of nothing but # and spaces.
  const std::string entry = engine::Trim(line);
  return KeyOf(entry.substr(std::min(entry.find_first_not_of("# "), entry.size()))) == key;
}

}  // namespace

engine::OrderedMap<std::string, std::string> SettingsFile::Read() const {
  engine::OrderedMap<std::string, std::string> values;
  for (const std::string& line : ReadLines(name)) {
    // If a key stands on several lines, the last one wins.
    if (const std::string key = KeyOf(line); !key.empty()) values[key] = engine::Trim(line.substr(line.find('=') + 1));
  }
  return values;
}

void SettingsFile::MakeFile() const {
  // A new file is the asset's text as it is, with its comments.
  if (!engine::Files::Exists(PathOf(name))) return engine::Files::WriteText(PathOf(name), InitialText(name));
  std::vector<std::string> lines = ReadLines(name);
  const size_t count = lines.size();
  // The search includes lines that were just added, so a key that the asset has twice is added
  // once.
  for (const std::string& line : LinesOf(InitialText(name))) {
    const std::string key = KeyOf(line);
    const auto isKnown = [&key](const std::string& known) { return Mentions(known, key); };
    if (!key.empty() && std::ranges::none_of(lines, isKnown)) lines.push_back(line);
  }
  if (lines.size() > count) WriteLines(name, lines);
}

void SettingsFile::Set(std::string_view key, std::string_view value) const {
  const std::string entry = std::string(key) + " = " + std::string(value);
  // Reads the entry back to see whether it would be found again. The key "a=b" fails, since its
  // line would have the key "a"; so does one with a leading # or with spaces around it.
  if (key.empty() || KeyOf(entry) != key || engine::Contains(entry, "\n")) {
    throw engine::Error("\"" + entry + "\" can't be a line of " + std::string(name) + ".txt.");
  }
  std::vector<std::string> lines = ReadLines(name);
  const auto hasKey = [key](const std::string& line) { return KeyOf(line) == key; };
  // A missing key is appended first; the replacement below then changes every line that has the
  // key, so no older duplicate can win in Read.
  if (std::ranges::none_of(lines, hasKey)) lines.push_back(entry);
  std::ranges::replace_if(lines, hasKey, entry);
  WriteLines(name, lines);
}

void SettingsFile::Remove(std::string_view key) const {
  if (key.empty()) return;
  std::vector<std::string> lines = ReadLines(name);
  const auto hasKey = [key](const std::string& line) { return KeyOf(line) == key; };
  // MakeFile adds the asset's keys that the file doesn't mention, so erasing such a line would
  // bring it back. With a # before it the line is still a mention, and KeyOf no longer finds its
  // key, so the erase below spares it. Lines with other keys really go.
  if (std::ranges::any_of(LinesOf(InitialText(name)), hasKey)) {
    for (std::string& line : lines) {
      if (hasKey(line)) line = "# " + line;
    }
  }
  std::erase_if(lines, hasKey);
  WriteLines(name, lines);
}

}  // namespace services

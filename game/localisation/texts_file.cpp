// Reads a ".texts" file. tools/key_tables reads the ids of the same files.
#include "engine/assets/resources.h"
#include "engine/text/strings.h"
#include "game/localisation/data_localization.h"

namespace Zorv::Localization {
namespace {

using engine::Error;

// The static object ties the ending to its reader during start-up, before an asset is loaded by
// it.
const engine::AssetFormat textsFormat(".texts", &DataAssetLocalization::ReadFile);

// A line, together with the lines that continue it, cut at its bars.
struct Entry {
  int line = 0;
  std::vector<std::string> cells;
};

// A text of blanks alone comes out empty: the first search finds nothing, so the whole text is cut
// away, and the npos of the second search becomes 0 once 1 is added.
std::string_view Trimmed(std::string_view text) {
  constexpr std::string_view kBlanks = " \t\r";
  text.remove_prefix(std::min(text.find_first_not_of(kBlanks), text.size()));
  return text.substr(0, text.find_last_not_of(kBlanks) + 1);
}

void AddCells(std::string_view line, std::vector<std::string>& cells) {
  std::size_t begin = 0;
  for (std::size_t bar = line.find('|'); bar != line.npos; bar = line.find('|', bar + 1)) {
    // A bar right after a backslash belongs to the text: "a | b \| c" gives "a" and "b \| c". The
    // backslash stays until Unescaped takes it out.
    if (bar > 0 && line[bar - 1] == '\\') continue;
    cells.emplace_back(Trimmed(line.substr(begin, bar - begin)));
    begin = bar + 1;
  }
  // What follows the last bar counts even when it is empty: "id | Later |" has three cells, and a
  // line without a bar has one. So an entry has at least one cell, which RowOf and ReadFile rely
  // on.
  cells.emplace_back(Trimmed(line.substr(begin)));
}

std::vector<Entry> EntriesOf(std::string_view contents) {
  std::vector<Entry> entries;
  int number = 0;
  for (const std::string& written : engine::Split(contents, '\n')) {
    // Blank lines and remarks are counted too, so that the numbers in errors match the file.
    ++number;
    const std::string_view line = Trimmed(written);
    if (line.empty() || line.starts_with("//")) continue;
    const bool continues = line.starts_with('|') && !entries.empty();
    if (!continues) entries.push_back({number});
    // The bar that marks a continuing line is dropped, or else it would add an empty cell in
    // front.
    AddCells(line.substr(continues ? 1 : 0), entries.back().cells);
  }
  return entries;
}

std::string Unescaped(std::string text) {
  constexpr std::string_view kWritten = "ns|\\";
  constexpr std::string_view kMeant = "\n |\\";
  for (std::size_t at = text.find('\\'); at != text.npos; at = text.find('\\', at + 1)) {
    // For a backslash at the very end this reads the string's closing null, which is no escape
    // either, so the error is raised there too.
    const std::size_t escape = kWritten.find(text[at + 1]);
    if (escape == kWritten.npos) throw Error(R"(a backslash is written \\, and the other escapes are \n, \s and \|)");
    text.replace(at, 2, 1, kMeant[escape]);
  }
  return text;
}

// "id", "id [item]" or "id [item/subcategory]", and then a text for each language.
DataLocalization RowOf(Entry& entry, const std::vector<std::string>& languages) {
  const std::string_view head = entry.cells.front();
  const std::size_t bracket = head.find('[');
  DataLocalization row{.locID = std::string(Trimmed(head.substr(0, bracket))), .line = entry.line};
  if (bracket != head.npos) {
    if (!head.ends_with(']')) throw Error("an item is written id [item] or id [item/subcategory]");
    // In "door [key/rusty]" the bracket is at 5 and the size is 16, which leaves the 9 signs of
    // "key/rusty" between the brackets.
    const std::string_view item = head.substr(bracket + 1, head.size() - bracket - 2);
    const std::size_t slash = item.find('/');
    row.itemID = item.substr(0, slash);
    if (slash != item.npos) row.subcategory = item.substr(slash + 1);
  }

  if (entry.cells.size() != languages.size() + 1) {
    throw Error(row.locID + " needs one text for each of the languages: " + engine::Join(languages, " | "));
  }
  for (std::size_t column = 0; column < languages.size(); ++column) {
    row.languageToTextLookup.SetItem(languages[column], Unescaped(std::move(entry.cells[column + 1])));
  }
  return row;
}

// The keywords end in a blank, so an id such as "category_list" isn't taken for one. The cell
// changes only on a match.
bool TakeKeyword(std::string& cell, std::string_view keyword) {
  if (!cell.starts_with(keyword)) return false;
  cell = std::string(Trimmed(std::string_view(cell).substr(keyword.size())));
  return true;
}

}  // namespace

std::shared_ptr<engine::Asset> DataAssetLocalization::ReadFile(const engine::AssetFile& file) {
  const auto table = std::make_shared<DataAssetLocalization>();
  std::vector<std::string> languages;
  Rows rows;
  for (Entry& entry : EntriesOf(file.Contents())) {
    std::string& head = entry.cells.front();
    try {
      if (TakeKeyword(head, "category ")) {
        table->TableName = head;
      } else if (TakeKeyword(head, "languages ")) {
        // The head is a reference into these cells and has just lost its keyword, so the first
        // cell is now a plain language code.
        languages = entry.cells;
      } else if (TakeKeyword(head, "wildcard ")) {
        table->wildcards.push_back({head, entry.line});
      } else {
        rows.push_back(RowOf(entry, languages));
      }
    } catch (const Error& error) {
      throw Error("line " + std::to_string(entry.line) + ": " + error.what());
    }
  }

  for (const DataLocalization& row : rows) {
    if (row.itemID.empty()) continue;
    // Asked before the next line creates the key, so that an item with several texts is listed
    // once, where it first appears.
    if (!table->itemLocIdsLookup.contains(row.itemID)) table->itemIds.push_back(row.itemID);
    table->itemLocIdsLookup[row.itemID].push_back(row.locID);
  }
  table->SetData(std::move(rows));
  return table;
}

}  // namespace Zorv::Localization

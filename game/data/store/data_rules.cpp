/*
 * Collects the flaws of tables as lines of text. FindFlawsInTables goes through the store's
 * folders, AddFlawsOf asks each table there for its flaws, and LineOfRow reads the file once more
 * to turn a row's number into a line. Require reports a broken rule by throwing.
 */
#include "game/data/store/data_rules.h"

#include "engine/assets/resources.h"
#include "engine/json/json.h"
#include "engine/storage/files.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/data_store.h"

namespace Zorv::Data {
namespace {

using engine::Json;
using engine::Resources;

// A row outside the list gives the line of data itself, and a file without data gives the line of
// the table.
int LineOfRow(const std::filesystem::path& location, int row) {
  const Json table = Json::ParseAuthored(engine::Files::ReadText(location));
  const Json* rows = table.Find("data");
  if (!rows) return table.Line();
  const bool isListed = rows->IsList() && row >= 0 && row < std::ssize(rows->Items());
  return isListed ? rows->Items()[row].Line() : rows->Line();
}

void AddFlawsOf(const std::string& path, std::vector<std::string>& flaws) {
  const auto table = Resources::Load<BaseDataAsset>(path);
  if (!table) return;
  // A table in a format of its own is told by its path alone.
  const std::filesystem::path file = Resources::Locate(path + ".asset");
  for (const DataFlaw& flaw : table->FindFlaws()) {
    const std::string line = file.empty() ? "" : ".asset: line " + std::to_string(LineOfRow(file, flaw.row));
    flaws.push_back(path + line + ": " + flaw.rule);
  }
}

}  // namespace

void Require(bool holds, std::string_view rule) {
  if (!holds) throw engine::Error("breaks the rule that " + std::string(rule));
}

std::vector<std::string> FindFlawsInTables() {
  std::vector<std::string> flaws;
  try {
    DataAccessor::InitializeData();
    if (!DataAccessor::DataStore()) return {"There is no data store."};
    for (const std::string& folder : DataAccessor::DataStore()->folders) {
      // Goes by folder and not by dataAssets, so tables that are excluded from the store are asked
      // too.
      for (const std::string& path : Resources::List(folder)) AddFlawsOf(path, flaws);
    }
  } catch (const std::exception& error) {
    // An error ends the search, but the flaws found before it are still returned.
    flaws.emplace_back(error.what());
  }
  return flaws;
}

}  // namespace Zorv::Data

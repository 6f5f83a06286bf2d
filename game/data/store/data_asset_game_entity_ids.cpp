/*
 * Turns a spreadsheet's rows into lists of ids by category, one category for each named column.
 * TryCreateDataFromJson reads the rows, takes the columns from the first of them and gathers each
 * column's ids; the result is saved as a serializable dictionary, from which
 * GameEntityIdCategoryLookup makes an ordered map for readers.
 */
#include "game/data/store/data_asset_game_entity_ids.h"

#include "engine/text/strings.h"
#include "engine/text/unicode.h"
#include "engine/types/describe.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::Data {
namespace {

using SheetRow = engine::OrderedMap<std::string, std::string>;

std::string Capitalized(const std::string& name) {
  std::u16string units = engine::ToUtf16(name);
  // front() needs a name that isn't empty, which the caller sees to by skipping unnamed columns.
  units.front() = static_cast<char16_t>(engine::ToUpper(char32_t{units.front()}));
  return engine::FromUtf16(units);
}

std::vector<std::string> IdsInColumn(const std::vector<SheetRow>& rows, const std::string& column) {
  std::vector<std::string> ids;
  for (const SheetRow& row : rows) {
    // Columns differ in length, so shorter ones are padded with "". An "ore" column of "a", "" and
    // "b" gives "a" and "b", in the order of the rows.
    if (!row.at(column).empty()) ids.push_back(row.at(column));
  }
  return ids;
}

}  // namespace

auto DataAssetGameEntityIds::GameEntityIdCategoryLookup() const -> const engine::OrderedMap<std::string, Ids>& {
  if (!cachedGameEntityIdCategoryLookup) {
    // Filled once and never replaced, so references handed out stay valid as long as the table.
    cachedGameEntityIdCategoryLookup = Lookup::ToDictionary(gameEntityIdCategoryLookup);
  }
  return *cachedGameEntityIdCategoryLookup;
}

bool DataAssetGameEntityIds::TryCreateDataFromJson(std::string_view json, std::string& errorMessage) {
  errorMessage.clear();
  std::vector<SheetRow> rows;
  try {
    rows = Serialization::Serializer::Deserialize<std::vector<SheetRow>>(json);
  } catch (const std::exception& error) {
    errorMessage = std::string("Failed to deserialize identifiers ") + error.what();
    return false;
  }

  // Built aside and moved in at the end, so an error in a row leaves the old lists in place.
  Lookup lookup;
  // Only the first row's keys count: a column that first appears further down is ignored. A column
  // "ore" becomes the category "Ore".
  for (const auto& [column, firstId] : engine::First(rows)) {
    if (!column.empty()) lookup.Add(Capitalized(column), IdsInColumn(rows, column));
  }
  gameEntityIdCategoryLookup = std::move(lookup);
  // Taken from the finished lookup, so that both name the same categories.
  categories = gameEntityIdCategoryLookup.Keys();
  return true;
}

const engine::Type& DataAssetGameEntityIds::GetDataType() const { return engine::TypeFor<DataAssetGameEntityIds>(); }

void DataAssetGameEntityIds::Describe(engine::TypeOf<DataAssetGameEntityIds>& type) {
  type.Base<BaseDataAsset>()
      .Field("gameEntityIdCategoryLookup", &DataAssetGameEntityIds::gameEntityIdCategoryLookup)
      .Field("categories", &DataAssetGameEntityIds::categories);
}
static const engine::Registered<DataAssetGameEntityIds> registered;

void DataItemIdentifiers::Describe(engine::TypeOf<DataItemIdentifiers>& type) {
  type.Field("identifiers", &DataItemIdentifiers::identifiers);
}

void DropdownItemIdentifier::Describe(engine::TypeOf<DropdownItemIdentifier>& type) {
  type.Base<DropdownVariable>().Field("categoryIdentifier", &DropdownItemIdentifier::categoryIdentifier);
}

}  // namespace Zorv::Data

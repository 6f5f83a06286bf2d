// Lists of item ids by category, as a spreadsheet has them, and the fields that choose from them.
#pragma once

#include <optional>

#include "game/data/store/base_data_asset.h"
#include "game/framework/ids/dropdown_variable.h"
#include "game/save/serialization/serializable_dictionary.h"

namespace Zorv::Data {

class DataAssetGameEntityIds : public BaseDataAsset {
 public:
  using Ids = std::vector<std::string>;

  const std::vector<std::string>& Categories() const { return categories; }
  // As it stood at the first read.
  const engine::OrderedMap<std::string, Ids>& GameEntityIdCategoryLookup() const;

  // A list of rows, each with an id or "" for every category. No rows, or a row that lacks a column, is an error.
  bool TryCreateDataFromJson(std::string_view json, std::string& errorMessage) override;
  const engine::Type& GetDataType() const override;
  std::vector<engine::Any> GetData() const override { return {}; }
  void ResetData() override {}

  static void Describe(engine::TypeOf<DataAssetGameEntityIds>& type);

 private:
  using Lookup = Serialization::SerializableDictionary<std::string, Ids>;

  Lookup gameEntityIdCategoryLookup;
  mutable std::optional<engine::OrderedMap<std::string, Ids>> cachedGameEntityIdCategoryLookup;
  std::vector<std::string> categories;
};

class DataItemIdentifiers {
 public:
  const std::vector<std::string>& Identifiers() const { return identifiers; }

  static void Describe(engine::TypeOf<DataItemIdentifiers>& type);

 private:
  std::vector<std::string> identifiers;
};

// An id of one category.
struct DropdownItemIdentifier : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
  static void Describe(engine::TypeOf<DropdownItemIdentifier>& type);

  std::string categoryIdentifier;
};

struct DropdownItemIdentifierCategory : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

}  // namespace Zorv::Data

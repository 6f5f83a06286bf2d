// The translation tables: one asset for each category, one row for each text or picture.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "game/data/store/data_asset.h"
#include "game/save/serialization/serializable_dictionary.h"

namespace engine {
class AssetFile;
class Sprite;
}  // namespace engine

namespace Zorv::Localization {

template <class Value>
using ByLanguage = Serialization::SerializableDictionary<std::string, Value>;

struct DataLocalization {
  std::string locID;
  std::string itemID;  // The item of the game that it describes, if any.
  ByLanguage<std::string> languageToTextLookup;

  std::string subcategory;  // Which of the item's texts it is: "name", "description".
  int line = 0;             // In its file.

  static void Describe(engine::TypeOf<DataLocalization>& type);
};

// The texts of one category, read from a ".texts" file; assets/README.md has the format.
class DataAssetLocalization : public Data::DataAsset<DataLocalization> {
 public:
  struct Wildcard {
    std::string id;
    int line = 0;
  };

  std::string Variant() const override { return TableName; }
  const std::vector<std::string>& ItemIds() const { return itemIds; }
  const engine::OrderedMap<std::string, std::vector<std::string>>& ItemLocIdsLookup() const { return itemLocIdsLookup; }
  const std::vector<Wildcard>& Wildcards() const { return wildcards; }

  void ResetData() override;
  // In text_rules.cpp.
  std::vector<Zorv::Data::DataFlaw> FindFlaws() const override;

  static std::shared_ptr<engine::Asset> ReadFile(const engine::AssetFile& file);

 private:
  std::vector<std::string> itemIds;
  engine::OrderedMap<std::string, std::vector<std::string>> itemLocIdsLookup;
  std::vector<Wildcard> wildcards;
};

// Its rows stand in for the texts of the same ids.
class DataAssetLocalizationRemoteOverride : public DataAssetLocalization {
 public:
  // Whoever shows a text fills in what the game's own has places for. One that asks for more, or is misspelt, is an
  // error.
  static void RequireFillable(const DataLocalization& row);

  static void Describe(engine::TypeOf<DataAssetLocalizationRemoteOverride>& type);
};

struct LocalizedGraphic {
  std::shared_ptr<engine::Sprite> graphic;  // May be none.
  std::string graphicId;

  static LocalizedGraphic NoGraphic() { return {}; }
  static void Describe(engine::TypeOf<LocalizedGraphic>& type);
};

struct DataLocalizationGraphic {
  std::string locID;
  std::string itemID;
  ByLanguage<LocalizedGraphic> languageToGraphicLookup;

  static void Describe(engine::TypeOf<DataLocalizationGraphic>& type);
};

class DataAssetLocalizationGraphics : public Data::DataAsset<DataLocalizationGraphic> {
 public:
  std::string Variant() const override { return TableName; }

 private:
  void CheckRow(const DataLocalizationGraphic& row) const override;
};

}  // namespace Zorv::Localization

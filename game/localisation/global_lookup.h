// The texts and pictures of all categories, by their ids.
#pragma once

#include "game/localisation/data_localization.h"

namespace Zorv::Localization {

// It gathers the other tables' rows as it is initialised. What it lacks is an error.
class DataAssetLocalizationGlobalLookup : public Data::BaseDataAsset {
  template <class Value>
  using ById = engine::OrderedMap<std::string, Value>;

 public:
  const DataLocalization& GetLocalizationData(std::string_view locId) const { return *localizationLookup.at(locId); }
  const DataLocalizationGraphic& GetGraphicLocalizationData(std::string_view locId) const {
    return *localizationGraphicLookup.at(locId);
  }
  const std::string& GetLocIdFromItemAndCategory(std::string_view itemId, std::string_view subcategory) const {
    return itemIdCategorizedLocIds.at(itemId).at(subcategory);
  }

  const std::vector<const DataLocalization*>& AllLocalizationData() const { return allLocalizationData; }
  // An id that two categories list names one text.
  const ById<const DataLocalization*>& LocalizationLookup() const { return localizationLookup; }
  const ById<const DataLocalizationGraphic*>& LocalizationGraphicLookup() const { return localizationGraphicLookup; }
  // The alternatives of each wildcard, in the order of their numbers. No list is empty.
  const ById<std::vector<std::string>>& WildcardLookup() const { return wildcardLookup; }
  const ById<std::vector<std::string>>& SubcategoriesPresentInAssetVariants() const {
    return subcategoriesPresentInAssetVariants;
  }
  const std::vector<std::string>& LocItemIds() const { return locItemIds; }

  void OnInitialize() override;
  const engine::Type& GetDataType() const override;
  std::vector<engine::Any> GetData() const override;
  bool TryCreateDataFromJson(std::string_view json, std::string& errorMessage) override;
  void ResetData() override;

  static void Describe(engine::TypeOf<DataAssetLocalizationGlobalLookup>& type);

 private:
  void AddText(const DataLocalization& row, const std::string& category);
  void AddWildcard(const std::string& wildcard, const DataAssetLocalization& table);

  std::vector<const DataLocalization*> allLocalizationData;
  ById<const DataLocalization*> localizationLookup;
  ById<const DataLocalizationGraphic*> localizationGraphicLookup;
  ById<ById<std::string>> itemIdCategorizedLocIds;
  ById<std::vector<std::string>> subcategoriesPresentInAssetVariants;
  ById<std::vector<std::string>> wildcardLookup;
  std::vector<std::string> locItemIds;
};

}  // namespace Zorv::Localization

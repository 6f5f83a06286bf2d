// The translation tables: one asset for each category, one row for each text.
#pragma once

#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/base/ordered_map.h"

namespace Zorv::Localization {

struct DataLocalization {
  std::string locID;
  engine::OrderedMap<std::string, std::string> languageToTextLookup;

  static void Describe(engine::TypeOf<DataLocalization>& type);
};

// The texts of one category. Not yet kept in the data store: the tables lie in assets/localisation/.
class DataAssetLocalization : public engine::Asset {
 public:
  const std::vector<DataLocalization>& Data() const { return data; }

  static void Describe(engine::TypeOf<DataAssetLocalization>& type);

 private:
  std::vector<DataLocalization> data;
};

}  // namespace Zorv::Localization

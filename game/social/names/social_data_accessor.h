// Makes up names for players who aren't there: helpers, whoever hired the player's miner, and the league's rivals.
#pragma once

#include <string>
#include <vector>

#include "game/data/store/data_asset_single_data.h"

namespace Data::Social {

struct DataSocialNameGenerator {
  std::string GenerateName() const;

  std::vector<std::string> prefixes;
  std::vector<std::string> suffixes;
  float numberProbability = 0;
  int maxValue = 200;   // Numbers stay below it.
  int increments = 10;  // Half of them are rounded to its multiples.

  static void Describe(engine::TypeOf<DataSocialNameGenerator>& type);
};

class DataAssetSocialNameGenerator : public Zorv::Data::DataAssetSingleData<DataSocialNameGenerator> {
  void CheckRow(const DataSocialNameGenerator& row) const override;
};

}  // namespace Data::Social

namespace Game::Social {

class SocialDataAccessor {
 public:
  static std::string GenerateName();
};

}  // namespace Game::Social

/*
 * Makes up a name from a random prefix and a random suffix, with a number after some of them.
 * SocialDataAccessor::GenerateName fetches the single row of the asset and lets it do the drawing.
 * CheckRow demands what that drawing relies on: two non-empty lists to index into, and a positive
 * range and step.
 */
#include "game/social/names/social_data_accessor.h"

#include <cmath>

#include "engine/random/random.h"
#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/data_rules.h"

namespace Data::Social {

using engine::Random;
using Zorv::Data::Require;

std::string DataSocialNameGenerator::GenerateName() const {
  const std::string& prefix = prefixes.at(Random::Index(prefixes.size()));
  const std::string name = prefix + suffixes.at(Random::Index(suffixes.size()));
  // Most draws end here while numberProbability is low; raising it lets more names go on to get a
  // number.
  if (Random::Value() > numberProbability) return name;
  int number = Random::Range(0, maxValue);
  if (Random::Value() > 0.5f) {
    // The division is done in floats so that there is a fraction to round: with increments at 10,
    // 47 gives 4.7 steps, hence 5 and 50, while an integer division would give 40.
    const float steps = static_cast<float>(number) / static_cast<float>(increments);
    number = increments * static_cast<int>(std::nearbyint(steps));
  }
  return name + std::to_string(number);
}

void DataAssetSocialNameGenerator::CheckRow(const DataSocialNameGenerator& row) const {
  Require(!row.prefixes.empty() && !row.suffixes.empty(), "a name has two parts to draw");
  Require(row.maxValue > 0 && row.increments > 0, "numbers have a range and a step");
}

void DataSocialNameGenerator::Describe(engine::TypeOf<DataSocialNameGenerator>& type) {
  type.Field("prefixes", &DataSocialNameGenerator::prefixes)
      .Field("suffixes", &DataSocialNameGenerator::suffixes)
      .Field("numberProbability", &DataSocialNameGenerator::numberProbability)
      .Field("maxValue", &DataSocialNameGenerator::maxValue)
      .Field("increments", &DataSocialNameGenerator::increments);
}
static const engine::Registered<DataAssetSocialNameGenerator> registered;

}  // namespace Data::Social

namespace Game::Social {

std::string SocialDataAccessor::GenerateName() {
  return Zorv::Data::DataAccessor::GetData<::Data::Social::DataAssetSocialNameGenerator>("").Data().GenerateName();
}

}  // namespace Game::Social

// The rows of the tables of packs: what they hold and cost, how rarities are drawn, and which season is on.
#pragma once

#include <memory>
#include <string>

#include "engine/math/color.h"
#include "engine/types/type_of.h"
#include "game/cosmetics/data/cosmetic_ids.h"
#include "game/cosmetics/data/cosmetic_pack_set.h"
#include "game/data/store/data_game_entity.h"
#include "game/economy/data/castle_reward.h"
#include "game/save/serialization/serializable_date_time.h"

namespace engine {
class Material;
class Sprite;
}  // namespace engine

namespace Gameplay::Cosmetics {

struct DataIAPPack : Zorv::Data::DataGameEntity {
  std::string GetItemId() const override { return packID; }
  // Doesn't count the guaranteed items of the season.
  int TotalGuaranteed() const { return guaranteedRare + guaranteedEpic + guaranteedLegendary + guarenteedUltimate; }
  // 0 for a rarity that packs don't draw.
  int WeightOf(std::string_view rarity) const;
  int TotalWeight() const { return weightCommon + weightRare + weightEpic + weightLegendary + weightUltimate; }

  // The names are those of stored rows, letter for letter.
  std::string packID;
  int packContents = 0;
  int guarenteedSeasonal = 0;
  int packHCCost = 0;
  int guaranteedRare = 0;
  int guaranteedEpic = 0;
  int guaranteedLegendary = 0;
  int guarenteedUltimate = 0;
  int weightCommon = 0;
  int weightRare = 0;
  int weightEpic = 0;
  int weightLegendary = 0;
  int weightUltimate = 0;
  Castle::CastleReward PurchaseResult;

  static void Describe(engine::TypeOf<DataIAPPack>& type);
};

// How a pack or an egg looks.
struct DataPackVisual : Zorv::Data::DataGameEntity {
  std::string GetItemId() const override { return id; }

  std::string id;
  std::shared_ptr<engine::Sprite> packIcon;
  std::shared_ptr<engine::Sprite> packFullSize;

  static void Describe(engine::TypeOf<DataPackVisual>& type);
};

struct RarityDefinition : Zorv::Data::DataGameEntity {
  std::string GetItemId() const override { return rarity; }

  DropdownRarity rarity;
  std::shared_ptr<engine::Sprite> borderSprite;
  std::shared_ptr<engine::Sprite> backgroundSprite;
  engine::Color rarityColor{1, 1, 1, 1};
  engine::Color rarityCardBackgroundColor{0, 0, 0, 0};
  engine::Color rarityBannerColour{1, 1, 1, 1};
  std::shared_ptr<engine::Material> rarityTextMaterial;
  double raritySoftCurrencyConversion = 0;  // What a copy too many is worth, in seconds of the stage's income.

  static void Describe(engine::TypeOf<RarityDefinition>& type);
};

enum class CosmeticPackState { Disabled, Preview, Active, Concluded };

// The season that is on. Its dates are in UTC.
struct DataCosmeticActivePack {
  DropdownCosmeticPackSet activePack;
  CosmeticPackState state{};
  Zorv::Serialization::SerializableDateTime startDate;
  Zorv::Serialization::SerializableDateTime endDate;

  static void Describe(engine::TypeOf<DataCosmeticActivePack>& type);
};

// The pack that sells a season's set.
struct DataCosmeticSetPack {
  CosmeticPackSet set{};
  DropdownPackId packId;
  std::string setName;
  std::shared_ptr<engine::Sprite> displayIcon;

  static void Describe(engine::TypeOf<DataCosmeticSetPack>& type);
};

}  // namespace Gameplay::Cosmetics

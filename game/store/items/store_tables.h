// The rows of what the store sells: items for gems, and bundles for money.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/data/store/data_asset_game_entity.h"
#include "game/economy/data/castle_reward.h"
#include "ids/data_ids_hc_purchase_id.h"

namespace engine {
class Sprite;
}

namespace Data {

struct DataHardCurrencyPurchase : Zorv::Data::DataGameEntity {
  std::string GetItemId() const override { return ID.Value(); }

  DataIdsHcPurchaseID ID;
  double Cost = 0;
  bool IsSinglePurchase = false;  // Owned for good, and then no longer for sale.
  Gameplay::Castle::CastleReward PurchaseResult;

  static void Describe(engine::TypeOf<DataHardCurrencyPurchase>& type);
};

class DataAssetHardCurrencyPurchases : public Zorv::Data::DataAssetGameEntity<DataHardCurrencyPurchase> {
  void CheckRow(const DataHardCurrencyPurchase& row) const override;
};

// What the spreadsheet's overrides are read into. It has no columns.
struct DataHardCurrencyPurchaseOverride {
  static void Describe(engine::TypeOf<DataHardCurrencyPurchaseOverride>&) {}
};

enum class BundleType { Daily, Cheap, Expensive, Gem };

// Its title is the text "store_tile_header_bundle_" and its id.
struct DataStoreBundle : Zorv::Data::DataGameEntity {
  std::string GetItemId() const override { return bundleId; }
  const std::string& BundleId() const { return bundleId; }
  const std::shared_ptr<engine::Sprite>& FeatureImage() const { return featureImage; }
  const std::vector<Gameplay::Castle::CastleReward>& Items() const { return items; }
  const std::string& PurchaseId() const { return purchaseId; }

  std::string bundleId;
  std::shared_ptr<engine::Sprite> featureImage;
  std::vector<Gameplay::Castle::CastleReward> items;
  std::string purchaseId;

  static void Describe(engine::TypeOf<DataStoreBundle>& type);
};

// One file for each kind.
class DataAssetStoreBundles : public Zorv::Data::DataAsset<DataStoreBundle> {
 public:
  // None when the kind has no file.
  static const Rows& BundlesOf(BundleType type);
  static const DataStoreBundle* Find(BundleType type, std::string_view bundleId);

  std::string Variant() const override;

  static void Describe(engine::TypeOf<DataAssetStoreBundles>& type);

 private:
  void CheckRow(const DataStoreBundle& row) const override;

  BundleType bundleType = BundleType::Daily;
};

}  // namespace Data

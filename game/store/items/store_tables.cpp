/*
 * Holds the checks, lookups and field descriptions for the two tables of the store. Items for gems
 * are in a single table, while bundles have one table per kind, found by the name of its enum
 * value. CheckRow states what a row must fulfil, and Describe binds the column names to the
 * members.
 */
#include "game/store/items/store_tables.h"

#include <algorithm>

#include "engine/draw/sprite.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/data_rules.h"

namespace Data {

using Gameplay::Castle::CastleReward;
using Gameplay::Castle::CastleRewardType;
using Zorv::Data::Require;

// Both parts are needed: a reward with a type but a magnitude of 0 grants nothing either.
static bool GrantsSomething(const CastleReward& reward) {
  return reward.RewardType() != CastleRewardType::none && reward.RewardMagnitude() > 0;
}

void DataAssetHardCurrencyPurchases::CheckRow(const DataHardCurrencyPurchase& row) const {
  // A row that leaves out its cost keeps the default of 0 and fails here.
  Require(row.Cost >= 1, "an item costs at least a gem");
  // What is owned for good may be its own reward.
  Require(row.IsSinglePurchase || GrantsSomething(row.PurchaseResult),
          "an item that can be bought again grants something");
}

const DataAssetStoreBundles::Rows& DataAssetStoreBundles::BundlesOf(BundleType type) {
  // Static because it is returned by reference and must outlive the call. Callers can loop over
  // the result without a check for null.
  static const Rows none;
  const auto* table = Zorv::Data::DataAccessor::TryGetData<DataAssetStoreBundles>(engine::EnumName(type));
  return table ? table->Data() : none;
}

const DataStoreBundle* DataAssetStoreBundles::Find(BundleType type, std::string_view bundleId) {
  const Rows& bundles = BundlesOf(type);
  // Ids are searched within one kind only, so the same id may stand in another kind's table.
  const auto found = std::ranges::find(bundles, bundleId, &DataStoreBundle::bundleId);
  return found == bundles.end() ? nullptr : &*found;
}

// Must stay the same text that BundlesOf asks for, or a kind's table is not found.
std::string DataAssetStoreBundles::Variant() const { return engine::EnumName(bundleType); }

void DataAssetStoreBundles::CheckRow(const DataStoreBundle& row) const {
  Require(!row.purchaseId.empty(), "a bundle has a product");
  Require(!row.items.empty() && std::ranges::all_of(row.items, &GrantsSomething),
          "each item of a bundle grants something");
  // A row "starter" of kind Cheap needs the text "store_tile_header_bundle_starter". Daily bundles
  // do without such a title.
  if (bundleType != BundleType::Daily) Zorv::Data::RequireText("store_tile_header_bundle_" + row.bundleId);
}

void DataHardCurrencyPurchase::Describe(engine::TypeOf<DataHardCurrencyPurchase>& type) {
  type.Field("ID", &DataHardCurrencyPurchase::ID)
      .Field("Cost", &DataHardCurrencyPurchase::Cost)
      .Field("IsSinglePurchase", &DataHardCurrencyPurchase::IsSinglePurchase)
      .Field("PurchaseResult", &DataHardCurrencyPurchase::PurchaseResult);
}

void DataStoreBundle::Describe(engine::TypeOf<DataStoreBundle>& type) {
  type.Field("bundleId", &DataStoreBundle::bundleId)
      .Field("featureImage", &DataStoreBundle::featureImage)
      .Field("items", &DataStoreBundle::items)
      .Field("purchaseId", &DataStoreBundle::purchaseId);
}

void DataAssetStoreBundles::Describe(engine::TypeOf<DataAssetStoreBundles>& type) {
  DataAsset::Describe(type);
  type.Field("bundleType", &DataAssetStoreBundles::bundleType);
}

static const engine::Registered<DataAssetHardCurrencyPurchases> hardCurrencyPurchases;
static const engine::Registered<DataAssetStoreBundles> storeBundles;

}  // namespace Data

// The cosmetic prizes that the weekly events take in turn.
#pragma once

#include <string>

#include "game/data/store/data_asset.h"

namespace Data {

struct DataCosmeticListItem {
  std::string listID;  // A reward alias.

  static void Describe(engine::TypeOf<DataCosmeticListItem>& type) {
    type.Field("listID", &DataCosmeticListItem::listID);
  }
};

struct DataAssetEventCosmeticList : Zorv::Data::DataAsset<DataCosmeticListItem> {};

}  // namespace Data

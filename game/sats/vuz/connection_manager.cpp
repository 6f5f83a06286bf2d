/*
 * Describes the row that holds the two base addresses, checks it, and keeps a copy that
 * ConnectionData fills on first use. The address getters in the header read through that copy.
 */
#include "game/sats/vuz/connection_manager.h"

#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/data_asset_single_data.h"
#include "game/data/store/data_rules.h"

namespace VUZZorv {

void DataVuzConnection::Describe(engine::TypeOf<DataVuzConnection>& type) {
  type.Field("middlewareApiBaseUrl", &DataVuzConnection::middlewareApiBaseUrl)
      .Field("vuzApiBaseUrl", &DataVuzConnection::vuzApiBaseUrl);
}

class DataAssetVuzConnection : public Zorv::Data::DataAssetSingleData<DataVuzConnection> {
  void CheckRow(const DataVuzConnection& row) const override {
    // Callers append a path directly. A base ending in "/api" would turn "vuz/get-user-data" into
    // "/apivuz/get-user-data".
    for (const Zorv::Web::UrlContainer& base : {row.middlewareApiBaseUrl, row.vuzApiBaseUrl}) {
      Zorv::Data::Require(base.productionUrl.ends_with('/') && base.debugUrl.ends_with('/'),
                          "a base address ends in a slash");
    }
  }
};
static const engine::Registered<DataAssetVuzConnection> registered;

static constinit engine::Static<std::optional<DataVuzConnection>> CachedConnectionData;

const DataVuzConnection& ConnectionManager::ConnectionData() {
  std::optional<DataVuzConnection>& cached = *CachedConnectionData;
  // The row is copied, so the returned reference points into the cache and not into the accessor's
  // data.
  if (!cached) cached = Zorv::Data::DataAccessor::GetData<DataAssetVuzConnection>("").Data();
  return *cached;
}

}  // namespace VUZZorv

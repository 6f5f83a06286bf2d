#include "game/data/store/data_store.h"

#include "engine/types/describe.h"

namespace Zorv::Data {

void DataStore::Describe(engine::TypeOf<DataStore>& type) {
  type.Base<engine::Asset>().Field("dataAssets", &DataStore::dataAssets);
}
static const engine::Registered<DataStore> registered;

}  // namespace Zorv::Data

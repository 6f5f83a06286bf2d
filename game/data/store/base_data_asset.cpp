#include "game/data/store/base_data_asset.h"

#include "engine/types/describe.h"

namespace Zorv::Data {

void BaseDataAsset::Describe(engine::TypeOf<BaseDataAsset>& type) { type.Base<engine::Asset>().Abstract(); }
static const engine::Registered<BaseDataAsset> registered;

}  // namespace Zorv::Data

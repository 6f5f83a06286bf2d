#include "game/localisation/data_localization.h"

#include "engine/types/describe.h"

namespace Zorv::Localization {

void DataLocalization::Describe(engine::TypeOf<DataLocalization>& type) {
  type.Field("locID", &DataLocalization::locID).Field("languageToTextLookup", &DataLocalization::languageToTextLookup);
}

void DataAssetLocalization::Describe(engine::TypeOf<DataAssetLocalization>& type) {
  type.Base<engine::Asset>().Field("data", &DataAssetLocalization::data);
}
static const engine::Registered<DataAssetLocalization> registered;

}  // namespace Zorv::Localization

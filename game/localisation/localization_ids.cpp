/*
 * Lists the private fields of a picked loc id and of a wildcard record for the engine's type
 * description, under the same names that the members have in the class.
 */
#include "game/localisation/localization_ids.h"

#include "engine/types/describe.h"

namespace Zorv::Localization {

void LocalizationKeyLookup::Describe(engine::TypeOf<LocalizationKeyLookup>& type) {
  type.Field("categoryId", &LocalizationKeyLookup::categoryId).Field("locId", &LocalizationKeyLookup::locId);
}

void WildcardInfo::Describe(engine::TypeOf<WildcardInfo>& type) {
  type.Field("wildcard", &WildcardInfo::wildcard)
      .Field("persistSelection", &WildcardInfo::persistSelection)
      .Field("persistSelectionSaveKey", &WildcardInfo::persistSelectionSaveKey);
}

}  // namespace Zorv::Localization

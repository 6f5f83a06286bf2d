/*
 * Loads the asset with the character templates at first use and keeps it for later calls, then
 * hands out references to templates in it. The shared pointer kept here holds the asset that those
 * references lead through.
 */
#include "game/floor/looks/runtime_character_model_lookup.h"

#include "engine/assets/resources.h"
#include "engine/base/static.h"
#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Gameplay::Cosmetics {

using namespace engine;

static constinit Static<std::shared_ptr<RuntimeCharacterModelLookup>> loaded;

const RuntimeCharacterModelLookup& RuntimeCharacterModelLookup::Load() {
  if (!*loaded) *loaded = Resources::Load<RuntimeCharacterModelLookup>("Runtime/RuntimeCharacterData");
  // Nothing is kept after a failed load, so the next call tries again.
  if (!*loaded) throw Error("The asset Runtime/RuntimeCharacterData is missing.");
  return **loaded;
}

// An index outside the list makes at() throw std::out_of_range, so an empty list yields an
// exception and not a reference.
Object& RuntimeCharacterModelLookup::GetRandomCustomerModel() const {
  return *customerTemplates.at(Random::Index(customerTemplates.size()));
}

Object& RuntimeCharacterModelLookup::GetRandomStaffVisual() const {
  return *staffTemplates.at(Random::Index(staffTemplates.size()));
}

void RuntimeCharacterModelLookup::Describe(TypeOf<RuntimeCharacterModelLookup>& type) {
  type.Base<Asset>()
      .Field("customerTemplates", &RuntimeCharacterModelLookup::customerTemplates)
      .Field("staffTemplates", &RuntimeCharacterModelLookup::staffTemplates)
      .Field("playerTemplate", &RuntimeCharacterModelLookup::playerTemplate)
      .Field("helperTemplate", &RuntimeCharacterModelLookup::helperTemplate);
}
static const Registered<RuntimeCharacterModelLookup> registered;

}  // namespace Gameplay::Cosmetics

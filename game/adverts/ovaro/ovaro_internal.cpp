/*
 * Keeps one component alive across scenes to run coroutines, creating it at the first request and
 * again whenever the stored reference turns out to be empty.
 */
#include "game/adverts/ovaro/ovaro_internal.h"

#include "engine/types/describe.h"
#include "game/framework/objects/instantiate_helper.h"

namespace Zorv::Adverts {

static constinit engine::Static<engine::Ref<OvaroInternal>> host;

OvaroInternal& OvaroInternal::Instance() {
  if (!*host) *host = &Helper::InstantiateHelper::InstantiateComponent<OvaroInternal>(/*keepAcrossScenes=*/true);
  return **host;
}

void OvaroInternal::Describe(engine::TypeOf<OvaroInternal>& type) { type.Base<engine::Component>(); }
static const engine::Registered<OvaroInternal> registered;

}  // namespace Zorv::Adverts

#include "game/framework/web/addresses/url_container.h"

#include "engine/types/describe.h"

namespace Zorv::Web {

void UrlContainer::Describe(engine::TypeOf<UrlContainer>& type) {
  type.Field("productionUrl", &UrlContainer::productionUrl)
      .Field("debugUrl", &UrlContainer::debugUrl)
      .Field("forceProductionUrl", &UrlContainer::forceProductionUrl);
}

}  // namespace Zorv::Web

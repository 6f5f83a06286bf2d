#include "game/ui/widgets/screen_glue.h"

#include "engine/platform/device_settings.h"
#include "engine/platform/system_links.h"
#include "engine/types/describe.h"

namespace Game::UI {

void QualitySetter::SetQuality(int index) { engine::DeviceSettings::SetQualityLevel(index); }

void QualitySetter::Describe(engine::TypeOf<QualitySetter>& type) {
  type.Base<engine::Component>().Operation("SetQuality", &QualitySetter::SetQuality);
}
static const engine::Registered<QualitySetter> qualitySetter;

void OpenTermsOfService::Open() { engine::Platform::Get<engine::SystemLinks>().OpenAddress(address); }

void OpenTermsOfService::Describe(engine::TypeOf<OpenTermsOfService>& type) {
  type.Base<engine::Component>()
      .Field("address", &OpenTermsOfService::address)
      .Operation("Open", &OpenTermsOfService::Open);
}
static const engine::Registered<OpenTermsOfService> openTermsOfService;

}  // namespace Game::UI

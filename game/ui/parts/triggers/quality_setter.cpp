// Sets the frame rate from a scene event.

#include "engine/platform/device_settings.h"
#include "engine/scene/component.h"
#include "engine/types/describe.h"

namespace Game::UI {

class QualitySetter : public engine::Component {
 public:
  void SetQuality(int index) { engine::DeviceSettings::SetQualityLevel(index); }

  static void Describe(engine::TypeOf<QualitySetter>& type) {
    type.Base<engine::Component>().Operation("SetQuality", &QualitySetter::SetQuality);
  }
};
static const engine::Registered<QualitySetter> qualitySetter;

}  // namespace Game::UI

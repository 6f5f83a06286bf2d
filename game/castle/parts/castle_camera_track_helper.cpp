// Lets a clip animate the zoom.

#include "engine/types/describe.h"
#include "game/castle/view/castle_camera.h"

namespace Gameplay::Castle {

using namespace engine;

class CastleCameraTrackHelper : public CastleCameraFocusHandler {
 public:
  static void Describe(TypeOf<CastleCameraTrackHelper>& type) {
    type.Base<CastleCameraFocusHandler>().Field("currentZoomMult", &CastleCameraTrackHelper::currentZoomMult);
  }

 private:
  // The clip can drive currentZoomMult because Describe registers it as a field. It is passed on
  // each frame, so a zoom set elsewhere lasts only until the next call.
  void EachFrame() override { SetZoomLevel(currentZoomMult); }

  float currentZoomMult = 1;
};
static const Registered<CastleCameraTrackHelper> trackHelper;

}  // namespace Gameplay::Castle

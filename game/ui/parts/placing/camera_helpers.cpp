// Small camera components: one that copies another, a switch for the main camera, and a plain pan within a box.
#include <algorithm>

#include "engine/input/input.h"
#include "engine/input/screen.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/ui/camera/camera_extensions.h"
#include "game/ui/widgets/canvas_hit_detector.h"

using namespace engine;

namespace Zorv::General {

class SyncCamera : public Component {
 public:
  static void Describe(TypeOf<SyncCamera>& type) {
    type.Base<Component>().Field("syncToCamera", &SyncCamera::syncToCamera);
  }

 private:
  void WhenCreated() override { thisCamera = Owner().Require<Camera>(); }
  void AfterUpdate() override { CameraExtensions::SyncTransformAndZoom(*thisCamera, *syncToCamera); }

  Ref<Camera> thisCamera;
  Ref<Camera> syncToCamera;
};
static const Registered<SyncCamera> syncCamera;

}  // namespace Zorv::General

class DisableMainCameraHelper : public Component {
 public:
  void SetCameraEnableState(bool value) { cachedMainCam->SetEnabled(value); }

  static void Describe(TypeOf<DisableMainCameraHelper>& type) {
    type.Base<Component>().Operation("SetCameraEnableState", &DisableMainCameraHelper::SetCameraEnableState);
  }

 private:
  void WhenStarted() override { cachedMainCam = Camera::Main(); }

  Ref<Camera> cachedMainCam;
};
static const Registered<DisableMainCameraHelper> disableMainCameraHelper;

struct CameraBounds : Box {
  static void Describe(TypeOf<CameraBounds>& type) {
    type.Field("center", static_cast<Vec3 CameraBounds::*>(&Box::center))
        .Field("extents", static_cast<Vec3 CameraBounds::*>(&Box::extents));
  }
};

// Stands beside an orthographic Camera. The size and the box are authored for a screen twice as high as wide.
class CameraMovement : public Component {
 public:
  void SetCameraBounds(CameraBounds newBounds) { cameraBounds = newBounds; }

  static void Describe(TypeOf<CameraMovement>& type) {
    type.Base<Component>()
        .Field("moveRate", &CameraMovement::moveRate)
        .Field("cameraBounds", &CameraMovement::cameraBounds)
        .Field("onUnblockedClick", &CameraMovement::onUnblockedClick)
        .Field("minOrthographicSize", &CameraMovement::minOrthographicSize)
        .Operation("SetCameraBounds", &CameraMovement::SetCameraBounds);
  }

 private:
  float cameraMoveRate() const { return moveRate * cam->OrthographicSize(); }

  void WhenCreated() override {
    cam = Owner().Require<Camera>();
    flatForwardDirection = Normalized(Vec3{Owner().Forward().x, 0, Owner().Forward().z});
    const float shape = Screen::Size().y / Screen::Size().x / 2;
    cam->SetOrthographicSize(std::max(cam->OrthographicSize() * shape, minOrthographicSize));
    cameraBounds.extents.z /= shape;
  }

  // In every frame: fixed steps would miss the beginning of some touches, and count other movements twice.
  void EachFrame() override {
    if (Input::TouchCount() == 1) Follow(Input::TouchAt(0));
    Owner().SetPosition(cameraBounds.ClosestPoint(Owner().Position()));
  }

  void Follow(const Touch& touch) {
    if (Game::UI::CanvasHitDetector::IsPointerOverUI()) {
      validDrag = false;
    } else if (touch.phase == TouchPhase::Moved && validDrag) {
      const Vec3 way = Owner().Right() * touch.movement.x + flatForwardDirection * touch.movement.y;
      Owner().SetPosition(Owner().Position() - way * cameraMoveRate());
    } else if (touch.phase == TouchPhase::Began) {
      validDrag = true;
      onUnblockedClick.Raise();
    }
  }

  Ref<Camera> cam;
  float moveRate = 0;  // World units for each pixel and unit of the camera's size.
  Vec3 flatForwardDirection;
  CameraBounds cameraBounds;
  SceneEvent<> onUnblockedClick;
  float minOrthographicSize = 0;
  bool validDrag = false;
};
static const Registered<CameraMovement> cameraMovement;

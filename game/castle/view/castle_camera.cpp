/*
 * Turns the static focus requests into movement of the camera rig. The controller subscribes to
 * them, and for each one enables the behaviours of the wanted mode and disables the rest. The
 * locked and pan behaviours ease the rig towards a target frame by frame, while the free one
 * leaves it to touch; they announce the rig's position through a static event, so that listeners
 * can follow. A pan ends by asking the controller for the free mode.
 */
#include "game/castle/view/castle_camera.h"

#include <cmath>

#include "engine/draw/camera.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/ui/camera/camera_touch_to_move.h"

namespace Gameplay::Castle {

using namespace engine;

// Eases the rig to where its target is in the middle of the view.
class CastleCameraFocusBaseBehaviour : public CastleCameraBehaviour {
 public:
  float CurrentZoom() const override { return targetCamera->OrthographicSize(); }
  void SetTargetTransform(const Ref<Object>& target) { targetTransform = target; }
  bool HasTarget() const { return static_cast<bool>(targetTransform); }

  static void Describe(TypeOf<CastleCameraFocusBaseBehaviour>& type) {
    type.Base<CastleCameraBehaviour>()
        .Field("targetCamera", &CastleCameraFocusBaseBehaviour::targetCamera)
        .Field("moveRate", &CastleCameraFocusBaseBehaviour::moveRate);
  }

 protected:
  Ref<Camera> targetCamera;
  bool trackingEnabled = false;

 private:
  void OnEnableCameraBehaviour(bool enable) override {
    trackingEnabled = enable;
    // The offset is measured once, the first time the behaviour is enabled. The test of enable
    // comes first, so a call that disables doesn't use up that one time.
    if (!enable || std::exchange(initialised, true)) return;
    // Follows the ray through the middle of the view to the plane. If it meets the plane after 10
    // units, the offset is 10 units back against the camera's forward direction, and a rig placed
    // at target plus offset has the target in the middle. If the ray doesn't meet the plane, the
    // offset keeps its initial value.
    const float toGround = Plane{}.DistanceAlong(targetCamera->ViewportPointToRay({0.5f, 0.5f})).value_or(0);
    if (toGround > 0) offset = targetCamera->Owner().Forward() * -toGround;
  }

  void EachFrame() override {
    // A behaviour can be enabled without a target, as at the start of the scene; the rig then
    // stays where it is.
    if (!trackingEnabled || !HasTarget()) return;
    const Vec3 goal = targetTransform->Position() + offset;
    // Covers a share of the remaining way each frame. At a moveRate of 10, a frame of 0.016
    // seconds covers 16 percent; one longer than 0.1 seconds is clamped to the whole way, so the
    // rig lands on the goal and doesn't shoot past it.
    const Vec3 position = Lerp(Owner().Position(), goal, Clamp(Time::Delta() * moveRate, 0.f, 1.f));
    Owner().SetPosition(position);
    // Comes after the rig has moved, because overlays on the screen answer by projecting their
    // anchors through the camera.
    UpdateCameraPosition(position);
    OnMoved(Length(goal - position));
  }

  virtual void OnMoved(float /*distanceLeft*/) {}

  float moveRate = 10;
  Vec3 offset;  // From the target to the rig.
  Ref<Object> targetTransform;
  bool initialised = false;
};

class CastleCameraFocusBehaviour : public CastleCameraFocusBaseBehaviour {
 public:
  CastleCameraMode CameraMode() const override { return CastleCameraMode::LockedCamera; }

  static void Describe(TypeOf<CastleCameraFocusBehaviour>& type) { type.Base<CastleCameraFocusBaseBehaviour>(); }

 private:
  void WhenStarted() override { CastleCameraFocusHandler::OnSetZoom() += {this, &CastleCameraFocusBehaviour::SetZoom}; }

  void SetZoom(float zoom) const {
    if (trackingEnabled) targetCamera->SetOrthographicSize(zoom);
  }
};
static const Registered<CastleCameraFocusBehaviour> focusBehaviour;

class CastleCameraPanToBehaviour : public CastleCameraFocusBaseBehaviour {
 public:
  CastleCameraMode CameraMode() const override { return CastleCameraMode::PanCamera; }

  Action<> onReachTarget;

  static void Describe(TypeOf<CastleCameraPanToBehaviour>& type) {
    type.Base<CastleCameraFocusBaseBehaviour>().Field("tolerance", &CastleCameraPanToBehaviour::tolerance);
  }

 private:
  // The easing leaves a part of the way each time, so arrival is a matter of tolerance. From 10
  // units away, with 84 percent of the distance left after each frame, it takes 53 frames to get
  // within 0.001.
  void OnMoved(float distanceLeft) override {
    if (distanceLeft > tolerance) return;
    onReachTarget();
    // The controller's action has already disabled this behaviour by switching to the free mode.
    // Clearing the flag here makes the pan end with any other action too.
    trackingEnabled = false;
  }

  float tolerance = 0.001f;
};
static const Registered<CastleCameraPanToBehaviour> panBehaviour;

// Leaves the camera to the player's fingers, and tells the overlays where they take it.
class CastleCameraFreeBehaviour : public CastleCameraBehaviour {
 public:
  CastleCameraMode CameraMode() const override { return CastleCameraMode::FreeCamera; }
  float CurrentZoom() const override { return touchCamera->GetCameraZoomLevel(); }

  static void Describe(TypeOf<CastleCameraFreeBehaviour>& type) {
    type.Base<CastleCameraBehaviour>().Field("touchCamera", &CastleCameraFreeBehaviour::touchCamera);
  }

 private:
  void OnEnableCameraBehaviour(bool enable) override {
    touchCamera->SetEnabled(enable);
    if (enable) touchCamera->TakeOver();
  }

  void AfterUpdate() override {
    const std::pair view{Owner().Position(), CurrentZoom()};
    // The view is stored before the touch camera is asked, so it keeps up while other modes move
    // the rig. A change of zoom alone also raises the position event, since it shifts where things
    // appear on the screen.
    if (std::exchange(lastView, view) != view && touchCamera->IsEnabled()) UpdateCameraPosition(view.first);
  }

  Ref<Zorv::General::CameraTouchToMove> touchCamera;
  std::pair<Vec3, float> lastView;
};
static const Registered<CastleCameraFreeBehaviour> freeBehaviour;

void CastleCameraBehaviour::Describe(TypeOf<CastleCameraBehaviour>& type) { type.Base<Component>(); }

static constinit Static<Ref<CastleCameraController>> instance;

Ref<CastleCameraController> CastleCameraController::Instance() { return *instance; }

void CastleCameraController::WhenCreated() { *instance = this; }

void CastleCameraController::WhenEnabled() {
  CastleCameraFocusHandler::MoveToTarget().Resubscribe({this, &CastleCameraController::PanToTarget});
  CastleCameraFocusHandler::LockTarget().Resubscribe({this, &CastleCameraController::LockTarget});
  CastleCameraFocusHandler::OnUnlockTarget().Resubscribe({this, &CastleCameraController::UnlockTarget});
}

void CastleCameraController::WhenStarted() {
  // A request can arrive between enabling and the start. Its mode is then kept, and the locked one
  // is just the default.
  if (!currentBehaviour) SetCameraMode(CastleCameraMode::LockedCamera);
}

float CastleCameraController::CurrentZoom() const {
  return currentBehaviour ? currentBehaviour->CurrentZoom() : kZoomWithoutCamera;
}

CastleCameraBehaviour* CastleCameraController::SetCameraMode(CastleCameraMode mode) {
  CastleCameraBehaviour* found = nullptr;
  // Goes through the whole list without stopping at a match, because the others have to be
  // disabled. If no behaviour has the mode, all end up disabled, while currentBehaviour stays and
  // still answers for the zoom.
  for (const auto& behaviour : behaviours) {
    const bool matches = behaviour->CameraMode() == mode;
    behaviour->EnableCameraBehaviour(matches);
    if (matches) found = behaviour.Get();
  }
  if (found) currentBehaviour = found;
  return found;
}

// The mode is switched first, since that is what finds the behaviour. The target and the action
// are in place before the behaviour's next frame, and they replace those of an earlier pan.
void CastleCameraController::PanToTarget(const Ref<Object>& target) {
  auto* pan = dynamic_cast<CastleCameraPanToBehaviour*>(SetCameraMode(CastleCameraMode::PanCamera));
  if (!pan) return;
  pan->SetTargetTransform(target);
  pan->onReachTarget = {this, &CastleCameraController::UnlockTarget};
}

void CastleCameraController::LockTarget(const Ref<Object>& target) {
  auto* lock = dynamic_cast<CastleCameraFocusBehaviour*>(SetCameraMode(CastleCameraMode::LockedCamera));
  if (lock) lock->SetTargetTransform(target);
}

void CastleCameraController::Describe(TypeOf<CastleCameraController>& type) {
  type.Base<Component>().Field("behaviours", &CastleCameraController::behaviours);
}
static const Registered<CastleCameraController> controller;

void CastleCameraFocusHandler::Describe(TypeOf<CastleCameraFocusHandler>& type) {
  using Self = CastleCameraFocusHandler;
  // SetFocus and LockOnto are each registered twice: once for the stored focusTransform, and once
  // for a target that the caller passes in.
  type.Base<Component>()
      .Field("focusTransform", &Self::focusTransform)
      .Operation("SetFocus", &Self::SetFocus)
      .Operation("SetFocus", &Self::SetFocusOn)
      .Operation("LockOnto", &Self::LockOnto)
      .Operation("LockOnto", &Self::LockOntoTarget)
      .Operation("SetZoom", &Self::SetZoom)
      .Operation("UnlockTarget", &Self::UnlockTarget);
}
static const Registered<CastleCameraFocusHandler> focusHandler;

Routine CastleSectionZoomRevealHandler::SmoothZoom(float targetZoom, float rate) {
  const auto camera = CastleCameraController::Instance();
  const float startZoom = camera ? camera->CurrentZoom() : CastleCameraController::kZoomWithoutCamera;
  // Besides saving work, this keeps seconds above zero for the division in the loop.
  if (startZoom == targetZoom) co_return;
  // The time follows from the distance: from 20 to 15 at a rate of 10 takes half a second.
  const float seconds = std::abs(targetZoom - startZoom) / rate;
  for (float progress = 0; progress < 1; progress += Time::Delta() / seconds) {
    // The curve's value is clamped, so the zoom stays between start and target even where the
    // curve leaves the range from 0 to 1.
    CastleCameraFocusHandler::SetZoomLevel(
        Lerp(startZoom, targetZoom, Clamp(smoothTrack.Evaluate(progress), 0.f, 1.f)));
    co_await NextFrame{};
  }
  // The loop ends as soon as progress reaches 1, without a step for that value, so the exact
  // target is set here.
  CastleCameraFocusHandler::SetZoomLevel(targetZoom);
}

void CastleSectionZoomRevealHandler::Describe(TypeOf<CastleSectionZoomRevealHandler>& type) {
  using Self = CastleSectionZoomRevealHandler;
  type.Base<Component>()
      .Field("smoothTrack", &Self::smoothTrack)
      .Field("defaultZoom", &Self::defaultZoom)
      .Field("defaultRate", &Self::defaultRate)
      .Operation("ZoomToDefault", &Self::ZoomToDefault);
}
static const Registered<CastleSectionZoomRevealHandler> zoomHandler;

}  // namespace Gameplay::Castle

// The castle's camera: the requests that others make of it, and the modes that carry them out.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/math/curve.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace Gameplay::Castle {

// A request that no camera hears does nothing.
class CastleCameraFocusHandler : public engine::Component {
 public:
  using Target = engine::Ref<engine::Object>;

  // Travels there, and leaves the camera to the player.
  static void SetFocusTarget(const Target& target) { MoveToTarget().Raise(target); }
  // Follows it until the next request.
  static void LockOnTarget(const Target& target) { LockTarget().Raise(target); }
  static void UnlockCurrentTarget() { OnUnlockTarget().Raise(); }
  // Counts only while the camera is locked.
  static void SetZoomLevel(float zoom) { OnSetZoom().Raise(zoom); }

  static inline engine::StaticEvent<Target> MoveToTarget;
  static inline engine::StaticEvent<Target> LockTarget;
  static inline engine::StaticEvent<> OnUnlockTarget;
  static inline engine::StaticEvent<float> OnSetZoom;

  static void Describe(engine::TypeOf<CastleCameraFocusHandler>& type);

 private:
  // For scene events.
  void SetFocus() { SetFocusTarget(focusTransform); }
  void SetFocusOn(const Target& target) { SetFocusTarget(target); }
  void LockOnto() { LockOnTarget(focusTransform); }
  void LockOntoTarget(const Target& target) { LockOnTarget(target); }
  void SetZoom(float zoom) { SetZoomLevel(zoom); }
  void UnlockTarget() { UnlockCurrentTarget(); }

  Target focusTransform;
};

// A place for the camera, with the zoom that suits it.
class CastleSectionZoomRevealHandler : public engine::Component {
 public:
  void ZoomToDefault() { SetZoomSmooth(defaultZoom, defaultRate); }
  // The rate is in units of zoom a second.
  void SetZoomSmooth(float targetZoom, float rate) { StartRoutine(SmoothZoom(targetZoom, rate)); }

  static void Describe(engine::TypeOf<CastleSectionZoomRevealHandler>& type);

 private:
  engine::Routine SmoothZoom(float targetZoom, float rate);

  engine::Curve smoothTrack;
  float defaultZoom = 15;
  float defaultRate = 10;
};

enum class CastleCameraMode { FreeCamera, LockedCamera, PanCamera };

// Moves the rig, which is its own object, in one mode.
class CastleCameraBehaviour : public engine::Component {
 public:
  virtual CastleCameraMode CameraMode() const = 0;
  virtual float CurrentZoom() const = 0;
  void EnableCameraBehaviour(bool enable) { OnEnableCameraBehaviour(enable); }

  static void UpdateCameraPosition(engine::Vec3 position) { OnCameraPositionChange().Raise(position); }
  static void UpdateCameraZoom(float zoom) { OnCameraZoomChange().Raise(zoom); }
  static inline engine::StaticEvent<engine::Vec3> OnCameraPositionChange;
  static inline engine::StaticEvent<float> OnCameraZoomChange;

  static void Describe(engine::TypeOf<CastleCameraBehaviour>& type);

 private:
  virtual void OnEnableCameraBehaviour(bool enable) = 0;
};

// Hears the requests, and hands the rig to the behaviour of the mode that they ask for.
class CastleCameraController : public engine::Component {
 public:
  static constexpr float kZoomWithoutCamera = 20;

  static engine::Ref<CastleCameraController> Instance();
  float CurrentZoom() const;

  // Enables the behaviours of that mode alone, and gives the last of them, if there is one.
  CastleCameraBehaviour* SetCameraMode(CastleCameraMode mode);
  void PanToTarget(const engine::Ref<engine::Object>& target);
  void LockTarget(const engine::Ref<engine::Object>& target);
  void UnlockTarget() { SetCameraMode(CastleCameraMode::FreeCamera); }

  static void Describe(engine::TypeOf<CastleCameraController>& type);

 private:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenStarted() override;

  std::vector<engine::Ref<CastleCameraBehaviour>> behaviours;
  engine::Ref<CastleCameraBehaviour> currentBehaviour;
};

}  // namespace Gameplay::Castle

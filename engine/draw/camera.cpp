#include "engine/draw/camera.h"

#include "engine/input/screen.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

constinit Static<std::vector<Ref<Camera>>> mainCameras;

}  // namespace

Camera* Camera::Main() { return mainCameras->empty() ? nullptr : mainCameras->front().Get(); }

float Camera::Aspect() const { return Screen::Size().x / Screen::Size().y; }

View Camera::CurrentView() const {
  const float halfHeight = orthographic ? orthographicSize : std::tan(fieldOfView / 2 * kDegreesToRadians);
  return {Owner().Position(), Owner().Rotation(), Screen::Size(), orthographic, Max(halfHeight, kTinyLength)};
}

Vec3 Camera::WorldToViewportPoint(Vec3 place) const {
  const Vec3 point = WorldToScreenPoint(place);
  return {point.x / Screen::Size().x, point.y / Screen::Size().y, point.z};
}

Vec3 Camera::ViewportToWorldPoint(Vec3 point) const {
  return ScreenToWorldPoint(Scaled(point, ToVec3(Screen::Size(), 1)));
}

void Camera::WhenEnabled() {
  if (isMain) mainCameras->emplace_back(this);
}

void Camera::WhenDisabled() {
  std::erase_if(*mainCameras, [this](const Ref<Camera>& camera) { return !camera || camera == this; });
}

void Camera::Describe(TypeOf<Camera>& type) {
  type.Base<Component>()
      .Field("isMain", &Camera::isMain)
      .Field("orthographic", &Camera::orthographic)
      .Field("orthographicSize", &Camera::orthographicSize)
      .Field("fieldOfView", &Camera::fieldOfView)
      .Field("background", &Camera::background);
}
static const Registered<Camera> registered;

}  // namespace engine

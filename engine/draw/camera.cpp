/*
 * Keeps the list of cameras that are on and turns a camera's settings and its object's pose into a
 * View, through which the conversions between world and screen go. The View is made anew for each
 * question, so nothing has to be refreshed when the object moves. Pixel sizes come from the target
 * if there is one, otherwise from the screen.
 */
#include "engine/draw/camera.h"

#include "engine/draw/texture.h"
#include "engine/input/screen.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

constinit Static<std::vector<Ref<Camera>>> switchedOn;

}  // namespace

Camera* Camera::Main() {
  for (const Ref<Camera>& camera : *switchedOn) {
    if (camera && camera->isMain && !camera->target) return camera.Get();
  }
  return nullptr;
}

const std::vector<Ref<Camera>>& Camera::AllThatAreOn() { return *switchedOn; }

void Camera::AddToStack(Camera& overlay) {
  // Taken out first, so a camera added twice stands once, at the end.
  RemoveFromStack(overlay);
  stack.emplace_back(overlay);
}

void Camera::RemoveFromStack(const Camera& overlay) {
  std::erase_if(stack, [&](const Ref<Camera>& camera) { return !camera || camera == &overlay; });
}

Vec2 Camera::PixelSize() const {
  return target ? Vec2{static_cast<float>(target->Width()), static_cast<float>(target->Height())} : Screen::Size();
}

float Camera::Aspect() const { return PixelSize().x / PixelSize().y; }

View Camera::CurrentView() const {
  // The height grows where the picture is narrower than fullWidthAspect: size 5 with an aspect of
  // 2 on a square screen gives 10, and so the same half width of 10. In perspective it is the half
  // height at depth 1, which is 1 for 90 degrees.
  const float halfHeight = orthographic ? orthographicSize * Max(fullWidthAspect / Aspect(), 1.f)
                                        : std::tan(fieldOfView / 2 * kDegreesToRadians);
  return {Owner().Position(), Owner().Rotation(), PixelSize(), orthographic, Max(halfHeight, kTinyLength)};
}

Vec3 Camera::WorldToViewportPoint(Vec3 place) const {
  const Vec3 point = WorldToScreenPoint(place);
  return {point.x / PixelSize().x, point.y / PixelSize().y, point.z};
}

Vec3 Camera::ViewportToWorldPoint(Vec3 point) const {
  // The 1 leaves the depth as it is.
  return ScreenToWorldPoint(Scaled(point, ToVec3(PixelSize(), 1)));
}

void Camera::WhenCreated() {
  // A target that was already set is kept.
  if (!target && targetSize != Vec2{})
    target = std::make_shared<Texture>(FloorToInt(targetSize.x), FloorToInt(targetSize.y));
}

void Camera::WhenEnabled() { switchedOn->emplace_back(this); }

void Camera::WhenDisabled() {
  // Sweeps out lost references as well.
  std::erase_if(*switchedOn, [this](const Ref<Camera>& camera) { return !camera || camera == this; });
}

void Camera::Describe(TypeOf<Camera>& type) {
  type.Base<Component>()
      .Field("isMain", &Camera::isMain)
      .Field("orthographic", &Camera::orthographic)
      .Field("orthographicSize", &Camera::orthographicSize)
      .Field("fullWidthAspect", &Camera::fullWidthAspect)
      .Field("fieldOfView", &Camera::fieldOfView)
      .Field("background", &Camera::background)
      .Field("layers", &Camera::layers)
      .Field("stack", &Camera::stack)
      .Field("targetSize", &Camera::targetSize);
}
static const Registered<Camera> registered;

}  // namespace engine

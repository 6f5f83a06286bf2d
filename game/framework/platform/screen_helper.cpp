/*
 * Converts between pixels and inches, and measures how far a touch is from a box on the screen.
 * Each conversion goes through `ScreenDpi`, so a screen without a usable density gets the same
 * estimate everywhere.
 */
#include "game/framework/platform/screen_helper.h"

#include "engine/draw/camera.h"
#include "engine/input/screen.h"

namespace Zorv::Helper {

using engine::Vec2;

Vec2 ScreenHelper::ScreenResolution() { return engine::Screen::Size(); }

float ScreenHelper::ScreenDpi() {
  const float reported = engine::Screen::Density();
  // 1080 by 1920 pixels have a diagonal of about 2203, which over 5.5 inches gives about 400 per
  // inch.
  return reported < 1 ? Length(ScreenResolution()) / DefaultScreenSize : reported;
}

float ScreenHelper::PhysicalScreenSizeInInches() { return Length(ScreenResolution()) / ScreenDpi(); }

float ScreenHelper::ConvertPixelsToInches(float pixels) { return pixels / ScreenDpi(); }

Vec2 ScreenHelper::ConvertPixelsToInches(Vec2 pixels) { return pixels / ScreenDpi(); }

float ScreenHelper::ConvertInchesToPixels(float inches) { return inches * ScreenDpi(); }

Vec2 ScreenHelper::ConvertInchesToPixels(Vec2 inches) { return inches * ScreenDpi(); }

engine::Rect ScreenHelper::ConvertWorldBoundsToScreenRect(const engine::Box& bounds, const engine::Camera& camera) {
  const engine::View view = camera.CurrentView();
  const std::array corners = bounds.Corners();
  // Starts at a real corner; an empty box at the origin would stretch the result to the screen's
  // corner.
  engine::Box shown{view.ToScreen(corners.front()), {}};
  // Which corners end up outermost depends on the camera's angle, so all of them are projected.
  for (const engine::Vec3& corner : corners) shown.Encapsulate(view.ToScreen(corner));
  return {shown.center.x, shown.center.y, shown.Size().x, shown.Size().y};
}

float TouchObjectHelper::GetDistanceInInchesToClosestPointOnBounds(Vec2 touchPosition, const engine::Camera& viewCamera,
                                                                   const engine::Box& objectBounds) {
  const engine::Rect shown = ScreenHelper::ConvertWorldBoundsToScreenRect(objectBounds, viewCamera);
  // Depth is set to 0, so only the distance across the screen counts. `FromSize` gets the centre,
  // which is what x and y hold here.
  const auto flat = engine::Box::FromSize({shown.x, shown.y, 0}, ToVec3(shown.Size()));
  return ScreenHelper::ConvertPixelsToInches(Distance(touchPosition, ToVec2(flat.ClosestPoint(ToVec3(touchPosition)))));
}

}  // namespace Zorv::Helper

// Pixels as inches, so that a finger's way means the same on every screen.
#pragma once

#include "engine/math/geometry.h"
#include "engine/math/rect.h"

namespace engine {
class Camera;
}

namespace Zorv::Helper {

namespace ScreenHelper {

// The diagonal, in inches, of a screen that doesn't tell its density.
inline constexpr float DefaultScreenSize = 5.5f;

engine::Vec2 ScreenResolution();
float ScreenDpi();
float PhysicalScreenSizeInInches();

float ConvertPixelsToInches(float pixels);
engine::Vec2 ConvertPixelsToInches(engine::Vec2 pixels);
float ConvertInchesToPixels(float inches);
engine::Vec2 ConvertInchesToPixels(engine::Vec2 inches);

// Unlike in any other rectangle, x and y are the centre.
engine::Rect ConvertWorldBoundsToScreenRect(const engine::Box& bounds, const engine::Camera& camera);

}  // namespace ScreenHelper

namespace TouchObjectHelper {

// To the box as the camera shows it; 0 inside.
float GetDistanceInInchesToClosestPointOnBounds(engine::Vec2 touchPosition, const engine::Camera& viewCamera,
                                                const engine::Box& objectBounds);

}  // namespace TouchObjectHelper

}  // namespace Zorv::Helper

// Descriptions of the engine's plain values, whose own headers stay free of the type registry.
#pragma once

#include "engine/types/type_of.h"

namespace engine {

void Describe(TypeOf<struct Vec2>& type);
void Describe(TypeOf<struct Vec3>& type);
void Describe(TypeOf<struct Vec4>& type);
void Describe(TypeOf<struct Rect>& type);
void Describe(TypeOf<struct Color>& type);
void Describe(TypeOf<struct GradientKey>& type);
void Describe(TypeOf<struct Gradient>& type);
void Describe(TypeOf<struct CurveKey>& type);
void Describe(TypeOf<struct Curve>& type);
void Describe(TypeOf<struct MinMaxCurve>& type);
void Describe(TypeOf<class DateTime>& type);
void Describe(TypeOf<class TimeSpan>& type);

}  // namespace engine

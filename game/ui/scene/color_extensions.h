// Comparing colours and moving one towards another.
#pragma once

#include "engine/math/color.h"

// These give a new colour.
namespace Zorv::General::ColorHelper {

inline engine::Color UpdateAlpha(engine::Color color, float alphaValue) { return color.WithAlpha(alphaValue); }

inline bool CompareColoursIgnoringAlpha(engine::Color x, engine::Color y) {
  // Compared with a tolerance, because channels that went through arithmetic rarely match to the
  // last bit.
  return engine::Approximately(x.r, y.r) && engine::Approximately(x.g, y.g) && engine::Approximately(x.b, y.b);
}

inline bool CompareColours(engine::Color x, engine::Color y) {
  return CompareColoursIgnoringAlpha(x, y) && engine::Approximately(x.a, y.a);
}

// The sum of the three gaps, not a distance in a straight line: from black to (0.5, 0.25, 0) it is
// 0.75. With channels from 0 to 1 it lies between 0 and 3.
inline float GetColorDeltaIgnoringAlpha(engine::Color x, engine::Color y) {
  return std::abs(x.r - y.r) + std::abs(x.g - y.g) + std::abs(x.b - y.b);
}

// Each channel by at most that much.
inline engine::Color MoveToward(engine::Color fromColor, engine::Color toColor, float amount) {
  using engine::MoveTowards;
  // Channels arrive one by one: with an amount of 0.25, red going from 0 to 1 reaches 0.25 while
  // green going from 0 to 0.2 is already there and stays.
  return {MoveTowards(fromColor.r, toColor.r, amount), MoveTowards(fromColor.g, toColor.g, amount),
          MoveTowards(fromColor.b, toColor.b, amount), MoveTowards(fromColor.a, toColor.a, amount)};
}

}  // namespace Zorv::General::ColorHelper

// These change the colour that they are given.
namespace ColorExtensions {

// Writes to the caller's colour, whereas its namesake in ColorHelper leaves that alone and has its
// result thrown away if nobody takes it.
inline void UpdateAlpha(engine::Color& color, float alphaValue) { color.a = alphaValue; }

inline bool CompareButIgnoreAlpha(engine::Color x, engine::Color y) {
  return Zorv::General::ColorHelper::CompareColoursIgnoringAlpha(x, y);
}

inline void MoveToward(engine::Color& color, engine::Color toColor, float amount) {
  color = Zorv::General::ColorHelper::MoveToward(color, toColor, amount);
}

// The strength is a share of what is left, so two calls with 0.5 cover a half and then three
// quarters of the way. MoveToward takes steps of a fixed size instead, and so arrives.
inline void Lerp(engine::Color& color, engine::Color toColor, float strength) {
  color = engine::Lerp(color, toColor, strength);
}

}  // namespace ColorExtensions

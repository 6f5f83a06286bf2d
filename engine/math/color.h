// Colours, and their forms as hex text and as hue, saturation and value.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/math/scalar.h"

namespace engine {

// The hue runs from 0 to 1 round the wheel, starting at red. The value may be above 1.
struct Hsv {
  float hue = 0;
  float saturation = 0;
  float value = 0;
};

// Channels run from 0 to 1 but are not held there. By default opaque white, the tint that changes nothing.
struct Color {
  float r = 1;
  float g = 1;
  float b = 1;
  float a = 1;

  static constexpr Color White() { return {}; }
  static constexpr Color Black() { return {0, 0, 0, 1}; }
  static constexpr Color Clear() { return {0, 0, 0, 0}; }

  static constexpr Color FromBytes(std::uint8_t red, std::uint8_t green, std::uint8_t blue, std::uint8_t alpha = 255) {
    constexpr auto channel = [](std::uint8_t byte) { return static_cast<float>(byte) / 255; };
    return {channel(red), channel(green), channel(blue), channel(alpha)};
  }
  // "#RGB", "#RGBA", "#RRGGBB" or "#RRGGBBAA", in either case; the "#" may be left out.
  static std::optional<Color> FromHex(std::string_view text);
  // Opaque.
  static Color FromHsv(Hsv hsv);

  // "#RRGGBB", or "#RRGGBBAA" when it isn't opaque.
  std::string ToHex() const;
  // A grey has hue 0.
  Hsv ToHsv() const;
  constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

  bool operator==(const Color&) const = default;
};

// A channel as 0 to 255.
constexpr std::uint8_t ChannelToByte(float channel) {
  return static_cast<std::uint8_t>(Min(Max(channel, 0), 1) * 255 + 0.5f);
}

// All of these treat alpha like any other channel.
constexpr Color operator+(Color x, Color y) { return {x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a}; }
constexpr Color operator-(Color x, Color y) { return {x.r - y.r, x.g - y.g, x.b - y.b, x.a - y.a}; }
constexpr Color operator*(Color x, Color y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
constexpr Color operator*(Color c, float factor) { return {c.r * factor, c.g * factor, c.b * factor, c.a * factor}; }
constexpr Color& operator*=(Color& c, Color tint) { return c = c * tint; }

constexpr Color LerpUnclamped(Color from, Color to, float t) { return from + (to - from) * t; }
constexpr Color Lerp(Color from, Color to, float t) { return LerpUnclamped(from, to, Clamp01(t)); }

}  // namespace engine

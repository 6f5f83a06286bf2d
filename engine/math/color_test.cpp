/*
 * Checks Color's hex text and its HSV conversion in both directions, exactly where the values
 * allow it and with IsNear where rounding creeps in.
 */
#include "engine/math/color.h"

#include <gtest/gtest.h>

#include "testing/is_near.h"

namespace engine {
namespace {

TEST(Color, ReadsAndWritesHex) {
  EXPECT_EQ(Color::FromHex("#ff0033"), (Color{1, 0, 0.2f, 1}));
  // In the short form each digit counts twice: F036 reads as FF003366, and 0x66 / 255 = 0.4.
  EXPECT_EQ(Color::FromHex("F036"), (Color{1, 0, 0.2f, 0.4f}));
  for (const char* text : {"#12ABFF", "#01FE7F80"}) EXPECT_EQ(Color::FromHex(text).value().ToHex(), text);
  for (const char* text : {"", "#", "#12345", "#12345G", "#-12345", "# 12345", "0x1234", "red"}) {
    EXPECT_FALSE(Color::FromHex(text)) << text;
  }
  // Writing clamps: 2 becomes FF, -1 and not-a-number become 00, and an alpha of 1 is left out.
  EXPECT_EQ((Color{2, -1, std::nanf(""), 1}.ToHex()), "#FF0000");
}

TEST(Color, ConvertsToAndFromHsvWithoutClamping) {
  const struct {
    Color color;
    Hsv hsv;
  } cases[] = {
      {{1, 0.5f, 0}, {1.0f / 12, 1, 1}},  {{0.5f, 1, 0.75f}, {5.0f / 12, 0.5f, 1}}, {{1.5f, 0, 3}, {0.75f, 1, 3}},
      {{1, 0, 0.5f}, {11.0f / 12, 1, 1}}, {{0.4f, 0.4f, 0.4f}, {0, 0, 0.4f}},       {{0, 0, 0}, {0, 0, 0}},
  };
  for (const auto& [color, hsv] : cases) {
    const Hsv read = color.ToHsv();
    EXPECT_TRUE(IsNear(Vec3{read.hue, read.saturation, read.value}, {hsv.hue, hsv.saturation, hsv.value}));
    EXPECT_TRUE(IsNear(Color::FromHsv(hsv), color));
  }
  // A hue of 1 is a full turn, back at red.
  EXPECT_TRUE(IsNear(Color::FromHsv({1, 1, 1}), {1, 0, 0}));
}

}  // namespace
}  // namespace engine

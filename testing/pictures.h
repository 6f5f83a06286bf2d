// For tests that look at pixels, and leave pictures for people to look at.
#pragma once

#include <gmock/gmock.h>

#include <cmath>
#include <filesystem>
#include <string>

#include "engine/draw/texture.h"

// Writes pictures/<name>.png beside the test program.
inline void SavePicture(const engine::Texture& picture, const std::string& name) {
  const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "pictures";
  std::filesystem::create_directories(folder);
  picture.SavePng(folder / (name + ".png"));
}

// EXPECT_THAT(picture.GetPixel(3, 4), LooksLike(Color::Black()));
MATCHER_P(LooksLike, color, "looks like " + color.ToHex()) {
  const engine::Color off = arg - color;
  *result_listener << "which is " << arg.ToHex();
  return std::max({std::abs(off.r), std::abs(off.g), std::abs(off.b), std::abs(off.a)}) < 0.02F;
}

// A script's fingers and eyes: what it does to the screen, and the pictures that it takes.
#pragma once

#include <filesystem>
#include <string_view>

#include "engine/math/vector.h"

// All are called between frames; what can't be done is an engine::Error. Points are pixels from the top left corner.
namespace app::Hands {

void Tap(std::string_view nameOrPath);
void Tap(engine::Vec2 point);
void Drag(engine::Vec2 from, engine::Vec2 to);
void PressKey(std::string_view key);
void Type(std::string_view text);
void TakePicture(const std::filesystem::path& file);

}  // namespace app::Hands

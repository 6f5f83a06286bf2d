// A script's fingers and eyes: what it does to the screen, and the pictures that it takes.
#pragma once

#include <filesystem>
#include <string_view>

#include "engine/math/vector.h"

// All are called between frames; what can't be done is an engine::Error. Points are pixels from the top left corner.
namespace app::Hands {

// While an overlay covers the game, these two reach its buttons and nothing else.
void Tap(std::string_view nameOrPath);
void Tap(engine::Vec2 point);

// The finger stays down for that long.
void Hold(std::string_view nameOrPath, double seconds);
void Hold(engine::Vec2 point, double seconds);

// Takes half a second, and slows to a stop before it lifts.
void Drag(engine::Vec2 from, engine::Vec2 to);
// The same with the mouse's right button.
void RightDrag(engine::Vec2 from, engine::Vec2 to);
// While a hold or a drag is under way.
bool IsBusy();

// A thumb that stays down, and glides from point to point until it lifts. The other calls use another finger meanwhile.
bool IsThumbDown();
void PressThumb(engine::Vec2 point);
void MoveThumb(engine::Vec2 point);
void LiftThumb();

// Before each frame: carries on what is under way.
void Move(double seconds);

void PressKey(std::string_view key);
void Type(std::string_view text);
void TakePicture(const std::filesystem::path& file);

}  // namespace app::Hands

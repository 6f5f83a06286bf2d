// What a player does, written down. Usage() in options.cpp shows the language.
#pragma once

#include <string>
#include <vector>

#include "engine/math/vector.h"

namespace app {

enum class Command { TapObject, TapPoint, Drag, Key, Type, Leave, Picture, Kill };

struct ScriptStep {
  double second = 0;
  Command command = Command::Kill;
  std::string text;  // The object, the key, what is typed, or the picture's file.
  engine::Vec2 point;
  engine::Vec2 dragEnd;
  double secondsAway = 0;
  // For errors: shop.txt:3: "20 tap Buy"
  std::string origin;
};

// In the order of time.
using Script = std::vector<ScriptStep>;

// A line that can't be understood is an engine::Error that names it.
Script ParseScript(std::string_view text, std::string_view fileName = "script");

}  // namespace app

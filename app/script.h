// What a player does, written down. Usage() in options.cpp shows the language.
#pragma once

#include <string>
#include <vector>

#include "engine/math/vector.h"

namespace app {

enum class Command {
  // The player's doing.
  TapObject,
  TapPoint,
  HoldObject,
  HoldPoint,
  Drag,
  RightDrag,
  Press,
  Move,
  Lift,
  Key,
  Type,
  Leave,
  Picture,
  Look,
  Kill,
  // The world's.
  Offline,
  Online,
  AnswerLate,
  Fail,
  StaySilent,
  AnswerNormally,
  Remote,
  Link,
  OpenNotification,
  Push,
};

struct ScriptStep {
  double second = 0;
  Command command = Command::Kill;
  std::string text;   // The object, the key, what is typed, the picture's file, the stand-in, or the link.
  std::string value;  // Of a remote key, or of a push message's.
  engine::Vec2 point;
  engine::Vec2 dragEnd;
  double seconds = 0;  // Away, held or late.
  int code = 0;
  // For errors: shop.txt:3: "20 tap Buy"
  std::string origin;
};

// In the order of time.
using Script = std::vector<ScriptStep>;

// A line that can't be understood is an engine::Error that names it.
Script ParseScript(std::string_view text, std::string_view fileName = "script");

}  // namespace app

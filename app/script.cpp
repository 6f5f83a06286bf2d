/*
 * Turns the text of a script into steps, line by line. ParseScript cuts off a line, ReadStep takes
 * its second and checks it against the steps before, and ReadCommand picks a reader by the
 * command's word. The readers share one way of working: Take cuts the next word off the front of a
 * view and leaves the trimmed rest for whoever reads on, so the order of the calls is the order of
 * the words. Whatever can't be read throws an Error, to which ParseScript adds the line.
 */
#include "app/script.h"

#include <algorithm>

#include "app/numbers.h"
#include "engine/base/errors.h"

namespace app {
namespace {

using engine::Error;

// The \r makes Windows line ends vanish in trimming. A \n must not be among these, or Take would
// swallow empty lines and ParseScript would count wrongly.
constexpr std::string_view kBlanks = " \t\r";
// A hundred years: the calendar has an end.
constexpr double kMostSeconds = 100 * 365.25 * 86400;

std::string_view Trimmed(std::string_view text) {
  const size_t first = text.find_first_not_of(kBlanks);
  // A text of nothing but blanks has no first character to start from and becomes empty.
  return first == std::string_view::npos ? "" : text.substr(first, text.find_last_not_of(kBlanks) - first + 1);
}

// Cuts off what stands before the first of those separators.
std::string_view Take(std::string_view& text, std::string_view separators) {
  // Without a separator all of the text is taken and the rest is empty; the second min keeps
  // substr from starting beyond the end. The rest is trimmed, so several blanks count as one: "20
  // \t tap Buy" gives "20" and leaves "tap Buy".
  const size_t end = std::min(text.find_first_of(separators), text.size());
  const std::string_view taken = text.substr(0, end);
  text = Trimmed(text.substr(std::min(end + 1, text.size())));
  return Trimmed(taken);
}

// Accepts 0 up to kMostSeconds, both included. A NaN would pass both comparisons, so it has to be
// ReadNumber that refuses it.
double ReadSeconds(std::string_view text, const char* complaint) {
  const auto seconds = ReadNumber<double>(text);
  if (!seconds || *seconds < 0 || *seconds > kMostSeconds) throw Error(complaint);
  return *seconds;
}

// Blanks around the comma don't matter: "270, 900" is a point. Answers with nothing instead of
// throwing, because ReadTap goes on to take such a text for a name.
std::optional<engine::Vec2> ReadPoint(std::string_view text) {
  const auto x = ReadNumber<float>(Take(text, ","));
  const auto y = ReadNumber<float>(text);
  if (!x || !y) return std::nullopt;
  return engine::Vec2{*x, *y};
}

ScriptStep WithText(Command command, std::string_view text, const char* complaint) {
  if (text.empty()) throw Error(complaint);
  return {.command = command, .text = std::string(text)};
}

// For commands that are complete without arguments, so that "kill now" is an error and not a kill.
ScriptStep Bare(ScriptStep step, std::string_view rest) {
  if (!rest.empty()) throw Error("Nothing may follow this command.");
  return step;
}

// Numbers win over names. "Shop/Row 1, left" has a comma too, but its halves aren't numbers, so it
// is an object.
ScriptStep ReadTap(std::string_view target) {
  if (const auto point = ReadPoint(target)) return {.command = Command::TapPoint, .point = *point};
  return WithText(Command::TapObject, target, "tap needs an object or a point such as 270,900.");
}

ScriptStep ReadDrag(Command command, std::string_view points) {
  // The first point ends at the first blank, so it can't have one after its comma: "270, 700
  // 10,300" is refused. The second point may.
  const auto from = ReadPoint(Take(points, kBlanks));
  const auto to = ReadPoint(points);
  if (!from || !to) throw Error("A drag needs two points, such as 270,700 270,300.");
  return {.command = command, .point = *from, .dragEnd = *to};
}

ScriptStep WithPoint(Command command, std::string_view text) {
  const auto point = ReadPoint(text);
  if (!point) throw Error("This needs a point, such as 270,900.");
  return {.command = command, .point = *point};
}

// The seconds come last, since a name may have blanks in it.
ScriptStep ReadHold(std::string_view rest) {
  constexpr const char* kComplaint = "hold needs an object or a point, and then the seconds.";
  // The rest comes trimmed from Take, so the last blank has something on both sides. "Shop/Row 1
  // 2" holds "Shop/Row 1" for 2 seconds, while a lone "2" has no blank and is refused.
  const size_t blank = rest.find_last_of(kBlanks);
  if (blank == rest.npos) throw Error(kComplaint);
  ScriptStep step = ReadTap(Trimmed(rest.substr(0, blank)));
  // ReadTap has already told point from object; only the kind of touch changes.
  step.command = step.command == Command::TapPoint ? Command::HoldPoint : Command::HoldObject;
  step.seconds = ReadSeconds(rest.substr(blank + 1), kComplaint);
  return step;
}

ScriptStep ReadOutside(std::string_view rest) {
  constexpr const char* kComplaint = "outside needs a stand-in, and then late SECONDS, fail CODE, silent or normal.";
  const std::string name(Take(rest, kBlanks));
  const std::string_view manner = Take(rest, kBlanks);
  if (manner == "late") return {.command = Command::AnswerLate, .text = name, .seconds = ReadSeconds(rest, kComplaint)};
  if (manner == "silent") return Bare({.command = Command::StaySilent, .text = name}, rest);
  if (manner == "normal") return Bare({.command = Command::AnswerNormally, .text = name}, rest);
  const auto code = ReadNumber<int>(rest);
  // A missing or unknown manner ends here too, as does a fail whose code isn't a whole number.
  if (manner != "fail" || !code) throw Error(kComplaint);
  return {.command = Command::Fail, .text = name, .code = *code};
}

ScriptStep WithKeyAndValue(Command command, std::string_view rest, const char* complaint) {
  ScriptStep step = WithText(command, Take(rest, kBlanks), complaint);
  // Take has moved rest past the key by now, so this is the remainder of the line with its inner
  // blanks: offer {"price": 2} has the key offer and the value {"price": 2}. A missing value is
  // accepted as an empty one.
  step.value = rest;
  return step;
}

ScriptStep ReadCommand(std::string_view rest) {
  const std::string_view word = Take(rest, kBlanks);
  if (word == "tap") return ReadTap(rest);
  if (word == "hold") return ReadHold(rest);
  if (word == "drag") return ReadDrag(Command::Drag, rest);
  if (word == "rightdrag") return ReadDrag(Command::RightDrag, rest);
  if (word == "press") return WithPoint(Command::Press, rest);
  if (word == "move") return WithPoint(Command::Move, rest);
  if (word == "lift") return Bare({.command = Command::Lift}, rest);
  if (word == "key") return WithText(Command::Key, rest, "key needs a key's name, such as Enter.");
  if (word == "type") return WithText(Command::Type, rest, "type needs a text.");
  if (word == "picture") return WithText(Command::Picture, rest, "picture needs a file's name.");
  if (word == "leave")
    return {.command = Command::Leave, .seconds = ReadSeconds(rest, "leave needs the seconds away.")};
  // Has no command of its own: it is the Escape key.
  if (word == "back") return Bare({.command = Command::Key, .text = "Escape"}, rest);
  if (word == "kill") return Bare({.command = Command::Kill}, rest);
  if (word == "look") return Bare({.command = Command::Look}, rest);
  if (word == "offline") return Bare({.command = Command::Offline}, rest);
  if (word == "online") return Bare({.command = Command::Online}, rest);
  if (word == "outside") return ReadOutside(rest);
  if (word == "remote") return WithKeyAndValue(Command::Remote, rest, "remote needs a key, and then its value.");
  if (word == "push") return WithKeyAndValue(Command::Push, rest, "push needs a key, and then its value.");
  if (word == "notification") return WithText(Command::OpenNotification, rest, "notification needs a part of its id.");
  if (word == "link") return WithText(Command::Link, rest, "link needs an address.");
  throw Error("There is no such command; --help lists them.");
}

ScriptStep ReadStep(std::string_view line, const Script& before) {
  const double second = ReadSeconds(Take(line, kBlanks), "A line begins with the second at which it happens.");
  // Equal seconds are allowed and keep the order of their lines. This check is what keeps a Script
  // in the order of time.
  if (!before.empty() && second < before.back().second) throw Error("This is earlier than the line before it.");
  if (!before.empty() && before.back().command == Command::Kill) throw Error("Nothing happens after kill.");
  ScriptStep step = ReadCommand(line);
  step.second = second;
  return step;
}

}  // namespace

Script ParseScript(std::string_view text, std::string_view fileName) {
  Script script;
  // The number grows for skipped lines as well, so that it matches what an editor shows.
  for (int number = 1; !text.empty(); ++number) {
    const std::string_view line = Take(text, "\n");
    // Only a line that begins with # is a comment; "24 type No. #1" types the sign.
    if (line.empty() || line.starts_with('#')) continue;
    const std::string origin = std::string(fileName) + ":" + std::to_string(number) + ": \"" + std::string(line) + "\"";
    try {
      script.push_back(ReadStep(line, script));
    } catch (const Error& error) {
      // ReadStep knows neither file nor line, so the complaint gets them here: shop.txt:3: "6
      // tap": and then the reason.
      throw Error(origin + ": " + error.what());
    }
    script.back().origin = origin;
  }
  return script;
}

}  // namespace app

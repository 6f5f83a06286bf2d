#include "app/options.h"

#include <cstdlib>

#include "app/numbers.h"
#include "engine/base/errors.h"

namespace app {
namespace {

double ReadMinutes(const std::string& text) {
  const auto minutes = ReadNumber<double>(text);
  if (!minutes || *minutes <= 0) throw engine::Error("--minutes needs a number above 0, not \"" + text + "\".");
  return *minutes;
}

int ReadSeed(const std::string& text) {
  if (const auto seed = ReadNumber<int>(text)) return *seed;
  throw engine::Error("--seed needs a whole number of 32 bits, not \"" + text + "\".");
}

}  // namespace

Options ParseOptions(const std::vector<std::string>& arguments) {
  Options options;
  for (size_t i = 0; i < arguments.size(); ++i) {
    const std::string& name = arguments[i];
    const auto value = [&]() -> const std::string& {
      if (++i == arguments.size() || arguments[i].empty() || arguments[i].starts_with("--")) {
        throw engine::Error(name + " needs a value.");
      }
      return arguments[i];
    };
    if (name == "--minutes") {
      options.minutes = ReadMinutes(value());
    } else if (name == "--data") {
      options.data = value();
    } else if (name == "--seed") {
      options.seed = ReadSeed(value());
    } else if (name == "--picture") {
      options.picture = value();
    } else if (name == "--script") {
      options.script = value();
    } else if (name == "--scene") {
      options.scene = value();
    } else if (name == "--log") {
      options.log = true;
    } else if (name == "--help") {
      options.help = true;
    } else {
      throw engine::Error("There is no option \"" + name + "\"; --help lists them.");
    }
  }
  return options;
}

const char* Usage() {
  return R"(Usage: ./play [options]

Opens the game in a window, unless --minutes or --script is given. Such a run fails if the game logs an error.

  --minutes N      play N minutes without a window, as fast as the machine can, and print a line of figures
  --script FILE    what the player does; without --minutes the run ends with the script
  --picture FILE   leave the last frame as a PNG
  --data DIR       where the game keeps its files (default: ~/.local/share/idle-mine)
  --seed N         seed the game's random numbers
  --scene NAME     open this scene in place of the boot scene
  --log            a development build: show the whole log, not only its errors
  --help           show this

A script has a line for each step: the second at which it happens, and a command. # starts a comment line.

  12.5 tap UpgradeButton     an object by name or path; or, by its text, a button of what covers the game
  20 tap 270,900             a point, in pixels from the top left corner
  24 drag 270,700 270,300    takes half a second
  26 key Enter
  27 type Old Tom
  30 leave 600               away for ten minutes, which the script's seconds don't count;
                             further steps of that same second, such as a kill, happen before the return
  31 back                    the phone's back key
  32 picture shop.png
  40 kill                    end at once, saving nothing
)";
}

std::filesystem::path Options::DataFolder() const {
  if (!data.empty()) return data;
  const char* dataHome = std::getenv("XDG_DATA_HOME");
  if (dataHome && *dataHome == '/') return std::filesystem::path(dataHome) / "idle-mine";
  const char* home = std::getenv("HOME");
  if (!home || !*home) throw engine::Error("There is no home folder to keep the game in; name one with --data.");
  return std::filesystem::path(home) / ".local/share/idle-mine";
}

}  // namespace app

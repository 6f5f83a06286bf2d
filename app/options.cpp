/*
 * Reads the command line in one pass from left to right into an Options. A switch only sets its
 * flag; another option takes the argument after it through a shared lambda, and small readers turn
 * that text into a number, a size or a player where needed. The first thing that can't be
 * understood throws an engine::Error, so the caller gets complete Options or none. Rules that join
 * several options are checked after the pass, which leaves their order on the command line free.
 */
#include "app/options.h"

#include "app/numbers.h"
#include "engine/base/errors.h"
#include "engine/storage/folders.h"
#include "engine/text/strings.h"

namespace app {
namespace {

// ReadNumber wants the whole text to be one finite number, so "3x" and "inf" fail there; the
// comparison adds that 0 and less are refused. The option's name only serves the message, since
// --minutes and --pace share this.
double ReadAmount(const std::string& option, const std::string& text) {
  const auto amount = ReadNumber<double>(text);
  if (!amount || *amount <= 0) throw engine::Error(option + " needs a number above 0, not \"" + text + "\".");
  return *amount;
}

// The condition asks whether a number was read, not whether it differs from 0, so 0 is a valid
// seed, and so is -7. Reading 1.5 stops at the point and fails, and 2147483648 fails because it
// doesn't fit.
int ReadSeed(const std::string& text) {
  if (const auto seed = ReadNumber<int>(text)) return *seed;
  throw engine::Error("--seed needs a whole number of 32 bits, not \"" + text + "\".");
}

// The spelling must match exactly, capitals included. Player::Nobody has no word of its own: it is
// what remains when the option isn't given.
Player ReadPlayer(const std::string& text) {
  if (text == "keen") return Player::Keen;
  if (text == "hoarder") return Player::Hoarder;
  if (text == "monkey") return Player::Monkey;
  throw engine::Error("--player is \"keen\", \"hoarder\" or \"monkey\", not \"" + text + "\".");
}

ScreenSize ReadSize(const std::string& text) {
  const auto side = [](std::string_view digits) {
    // Digits that can't be read become 0, which the range below refuses like a side that is too
    // small. So 0 is the one sign of failure.
    const int pixels = ReadNumber<int>(digits).value_or(0);
    return pixels >= 160 && pixels <= 4096 ? pixels : 0;
  };
  const std::vector<std::string> sides = engine::Split(text, 'x');
  // The count is tested first, as "768" has no second side to look at. In "0x1024" the first side
  // yields 0, which counts as false, and the error below is thrown.
  if (sides.size() == 2 && side(sides[0]) && side(sides[1])) return {side(sides[0]), side(sides[1])};
  throw engine::Error("--size needs two sides of 160 to 4096 pixels, such as 768x1024, not \"" + text + "\".");
}

}  // namespace

// With --minutes 0.5 --log, the lambda moves i from 0 to 1 to fetch the value, and the loop's own
// step then lands on --log at 2. A value option given twice keeps the later value.
Options ParseOptions(const std::vector<std::string>& arguments) {
  Options options;
  for (size_t i = 0; i < arguments.size(); ++i) {
    // Bound to the element and not to the index, so it still names the option after the lambda has
    // moved i.
    const std::string& name = arguments[i];
    const auto value = [&]() -> const std::string& {
      // The end must be tested first, because the other two tests read arguments[i]. Two dashes
      // are taken for the next option, as in --data --log; a single dash passes, which lets --seed
      // take -7.
      if (++i == arguments.size() || arguments[i].empty() || arguments[i].starts_with("--")) {
        throw engine::Error(name + " needs a value.");
      }
      return arguments[i];
    };
    if (name == "--minutes") {
      options.minutes = ReadAmount(name, value());
    } else if (name == "--data") {
      options.data = value();
    } else if (name == "--outside") {
      options.outside = value();
    } else if (name == "--size") {
      options.size = ReadSize(value());
    } else if (name == "--locale") {
      options.locale = value();
    } else if (name == "--device") {
      options.device = value();
    } else if (name == "--seed") {
      options.seed = ReadSeed(value());
    } else if (name == "--picture") {
      options.picture = value();
    } else if (name == "--sound") {
      options.sound = value();
    } else if (name == "--script") {
      options.script = value();
    } else if (name == "--scene") {
      options.scene = value();
    } else if (name == "--level") {
      options.level = value();
    } else if (name == "--player") {
      options.player = ReadPlayer(value());
    } else if (name == "--pace") {
      options.pace = ReadAmount(name, value());
    } else if (name == "--ignores") {
      // "castle,wardrobe" becomes two entries. Whether such names exist isn't checked here.
      options.ignored = engine::Split(value(), ',');
    } else if (name == "--log") {
      options.log = true;
    } else if (name == "--help") {
      // The pass goes on after this, so a mistake in a later argument still throws.
      options.help = true;
    } else {
      throw engine::Error("There is no option \"" + name + "\"; --help lists them.");
    }
  }
  if (options.player != Player::Nobody && !options.minutes) throw engine::Error("--player needs --minutes.");
  // A keen player or a hoarder has passed the check above, so an accepted --pace or --ignores also
  // comes with --minutes.
  if ((options.pace || !options.ignored.empty()) && options.player != Player::Keen &&
      options.player != Player::Hoarder) {
    throw engine::Error("--pace and --ignores need a keen player or a hoarder.");
  }
  return options;
}

// The raw literal keeps line breaks and quotes as typed, but a closing bracket directly followed
// by a double quote would end it early.
const char* Usage() {
  return R"(Usage: ./play [options]

Opens the game in a window, unless --minutes or --script is given. Such a run fails if the game logs an error.

  --minutes N      play N minutes without a window, as fast as the machine can, and print a line of figures
  --script FILE    what the player does; without --minutes the run ends with the script
  --player keen    with --minutes: plays by taps as an eager person would; --log tells when it bought what. If it
                   can't go on, the run fails and leaves a picture (default: stuck.png in the data folder)
  --player hoarder the keen player, but it spends no gem
  --pace N         the keen player or the hoarder makes a move every N seconds (default: 0.3)
  --ignores LIST   what the keen player or the hoarder leaves alone, by the files of app/keen/: castle,wardrobe,lesson
  --player monkey  with --minutes: taps, drags and leaves at random, by --seed, and makes the outside parties
                   misbehave; --log tells its moves. The game's reports of those faults don't fail the run
  --picture FILE   leave the last frame as a PNG
  --sound FILE     with --minutes or --script: leave what was to be heard as a WAV
  --data DIR       where the game keeps its files (default: ~/.local/share/lantern-hollow)
  --outside DIR    where the outside parties keep what they know and were told (default: "outside" in the data
                   folder); two phones with the same one share a backend
  --device NAME    the phone's id
  --locale de-DE   the phone's language and region
  --size 768x1024  the screen, in pixels (default: 540x960)
  --seed N         seed the game's random numbers
  --scene NAME     open this scene in place of the boot scene
  --level NAME     play a level from the level editor (saved there, or in assets/levels) in place of the player's
                   stage. The run has a copy of the data folder, new each time, in its folder "level_trial": nothing
                   of it comes back to the player's save. M shows where people will stand
  --log            a development build: show the whole log, not only each error once
  --help           show this

A script has a line for each step: the second at which it happens, and a command. # starts a comment line.

  12.5 tap UpgradeButton     an object by name or path; or, by its text, a button of what covers the game
  20 tap 270,900             a point, in pixels from the top left corner
  21 hold UpgradeButton 2    keeps the finger on an object or a point for two seconds
  24 drag 270,700 270,300    takes half a second; rightdrag holds the mouse's right button
  25 press 270,800           keeps the finger down, to steer by: move 330,760 takes it there in a fifth of a second,
                             and lift ends it. Meanwhile another finger does what else is asked
  26 key Enter               or a letter's, such as Q
  27 type Old Tom
  30 leave 600               away for ten minutes, which the script's seconds don't count;
                             further steps of that same second, such as a kill, happen before the return
  31 back                    the phone's back key
  32 picture shop.png
  33 look                    print each text in sight, what can be tapped, and each text that doesn't fit its room
  40 kill                    end at once, saving nothing

Other steps are the world's doing. Those that open a script at second 0 hold before the game starts.

  0 offline                  takes the network away; online brings it back
  2 outside Billing late 8   a stand-in, by its class's name without "StandIn", answers eight seconds late;
                             or: fail CODE, silent, normal
  3 remote ab_variant B      a value in the remote-configuration table; without a value, the key is taken out
  4 link mine://shop         the player follows a link to the game. It only notes where that led: the one link that does
                             something is the way back from a login, which the login's page follows itself
  5 push shop_offer {}       the player opens a push message with that key and value
  30 notification Crate      the player comes in through a displayed reminder whose id has that in it:
                             at second 0, or in the second of a leave
)";
}

// A folder named by --data wins without a look at the usual one. The lack of a home folder is an
// error only here, when the folder is asked for, so parsing works without one. The result is never
// empty.
std::filesystem::path Options::DataFolder() const {
  if (!data.empty()) return data;
  const std::filesystem::path usual = engine::Folders::UsualRoot();
  if (usual.empty()) throw engine::Error("There is no home folder to keep the game in; name one with --data.");
  return usual;
}

}  // namespace app

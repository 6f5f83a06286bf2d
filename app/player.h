// Plays the running game without hands, as fast as the machine can.
#pragma once

#include <functional>
#include <optional>

#include "app/script.h"

namespace app {

enum class Ending { Played, Killed };

// Between frames: does one step now, whatever its second.
void Follow(const ScriptStep& step);

// Before the game starts: follows the world's steps with which a script opens at second 0, and returns the rest.
// A link among them is the one that starts the game.
Script SetTheScene(Script script);

// Gets its turn before each frame, with the frame's length, and ends the play by answering false.
using Actor = std::function<bool(double seconds)>;

// Feeds frames at the target frame rate and follows the script, whose seconds count from this call. They go on under
// an advert or a dialog, and don't count the absence of a leave.
//
// It ends after that many seconds of frames, or else a second after the script's last step. At a kill it returns at
// once, and ending the run is up to the caller. A script that can't be followed is an engine::Error.
//
//   app::Play(app::ParseScript("2 tap UpgradeButton\n3 leave 600"));
Ending Play(const Script& script, std::optional<double> seconds = {}, const Actor& actor = {});

}  // namespace app

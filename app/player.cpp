/*
 * Runs the game frame by frame under a script, an actor or both. SetTheScene carries out what must
 * hold before the start and returns the rest of the script for Play. In each turn Play first
 * follows the steps that are due, then asks the actor, then lets one frame's time pass. The
 * script's clock runs on in every turn, while the time played counts only turns in which the game
 * ran a frame.
 */
#include "app/player.h"

#include <cstdio>
#include <span>

#include "app/close_signals.h"
#include "app/hands.h"
#include "app/look.h"
#include "engine/base/errors.h"
#include "engine/loop/focus.h"
#include "engine/loop/loop.h"
#include "engine/platform/device_settings.h"
#include "engine/platform/system_overlay.h"
#include "engine/time/clock.h"
#include "services/device/notification_center_stand_in.h"
#include "services/device/push_messaging_stand_in.h"
#include "services/device/system_links_stand_in.h"
#include "services/outside.h"
#include "services/remote_config/remote_config_table.h"

namespace app {
namespace {

using engine::Error;
using engine::SystemOverlay;
using services::StandIn;

// For the last step to take effect.
constexpr double kSecondsAfterScript = 1;

// Sixty frames of a sixtieth of a second are a second, whatever their sum has lost in rounding.
bool HasReached(double clock, double second) { return clock >= second - 1e-4; }

// The player is away from a leave until the remaining steps of that turn are done, so a tap in the
// same second as the leave fails here.
void RequirePlayer() {
  if (SystemOverlay::IsPlayerAway()) throw Error("The player is away in this second.");
}

// For steps that need the game itself. Taps ask only for the player's presence, since they may be
// meant for the overlay's buttons.
void RequireUncoveredGame() {
  RequirePlayer();
  if (const auto* overlay = SystemOverlay::Current()) throw Error("\"" + overlay->title + "\" covers the game.");
}

void CarryOut(const ScriptStep& step) {
  switch (step.command) {
    case Command::TapObject:
      RequirePlayer();
      return Hands::Tap(step.text);
    case Command::TapPoint:
      RequirePlayer();
      return Hands::Tap(step.point);
    case Command::HoldObject:
      RequireUncoveredGame();
      return Hands::Hold(step.text, step.seconds);
    case Command::HoldPoint:
      RequireUncoveredGame();
      return Hands::Hold(step.point, step.seconds);
    case Command::Drag:
      RequireUncoveredGame();
      return Hands::Drag(step.point, step.dragEnd);
    case Command::RightDrag:
      RequireUncoveredGame();
      return Hands::RightDrag(step.point, step.dragEnd);
    case Command::Press:
      RequireUncoveredGame();
      return Hands::PressThumb(step.point);
    case Command::Move:
      RequireUncoveredGame();
      return Hands::MoveThumb(step.point);
    case Command::Lift:
      RequirePlayer();
      return Hands::LiftThumb();
    case Command::Key:
      RequireUncoveredGame();
      return Hands::PressKey(step.text);
    case Command::Type:
      RequireUncoveredGame();
      return Hands::Type(step.text);
    case Command::Leave:
      // A finger can't stay down through an absence, so it is lifted before the player goes.
      if (Hands::IsThumbDown()) Hands::LiftThumb();
      SystemOverlay::SetPlayerAway(true);
      // The time away passes in one go, without frames and without moving the script's clock.
      return engine::Clock::Pass(step.seconds);
    case Command::Picture:
      return Hands::TakePicture(step.text);
    case Command::Look:
      std::printf("At second %g:\n%s", step.second, Look().ToString().c_str());
      return;
    case Command::Kill:
      // Play ends the run at this command before it would get here.
      return;
    case Command::Offline:
    case Command::Online:
      return services::Outside::SetOnline(step.command == Command::Online);
    case Command::AnswerLate:
      return StandIn::Named(step.text).AnswerLate(step.seconds);
    case Command::Fail:
      return StandIn::Named(step.text).FailWith(step.code);
    case Command::StaySilent:
      return StandIn::Named(step.text).StaySilent();
    case Command::AnswerNormally:
      return StandIn::Named(step.text).AnswerNormally();
    case Command::Remote:
      if (step.value.empty()) return services::RemoteConfigTable::Remove(step.text);
      return services::RemoteConfigTable::Set(step.text, step.value);
    case Command::Link:
      return services::Get<services::SystemLinksStandIn>().SendLink(step.text);
    case Command::OpenNotification:
      return services::Get<services::NotificationCenterStandIn>().Open(step.text);
    case Command::Push:
      return services::Get<services::PushMessagingStandIn>().Send({{step.text, step.value}});
  }
}

// With the script over, an overlay ends with its time, and one that only tells something once it was read.
void FindWayBack() {
  const engine::Overlay* overlay = SystemOverlay::Current();
  if (!overlay) throw Error("The game is in the background, and nothing brings it back.");
  // Time alone ends this one: LetPass hands each frame's seconds to the overlay.
  if (overlay->secondsLeft) return;
  // A single button leaves no choice to make. With several, the script would have had to choose,
  // so the run fails below.
  if (overlay->buttons.size() == 1) return SystemOverlay::Press(0);
  throw Error("The game waits behind a dialog that nobody answers: " + overlay->title + ": " + overlay->message);
}

// Tells whether a frame ran.
bool LetPass(double seconds) {
  // The clock moves even without focus, but then the overlay gets the seconds and no frame runs.
  // Otherwise the hands move first, so that the frame sees their input.
  engine::Clock::Pass(seconds);
  if (!engine::Focus::Has()) {
    SystemOverlay::Pass(seconds);
    return false;
  }
  Hands::Move(seconds);
  engine::Loop::RunFrame();
  return true;
}

}  // namespace

// Puts the step's origin before the message, so that an error points to its place in the script.
void Follow(const ScriptStep& step) {
  try {
    CarryOut(step);
  } catch (const std::exception& error) {
    throw Error(step.origin + ": " + error.what());
  }
}

Script SetTheScene(Script script) {
  auto step = script.begin();
  // Relies on the order of Command, where the world's doings stand from Offline on. It stops at
  // the first other step: of offline, tap and online, all at second 0, the last two are left to
  // Play.
  for (; step != script.end() && step->second == 0 && step->command >= Command::Offline; ++step) {
    if (step->command == Command::Link) {
      // Stored as the link the game starts with instead of being sent.
      services::Get<services::SystemLinksStandIn>().startLink = step->text;
    } else {
      Follow(*step);
    }
  }
  return {step, script.end()};
}

// The steps must be in order of time, since only the first one ahead is compared with the clock
// and the last one sets the script's length. Without seconds, the run ends shortly after that last
// step.
Ending Play(const Script& script, std::optional<double> seconds, const Actor& actor) {
  const double lastStep = script.empty() ? 0 : script.back().second;
  // Refused before the first frame: a step at second 90 can't belong to a run of 60 seconds.
  if (seconds && lastStep > *seconds) throw Error(script.back().origin + ": The run is over before this.");

  std::span<const ScriptStep> ahead = script;
  double scriptClock = 0;
  double played = 0;
  while (!engine::Loop::HasQuit()) {
    if (CloseSignals::HasOneCome()) return Ending::Played;
    // Follows every step that has come due, so several of one second share a turn.
    for (; !ahead.empty() && HasReached(scriptClock, ahead.front().second); ahead = ahead.subspan(1)) {
      if (ahead.front().command == Command::Kill) return Ending::Killed;
      Follow(ahead.front());
    }
    // Comes after the loop, so that steps of the same second as a leave happen during the absence.
    if (SystemOverlay::IsPlayerAway()) SystemOverlay::SetPlayerAway(false);

    // The script's clock is never behind the time played, so a run that reaches its full time has
    // no steps left over.
    if (seconds ? HasReached(played, *seconds) : HasReached(scriptClock, lastStep + kSecondsAfterScript)) break;
    // With an actor or steps still ahead, something may yet answer the overlay, so this waits
    // until neither is there.
    if (seconds && !actor && ahead.empty() && !engine::Focus::Has()) FindWayBack();

    // Asked anew in each turn, so a changed frame rate counts at once: a rate of 30 makes steps of
    // 1/30 second.
    const double frame = 1.0 / engine::DeviceSettings::TargetFrameRate();
    if (actor && !actor(frame)) break;
    scriptClock += frame;
    // Five seconds behind an advert move the script on by five but add nothing to the time played.
    if (LetPass(frame)) played += frame;
  }
  if (!ahead.empty()) throw Error(ahead.front().origin + ": The game has quit before this.");
  return Ending::Played;
}

}  // namespace app

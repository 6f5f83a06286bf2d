/*
 * Runs the game in a window in real time. Each turn of WindowLoop takes the events, then runs a
 * frame or, without focus, only counts down and redraws the overlay, and sleeps until the next
 * turn is due. PlayUntilClosed sets up the session before the loop and closes the game after it. A
 * storage error on the way unwinds both, and RunInWindow then shows the reason in a new loop
 * before it throws.
 */
#include "app/window/window_run.h"

#include <SDL_events.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <thread>
#include <utility>

#include "app/hands.h"
#include "app/overlay_view.h"
#include "app/session.h"
#include "app/window/window.h"
#include "app/window/window_input.h"
#include "engine/loop/focus.h"
#include "engine/loop/loop.h"
#include "engine/platform/device_settings.h"
#include "engine/sound/speaker.h"
#include "engine/storage/folders.h"
#include "engine/storage/preferences.h"
#include "engine/storage/storage_error.h"
#include "engine/time/clock.h"
#include "engine/time/trusted_clock_anchor.h"

namespace app {
namespace {

using engine::DeviceSettings;
using engine::Loop;
using engine::SystemOverlay;
using Seconds = std::chrono::duration<double>;
using SteadyClock = std::chrono::steady_clock;

// Feeds the game with frames, and keeps the window alive while the game is in the background.
class WindowLoop : public engine::Trackable {
 public:
  WindowLoop() {
    // SDL has just announced every sound device that was there all along.
    SDL_FlushEvents(SDL_AUDIODEVICEADDED, SDL_AUDIODEVICEREMOVED);
    Loop::ReadyToDraw() += {this, &WindowLoop::Draw};
  }

  void RunUntilClosed() {
    SteadyClock::time_point due = SteadyClock::now();
    double lastTurn = engine::Clock::RealSeconds();
    for (TakeEvents(); !isClosed && !Loop::HasQuit(); TakeEvents()) {
      const double now = engine::Clock::RealSeconds();
      // Measured in each turn, with focus or without, so the first turn in the background passes
      // on its own time and not all that was played before.
      const double passed = now - std::exchange(lastTurn, now);
      // Left running in the background, it lets the screen go dark.
      window.SetScreenSleep(engine::Focus::Has() ? DeviceSettings::ScreenSleep() : engine::ScreenSleep::SystemSetting);
      if (engine::Focus::Has()) {
        RunFrame();
      } else {
        WaitInBackground(passed);
      }
      // A late frame isn't made up for.
      const Seconds frame(1.0 / DeviceSettings::TargetFrameRate());
      // At 50 frames a second a turn has 20 ms. If the turn that began at 0 takes 50 ms, the next
      // begins at 50 and the one after it at 70, with no burst to catch up.
      due = std::max(due + std::chrono::duration_cast<SteadyClock::duration>(frame), SteadyClock::now());
      std::this_thread::sleep_until(due);
    }
  }

 private:
  void TakeEvents() {
    if (CloseSignals::HasOneCome()) isClosed = true;
    for (SDL_Event event; SDL_PollEvent(&event) != 0;) {
      if (event.type == SDL_QUIT) isClosed = true;
      if (event.type == SDL_WINDOWEVENT) window.FitScreen();
      if (event.type == SDL_AUDIODEVICEADDED || event.type == SDL_AUDIODEVICEREMOVED) {
        // Only playback devices count, not microphones. RunFrame acts on the flag, so a change in
        // the background waits until the game is back.
        soundDevicesChanged |= event.adevice.iscapture == 0;
      }
      // The size is asked anew for each event, after FitScreen, because a resize may lie earlier
      // in the same queue.
      input.Take(event, window.SizeInPoints());
      needsRepaint |= event.type != SDL_MOUSEMOTION;
    }
  }

  void RunFrame() {
    if (std::exchange(soundDevicesChanged, false)) speaker.FollowDevices();
    Loop::RunFrame();
    speaker.Feed();
    needsRepaint = true;  // Should this frame have been the last: an overlay may have come after its drawing.
  }

  void WaitInBackground(double seconds) {
    const double before = std::ceil(OverlaySecondsLeft());
    SystemOverlay::Pass(seconds);
    // A countdown is redrawn when its rounded-up second changes: from 2.9 to 2.1 it stays 3, from
    // 2.1 to 1.9 it goes from 3 to 2.
    if (std::exchange(needsRepaint, false) || std::ceil(OverlaySecondsLeft()) != before) Draw();
  }

  static double OverlaySecondsLeft() {
    const engine::Overlay* overlay = SystemOverlay::Current();
    return overlay ? overlay->secondsLeft.value_or(0) : 0;
  }

  void Draw() { window.Show(OverlayView::DrawScreen(input.HeldButton())); }

  Window window;
  engine::Speaker speaker;
  WindowInput input;
  bool isClosed = false;
  // Starts as true so that a loop that begins without focus, as in ShowRefusal, draws in its first
  // turn.
  bool needsRepaint = true;
  bool soundDevicesChanged = false;
};

void WarnOfFailingSaves(const std::string& reason) {
  SystemOverlay::Show(
      {.title = "The game can't be saved",
       .message = "It keeps trying. If you close it now, your latest progress is lost. (" + reason + ")",
       .buttons = {{"OK"}}});
}

// No game runs behind this dialog.
void ShowRefusal(const std::string& reason, const Options& options) {
  // Declared before the loop, so it is destroyed after it.
  const Session::RunEnder runEnder;
  WindowLoop loop;
  SystemOverlay::Show({.title = "The game can't start", .message = reason, .buttons = {{"Close", &Loop::Quit}}});
  // Without focus the loop goes to WaitInBackground instead of RunFrame, and the button's Quit
  // ends it.
  engine::Focus::Set(false);
  if (!options.picture.empty()) Hands::TakePicture(options.picture);
  loop.RunUntilClosed();
}

void PlayUntilClosed(const Options& options) {
  Session session(options);
  engine::Clock::FollowMachine();
  engine::AnchorTrustedClock(engine::Folders::Root() / "machine_switched_on.txt");
  WindowLoop loop;
  engine::Preferences::KeepsFailing() += &WarnOfFailingSaves;
  session.Start();
  loop.RunUntilClosed();
  // A closed window or a signal ends the loop without the game having quit. It has to quit before
  // the check below, which judges the last flush.
  Loop::Quit();
  session.NoteEndTime();
  if (!options.picture.empty()) Hands::TakePicture(options.picture);
  if (engine::Preferences::HasLastFlushFailed()) throw engine::Error("The game was closed with progress unsaved.");
}

}  // namespace

void RunInWindow(const Options& options) {
  try {
    PlayUntilClosed(options);
  } catch (const engine::StorageError& error) {
    std::fprintf(stderr, "%s\n", error.what());
    ShowRefusal(error.what(), options);
    // Thrown only after the dialog's loop has ended, so the caller still learns that the run
    // failed.
    throw engine::Error("The game was not started.");
  }
}

}  // namespace app

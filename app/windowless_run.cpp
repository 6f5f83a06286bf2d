/*
 * Plays the game without a window, by a script or a chosen player, and prints one line of figures.
 * A player becomes an Actor, wrapped to take a picture when it fails and, if sound is wanted, to
 * record at each step. After Play has driven it, RunWithoutWindow saves picture and sound, closes
 * the game, prints, and only then reports logged errors. A killed run skips the closing and leaves
 * with an exit code.
 */
#include "app/windowless_run.h"

#include <chrono>
#include <cmath>
#include <cstdio>
#include <cstdlib>

#include "app/hands.h"
#include "app/interruptions.h"
#include "app/keen/keen_player.h"
#include "app/monkey/monkey.h"
#include "app/newcomer.h"
#include "app/player.h"
#include "app/session.h"
#include "app/sound_recorder.h"
#include "engine/base/errors.h"
#include "engine/loop/loop.h"
#include "engine/platform/run_figures.h"
#include "engine/storage/files.h"
#include "engine/time/time.h"

namespace app {
namespace {

Script ReadScript(const std::filesystem::path& file) {
  return file.empty() ? Script() : ParseScript(engine::Files::ReadText(file), file.string());
}

// Every line has the first four; one that no subsystem sets is that of a player who has nothing yet.
void PrintFigures(double secondsSpent) {
  engine::Json figures = engine::Json::Object{{"stage", 0},
                                              {"coins", 0},
                                              {"gems", 0},
                                              {"served", 0},
                                              {"frames", engine::Time::FrameCount()},
                                              {"seconds", std::round(secondsSpent * 1000) / 1000}};
  // Listeners replace the defaults above or add keys of their own, so this comes before the
  // printing.
  engine::RunFigures::Collecting().RaiseGuarded(figures);
  std::puts(figures.Print(engine::Json::Style::Standard).c_str());
  // std::_Exit need not flush the streams, so after a kill the line could be lost in the buffer.
  std::fflush(stdout);
}

// A player who can't go on leaves a picture of why.
Actor WithCamera(std::function<void(double)> act, const Options& options) {
  const auto picture = options.picture.empty() ? options.DataFolder() / "stuck.png" : options.picture;
  return [act = std::move(act), picture](double seconds) {
    try {
      act(seconds);
      return true;
    } catch (const std::exception& error) {
      Hands::TakePicture(picture);
      throw engine::Error(std::string(error.what()) + " What it saw: " + picture.string());
    }
  };
}

Actor ChoosePlayer(const Options& options, Session& session) {
  if (options.player == Player::Nobody) return {};
  if (options.player != Player::Monkey) {
    Keen::SetHoards(options.player == Player::Hoarder);
    if (options.pace) Keen::SetPace(*options.pace);
    Keen::Ignore(options.ignored);
    return WithCamera(&Keen::Act, options);
  }
  // Two closures share the monkey, the session's and the actor's, so it lives as long as either
  // does. Without a seed it gets 0.
  const auto monkey = std::make_shared<Monkey>(options.seed.value_or(0));
  session.Excuse([monkey](const engine::LogEntry& entry) { return monkey->Faults().Explain(entry); });
  return WithCamera([monkey](double seconds) { monkey->Act(seconds); }, options);
}

Actor WithRecorder(Actor actor, SoundRecorder& recorder) {
  // The recorder is held by reference and must outlive the actor, which is why RunWithoutWindow
  // declares it first. With no player there is nothing to call, and the answer is true, as from
  // WithCamera.
  return [actor = std::move(actor), &recorder](double seconds) {
    recorder.Listen(seconds);
    return !actor || actor(seconds);
  };
}

}  // namespace

void RunWithoutWindow(const Options& options) {
  Script script = ReadScript(options.script);
  Session session(options);
  script = SetTheScene(std::move(script));
  session.Start();
  Interruptions::Watch();
  if (options.script.empty() && options.player == Player::Nobody) SendInShopkeeper();

  SoundRecorder recorder;
  Actor actor = ChoosePlayer(options, session);
  if (!options.sound.empty()) actor = WithRecorder(std::move(actor), recorder);

  const auto began = std::chrono::steady_clock::now();
  Ending ending{};
  try {
    // Minutes become seconds here: 0.1 gives 6. Without them Play gets no time limit.
    ending = Play(script, options.minutes ? std::optional(*options.minutes * 60) : std::nullopt, actor);
  } catch (...) {
    // A run that fails notes its end time too, before the error goes on to the caller.
    session.NoteEndTime();
    throw;
  }
  // Taken before picture and sound are saved, so the figures don't include that work.
  const std::chrono::duration<double> spent = std::chrono::steady_clock::now() - began;
  session.NoteEndTime();

  // A picture that can't be written must not cost the run its save and its line.
  if (!options.picture.empty()) engine::Guarded("--picture", [&] { Hands::TakePicture(options.picture); });
  if (!options.sound.empty()) engine::Guarded("--sound", [&] { recorder.Save(options.sound); });
  if (ending == Ending::Played) engine::Loop::Quit();
  PrintFigures(spent.count());
  // Counted this late so that errors from the guarded saves, the closing and the figures'
  // listeners fail the run as well.
  const int errors = session.ErrorsLogged();
  if (ending == Ending::Killed) std::_Exit(errors == 0 ? EXIT_SUCCESS : EXIT_FAILURE);
  if (errors > 0) throw engine::Error("Errors that the game logged: " + std::to_string(errors) + ".");
}

}  // namespace app

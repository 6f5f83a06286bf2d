// One run of the game, joined to its folders, its services and the terminal.
#pragma once

#include <functional>
#include <set>
#include <string>

#include "app/close_signals.h"
#include "app/options.h"
#include "engine/base/log.h"
#include "engine/storage/folder_lock.h"

namespace app {

// Dropping it ends the run where it stands, saving nothing; engine::Loop::Quit() before that closes the game properly.
class Session {
 public:
  // Ends the run when it goes.
  struct RunEnder {
    ~RunEnder();
  };

  // Makes everything ready but doesn't start the game, so that a window can still set the screen and the clock.
  // A data folder that is taken or can't keep a game is an engine::StorageError.
  explicit Session(const Options& options);
  Session(const Session&) = delete;
  Session& operator=(const Session&) = delete;

  // Runs the start-up hooks and loads the first scene. One that isn't there is an error.
  void Start();

  // Notes the time in the data folder. The next run without a window goes on from it, so that its clock doesn't run
  // backwards after a run that was faster than life. A window always has the machine's time.
  void NoteEndTime();

  // Errors for which this answers true are neither counted nor shown.
  void Excuse(std::function<bool(const engine::LogEntry&)> isExcused) { this->isExcused = std::move(isExcused); }
  // Exceptions included.
  int ErrorsLogged() const { return errorsLogged; }

 private:
  engine::FolderLock folderLock;
  CloseSignals closeSignals;
  std::function<bool(const engine::LogEntry&)> isExcused;
  int errorsLogged = 0;
  std::set<std::string> textsOfErrors;
  // A member, so that a constructor that fails ends the run too.
  RunEnder runEnder;
  std::string scene;
  std::string level;
};

}  // namespace app

#include "app/session.h"

#include <cstdio>

#include "app/first_scene.h"
#include "engine/base/log.h"
#include "engine/input/input_feed.h"
#include "engine/loop/loop.h"
#include "engine/platform/app_facts.h"
#include "engine/platform/memory_use.h"
#include "engine/random/random.h"
#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "game/data/store/data_rules.h"
#include "game/leveleditor/import/level_trial.h"
#include "services/outside.h"
#include "services/stand_ins.h"

namespace app {
namespace {

const char* Label(engine::LogLevel level) {
  switch (level) {
    case engine::LogLevel::Info:
      return "";
    case engine::LogLevel::Warning:
      return "warning: ";
    case engine::LogLevel::Error:
      return "error: ";
    case engine::LogLevel::Exception:
      return "exception: ";
  }
  return "";
}

void Print(const engine::LogEntry& entry) {
  const std::string owner = entry.owner.empty() ? "" : " (" + entry.owner + ")";
  std::fprintf(stderr, "%9.2f  %s%s%s\n", engine::Clock::RealSeconds(), Label(entry.level), entry.text.c_str(),
               owner.c_str());
}

std::filesystem::path EndTimeFile() { return engine::Folders::Root() / "last_run_ended.txt"; }

// In a new folder, or when the text can't be parsed as a time, the clock stays as it is.
void GoOnFromLastRun() {
  if (!engine::Files::Exists(EndTimeFile())) return;
  if (const auto ended = engine::DateTime::TryParse(engine::Files::ReadText(EndTimeFile()))) {
    engine::Clock::SetUtc(*ended);
  }
}

// An option that wasn't given leaves the phone's own value in place; only isDevelopment is set in
// any case.
void SetUpPhone(const Options& options) {
  auto& facts = engine::Platform::Get<engine::AppFacts>();
  facts.isDevelopment = options.log;
  if (!options.device.empty()) facts.deviceId = options.device;
  if (!options.locale.empty()) facts.deviceCulture = options.locale;
  if (options.size) engine::InputFeed::Resize(options.size->width, options.size->height);
}

}  // namespace

Session::Session(const Options& options)
    : folderLock(options.DataFolder()), scene(options.scene), level(options.level) {
  engine::GiveBackLargeBlocks();
  engine::Log::Written() += [this, everything = options.log](const engine::LogEntry& entry) {
    // The excuse is asked only about errors and exceptions, and at the time of the entry, so it
    // can be set after construction.
    const bool isError = entry.level >= engine::LogLevel::Error && !(isExcused && isExcused(entry));
    if (isError) ++errorsLogged;
    // Whoever reads a damaged table reports it anew.
    const bool isNewError = isError && textsOfErrors.insert(entry.text).second;
    if (everything || isNewError) Print(entry);
  };
  engine::Folders::Open(options.DataFolder());
  engine::Preferences::Open();
  GoOnFromLastRun();
  if (options.seed) engine::Random::Seed(*options.seed);
  SetUpPhone(options);
  if (!options.outside.empty()) services::Outside::KeepIn(options.outside);
  services::InstallStandIns();
}

// Members go in reverse order, so the folder is still locked here, and the error count and texts
// that the log listener uses still exist.
Session::RunEnder::~RunEnder() { engine::DropStatics(); }

void Session::Start() {
  // The level trial has to be set before the scene that is to start with it.
  if (!level.empty()) LevelEditor::LevelTrial::Begin(level);
  StartIn(scene);
#ifndef NDEBUG
  // In debug builds each flaw goes through the log and so raises ErrorsLogged.
  for (const std::string& flaw : Zorv::Data::FindFlawsInTables()) engine::Log::Error(flaw);
#endif
}

void Session::NoteEndTime() {
  // A failure must not cost the run its last save.
  engine::Guarded("Session", [] { engine::Files::WriteText(EndTimeFile(), engine::Time::TrustedUtcNow().ToString()); });
}

}  // namespace app

/*
 * Gives each test a run of the engine in a temporary folder. BeginRun connects the log, the files,
 * the asset overlay and the random seed; Step moves the clock and the frames. KillAndReopen drops
 * the engine's statics and begins again on the same files, while the fixture's own members, the
 * log among them, carry over. The destructor ends the run, removes the folder and fails the test
 * for errors still in the log.
 */
#include "testing/engine_fixture.h"

#include <chrono>
#include <cstdlib>
#include <fstream>
#include <mutex>
#include <set>

#include "engine/assets/resources.h"
#include "engine/loop/focus.h"
#include "engine/loop/loop.h"
#include "engine/platform/system_overlay.h"
#include "engine/random/random.h"
#include "engine/scene/scene_file.h"
#include "engine/storage/folders.h"
#include "engine/time/clock.h"
#include "engine/time/time.h"

namespace {

namespace fs = std::filesystem;

constexpr std::string_view kFolderPrefix = "mine-test-";

// Each test removes its own folder, unless it is stopped in the middle.
void RemoveFoldersOfStoppedTests() {
  // A day's grace spares the folders of tests that are running now in other processes.
  const auto yesterday = fs::file_time_type::clock::now() - std::chrono::days(1);
  std::error_code ignored;  // Others may tidy up, too.
  for (const fs::directory_entry& entry : fs::directory_iterator(fs::temp_directory_path(), ignored)) {
    const bool isOurs = entry.path().filename().string().starts_with(kFolderPrefix);
    if (isOurs && entry.last_write_time(ignored) < yesterday) fs::remove_all(entry.path(), ignored);
  }
}

fs::path MakeTemporaryFolder() {
  // Tidies once per process, however many fixtures it makes.
  static std::once_flag isTidy;
  std::call_once(isTidy, &RemoveFoldersOfStoppedTests);
  // mkdtemp writes the real name over the X's, so the string must be writable and holds the final
  // path afterwards.
  std::string path = fs::temp_directory_path() / (std::string(kFolderPrefix) + "XXXXXX");
  if (!mkdtemp(path.data())) throw engine::Error("Can't make " + path);
  return path;
}

// Relies on the order of the levels: whatever ranks above Error counts too.
bool IsError(const engine::LogEntry& entry) { return entry.level >= engine::LogLevel::Error; }

}  // namespace

EngineFixture::EngineFixture() : folder(MakeTemporaryFolder()) { BeginRun(); }

EngineFixture::~EngineFixture() {
  engine::DropStatics();
  std::filesystem::remove_all(folder);
  // The views point into the log's entries, which don't change during the loop. A text logged
  // three times fails the test once.
  std::set<std::string_view> told;  // A damaged table is reported by whoever reads it.
  for (const engine::LogEntry& entry : log) {
    if (IsError(entry) && told.insert(entry.text).second)
      ADD_FAILURE() << "Logged: " << entry.text << " (" << entry.owner << ")";
  }
}

void EngineFixture::BeginRun() {
  engine::Log::Written() += [this](const engine::LogEntry& entry) { log.push_back(entry); };
  engine::Folders::Open(dataFolder);
  engine::Resources::Overlay(folder / "overlay");
  // A fixed seed gives each run, also one after KillAndReopen, the same random numbers.
  engine::Random::Seed(1);
}

void EngineFixture::Step(int frames, double secondsEach) {
  for (int frame = 0; frame < frames; ++frame) {
    // The clock moves first, so the frame already sees the new time.
    engine::Clock::Pass(secondsEach);
    if (engine::Focus::Has()) {
      engine::Loop::RunFrame();
    } else {
      engine::SystemOverlay::Pass(secondsEach);
    }
  }
}

// Rounds, because a quotient just below a whole number would otherwise lose a frame. Half a second
// is 30 frames.
void EngineFixture::Play(double seconds) { Step(static_cast<int>(std::lround(seconds / kFrameSeconds))); }

void EngineFixture::Leave(double seconds) {
  engine::SystemOverlay::SetPlayerAway(true);
  engine::Clock::Pass(seconds);
  engine::SystemOverlay::SetPlayerAway(false);
}

void EngineFixture::KillAndReopen(double secondsLater) {
  // Both clocks are read before the statics go. With the trusted one at 10:00 and the device at
  // 10:30, reopening 60 seconds later gives 10:01 and 10:31.
  const engine::DateTime trusted = engine::Time::TrustedUtcNow();
  const engine::TimeSpan deviceShift = engine::Time::UtcNow() - trusted;
  engine::DropStatics();
  BeginRun();
  engine::Clock::SetUtc(trusted.AddSeconds(secondsLater));
  engine::Clock::ShiftDeviceClock(deviceShift);
}

engine::Object& EngineFixture::Build(std::string_view description, engine::Object* parent) {
  return engine::BuildObject(engine::Json::ParseAuthored(description), parent);
}

void EngineFixture::WriteAsset(std::string_view path, std::string_view contents) const {
  // The path must be relative, since an absolute one would replace the folder when joined.
  const std::filesystem::path file = folder / "overlay" / path;
  // A stream doesn't create missing folders, so they are made first.
  std::filesystem::create_directories(file.parent_path());
  std::ofstream(file) << contents;
}

std::vector<std::string> EngineFixture::Logged(engine::LogLevel level) const {
  std::vector<std::string> texts;
  for (const engine::LogEntry& entry : log) {
    if (entry.level == level) texts.push_back(entry.text);
  }
  return texts;
}

std::vector<std::string> EngineFixture::TakeErrors() {
  std::vector<std::string> texts;
  for (const engine::LogEntry& entry : log) {
    if (IsError(entry)) texts.push_back(entry.text);
  }
  // Taken errors leave the log, so the destructor doesn't fail the test for them; entries of lower
  // levels stay.
  std::erase_if(log, IsError);
  return texts;
}

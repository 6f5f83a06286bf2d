#include "testing/engine_fixture.h"

#include <cstdlib>
#include <fstream>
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

std::filesystem::path MakeTemporaryFolder() {
  std::string path = std::filesystem::temp_directory_path() / "mine-test-XXXXXX";
  if (!mkdtemp(path.data())) throw engine::Error("Can't make " + path);
  return path;
}

bool IsError(const engine::LogEntry& entry) { return entry.level >= engine::LogLevel::Error; }

}  // namespace

EngineFixture::EngineFixture() : folder(MakeTemporaryFolder()) { BeginRun(); }

EngineFixture::~EngineFixture() {
  engine::DropStatics();
  std::filesystem::remove_all(folder);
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
  engine::Random::Seed(1);
}

void EngineFixture::Step(int frames, double secondsEach) {
  for (int frame = 0; frame < frames; ++frame) {
    engine::Clock::Pass(secondsEach);
    if (engine::Focus::Has()) {
      engine::Loop::RunFrame();
    } else {
      engine::SystemOverlay::Pass(secondsEach);
    }
  }
}

void EngineFixture::Play(double seconds) { Step(static_cast<int>(std::lround(seconds / kFrameSeconds))); }

void EngineFixture::Leave(double seconds) {
  engine::SystemOverlay::SetPlayerAway(true);
  engine::Clock::Pass(seconds);
  engine::SystemOverlay::SetPlayerAway(false);
}

void EngineFixture::KillAndReopen(double secondsLater) {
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
  const std::filesystem::path file = folder / "overlay" / path;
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
  std::erase_if(log, IsError);
  return texts;
}

#include "testing/engine_fixture.h"

#include <cstdlib>

#include "engine/storage/folders.h"

namespace {

std::filesystem::path MakeTemporaryFolder() {
  std::string path = std::filesystem::temp_directory_path() / "mine-test-XXXXXX";
  if (!mkdtemp(path.data())) throw engine::Error("Can't make " + path);
  return path;
}

bool IsError(const engine::LogEntry& entry) { return entry.level >= engine::LogLevel::Error; }

}  // namespace

EngineFixture::EngineFixture() : folder(MakeTemporaryFolder()) {
  engine::Log::Written() += [this](const engine::LogEntry& entry) { log.push_back(entry); };
  engine::Folders::Open(folder);
}

EngineFixture::~EngineFixture() {
  engine::DropStatics();
  std::filesystem::remove_all(folder);
  for (const engine::LogEntry& entry : log) {
    if (IsError(entry)) ADD_FAILURE() << "Logged: " << entry.text << " (" << entry.owner << ")";
  }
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

#include "engine/storage/files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <cstdio>
#include <memory>
#include <system_error>

#include "engine/base/errors.h"
#include "engine/text/strings.h"

namespace engine::Files {
namespace {

namespace fs = std::filesystem;

using OpenFile = std::unique_ptr<std::FILE, decltype([](std::FILE* file) { std::fclose(file); })>;

enum class Secrecy { Plain, Secret };

[[noreturn]] void Fail(const std::string& verb, const Path& file, int reason) {
  throw Error("Can't " + verb + " " + file.string() + ": " + std::generic_category().message(reason));
}

bool WriteNew(const Path& file, ByteView bytes, Secrecy secrecy) {
  const bool secret = secrecy == Secrecy::Secret;
  unlink(file.c_str());
  const int descriptor = open(file.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, secret ? 0600 : 0666);
  if (descriptor < 0) return false;

  while (!bytes.empty()) {
    const ssize_t count = write(descriptor, bytes.data(), bytes.size());
    if (count < 0 && errno != EINTR) break;
    if (count > 0) bytes = bytes.subspan(static_cast<std::size_t>(count));
  }
  const bool written = bytes.empty() && (!secret || fsync(descriptor) == 0);
  return close(descriptor) == 0 && written;
}

void Replace(const Path& file, ByteView bytes, Secrecy secrecy) {
  if (file.has_parent_path()) MakeFolders(file.parent_path());
  // Another game may be writing it too: two phones share what lies outside them.
  const Path temporary = file.string() + ".writing-" + std::to_string(getpid());
  if (WriteNew(temporary, bytes, secrecy) && std::rename(temporary.c_str(), file.c_str()) == 0) return;

  const int reason = errno;
  unlink(temporary.c_str());
  Fail("write", file, reason);
}

}  // namespace

bool Exists(const Path& file) {
  std::error_code absent;
  return fs::is_regular_file(file, absent);
}

bool FolderExists(const Path& folder) {
  std::error_code absent;
  return fs::is_directory(folder, absent);
}

DateTime TimeOf(const Path& file) {
  struct stat facts{};
  if (stat(file.c_str(), &facts) != 0) Fail("read", file, errno);
  constexpr int kNanosecondsPerTick = 100;
  const std::int64_t ticks =
      facts.st_mtim.tv_sec * TimeSpan::kTicksPerSecond + facts.st_mtim.tv_nsec / kNanosecondsPerTick;
  return DateTime::UnixEpoch() + TimeSpan::FromTicks(ticks);
}

bool IsPlainName(std::string_view name) {
  constexpr std::size_t kLongest = 200;  // Bytes. Most file systems take 255, and an ending comes on top.
  const auto leadsOut = [](char letter) {
    return static_cast<unsigned char>(letter) < ' ' || Contains("/\\:", {&letter, 1});
  };
  return !IsBlank(name) && name.size() <= kLongest && !name.starts_with('.') && std::ranges::none_of(name, leadsOut);
}

std::string ReadText(const Path& file) {
  const OpenFile stream(std::fopen(file.c_str(), "rbe"));
  if (!stream) Fail("read", file, errno);

  std::string text;
  std::array<char, 16384> chunk;
  while (const std::size_t count = std::fread(chunk.data(), 1, chunk.size(), stream.get())) {
    text.append(chunk.data(), count);
  }
  if (std::ferror(stream.get())) Fail("read", file, errno);
  return text;
}

Bytes ReadBytes(const Path& file) {
  const std::string text = ReadText(file);
  return {text.begin(), text.end()};
}

void WriteText(const Path& file, std::string_view text) { Replace(file, AsBytes(text), Secrecy::Plain); }

void WriteBytes(const Path& file, ByteView bytes) { Replace(file, bytes, Secrecy::Plain); }

void WriteSecret(const Path& file, ByteView bytes) { Replace(file, bytes, Secrecy::Secret); }

void Delete(const Path& file) { fs::remove(file); }

void DeleteTree(const Path& folder) { fs::remove_all(folder); }

void DeleteContents(const Path& folder) {
  if (!FolderExists(folder)) return;
  const std::vector<Path> entries(fs::directory_iterator(folder), {});
  for (const Path& entry : entries) fs::remove_all(entry);
}

Path NameForDamaged(const Path& file) {
  for (int number = 1;; ++number) {
    Path aside = file.string() + ".damaged-" + std::to_string(number);
    if (!fs::exists(aside)) return aside;
  }
}

Path SetAside(const Path& file) {
  Path aside = NameForDamaged(file);
  fs::rename(file, aside);
  return aside;
}

void MakeFolders(const Path& folder) { fs::create_directories(folder); }

std::vector<Path> List(const Path& folder, std::string_view ending) {
  std::vector<Path> files;
  if (!FolderExists(folder)) return files;
  for (const fs::directory_entry& entry : fs::directory_iterator(folder)) {
    if (entry.is_regular_file() && entry.path().native().ends_with(ending)) files.push_back(entry.path());
  }
  std::sort(files.begin(), files.end());
  return files;
}

}  // namespace engine::Files

/*
 * Reads and writes whole files. Every write goes through Replace: it locks a draft beside the
 * file, fills it and renames it over the file, so a reader finds either the old contents or the
 * new. Writers in other processes use the same draft name and wait for each other at its lock.
 * System calls report through Fail, while the rest relies on the exceptions of std::filesystem.
 */
#include "engine/storage/files.h"

#include <fcntl.h>
#include <sys/file.h>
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

// Compares the file behind the name with the one that is open. A writer that waited for the lock
// may get it after the draft was renamed, and would then write into the finished file.
bool IsStill(const Path& name, int descriptor) {
  struct stat named{}, open{};
  return lstat(name.c_str(), &named) == 0 && fstat(descriptor, &open) == 0 && named.st_ino == open.st_ino;
}

// Each file has one draft, so that the next write takes up what a killed process left. Another game may be writing the
// file too, since two phones share what lies outside them: it gets its turn when this draft has become the file.
int OpenDraft(const Path& draft, Secrecy secrecy) {
  const mode_t mode = secrecy == Secrecy::Secret ? 0600 : 0666;
  while (true) {
    // It must not truncate here, since another writer may still be filling the draft; WriteAll
    // empties it once the lock is held. A symbolic link in the draft's place makes the opening
    // fail.
    const int descriptor = open(draft.c_str(), O_WRONLY | O_CREAT | O_NOFOLLOW | O_CLOEXEC, mode);
    if (descriptor < 0) return descriptor;
    while (flock(descriptor, LOCK_EX) != 0 && errno == EINTR) {
    }
    if (IsStill(draft, descriptor)) return descriptor;
    close(descriptor);
  }
}

bool WriteAll(int descriptor, ByteView bytes, Secrecy secrecy) {
  const bool secret = secrecy == Secrecy::Secret;
  // A draft left by a killed process may be longer than the new contents and have wider
  // permissions, since the mode given to open counts only for a new file. Both are put right
  // before the first byte is written.
  if (ftruncate(descriptor, 0) != 0 || (secret && fchmod(descriptor, 0600) != 0)) return false;
  while (!bytes.empty()) {
    const ssize_t count = write(descriptor, bytes.data(), bytes.size());
    if (count < 0 && errno != EINTR) return false;
    // A write may take only part of the bytes, so the rest goes into the next round. One that a
    // signal interrupted is tried again.
    if (count > 0) bytes = bytes.subspan(static_cast<std::size_t>(count));
  }
  if (secret && fsync(descriptor) != 0) return false;
  // The lock belongs to the open file that both descriptors share, so closing the duplicate
  // doesn't release it.
  return close(dup(descriptor)) == 0;  // Some file systems tell only then that they are full. The lock stays.
}

void Replace(const Path& file, ByteView bytes, Secrecy secrecy) {
  if (file.has_parent_path()) MakeFolders(file.parent_path());
  // In the same folder, because a rename replaces a file in one step only within one file system.
  const Path draft = file.string() + ".writing";
  const int descriptor = OpenDraft(draft, secrecy);
  if (descriptor < 0) Fail("write", file, errno);

  // The rename happens while the lock is held, so whoever waits for this draft finds its name gone
  // and opens a new one.
  const bool isReplaced = WriteAll(descriptor, bytes, secrecy) && std::rename(draft.c_str(), file.c_str()) == 0;
  // Kept at once, since unlink and close may overwrite it.
  const int reason = errno;
  if (!isReplaced) unlink(draft.c_str());
  close(descriptor);
  if (!isReplaced) Fail("write", file, reason);
}

}  // namespace

bool Exists(const Path& file) {
  // With an error code nothing is thrown: a path that can't be examined counts as absent.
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
  // A tick is 100 nanoseconds, and what is left over is dropped: 250 nanoseconds make 2 ticks.
  const std::int64_t ticks =
      facts.st_mtim.tv_sec * TimeSpan::kTicksPerSecond + facts.st_mtim.tv_nsec / kNanosecondsPerTick;
  return DateTime::UnixEpoch() + TimeSpan::FromTicks(ticks);
}

bool IsPlainName(std::string_view name) {
  constexpr std::size_t kLongest = 200;  // Bytes. Most file systems take 255, and an ending comes on top.
  const auto leadsOut = [](char letter) {
    // Unsigned, so that the bytes of letters such as "ö" don't count as negative and pass for
    // control characters.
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
  // A read of nothing means the end or a failure, and only this tells them apart. A folder may
  // open without complaint and fail here.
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
  // Listed in full first, since removing entries during the iteration could disturb it.
  const std::vector<Path> entries(fs::directory_iterator(folder), {});
  for (const Path& entry : entries) fs::remove_all(entry);
}

Path NameForDamaged(const Path& file) {
  for (int number = 1;; ++number) {
    Path aside = file.string() + ".damaged-" + std::to_string(number);
    // Takes the lowest free number, so a gap is filled: with 1 and 3 taken it is 2.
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
  // A folder is walked in no particular order, so callers get a stable one from here.
  std::sort(files.begin(), files.end());
  return files;
}

}  // namespace engine::Files

// Whole files and folders. What fails throws, with the path and the system's reason.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "engine/storage/bytes.h"
#include "engine/time/date_time.h"

namespace engine::Files {

using Path = std::filesystem::path;

bool Exists(const Path& file);
bool FolderExists(const Path& folder);

// When it was last written, in UTC.
DateTime TimeOf(const Path& file);
// Whether a text from outside can name a file without leading out of its folder: "my level", but not "../x" or "a/b".
bool IsPlainName(std::string_view name);

std::string ReadText(const Path& file);
Bytes ReadBytes(const Path& file);

// The file has its old contents or its new ones, whenever the process dies. Missing folders are made.
void WriteText(const Path& file, std::string_view text);
void WriteBytes(const Path& file, ByteView bytes);
// The same, for a file that only its owner may read, and that is on the disk when the call returns.
void WriteSecret(const Path& file, ByteView bytes);

// What isn't there is no matter.
void Delete(const Path& file);
void DeleteTree(const Path& folder);
// Deletes what is in a folder and keeps the folder.
void DeleteContents(const Path& folder);

// "<name>.damaged-1", or the next number that is free.
Path NameForDamaged(const Path& file);
// Gives that name to a file that can't be used, and tells it.
Path SetAside(const Path& file);

void MakeFolders(const Path& folder);

// The files right in a folder whose names end in, say, ".txt", sorted. A missing folder has none.
std::vector<Path> List(const Path& folder, std::string_view ending = "");

}  // namespace engine::Files

/*
 * Turns paths under the "Assets" folder into absolute ones and back, and digests or creates what
 * lies on the disk. The path functions work on text alone and start from `DataPath`, which has to
 * end in "Assets" without a slash. `CalculateMD5` takes its path as given and doesn't resolve it
 * first.
 */
#include "game/framework/platform/file_helper.h"

#include "engine/storage/digest.h"
#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "engine/text/strings.h"

namespace Zorv::Helper {
namespace {

constexpr std::string_view kAssets = "Assets";

std::string DataPath() { return engine::Folders::ApplicationData().string(); }

}  // namespace

std::string FileHelper::CalculateMD5(std::string_view filePath) {
  return engine::Md5Hex(engine::Files::ReadText(filePath));
}

std::string FilePathHelper::GetAbsolutePath(std::string_view relativePath) {
  if (relativePath.starts_with(kAssets)) relativePath.remove_prefix(kAssets.size());
  return DataPath().append(relativePath.starts_with('/') ? "" : "/").append(relativePath);
}

std::string FilePathHelper::GetProjectRootFolder() {
  const std::string dataPath = DataPath();
  // Cuts six letters off the end: "/p/Assets" becomes "/p/".
  return dataPath.substr(0, dataPath.size() - kAssets.size());
}

std::optional<std::string> FilePathHelper::TryGetRelativePathFromAbsolute(std::string_view absolutePath) {
  const std::string dataPath = DataPath();
  const bool backslashes = engine::Contains(dataPath, "\\");
  const std::string slash = backslashes ? "\\" : "/";
  // Both paths need the same kind of slash before they can be compared.
  const std::string path = engine::Replace(absolutePath, backslashes ? "/" : "\\", slash);
  // The slash after the folder's name keeps out a neighbour such as "AssetsOld", while the folder
  // itself still passes and gives "Assets".
  if (path != dataPath && !path.starts_with(dataPath + slash)) return std::nullopt;
  return std::string(kAssets) + path.substr(dataPath.size());
}

void FilePathHelper::CreateDirectory(std::string_view relativePath) {
  engine::Files::MakeFolders(GetAbsolutePath(relativePath));
}

}  // namespace Zorv::Helper

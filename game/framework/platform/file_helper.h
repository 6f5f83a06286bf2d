// Files, and paths that start at the "Assets" folder.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Zorv::Helper {

namespace FileHelper {

// 32 lower-case hexadecimal digits. A file that can't be read is an error.
std::string CalculateMD5(std::string_view filePath);

}  // namespace FileHelper

namespace FilePathHelper {

// "Assets/x.txt", "/x.txt" and "x.txt" name the same file.
std::string GetAbsolutePath(std::string_view relativePath);
// The folder that holds "Assets", with its closing slash.
std::string GetProjectRootFolder();
// "Assets/...", or none for a path that lies elsewhere.
std::optional<std::string> TryGetRelativePathFromAbsolute(std::string_view absolutePath);
void CreateDirectory(std::string_view relativePath);

}  // namespace FilePathHelper

}  // namespace Zorv::Helper

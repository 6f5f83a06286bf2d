// Names a folder of the project, for tools. The game never follows it.
#pragma once

#include <string>

#include "engine/types/describe.h"

namespace Zorv::Helper {

struct FolderReference {
  std::string guid;

  static void Describe(engine::TypeOf<FolderReference>& type) { type.Field("GUID", &FolderReference::guid); }
};

}  // namespace Zorv::Helper

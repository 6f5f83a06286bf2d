// What the editor's linking mode can join in pairs.
#pragma once

#include <string>

namespace LevelEditor {

class ILevelEditorLinkable {
 public:
  virtual ~ILevelEditorLinkable() = default;
  virtual const std::string& UniqueId() const = 0;
  virtual void Link(const std::string& uniqueIdOfOther) = 0;
};

}  // namespace LevelEditor

// Base of whatever is loaded from the assets folder.
#pragma once

#include <string>

#include "engine/types/type_of.h"

namespace engine {

// An asset is one shared object, held as std::shared_ptr. What changes in it at run time is never written back.
class Asset {
 public:
  virtual ~Asset() = default;

  // Of a loaded asset, its file's name without folder and ending.
  const std::string& Name() const { return name; }
  void SetName(std::string value) { name = std::move(value); }

  static void Describe(TypeOf<Asset>& type);

 private:
  std::string name;
};

}  // namespace engine

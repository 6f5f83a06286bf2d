// The system's clipboard.
#pragma once

#include <string>

#include "engine/platform/platform.h"

namespace engine {

// Lets callers read and replace the clipboard's text through whichever implementation Platform
// holds.
class Clipboard {
 public:
  virtual ~Clipboard() = default;

  virtual std::string Read() const = 0;
  virtual void Write(std::string_view text) = 0;
};

}  // namespace engine

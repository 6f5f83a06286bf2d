// The service that gives each installation of the app an id and a token.
#pragma once

#include <optional>
#include <string>

#include "engine/base/action.h"
#include "engine/platform/platform.h"

namespace engine {

// Both answer on the main thread; with none when the request failed.
class Installations {
 public:
  using Answer = Action<std::optional<std::string>>;

  virtual ~Installations() = default;
  virtual void GetId(Answer onAnswer) = 0;
  virtual void GetToken(Answer onAnswer) = 0;
};

}  // namespace engine

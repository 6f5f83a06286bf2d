// The error of a run that has nowhere to keep its game.
#pragma once

#include "engine/base/errors.h"

namespace engine {

// Its text is fit to show to the player.
class StorageError : public Error {
 public:
  using Error::Error;
};

}  // namespace engine

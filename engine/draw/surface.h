// Ownership of the pictures that SDL's loaders return. For the .cpp files that talk to them.
#pragma once

#include <memory>

#include "engine/draw/pixels.h"

struct SDL_Surface;

namespace engine {

struct FreeSurface {
  void operator()(SDL_Surface* surface) const;
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

// A row of a 32-bit surface, counted from the top.
const Pixel* RowOf(const Surface& surface, int y);

}  // namespace engine

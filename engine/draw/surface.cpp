/*
 * Frees SDL surfaces for their owning pointer and finds rows in their pixels.
 */
#include "engine/draw/surface.h"

#include <SDL_surface.h>

namespace engine {

void FreeSurface::operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }

const Pixel* RowOf(const Surface& surface, int y) {
  // The pitch is in bytes and may include padding, so it is divided by the 4 bytes of a pixel.
  return static_cast<const Pixel*>(surface->pixels) + static_cast<std::ptrdiff_t>(y) * surface->pitch / 4;
}

}  // namespace engine

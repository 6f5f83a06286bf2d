// In which order the things of the world are painted, so that nearer ones lie in front.
#pragma once

#include <array>
#include <optional>
#include <span>
#include <vector>

#include "engine/draw/view.h"
#include "engine/math/rect.h"

namespace engine {

// A box that may be turned, and may have no height.
struct Block {
  Vec3 center;
  std::array<Vec3, 3> axes{Vec3::Right(), Vec3::Up(), Vec3::Forward()};  // Of length 1.
  Vec3 extents;                                                          // Half the size.

  // How far it reaches from its centre along a direction.
  float Reach(Vec3 direction) const;
};

// What counts first: floors lie under the marks on them, such as shadows, and both under all that stands.
enum class WorldLayer { Floor, Marks, Standing };

struct DrawPlace {
  WorldLayer layer = WorldLayer::Standing;
  int sortingOrder = 0;  // Counts next: higher ones lie in front.
  Vec3 place;
  // What has a body hides by its sides, not by its place: people pass before and behind all of a long counter.
  std::optional<Block> body;
  Rect pixels;
};

// The things' indices, the hindmost first. Those that nothing else tells apart keep their order.
std::vector<int> DrawOrder(std::span<const DrawPlace> things, const View& view);

}  // namespace engine

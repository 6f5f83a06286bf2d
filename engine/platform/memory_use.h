// How much memory the app is using.
#pragma once

#include <cstddef>

namespace engine {

// What the allocator has handed out and not got back. Not for every frame: it walks the allocator's lists.
std::size_t AllocatedBytes();

}  // namespace engine

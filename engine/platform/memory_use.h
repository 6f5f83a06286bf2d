// How much memory the app is using.
#pragma once

#include <cstddef>

namespace engine {

// What the allocator has handed out and not got back. Not for every frame: it walks the allocator's lists.
std::size_t AllocatedBytes();

// Before the first picture is read: freed ones then go back to the system, where the allocator would come to keep the
// gaps.
void GiveBackLargeBlocks();

}  // namespace engine

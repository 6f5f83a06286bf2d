/*
 * Reads glibc's heap counters and fixes its mmap threshold, which would otherwise rise as mapped
 * blocks are freed.
 */
#include "engine/platform/memory_use.h"

#include <malloc.h>

namespace engine {

std::size_t AllocatedBytes() {
  const auto heap = mallinfo2();
  return heap.uordblks + heap.hblkhd;
}

void GiveBackLargeBlocks() { mallopt(M_MMAP_THRESHOLD, 256 * 1024); }

}  // namespace engine

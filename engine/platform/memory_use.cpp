#include "engine/platform/memory_use.h"

#include <malloc.h>

namespace engine {

std::size_t AllocatedBytes() {
  const auto heap = mallinfo2();
  return heap.uordblks + heap.hblkhd;
}

}  // namespace engine

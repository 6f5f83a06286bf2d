// Bytes that nobody can guess. They owe nothing to the game's seeded generator, and leave it alone.
#pragma once

#include "engine/storage/bytes.h"

namespace engine {

Bytes SecureRandomBytes(std::size_t count);

}  // namespace engine

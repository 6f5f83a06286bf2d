#include "game/framework/ids/guid_helper.h"

#include <string_view>

#include "engine/base/static.h"
#include "engine/random/random.h"

namespace Zorv::Helper::GUIDHelper {
namespace {

// Not the shared generator: seeding the game must not repeat ids, nor making an id change the game's draws.
constinit engine::Static<engine::RandomGenerator> generator;

std::string Draw(std::string_view alphabet, int length) {
  std::string id;
  for (int i = 0; i < length; ++i) id += alphabet[generator->Next(static_cast<int>(alphabet.size()))];
  return id;
}

}  // namespace

std::string CreateAlphanumericGUID(int length) { return Draw("ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789", length); }
std::string CreateNumericGUID(int length) { return Draw("0123456789", length); }

}  // namespace Zorv::Helper::GUIDHelper

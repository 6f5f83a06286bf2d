// How an item sits on a character, and what is left to see of the head below a hat.
#pragma once

#include <string_view>

namespace engine {
class Object;
}

namespace Gameplay::Cosmetics {

// Puts it on as a further layer of the figure that `parent` belongs to. None for an item that isn't seen on anybody.
engine::Object* PutOn(std::string_view itemId, std::string_view slotId, engine::Object& parent, int layer);

// The miner's helmet goes under most hats, some leave no room for it, and some cover the whole head.
struct HeadBelow {
  bool isHelmetSeen = true;
  bool isBareHeadSeen = false;

  static HeadBelow Hat(std::string_view itemId);
};

}  // namespace Gameplay::Cosmetics

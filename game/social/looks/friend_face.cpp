#include "game/social/looks/friend_face.h"

#include "engine/random/random.h"
#include "game/floor/looks/visual_randomiser.h"

namespace Game::Social {

void LookLike(VisualRandomiser& figure, std::string_view playerName) {
  std::uint32_t seed = 0;
  for (const char letter : playerName) seed = seed * 31 + static_cast<unsigned char>(letter);
  engine::RandomGenerator choice(seed);
  for (const std::string& group : figure.MaterialGroupsIds())
    figure.SetMaterialValue(group, choice.Next(figure.GetMaterialGroupCount(group)));
  for (const std::string& group : figure.ObjectGroupsIds())
    figure.SetObjectValue(group, choice.Next(figure.GetObjectGroupCount(group)));
}

}  // namespace Game::Social

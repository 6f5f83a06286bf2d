/*
 * Turns a name into a number, and uses that number as the seed for drawing looks. Nothing is
 * stored: the same name starts the same row of draws each time, so a portrait and a figure agree
 * without knowing of each other.
 */
#include "game/social/looks/friend_face.h"

#include "engine/random/random.h"
#include "game/floor/looks/visual_randomiser.h"

namespace Game::Social {

static constexpr int kFaces = 12;  // In assets/characters/Friend.template, whose first group they are.

// "Ab" gives 65 * 31 + 98 = 2113. Long names wrap round, which is well defined for unsigned
// numbers. The cast matters for letters beyond ASCII, because plain char is signed on some
// platforms and not on others.
static std::uint32_t NumberOf(std::string_view playerName) {
  std::uint32_t number = 0;
  for (const char letter : playerName) number = number * 31 + static_cast<unsigned char>(letter);
  return number;
}

// This is the first draw from the seed, as is LookLike's draw for the first material group. The
// two match as long as that group has kFaces choices.
int FaceOf(std::string_view playerName) { return engine::RandomGenerator(NumberOf(playerName)).Next(kFaces); }

void LookLike(VisualRandomiser& figure, std::string_view playerName) {
  // One generator serves all groups in turn, materials before objects. A group added or moved, or
  // the two loops swapped, would change the looks of names that players already know.
  engine::RandomGenerator choice(NumberOf(playerName));
  for (const std::string& group : figure.MaterialGroupsIds())
    figure.SetMaterialValue(group, choice.Next(figure.GetMaterialGroupCount(group)));
  for (const std::string& group : figure.ObjectGroupsIds())
    figure.SetObjectValue(group, choice.Next(figure.GetObjectGroupCount(group)));
}

}  // namespace Game::Social

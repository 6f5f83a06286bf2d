// The walls of a layout: what is seen of them, and the floor that they take away.
#include <cstdlib>
#include <limits>
#include <vector>

#include "engine/draw/mesh_renderer.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/math/scalar.h"
#include "engine/navigation/navigation_floor.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/cavern/cave/cc_level_generator.h"

namespace Events::CrystalCavern {

using namespace engine;

class CCCaveWalls : public Component {
 public:
  static void Describe(TypeOf<CCCaveWalls>& type);

 private:
  // By then the cave's own floor is laid, and its theme chosen. The rocks come afterwards.
  void WhenStarted() override;
  void Build(Vec4 wall);
  void Place(Vec3 place, int number);

  std::vector<Vec4> walls;  // Each as its middle, x and z, and its width and depth, in cells.
  // A wall is built of these, one to a cell.
  std::vector<std::shared_ptr<Sprite>> pieces;
  float pieceSize = 1;
  Ref<MeshRenderer> look;  // Wears the colour of the week.
};

void CCCaveWalls::WhenStarted() {
  FloorData floor;
  for (const Vec4 wall : walls) {
    floor.boxes.push_back({{wall.x, 0, wall.y}, {wall.z, 1, wall.w}, kNotWalkableArea});
    Build(wall);
  }
  // Walls only take floor away, and its fineness is the cave's own.
  floor.cellSize = std::numeric_limits<float>::max();
  Owner().Add<NavigationFloor>().SetData(std::move(floor));
}

void CCCaveWalls::Build(Vec4 wall) {
  const int columns = Max(1, RoundToInt(wall.z / pieceSize));
  const int rows = Max(1, RoundToInt(wall.w / pieceSize));
  const Vec2 step{wall.z / static_cast<float>(columns), wall.w / static_cast<float>(rows)};
  for (int row = 0; row < rows; ++row) {
    for (int column = 0; column < columns; ++column) {
      const Vec2 share{static_cast<float>(column) + 0.5f, static_cast<float>(row) + 0.5f};
      const Vec3 place{wall.x - wall.z / 2 + step.x * share.x, 0, wall.y - wall.w / 2 + step.y * share.y};
      Place(place, 7 * column + 4 * row + RoundToInt(wall.x + wall.y));
    }
  }
}

// The same number is the same piece, so that a wall looks as it did.
void CCCaveWalls::Place(Vec3 place, int number) {
  Object& object = Object::Create("Wall", &Owner());
  object.SetLocalPosition(place);
  object.SetLocalScale(Vec3::One() * pieceSize);
  SpriteRenderer& piece = object.Add<SpriteRenderer>();
  piece.SetSprite(pieces.at(static_cast<std::size_t>(std::abs(number)) % pieces.size()));
  piece.SetFlipX(number / 3 % 2 != 0);
  piece.SetMaterials(look->SharedMaterials());
  if (const CCLevelGenerator* cave = CCLevelGenerator::Instance()) piece.SetColor(cave->TintAt(place.z));
}

void CCCaveWalls::Describe(TypeOf<CCCaveWalls>& type) {
  type.Base<Component>()
      .Field("walls", &CCCaveWalls::walls)
      .Field("pieces", &CCCaveWalls::pieces)
      .Field("pieceSize", &CCCaveWalls::pieceSize)
      .Field("look", &CCCaveWalls::look);
}
static const Registered<CCCaveWalls> registered;

}  // namespace Events::CrystalCavern

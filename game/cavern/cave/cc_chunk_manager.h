// Shows the cave's rocks square by square, and only those near the camera.
#pragma once

#include <map>
#include <vector>

#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace engine {
class Camera;
}

namespace Events::CrystalCavern {

class CCDestructableRock;

// A square of rocks. They stand in it row by row, one to a cell.
class CCChunk : public engine::Component {
 public:
  // Makes them the rocks of that column and row of chunks.
  void SetupChunk(int x, int y, int chunkWidth) const;

  static void Describe(engine::TypeOf<CCChunk>& type);

 private:
  void WhenCreated() override;

  std::vector<engine::Ref<CCDestructableRock>> rocks;
};

class CCChunkManager : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCChunkManager>& type);

 private:
  // Not before: rocks look for the floor under them, which is laid as the scene opens.
  void WhenStarted() override;
  void EachFrame() override;

  void Begin();
  void UpdatePosition();
  int Columns() const { return engine::TruncateToInt(mapExtents.x) / chunkSize; }
  int Rows() const { return engine::TruncateToInt(mapExtents.y) / chunkSize; }
  bool IsWanted(int column, int row) const;
  void Show(int key);
  engine::Ref<CCChunk> NewChunk(engine::Vec3 corner) const;
  // For places that see more of the cave, so that no frame of the run has to make any.
  void MakeSpares();

  engine::Object& Root() const;
  const engine::Camera& View() const;

  engine::Ref<engine::Object> parent;        // Its own object, unless the scene names another.
  engine::Ref<engine::Camera> targetCamera;  // Likewise the main camera.
  int chunkSize = 5;
  engine::Vec2 mapExtents;
  engine::Ref<CCChunk> chunkTemplate;
  engine::Vec3 centreOffset{5, 0, 5};      // Of the point whose place on the screen decides.
  engine::Vec2 cameraMargin{0.5f, 0.25f};  // In screens.
  float offsetThreshold = 10;              // How far the camera moves between two looks.
  int spareChunks = 0;

  std::map<int, engine::Ref<CCChunk>> activeChunks;
  std::vector<engine::Ref<CCChunk>> chunkPool;
  engine::Vec3 lastPosition;
  bool initialised = false;
};

}  // namespace Events::CrystalCavern

// Shows the cave's rocks square by square, and only those near the camera.
#include <map>
#include <set>
#include <vector>

#include "engine/draw/camera.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/cavern/cave/cc_destructable_rock.h"
#include "game/cavern/cave/cc_level_generator.h"

namespace Events::CrystalCavern {

using namespace engine;

// A square of rocks. They stand in it row by row, one to a cell.
class CCChunk : public Component {
 public:
  // Makes them the rocks of that column and row of chunks.
  void SetupChunk(int x, int y, int chunkWidth) const {
    const CCLevelGenerator& generator = *CCLevelGenerator::Instance();
    for (int i = 0; i < std::ssize(rocks); ++i) {
      rocks[i]->SetGridCoordinates(x * chunkWidth + i % chunkWidth, y * chunkWidth + i / chunkWidth);
      rocks[i]->Initialise(generator.GetRockLevel(rocks[i]->GridX(), rocks[i]->GridY()));
    }
  }

  static void Describe(TypeOf<CCChunk>& type) { type.Base<Component>(); }

 private:
  void WhenCreated() override {
    for (CCDestructableRock* rock : Owner().AllBelow<CCDestructableRock>(Include::Inactive)) rocks.emplace_back(rock);
  }

  std::vector<Ref<CCDestructableRock>> rocks;
};
static const Registered<CCChunk> registeredChunk;

class CCChunkManager : public Component {
 public:
  static void Describe(TypeOf<CCChunkManager>& type) {
    type.Base<Component>()
        .Field("parent", &CCChunkManager::parent)
        .Field("targetCamera", &CCChunkManager::targetCamera)
        .Field("chunkSize", &CCChunkManager::chunkSize)
        .Field("mapExtents", &CCChunkManager::mapExtents)
        .Field("chunkTemplate", &CCChunkManager::chunkTemplate)
        .Field("centreOffset", &CCChunkManager::centreOffset)
        .Field("cameraMargin", &CCChunkManager::cameraMargin)
        .Field("offsetThreshold", &CCChunkManager::offsetThreshold)
        .Field("spareChunks", &CCChunkManager::spareChunks);
  }

 private:
  // Not before: rocks look for the floor under them, which is laid as the scene opens.
  void WhenStarted() override {
    if (CCLevelGenerator::Initialised()) return Begin();
    CCLevelGenerator::OnInitialised() += {this, &CCChunkManager::Begin};
  }
  void EachFrame() override {
    if (initialised && Distance(View().Owner().Position(), lastPosition) > offsetThreshold) UpdatePosition();
  }

  void Begin() {
    CCLevelGenerator::OnInitialised() -= {this, &CCChunkManager::Begin};
    initialised = true;
    UpdatePosition();
    MakeSpares();
  }
  void UpdatePosition() {
    lastPosition = View().Owner().Position();
    std::set<int> wanted;
    for (int column = 0; column < Columns(); ++column) {
      for (int row = 0; row < Rows(); ++row) {
        if (IsWanted(column, row)) wanted.insert(column + row * Columns());
      }
    }
    std::erase_if(activeChunks, [&](const auto& entry) {
      const auto& [key, chunk] = entry;
      if (wanted.contains(key)) return false;
      chunk->Owner().SetActive(false);
      chunkPool.push_back(chunk);
      return true;
    });
    for (const int key : wanted) {
      if (!activeChunks.contains(key)) Show(key);
    }
  }
  int Columns() const { return TruncateToInt(mapExtents.x) / chunkSize; }
  int Rows() const { return TruncateToInt(mapExtents.y) / chunkSize; }
  bool IsWanted(int column, int row) const {
    const Vec3 corner{static_cast<float>(column * chunkSize), 0, static_cast<float>(row * chunkSize)};
    const Vec3 seen = View().WorldToViewportPoint(Root().PointToWorld(corner) + centreOffset);
    const auto isNear = [](float share, float margin) { return share >= -margin && share <= 1 + margin; };
    return seen.z > 0 && isNear(seen.x, cameraMargin.x) && isNear(seen.y, cameraMargin.y);
  }
  // It is in its place before it is switched on: that is when obstacles take theirs.
  void Show(int key) {
    const int column = key % Columns();
    const int row = key / Columns();
    const Vec3 corner{static_cast<float>(column * chunkSize), 0, static_cast<float>(row * chunkSize)};
    Ref<CCChunk> chunk;
    if (chunkPool.empty()) {
      chunk = NewChunk(corner);
    } else {
      chunk = chunkPool.front();
      chunkPool.erase(chunkPool.begin());
      chunk->Owner().SetLocalPosition(corner);
    }
    chunk->Owner().SetActive(true);
    chunk->SetupChunk(column, row, chunkSize);
    activeChunks.emplace(key, chunk);
  }
  Ref<CCChunk> NewChunk(Vec3 corner) const {
    return chunkTemplate->Owner().Copy(&Root(), Root().PointToWorld(corner)).Get<CCChunk>();
  }
  // For places that see more of the cave, so that no frame of the run has to make any.
  void MakeSpares() {
    while (std::ssize(chunkPool) < spareChunks) {
      chunkPool.push_back(NewChunk({}));
      chunkPool.back()->Owner().SetActive(false);
    }
  }

  Object& Root() const { return parent ? *parent : Owner(); }
  const Camera& View() const { return targetCamera ? *targetCamera : *Camera::Main(); }

  Ref<Object> parent;        // Its own object, unless the scene names another.
  Ref<Camera> targetCamera;  // Likewise the main camera.
  int chunkSize = 5;
  Vec2 mapExtents;
  Ref<CCChunk> chunkTemplate;
  Vec3 centreOffset{5, 0, 5};      // Of the point whose place on the screen decides.
  Vec2 cameraMargin{0.5f, 0.25f};  // In screens.
  float offsetThreshold = 10;      // How far the camera moves between two looks.
  int spareChunks = 0;

  std::map<int, Ref<CCChunk>> activeChunks;
  std::vector<Ref<CCChunk>> chunkPool;
  Vec3 lastPosition;
  bool initialised = false;
};
static const Registered<CCChunkManager> registered;

}  // namespace Events::CrystalCavern

#include "game/cavern/cave/cc_chunk_manager.h"

#include <set>

#include "engine/draw/camera.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/cavern/cave/cc_destructable_rock.h"
#include "game/cavern/cave/cc_level_generator.h"

namespace Events::CrystalCavern {

using namespace engine;

void CCChunk::WhenCreated() {
  for (CCDestructableRock* rock : Owner().AllBelow<CCDestructableRock>(Include::Inactive)) rocks.emplace_back(rock);
}

void CCChunk::SetupChunk(int x, int y, int chunkWidth) const {
  const CCLevelGenerator& generator = *CCLevelGenerator::Instance();
  for (int i = 0; i < std::ssize(rocks); ++i) {
    rocks[i]->SetGridCoordinates(x * chunkWidth + i % chunkWidth, y * chunkWidth + i / chunkWidth);
    rocks[i]->Initialise(generator.GetRockLevel(rocks[i]->GridX(), rocks[i]->GridY()));
  }
}

void CCChunk::Describe(TypeOf<CCChunk>& type) { type.Base<Component>(); }
static const Registered<CCChunk> registeredChunk;

void CCChunkManager::WhenStarted() {
  if (CCLevelGenerator::Initialised()) return Begin();
  CCLevelGenerator::OnInitialised() += {this, &CCChunkManager::Begin};
}

void CCChunkManager::Begin() {
  CCLevelGenerator::OnInitialised() -= {this, &CCChunkManager::Begin};
  initialised = true;
  UpdatePosition();
  MakeSpares();
}

void CCChunkManager::MakeSpares() {
  while (std::ssize(chunkPool) < spareChunks) {
    chunkPool.push_back(NewChunk({}));
    chunkPool.back()->Owner().SetActive(false);
  }
}

void CCChunkManager::EachFrame() {
  if (initialised && Distance(View().Owner().Position(), lastPosition) > offsetThreshold) UpdatePosition();
}

void CCChunkManager::UpdatePosition() {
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

bool CCChunkManager::IsWanted(int column, int row) const {
  const Vec3 corner{static_cast<float>(column * chunkSize), 0, static_cast<float>(row * chunkSize)};
  const Vec3 seen = View().WorldToViewportPoint(Root().PointToWorld(corner) + centreOffset);
  const auto isNear = [](float share, float margin) { return share >= -margin && share <= 1 + margin; };
  return seen.z > 0 && isNear(seen.x, cameraMargin.x) && isNear(seen.y, cameraMargin.y);
}

Ref<CCChunk> CCChunkManager::NewChunk(Vec3 corner) const {
  return chunkTemplate->Owner().Copy(&Root(), Root().PointToWorld(corner)).Get<CCChunk>();
}

// It is in its place before it is switched on: that is when obstacles take theirs.
void CCChunkManager::Show(int key) {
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

Object& CCChunkManager::Root() const { return parent ? *parent : Owner(); }
const Camera& CCChunkManager::View() const { return targetCamera ? *targetCamera : *Camera::Main(); }

void CCChunkManager::Describe(TypeOf<CCChunkManager>& type) {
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
static const Registered<CCChunkManager> registered;

}  // namespace Events::CrystalCavern

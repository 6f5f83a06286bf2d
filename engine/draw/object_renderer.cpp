/*
 * Keeps a renderer's materials and swaps them for copies of its own when Materials or OwnMaterial
 * asks. `materials` is what gets drawn, and `copies` remembers what the last call to Materials
 * left there, so that asking again doesn't copy a copy.
 */
#include "engine/draw/object_renderer.h"

#include <algorithm>

#include "engine/types/describe.h"

namespace engine {

ObjectRenderer::MaterialList ObjectRenderer::Materials() {
  for (std::shared_ptr<Material>& material : materials) {
    // Compared by pointer. A material set since the last call isn't in `copies`, so it is copied
    // now, while earlier copies stay the same objects.
    if (!material || std::ranges::find(copies, material) != copies.end()) continue;
    material = material->Copy();
    material->SetName(material->Name() + " (Instance)");
  }
  copies = materials;
  return materials;
}

std::shared_ptr<Material> ObjectRenderer::OwnMaterial() {
  // Fills an empty first slot, without which front() would have nothing to return.
  if (!SharedMaterial()) SetMaterial(std::make_shared<Material>());
  return Materials().front();
}

void ObjectRenderer::SetMaterial(std::shared_ptr<Material> material) {
  if (materials.empty()) materials.emplace_back();
  materials.front() = std::move(material);
}

const Material& ObjectRenderer::MaterialIn(std::size_t slot) const {
  static const Material plain;
  if (slot < materials.size() && materials[slot]) return *materials[slot];
  // Slot 0 ends at `plain`, so this goes back one step at most.
  return slot > 0 ? MaterialIn(0) : plain;
}

void ObjectRenderer::Describe(TypeOf<ObjectRenderer>& type) {
  type.Base<Component>()
      .Field("materials", &ObjectRenderer::materials)
      .Field("sortingOrder", &ObjectRenderer::sortingOrder)
      .Operation("SetMaterial", &ObjectRenderer::SetMaterial)
      .Operation("SetSortingOrder", &ObjectRenderer::SetSortingOrder);
}
static const Registered<ObjectRenderer> registered;

}  // namespace engine

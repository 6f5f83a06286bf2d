// Base of the components that give their object a look in the world: it keeps their materials.
#pragma once

#include <memory>
#include <vector>

#include "engine/draw/material.h"
#include "engine/draw/world_drawable.h"
#include "engine/scene/component.h"

namespace engine {

class ObjectRenderer : public Component, public IWorldDrawable {
 public:
  // A slot may be empty.
  using MaterialList = std::vector<std::shared_ptr<Material>>;

  // As they are drawn. A change to one shows on everything that shares it.
  const MaterialList& SharedMaterials() const { return materials; }
  std::shared_ptr<Material> SharedMaterial() const { return materials.empty() ? nullptr : materials.front(); }

  // The renderer's own copies, made on first asking and drawn from then on. Their names begin with the originals'.
  MaterialList Materials();
  // The first of them; a plain white one is made when there is none.
  std::shared_ptr<Material> OwnMaterial();

  void SetMaterials(MaterialList value) { materials = std::move(value); }
  // Fills the first slot.
  void SetMaterial(std::shared_ptr<Material> material);

  // Higher ones are drawn in front, however far away.
  int SortingOrder() const { return sortingOrder; }
  void SetSortingOrder(int order) { sortingOrder = order; }

  static void Describe(TypeOf<ObjectRenderer>& type);

 protected:
  // For an empty slot the first one's material, and plain white without that.
  const Material& MaterialIn(std::size_t slot) const;

 private:
  MaterialList materials;
  MaterialList copies;
  int sortingOrder = 0;
};

}  // namespace engine

// Shows a product's own looks on what makes it.
#pragma once

#include "engine/scene/object.h"

namespace LevelEditor {

// In place of what the holder showed before; none leaves it empty.
inline void ShowModel(engine::Object& holder, const engine::Object* model) {
  for (engine::Object* old : std::vector(holder.Children())) old->Destroy();
  if (model) model->Copy(&holder);
}

}  // namespace LevelEditor

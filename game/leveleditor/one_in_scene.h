// The editor's managers: one of each stands in its scene.
#pragma once

#include "engine/base/static.h"
#include "game/framework/lifecycle/scene_helper.h"

namespace LevelEditor {

// Looked for once and kept while it lives. A scene without one is an error.
template <class Manager>
Manager& OneInScene() {
  static constinit engine::Static<engine::Ref<Manager>> found;
  if (!*found) *found = Zorv::Lifecycle::SceneHelper::GetComponentInScene<Manager>();
  return **found;
}

}  // namespace LevelEditor

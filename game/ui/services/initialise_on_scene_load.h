// Lets a component set itself up with its scene, even on an object that is off.
#pragma once

namespace engine {
class Scene;
}

namespace Game::UI {

class IInitialiseOnSceneLoad {
 public:
  virtual ~IInitialiseOnSceneLoad() = default;
  virtual void InitialiseOnSceneLoad() = 0;
  virtual void OnSceneUnload() = 0;
};

// Calls every such component of a scene, in the order of the tree.
class InitialiseOnSceneLoadHandler {
 public:
  static void Initialise();

 private:
  static void OnSceneLoaded(const engine::Scene& scene);
  static void OnSceneUnload(const engine::Scene& scene);
};

}  // namespace Game::UI

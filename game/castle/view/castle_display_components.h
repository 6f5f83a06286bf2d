// The overlays that float over the castle's buildings, and their pools.
#pragma once

#include <deque>
#include <typeinfo>
#include <vector>

#include "engine/base/action.h"
#include "engine/scene/component.h"

namespace engine {
class Camera;
}

namespace Gameplay::Castle {

class CastleDisplayComponent : public engine::Component {
 public:
  // Switches it off, and gives it back to its pool.
  virtual void Recycle();
  virtual void Setup(const engine::Action<>& recycleAction) { onRecycle = recycleAction; }

  static void Describe(engine::TypeOf<CastleDisplayComponent>& type);

 private:
  engine::Action<> onRecycle;
};

// Keeps to an anchor in the world. It moves only when the camera says that it has.
class CastleDisplayTrackingComponent : public CastleDisplayComponent {
 public:
  void SetupAnchor(const engine::Ref<engine::Object>& anchor);

  static void Describe(engine::TypeOf<CastleDisplayTrackingComponent>& type);

 private:
  void WhenStarted() override;
  void Place();

  bool worldSpace = false;  // The overlay itself stands in the world, and not on the screen.
  engine::Ref<engine::Object> target;
  engine::Ref<engine::Camera> mainCamera;
};

// The pool of one template.
class CastleDisplayComponentModule : public engine::Component {
 public:
  const std::type_info& TargetType() const;
  CastleDisplayComponent& GetNewComponent();
  void RecycleComponent(CastleDisplayComponent& component);

  static void Describe(engine::TypeOf<CastleDisplayComponentModule>& type);

 protected:
  virtual void SetupComponent(CastleDisplayComponent& component);
  virtual void DisposeComponent(CastleDisplayComponent& /*component*/) {}

 private:
  CastleDisplayComponent& TakeOrMake();

  engine::Ref<CastleDisplayComponent> componentTemplate;
  engine::Ref<engine::Object> holder;
  std::deque<engine::Ref<CastleDisplayComponent>> componentPool;
};

// Hands overlays out by their exact class, from the modules below it. It comes before the CastleManager in its scene.
class CastleDisplayComponentManager : public engine::Component {
 public:
  // May be none.
  static engine::Ref<CastleDisplayComponentManager> Instance();

  CastleDisplayComponentModule* TryGetDisplayModule(const std::type_info& overlayClass) const;
  template <class T>
  T* TryGetNewDisplayComponent() const {
    CastleDisplayComponentModule* module = TryGetDisplayModule(typeid(T));
    return module ? static_cast<T*>(&module->GetNewComponent()) : nullptr;
  }

  static void Describe(engine::TypeOf<CastleDisplayComponentManager>& type);

 private:
  void WhenCreated() override;

  std::vector<engine::Ref<CastleDisplayComponentModule>> displayComponentModules;
};

}  // namespace Gameplay::Castle

/*
 * Lends overlays out of pools and keeps them at their anchors. The manager looks for the module
 * whose template has the wanted class; the module takes a waiting overlay or copies the template,
 * and gives it the action that brings it back. A tracking overlay is placed when it gets its
 * anchor, and again when the camera's events report a change.
 */
#include "game/castle/view/castle_display_components.h"

#include "engine/draw/camera.h"
#include "engine/types/describe.h"
#include "game/castle/view/castle_camera.h"
#include "game/framework/lifecycle/scene_helper.h"

namespace Gameplay::Castle {

using namespace engine;

void CastleDisplayComponent::Recycle() {
  // Switched off before the action runs, so an overlay is already hidden when it enters the pool.
  Owner().SetActive(false);
  onRecycle();
}

void CastleDisplayComponent::Describe(TypeOf<CastleDisplayComponent>& type) { type.Base<Component>(); }
static const Registered<CastleDisplayComponent> displayComponent;

void CastleDisplayTrackingComponent::SetupAnchor(const Ref<Object>& anchor) {
  target = anchor;
  // A new overlay has no mainCamera until its start. If it belongs on the screen, the Place below
  // does nothing yet, and WhenStarted puts it right.
  Owner().SetPosition(target->Position());
  Place();  // One from the pool has had its start.
}

void CastleDisplayTrackingComponent::WhenStarted() {
  CastleCameraBehaviour::OnCameraPositionChange() += {this, &CastleDisplayTrackingComponent::Place};
  // Zooming moves the screen point of an anchor but not its place in the world, so overlays that
  // stand in the world needn't listen.
  if (!worldSpace) CastleCameraBehaviour::OnCameraZoomChange() += {this, &CastleDisplayTrackingComponent::Place};
  mainCamera = Camera::Main();
  Place();
}

void CastleDisplayTrackingComponent::Place() {
  // The start and the camera's events can come before an anchor is set.
  if (!target) return;
  if (worldSpace) return Owner().SetPosition(target->Position());
  if (mainCamera) Owner().SetPosition(mainCamera->WorldToScreenPoint(target->Position()));
}

void CastleDisplayTrackingComponent::Describe(TypeOf<CastleDisplayTrackingComponent>& type) {
  type.Base<CastleDisplayComponent>()
      .Field("worldSpace", &CastleDisplayTrackingComponent::worldSpace)
      .Field("target", &CastleDisplayTrackingComponent::target);
}
static const Registered<CastleDisplayTrackingComponent> trackingComponent;

const std::type_info& CastleDisplayComponentModule::TargetType() const {
  // Through a reference to a polymorphic object, typeid gives the class that the template really
  // has, and not CastleDisplayComponent.
  const CastleDisplayComponent& original = *componentTemplate;
  return typeid(original);
}

CastleDisplayComponent& CastleDisplayComponentModule::GetNewComponent() {
  CastleDisplayComponent& component = TakeOrMake();
  SetupComponent(component);
  return component;
}

CastleDisplayComponent& CastleDisplayComponentModule::TakeOrMake() {
  if (componentPool.empty()) return componentTemplate->Owner().Copy(holder.Get()).Require<CastleDisplayComponent>();
  // The reference is to the overlay itself and not to the pool's entry, so it stays good after
  // pop_front. The one that has waited longest goes out first.
  CastleDisplayComponent& pooled = *componentPool.front();
  componentPool.pop_front();
  pooled.Owner().SetActive(true);
  return pooled;
}

void CastleDisplayComponentModule::SetupComponent(CastleDisplayComponent& component) {
  component.Setup({this, [this, &component] { RecycleComponent(component); }});
}

void CastleDisplayComponentModule::RecycleComponent(CastleDisplayComponent& component) {
  // Expects an overlay that is out on loan: one entered twice would be lent to two callers. The
  // hook for derived modules runs before the overlay can be taken again.
  DisposeComponent(component);
  componentPool.emplace_back(component);
}

void CastleDisplayComponentModule::Describe(TypeOf<CastleDisplayComponentModule>& type) {
  type.Base<Component>()
      .Field("componentTemplate", &CastleDisplayComponentModule::componentTemplate)
      .Field("holder", &CastleDisplayComponentModule::holder);
}
static const Registered<CastleDisplayComponentModule> componentModule;

static constinit Static<Ref<CastleDisplayComponentManager>> instance;

Ref<CastleDisplayComponentManager> CastleDisplayComponentManager::Instance() {
  // Searches again while nothing is stored, so a manager that wasn't there at the first call can
  // still be found later.
  if (!*instance) *instance = Zorv::Lifecycle::SceneHelper::GetComponentInScene<CastleDisplayComponentManager>();
  return *instance;
}

void CastleDisplayComponentManager::WhenCreated() {
  // The modules are gathered once, at creation; one added below later isn't known here.
  const auto modules = Owner().AllBelow<CastleDisplayComponentModule>();
  displayComponentModules.assign(modules.begin(), modules.end());
}

CastleDisplayComponentModule* CastleDisplayComponentManager::TryGetDisplayModule(
    const std::type_info& overlayClass) const {
  for (const auto& module : displayComponentModules) {
    // An exact match, so an overlay of a derived class isn't found under its base.
    // TryGetNewDisplayComponent relies on this for its static_cast. If two modules have the same
    // class, the first one serves.
    if (module->TargetType() == overlayClass) return module.Get();
  }
  return nullptr;
}

void CastleDisplayComponentManager::Describe(TypeOf<CastleDisplayComponentManager>& type) { type.Base<Component>(); }
static const Registered<CastleDisplayComponentManager> componentManager;

}  // namespace Gameplay::Castle

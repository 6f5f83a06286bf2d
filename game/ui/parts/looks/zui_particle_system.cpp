// Makes sure that its object has particles, and dresses them in a material.
#include "engine/animation/particles.h"
#include "engine/draw/material.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Zorv::UI {
namespace {

class ZUIParticleSystem : public engine::Component {
 public:
  // Works before the component is enabled too: the material is kept, and WhenEnabled applies it
  // once the particles are known.
  void SetUIMaterial(std::shared_ptr<engine::Material> value) {
    uiMaterial = std::move(value);
    ApplyMaterial();
  }

  // Can be called again without harm, since particles are added only when the object has none.
  void Setup() {
    particles = Owner().Get<engine::Particles>();
    if (!particles) particles = Owner().Add<engine::Particles>();
  }

  // Does nothing until Setup has found or added the particles.
  void ApplyMaterial() {
    if (particles) particles->SetMaterial(uiMaterial);
  }

  static void Describe(engine::TypeOf<ZUIParticleSystem>& type) {
    type.Base<engine::Component>()
        .Field("uiMaterial", &ZUIParticleSystem::uiMaterial)
        .Operation("SetUIMaterial", &ZUIParticleSystem::SetUIMaterial)
        .Operation("Setup", &ZUIParticleSystem::Setup)
        .Operation("ApplyMaterial", &ZUIParticleSystem::ApplyMaterial);
  }

 private:
  void WhenEnabled() override {
    // Setup must come first, as ApplyMaterial would otherwise skip an object whose particles have
    // not been looked up yet.
    Setup();
    ApplyMaterial();
  }

  std::shared_ptr<engine::Material> uiMaterial;
  engine::Ref<engine::Particles> particles;
};
const engine::Registered<ZUIParticleSystem> registered;

}  // namespace
}  // namespace Zorv::UI

#include "engine/draw/renderer.h"

#include "engine/draw/camera.h"
#include "engine/draw/world_painter.h"
#include "engine/input/screen.h"
#include "engine/scene/object.h"
#include "engine/scene/scenes.h"

namespace engine {
namespace {

struct State {
  std::optional<Texture> frame;
  Event<Painter&> worldDrawn;
};
constinit Static<State> state;

void Gather(const Object& object, WorldPainter& world) {
  if (!object.IsActiveInHierarchy()) return;
  for (const auto& component : object.Components()) {
    const auto* drawable = component->IsEnabled() ? dynamic_cast<const IWorldDrawable*>(component.get()) : nullptr;
    if (drawable) Guarded(component.get(), [&] { drawable->DrawInWorld(world); });
  }
  for (const Object* child : object.Children()) Gather(*child, world);
}

void PaintWorld(const Camera& camera, Painter& painter) {
  WorldPainter world(camera.CurrentView());
  std::vector<Scene> scenes = Scenes::Loaded();
  scenes.push_back(Scenes::Persistent());
  for (const Scene& scene : scenes) {
    for (const Object* root : scene.Roots()) Gather(*root, world);
  }
  world.PaintOn(painter);
}

}  // namespace

const Texture& Renderer::DrawFrame() {
  std::optional<Texture>& frame = state->frame;
  if (!frame || frame->Width() != Screen::Width() || frame->Height() != Screen::Height()) {
    frame.emplace(Screen::Width(), Screen::Height());
  }
  const Camera* camera = Camera::Main();
  frame->Fill(camera ? camera->Background().WithAlpha(1) : Color::Black());
  Painter painter(*frame);
  if (camera) PaintWorld(*camera, painter);
  state->worldDrawn.RaiseGuarded(painter);
  return *frame;
}

Event<Painter&>& Renderer::WorldDrawn() { return state->worldDrawn; }

}  // namespace engine

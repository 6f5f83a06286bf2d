/*
 * Paints a frame in a fixed order: cameras with a texture first, then the main camera's world, the
 * vignettes, the cameras stacked on it, and last whoever listens for the end of the world. For
 * each camera the scenes are walked anew, and what can be drawn is gathered before a pixel is
 * painted. The picture and both events live in one shared state.
 */
#include "engine/draw/renderer.h"

#include "engine/draw/camera.h"
#include "engine/draw/picture_taking.h"
#include "engine/draw/vignette.h"
#include "engine/draw/world_painter.h"
#include "engine/input/screen.h"
#include "engine/scene/object.h"
#include "engine/scene/scenes.h"

namespace engine {
namespace {

// Sprites that are out of sight stay drawn while all together have fewer pixels than this many frames.
constexpr std::size_t kFramesOfSprites = 12;

struct State {
  std::optional<Texture> frame;
  Event<Rect&> askingWhatIsHidden;
  Event<Painter&> worldDrawn;
};
constinit Static<State> state;

std::vector<Object*> AllRoots() {
  std::vector<Scene> scenes = Scenes::Loaded();
  scenes.push_back(Scenes::Persistent());
  std::vector<Object*> roots;
  for (const Scene& scene : scenes) {
    for (Object* root : scene.Roots()) roots.push_back(root);
  }
  return roots;
}

// An inactive object ends the walk for all below it, whereas a disabled component or an unwanted
// layer hides only itself, and the children are still visited.
void Gather(const Object& object, LayerMask layers, WorldPainter& world) {
  if (!object.IsActiveInHierarchy()) return;
  for (const auto& component : object.Components()) {
    const bool shows = component->IsEnabled() && layers.Contains(object.Layer());
    const auto* drawable = shows ? component->As<IWorldDrawable>() : nullptr;
    if (drawable) Guarded(component.get(), [&] { drawable->DrawInWorld(world); });
  }
  for (const Object* child : object.Children()) Gather(*child, layers, world);
}

void PaintWorld(const Camera& camera, Texture& picture, Rect hidden = {}) {
  View view = camera.CurrentView();
  // The view is fitted to the picture painted on, which may be a camera's texture instead of the
  // screen.
  view.pixels = {static_cast<float>(picture.Width()), static_cast<float>(picture.Height())};
  WorldPainter world(view, hidden);
  for (const Object* root : AllRoots()) Gather(*root, camera.Layers(), world);
  Painter painter(picture);
  world.PaintOn(painter);
}

void PaintStack(const Camera& camera, Texture& picture, Rect hidden = {}) {
  for (const Ref<Camera>& overlay : camera.Stack()) {
    if (overlay && overlay->IsActiveAndEnabled()) PaintWorld(*overlay, picture, hidden);
  }
}

void PaintOnTarget(const Camera& camera) {
  camera.Target()->Fill(camera.Background());
  PaintWorld(camera, *camera.Target());
  PaintStack(camera, *camera.Target());
}

}  // namespace

const Texture& Renderer::DrawFrame() {
  std::optional<Texture>& frame = state->frame;
  if (!frame || frame->Width() != Screen::Width() || frame->Height() != Screen::Height()) {
    frame.emplace(Screen::Width(), Screen::Height());
  }
  // Comes before any painting, so that no drawing goes while this frame reads it. A frame of
  // 40,000 pixels lets 480,000 stay.
  Sprite::ForgetDrawingsBeyond(kFramesOfSprites * frame->Data().size());
  // Textures come before the frame, so that a canvas showing one has this frame's picture.
  for (const Ref<Camera>& camera : Camera::AllThatAreOn()) {
    if (camera && camera->Target()) PaintOnTarget(*camera);
  }
  const Camera* camera = Camera::Main();
  frame->Fill(camera ? camera->Background().WithAlpha(1) : Color::Black());
  if (camera) {
    Rect hidden;
    state->askingWhatIsHidden.RaiseGuarded(hidden);
    PaintWorld(*camera, *frame, hidden);
    Vignette::PaintAllOn(*frame);
    PaintStack(*camera, *frame, hidden);
  }
  Painter painter(*frame);
  state->worldDrawn.RaiseGuarded(painter);
  return *frame;
}

void Renderer::DrawToTarget(const Camera& camera) {
  // Thrown before Begin, so that the mark for picture taking isn't left set.
  if (!camera.Target()) throw Error(camera.NameInLog() + " has no texture to draw on.");
  PictureTaking::Begin();
  PaintOnTarget(camera);
  PictureTaking::End();
}

Event<Rect&>& Renderer::AskingWhatIsHidden() { return state->askingWhatIsHidden; }
Event<Painter&>& Renderer::WorldDrawn() { return state->worldDrawn; }

}  // namespace engine

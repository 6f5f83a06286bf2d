/*
 * Fits canvases to the screen or a camera, maps the objects in them to pixels and puts the visible
 * layers in order. The outermost canvas above an object decides mode, camera and scale for
 * everything below it. Creation, resizing, rearranging and the layout phase of a frame all lead to
 * CoverScreen, which sets the root's size and place. ToPixels later climbs from an object to that
 * root and adds the root's own mapping, so it reflects the last layout.
 */
#include "engine/ui/canvas.h"

#include <algorithm>
#include <map>
#include <ranges>

#include "engine/base/static.h"
#include "engine/draw/camera.h"
#include "engine/draw/renderer.h"
#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

struct State {
  std::vector<Ref<Canvas>> canvases;  // In order of creation.
  std::vector<Ref<Canvas>> beforeCameras;
};
// Constant initialization makes the lists ready before any static object with a constructor that
// runs at startup.
constinit Static<State> state;

void Enlist(std::vector<Ref<Canvas>>& list, Canvas* canvas) {
  // Drops empty references first, so that canvases long gone don't pile up in the list.
  std::erase(list, Ref<Canvas>());
  list.emplace_back(canvas);
}

}  // namespace

// Goes on to the top instead of stopping at the first canvas, so the outermost wins. The object
// itself counts; the result is null outside any canvas.
Canvas* Canvas::RootAbove(const Object& object) {
  Canvas* root = nullptr;
  for (const Object* above = &object; above; above = above->Parent()) {
    if (Canvas* canvas = above->Get<Canvas>()) root = canvas;
  }
  return root;
}

CanvasMode Canvas::Mode() const {
  // Never null here, since the search starts at the object that carries this canvas.
  const Canvas& root = *RootAbove(Owner());
  return root.mode == CanvasMode::Camera && !root.camera ? CanvasMode::Overlay : root.mode;
}

Camera* Canvas::Camera() const {
  const Canvas& root = *RootAbove(Owner());
  // Only a world canvas falls back to the main camera. Without a camera the other modes give null,
  // which callers must expect.
  return root.mode == CanvasMode::World && !root.camera ? Camera::Main() : root.camera.Get();
}

void Canvas::SetReferenceResolution(Vec2 value) {
  referenceResolution = value;
  CoverScreen();
}

float Canvas::ScaleFactor() const {
  // At least one unit each way, so that a reference of zero can't cause a division by zero.
  const Vec2 reference = Max(RootAbove(Owner())->referenceResolution, Vec2::One());
  // The smaller ratio lets the whole reference fit: 1600x1200 over 800x400 gives 2 and 3, so the
  // factor is 2 and the canvas becomes 800x600.
  return Min(Screen::Size().x / reference.x, Screen::Size().y / reference.y);
}

void Canvas::WhenCreated() {
  UiComponent::WhenCreated();
  Renderer::WorldDrawn().Resubscribe(&Canvas::DrawAll);
  Enlist(state->canvases, this);
  // Goes by the authored mode, not by Mode(), so a canvas that still lacks its camera is listed
  // and gets followed once it has one.
  if (mode == CanvasMode::Camera) Enlist(state->beforeCameras, this);
  if (mode != CanvasMode::World) Screen::Resized() += {this, &Canvas::CoverScreen};
  CoverScreen();
}

void Canvas::WhenRearranged(Keep /*kept*/) {
  // When nested, CoverScreen returns at once, so a canvas that never covered the screen keeps its
  // layout.
  if (!coversScreen || RootAbove(Owner()) == this) return CoverScreen();
  // Put inside another canvas, it fills its parent as it filled the screen.
  coversScreen = false;
  // The root above already applies the screen's scale; keeping it here would apply it twice.
  Owner().SetLocalScale(Vec3::One());
  GetRect().SetAnchors({}, Vec2::One());
  GetRect().SetOffsets({}, {});
}

void Canvas::CoverScreen() {
  if (mode == CanvasMode::World || RootAbove(Owner()) != this) return;
  coversScreen = true;
  // The size must be set before StandBeforeCamera, which divides by the height.
  GetRect().SetSize(Screen::Size() / ScaleFactor());
  if (Mode() == CanvasMode::Camera) return StandBeforeCamera();
  // An overlay lives in a space where one world unit is one pixel, and RootToPixels relies on
  // that.
  Owner().SetPosition(ToVec3(Screen::Size() / 2));
  Owner().SetRotation({});
  Owner().SetLocalScale(Vec3::One() * ScaleFactor());
}

// Needs a camera, which Mode() has checked for the caller.
void Canvas::StandBeforeCamera() {
  const Vec3 middle = camera->ViewportToWorldPoint({0.5f, 0.5f, cameraDistance});
  const Vec3 top = camera->ViewportToWorldPoint({0.5f, 1, cameraDistance});
  Owner().SetPosition(middle);
  Owner().SetRotation(camera->Owner().Rotation());
  // Middle to top is half the visible height at that distance. If it is 5, then 10 world units
  // spread over a height of 600 give a scale of 1/60.
  Owner().SetLocalScale(Vec3::One() * (2 * Distance(middle, top) / GetRect().Size().y));
}

// Runs every frame because a camera can move or zoom without telling its canvases.
void Canvas::FollowCameras() {
  for (const Ref<Canvas>& canvas : state->beforeCameras) {
    if (canvas && canvas->IsActiveAndEnabled()) canvas->CoverScreen();
  }
}
static const FrameTask follow(FramePhase::Layout, &Canvas::FollowCameras);

Affine Canvas::ToParent(const Object& object) {
  const Quat& rotation = object.LocalRotation();
  const Vec3& scale = object.LocalScale();
  // The axes are where the unit vectors land after scaling and rotating. Dropping z flattens a
  // tilt: turned by 60 degrees about y, the x axis is half as long.
  return {ToVec2(rotation * Vec3{scale.x, 0, 0}), ToVec2(rotation * Vec3{0, scale.y, 0}),
          ToVec2(object.LocalPosition())};
}

Rect Canvas::PixelBounds(Rect local, const Affine& toPixels) {
  const Vec2 across = toPixels.xAxis * local.width;
  const Vec2 up = toPixels.yAxis * local.height;
  // The larger of a vector and its negative is its absolute value. A 100x50 rectangle turned by 90
  // degrees has sides (0, 100) and (-50, 0), so it reaches (25, 50) from the middle and the bounds
  // are 50x100.
  const Vec2 reach = (Max(across, -across) + Max(up, -up)) / 2;
  const Vec2 middle = toPixels.Point(local.Center());
  return Rect::FromMinMax(middle - reach, middle + reach);
}

std::optional<Affine> Canvas::ToPixels(const Object& object) {
  const Canvas* root = RootAbove(object);
  std::optional<Affine> rootToPixels = root ? root->RootToPixels() : std::nullopt;
  if (!rootToPixels) return std::nullopt;
  Affine toRoot;
  // Each parent is multiplied on the left, so the object's own step applies first. The root is
  // left out because RootToPixels covers it.
  for (const Object* step = &object; step != &root->Owner(); step = step->Parent()) toRoot = ToParent(*step) * toRoot;
  return *rootToPixels * toRoot;
}

std::optional<Vec2> Canvas::PixelToLocal(const Object& object, Vec2 pixel) {
  const std::optional<Affine> toPixels = ToPixels(object);
  // An object scaled to nothing has no inverse: many local points share one pixel.
  if (!toPixels || toPixels->Determinant() == 0) return std::nullopt;
  return toPixels->Inverse().Point(pixel);
}

std::optional<Affine> Canvas::RootToPixels() const {
  if (Mode() == CanvasMode::Overlay) {
    return Affine::At(ToVec2(Owner().Position()), Owner().Euler().z, ToVec2(Owner().Scale()));
  }
  const engine::Camera* viewer = Camera();
  if (!viewer || !viewer->IsActiveAndEnabled()) return std::nullopt;
  // StandBeforeCamera makes the canvas fill the view exactly, so the result is known without
  // projecting anything.
  if (mode == CanvasMode::Camera) return Affine::At(Screen::Size() / 2, 0, Vec2::One() * ScaleFactor());

  // A single unit would drown in the rounding of a small scale.
  constexpr float kReach = 50;
  // Like an upright sprite it faces the camera, wherever the object that carries it is heading.
  const Quat facing = viewer->Owner().Rotation() * Quat::FromEuler({0, 0, Owner().Euler().z});
  const auto project = [&, place = Owner().Position(), scale = Owner().Scale()](float x, float y) {
    return viewer->WorldToScreenPoint(place + facing * Scaled(Vec3{x, y, 0}, scale));
  };
  const Vec3 origin = project(0, 0);
  // An origin at or behind the camera has no sensible place on the screen.
  if (origin.z <= 0) return std::nullopt;
  // Facing the camera, all points of the canvas have the same depth, so two projected axes
  // describe the whole plane even in perspective.
  return Affine{ToVec2(project(kReach, 0) - origin) / kReach, ToVec2(project(0, kReach) - origin) / kReach,
                ToVec2(origin)};
}

bool Canvas::IsShown() const {
  return Owner().IsActiveInHierarchy() && std::ranges::all_of(Owner().AllAbove<Canvas>(), &Canvas::IsEnabled);
}

std::vector<Canvas*> Canvas::Layers() {
  // Sorts by mode, then by sorting order; equal keys keep the order of creation. Canvases A, B and
  // C of one mode with orders 1, 0 and 1 come out as B, A, C.
  std::multimap<std::pair<CanvasMode, int>, Canvas*> layers;
  for (const Ref<Canvas>& canvas : state->canvases) {
    if (canvas && canvas->IsShown() && canvas->IsLayer())
      layers.emplace(std::pair(canvas->Mode(), canvas->sortingOrder), canvas.Get());
  }
  const auto sorted = std::views::values(layers);
  return {sorted.begin(), sorted.end()};
}

bool Canvas::BelongsToLayerAbove(const Object& child) {
  const Canvas* canvas = child.Get<Canvas>();
  // A disabled canvas takes its whole branch out of the layer, and one that overrides sorting is
  // no part of it either.
  return !canvas || (canvas->IsEnabled() && !canvas->overrideSorting);
}

void Canvas::Describe(TypeOf<Canvas>& type) {
  type.Base<UiComponent>()
      .Field("sortingOrder", &Canvas::sortingOrder)
      .Field("overrideSorting", &Canvas::overrideSorting)
      .Field("mode", &Canvas::mode)
      .Field("camera", &Canvas::camera)
      .Field("cameraDistance", &Canvas::cameraDistance)
      .Field("referenceResolution", &Canvas::referenceResolution)
      .Operation("SetSortingOrder", &Canvas::SetSortingOrder);
}
static const Registered<Canvas> registered;

}  // namespace engine

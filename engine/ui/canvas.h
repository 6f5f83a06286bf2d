// The root of a tree of UI objects: it says where on the screen that tree is shown, and in front of which others.
#pragma once

#include <optional>
#include <vector>

#include "engine/input/screen.h"
#include "engine/ui/ui_component.h"

namespace engine {

class Camera;
class Painter;

// From back to front. An overlay covers the screen, and its world units are screen pixels. A camera canvas covers the
// screen too, but stands before its camera in the world. A world canvas has a place and size of its own.
enum class CanvasMode { World, Camera, Overlay };

// A canvas inside another is drawn as a part of it, unless it overrides sorting. Disabled, it hides all below it.
class Canvas final : public UiComponent {
 public:
  // The outermost canvas at or above an object; none outside a canvas.
  static Canvas* RootAbove(const Object& object);

  // These are the root's. A camera canvas without a camera is an overlay; a world canvas falls back on the main camera.
  CanvasMode Mode() const;
  engine::Camera* Camera() const;
  Rect PixelRect() const { return Screen::Bounds(); }

  int SortingOrder() const { return sortingOrder; }
  void SetSortingOrder(int value) { sortingOrder = value; }
  void SetOverrideSorting(bool value) { overrideSorting = value; }

  // The canvas is scaled so that all of this fits on the screen; the longer side gets more units.
  void SetReferenceResolution(Vec2 value);
  // Pixels to the unit.
  float ScaleFactor() const;

  // From an object's local space to the screen. None outside a canvas, or where no camera sees it.
  static std::optional<Affine> ToPixels(const Object& object);
  // The way back; none also for an object that is scaled to nothing.
  static std::optional<Vec2> PixelToLocal(const Object& object, Vec2 pixel);
  // The step from an object's local space to its parent's, seen flat.
  static Affine ToParent(const Object& object);
  // The upright rectangle on the screen around a local one.
  static Rect PixelBounds(Rect local, const Affine& toPixels);

  // The shown canvases that sort by themselves, from back to front.
  static std::vector<Canvas*> Layers();
  bool IsLayer() const { return overrideSorting || RootAbove(Owner()) == this; }
  // What a layer begins its drawing with; none where no camera sees it.
  std::optional<CanvasLook> LayerLook() const;
  // False for a child whose own canvas hides it, or lifts it into a layer of its own.
  static bool BelongsToLayerAbove(const Object& child);

  // For the renderer and the loop.
  static void DrawAll(Painter& painter);
  static void FollowCameras();

  static void Describe(TypeOf<Canvas>& type);

 private:
  void WhenCreated() override;
  void WhenEnabled() override { CoverScreen(); }
  void WhenRearranged(Keep kept) override;

  void CoverScreen();
  void StandBeforeCamera();
  std::optional<Affine> RootToPixels() const;
  bool IsShown() const;

  int sortingOrder = 0;
  bool overrideSorting = false;
  CanvasMode mode = CanvasMode::Overlay;
  Ref<engine::Camera> camera;
  float cameraDistance = 1;
  Vec2 referenceResolution{Screen::kReferenceWidth, Screen::kReferenceHeight};

  bool coversScreen = false;
};

}  // namespace engine

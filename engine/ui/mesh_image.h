// Base of images that change the vertices which they are drawn with, or choose their own material.
#pragma once

#include <optional>
#include <vector>

#include "engine/ui/image.h"

namespace engine {

struct UiVertex {
  Vec2 place;  // In local space.
  Color color;
  Vec2 uv;
  // The painter doesn't read these; they are for an override of DrawMesh.
  Vec4 extra1;
  Vec4 extra2;
};

struct UiMesh {
  std::vector<UiVertex> vertices;
  std::vector<int> indices;  // Three a triangle.
};

// The mesh is made again by itself when the rectangle, colour, sprite or fill has changed. It knows no radial fill.
class MeshImage : public Image {
 public:
  const UiMesh& Mesh() const;
  void MarkVerticesDirty() { meshSource.reset(); }
  const std::shared_ptr<engine::Material>& MaterialForDrawing() const;
  void MarkMaterialDirty() { chosenMaterial.reset(); }

  void SetMaterial(std::shared_ptr<engine::Material> value) override;
  void DrawOnCanvas(Painter& painter, const CanvasLook& look) const override;

  static void Describe(TypeOf<MeshImage>& type);

 protected:
  // Gets the mesh of the plain image: a quad, or up to nine for a sprite with a border.
  virtual void EditMesh(UiMesh& /*plain*/) const {}
  virtual std::shared_ptr<engine::Material> ChooseMaterial() const { return Material(); }
  virtual void DrawMesh(Painter& painter, const UiMesh& edited, const CanvasLook& look) const;

 private:
  struct Source {
    Rect whole;
    Rect filled;
    engine::Color color;
    const engine::Sprite* sprite = nullptr;
    bool operator==(const Source&) const = default;
  };
  UiMesh PlainMesh(const Source& source) const;

  mutable UiMesh mesh;
  mutable std::optional<Source> meshSource;
  mutable std::optional<std::shared_ptr<engine::Material>> chosenMaterial;
};

}  // namespace engine

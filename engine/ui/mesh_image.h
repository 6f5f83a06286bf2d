// Base of images that change the vertices which they are drawn with, or choose their own material and shader.
#pragma once

#include <optional>
#include <vector>

#include "engine/draw/vertex.h"
#include "engine/ui/image.h"

namespace engine {

struct UiMesh {
  std::vector<Vertex> vertices;  // In local space.
  std::vector<int> indices;      // Three a triangle.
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
  // Asked for each drawing. This is where the extra sets are read, and where it can blend with what lies behind.
  virtual PixelShader ChooseShader() const { return {}; }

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

/*
 * Builds the triangles of an image in local space, lets a subclass change them, and keeps the
 * result until its inputs differ. Drawing asks for the material and then for the mesh, which goes
 * through PlainMesh and EditMesh again only if it is stale. The canvas's tint goes onto a copy of
 * the vertices, so that the kept mesh stays free of it.
 */
#include "engine/ui/mesh_image.h"

#include "engine/draw/painter.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

// A line of the mesh's grid: where it lies, and the share of the sprite there.
struct Cut {
  float place;
  float share;
};

std::vector<Cut> CutsAlong(int axis, Rect whole, Rect filled, const Sprite* sprite, float borderScale) {
  const float from = filled.Min()[axis];
  const float to = filled.Max()[axis];
  // Without a border the shares are measured on the whole rectangle, so a part fill shows a part
  // of the sprite: filled from 0 to 40 of 100, they are 0 and 0.4.
  if (!sprite || !sprite->Border().Any()) {
    const auto cutAt = [&](float place) {
      return Cut{place, InverseLerp(whole.Min()[axis], whole.Max()[axis], place)};
    };
    return {cutAt(from), cutAt(to)};
  }
  const float low = axis == 0 ? sprite->Border().left : sprite->Border().bottom;
  const float high = axis == 0 ? sprite->Border().right : sprite->Border().top;
  // Shrinks borders that don't fit until they meet: 10 and 10 at scale 1 on a length of 15 give
  // 0.75, with cuts at 0, 7.5, 7.5 and 15. A border on the other axis alone leaves a sum of 0
  // here, which mustn't be divided by.
  const float scale = low + high > 0 ? Min(borderScale, (to - from) / (low + high)) : 0;
  const float side = sprite->Size()[axis];
  return {{from, 0}, {from + low * scale, low / side}, {to - high * scale, 1 - high / side}, {to, 1}};
}

}  // namespace

UiMesh MeshImage::PlainMesh(const Source& source) const {
  const std::vector<Cut> columns = CutsAlong(0, source.whole, source.filled, source.sprite, BorderScale());
  const int stride = static_cast<int>(columns.size());
  UiMesh plain;
  for (const Cut& row : CutsAlong(1, source.whole, source.filled, source.sprite, BorderScale())) {
    for (const Cut& column : columns) {
      const int corner = static_cast<int>(plain.vertices.size());
      plain.vertices.push_back({{column.place, row.place}, source.color, {column.share, row.share}});
      // The first row and column close no cell. With a stride of 4, corner 5 is the first that
      // does, with triangles 0, 4, 5 and 5, 1, 0.
      if (corner < stride || corner % stride == 0) continue;
      const int opposite = corner - stride - 1;
      plain.indices.insert(plain.indices.end(), {opposite, corner - 1, corner, corner, corner - stride, opposite});
    }
  }
  return plain;
}

const UiMesh& MeshImage::Mesh() const {
  const Source source{SpriteRect(), Filled(SpriteRect()), Color(), ShownSprite()};
  if (meshSource == source) return mesh;
  mesh = PlainMesh(source);
  EditMesh(mesh);
  meshSource = source;
  return mesh;
}

const std::shared_ptr<Material>& MeshImage::MaterialForDrawing() const {
  // A null material counts as chosen too, so ChooseMaterial isn't asked again until the mark is
  // set.
  if (!chosenMaterial) chosenMaterial = ChooseMaterial();
  return *chosenMaterial;
}

void MeshImage::SetMaterial(std::shared_ptr<engine::Material> value) {
  Image::SetMaterial(std::move(value));
  MarkMaterialDirty();
}

void MeshImage::DrawOnCanvas(Painter& painter, const CanvasLook& look) const {
  const auto& worn = MaterialForDrawing();
  const engine::Color tint = worn ? look.tint * worn->MainColor() : look.tint;
  // Mesh() must run before `mesh.indices` is read below, since it brings both up to date.
  std::vector<Vertex> vertices = Mesh().vertices;
  for (Vertex& vertex : vertices) vertex.color *= tint;
  painter.DrawTriangles(vertices, mesh.indices, look.toPixels, ShownSprite(), ChooseShader());
}

void MeshImage::Describe(TypeOf<MeshImage>& type) { type.Base<Image>().Abstract(); }
static const Registered<MeshImage> registered;

}  // namespace engine

// The layers by which cameras choose what they draw.
#pragma once

#include "engine/scene/layer_mask.h"
#include "engine/scene/object.h"

namespace Zorv::General {

namespace ChangeObjectLayer {

// Changes the layer of the object and of all below it, whether they are on or off.
inline void ChangeLayer(engine::Object& object, int layer) {
  object.SetLayer(layer);
  for (engine::Object* child : object.Children()) ChangeLayer(*child, layer);
}

}  // namespace ChangeObjectLayer

// One layer, as a field of a component.
class SingleLayer {
 public:
  int LayerIndex() const { return m_LayerIndex; }
  engine::LayerMask Mask() const { return engine::LayerMask::Of(m_LayerIndex); }
  // Anything but 1 to 31 is ignored.
  void Set(int layerIndex) {
    if (layerIndex > 0 && layerIndex < 32) m_LayerIndex = layerIndex;
  }

  template <class Self>
  static void Describe(engine::TypeOf<Self>& type) {
    type.Field("m_LayerIndex", &SingleLayer::m_LayerIndex);
  }

 private:
  int m_LayerIndex = 0;
};

}  // namespace Zorv::General

namespace LayerSetExtensions {

constexpr bool IsLayerInMask(engine::LayerMask mask, int layer) { return mask.Contains(layer); }

}  // namespace LayerSetExtensions

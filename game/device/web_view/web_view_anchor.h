// The part of the screen that web pages fill.
#pragma once

#include "engine/math/rect.h"
#include "engine/scene/component.h"

namespace engine {
class UiRect;
}

namespace Zorv::WebView {

class WebViewAnchor : public engine::Component {
 public:
  // In pixels.
  engine::Rect Area() const;

  static void Describe(engine::TypeOf<WebViewAnchor>& type);

 private:
  engine::Ref<engine::UiRect> anchorTransform;
};

}  // namespace Zorv::WebView

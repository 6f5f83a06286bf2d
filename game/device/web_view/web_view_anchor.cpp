/*
 * Turns two opposite corners of a UI rectangle into an origin and a size.
 */
#include "game/device/web_view/web_view_anchor.h"

#include "engine/types/describe.h"
#include "engine/ui/ui_rect.h"

namespace Zorv::WebView {

engine::Rect WebViewAnchor::Area() const {
  const auto corners = anchorTransform->WorldCorners();
  // Corners at (100, 50) and (500, 350) give an origin of 100, 50 and a size of 400 by 300.
  return {corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y};
}

void WebViewAnchor::Describe(engine::TypeOf<WebViewAnchor>& type) {
  type.Base<engine::Component>().Field("anchorTransform", &WebViewAnchor::anchorTransform);
}
static const engine::Registered<WebViewAnchor> registered;

}  // namespace Zorv::WebView

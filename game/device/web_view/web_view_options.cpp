/*
 * Translates the game's options into the style that the platform's web view takes, and describes
 * the same options to the engine by name. The URL schemes are no part of the style:
 * WebViewInstance adds them to the view one by one.
 */
#include "game/device/web_view/web_view_options.h"

#include "engine/types/describe.h"

namespace Zorv::WebView {

engine::WebViewStyle WebViewOptions::Style() const {
  // Designated initialisers must follow the order in which WebViewStyle declares its members, so a
  // new entry has to go in its proper place.
  return {.cache = webViewCacheMode,
          .usesWideViewport = useWideViewport,
          .bounces = bouncesEnabled,
          .hasToolbar = showToolbar,
          .hasNavigationButtons = showNavigationButtons,
          .title = titleText,
          .doneText = doneButtonText};
}

void WebViewOptions::Describe(engine::TypeOf<WebViewOptions>& type) {
  type.Field("urlSchemes", &WebViewOptions::urlSchemes)
      .Field("webViewCacheMode", &WebViewOptions::webViewCacheMode)
      .Field("useWideViewport", &WebViewOptions::useWideViewport)
      .Field("showToolbar", &WebViewOptions::showToolbar)
      .Field("titleText", &WebViewOptions::titleText)
      .Field("doneButtonText", &WebViewOptions::doneButtonText)
      .Field("showNavigationButtons", &WebViewOptions::showNavigationButtons)
      .Field("bouncesEnabled", &WebViewOptions::bouncesEnabled);
}

}  // namespace Zorv::WebView

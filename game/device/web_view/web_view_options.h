// How a web view looks, and how it treats its page.
#pragma once

#include <string>
#include <vector>

#include "engine/platform/web_view.h"
#include "engine/types/type_of.h"

namespace Zorv::WebView {

using WebViewCacheMode = engine::WebCache;

struct WebViewOptions {
  WebViewOptions() = default;
  WebViewOptions(bool showToolbar, bool showNavigationButtons)
      : showToolbar(showToolbar), showNavigationButtons(showNavigationButtons) {}

  // Links with such a scheme reach the game as messages.
  std::vector<std::string> urlSchemes;
  WebViewCacheMode webViewCacheMode = WebViewCacheMode::NoCache;
  bool useWideViewport = false;
  bool showToolbar = true;
  std::string titleText = " ";
  std::string doneButtonText = "Done";
  bool showNavigationButtons = false;
  bool bouncesEnabled = false;

  engine::WebViewStyle Style() const;

  static void Describe(engine::TypeOf<WebViewOptions>& type);
};

}  // namespace Zorv::WebView

// Web views as canvases of the game's own window. They show what SimplePage knows, and run no scripts.
#pragma once

#include "engine/platform/web_view.h"
#include "services/stand_in.h"

namespace services {

// Late, silent and failing hold for the pages that are loaded. A script taps a link or a button by its id or its words,
// and the toolbar's button as "WebPageDone".
class WebViewsStandIn final : public engine::WebViews, public StandIn {
 public:
  using Interface = engine::WebViews;

  std::unique_ptr<engine::WebView> Create(const std::string& name) override;

 private:
  friend class PageView;
};

}  // namespace services

#include "services/web/web_views_stand_in.h"

#include "services/stand_ins.h"
#include "services/web/page_view.h"

namespace services {

std::unique_ptr<engine::WebView> WebViewsStandIn::Create(const std::string& name) {
  Note("Create " + name);
  return std::make_unique<PageView>(*this, name);
}

static const Installed<WebViewsStandIn> installed;

}  // namespace services

// The game's web pages, by id.
#pragma once

#include <string>

#include "game/device/web_view/web_view_instance.h"

namespace Zorv::WebView {

// An id that nobody has created is logged, and ignored.
class WebViewManager {
 public:
  // The one that is there already stays as it is, with its own options.
  static WebViewInstance& CreateInstance(const std::string& instanceId, const WebViewOptions& options = {});
  static bool HasWebViewInstance(const std::string& instanceId) { return TryGetInstance(instanceId) != nullptr; }
  static WebViewInstance* TryGetInstance(const std::string& instanceId);
  static const WebViewOptions* TryGetInstanceOptions(const std::string& instanceId);

  static void UpdateWebViewInstanceOptions(const std::string& instanceId, const WebViewOptions& options);
  static void LoadUrlInInstance(const std::string& instanceId, const std::string& url, bool reload);
  static void ShowInstance(const std::string& instanceId, const std::string& url, bool reload);
  // Whether there is such an instance.
  static bool HideInstance(const std::string& instanceId);

  // Without an id: any.
  static bool IsInstanceDisplaying(const std::string& instanceId = {});
  // After ShowInstance and HideInstance. Whoever uses an instance directly listens to that.
  static inline engine::StaticEvent<> DisplayStateChangeAction;

  static void Initialize();
};

}  // namespace Zorv::WebView

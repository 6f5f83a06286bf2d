// Shows how to open a web page over the game.
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "engine/ui/text_input.h"
#include "game/device/web_view/web_view_manager.h"

namespace Zorv::Samples {

using WebView::WebViewManager;

// Creates its web view once at the start and shows that same one again at each press, with
// whatever the input field holds then.
class ExampleWebViewController : public engine::Component {
 public:
  void OnOpenPressed() {
    // The options are handed over again because creating an instance under an existing id leaves
    // the old options in place.
    WebViewManager::UpdateWebViewInstanceOptions(kInstanceId, webViewOptions);
    // Without the reload, a page that is already loaded would stay, even for a different address.
    WebViewManager::ShowInstance(kInstanceId, inputUrl->Text(), /*reload=*/true);
  }

  static void Describe(engine::TypeOf<ExampleWebViewController>& type) {
    type.Base<engine::Component>()
        .Field("inputUrl", &ExampleWebViewController::inputUrl)
        .Field("webViewOptions", &ExampleWebViewController::webViewOptions)
        .Operation("OnOpenPressed", &ExampleWebViewController::OnOpenPressed);
  }

 private:
  static constexpr const char* kInstanceId = "ExampleWebView";

  // Has to come before the first press, since the manager ignores ids that were not created.
  void WhenStarted() override { WebViewManager::CreateInstance(kInstanceId, webViewOptions); }

  engine::Ref<engine::TextInput> inputUrl;
  WebView::WebViewOptions webViewOptions;
};
static const engine::Registered<ExampleWebViewController> registered;

}  // namespace Zorv::Samples

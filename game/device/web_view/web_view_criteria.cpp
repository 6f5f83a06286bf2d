// Whether a web page lies over the game.
#include "engine/types/describe.h"
#include "game/device/web_view/web_view_manager.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::Conditions {
namespace {

// Holds no state of its own: the manager is asked afresh at each check, and an id that nobody has
// created counts as not displayed.
class CriterionWebViewActive : public Criterion {
 public:
  static void Describe(engine::TypeOf<CriterionWebViewActive>& type) {
    type.Base<Criterion>().Field("webViewInstanceId", &CriterionWebViewActive::webViewInstanceId);
  }

 private:
  bool IsEnabled() const override { return WebView::WebViewManager::IsInstanceDisplaying(webViewInstanceId); }
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    // The manager raises this after it has shown or hidden a page, so a refresh that asks
    // IsEnabled gets the new answer.
    WebView::WebViewManager::DisplayStateChangeAction() += onRefreshState;
  }

  std::string webViewInstanceId;  // Empty: any.
};
const engine::Registered<CriterionWebViewActive> active;

}  // namespace
}  // namespace Zorv::Conditions

// Tells the game that the hub's web page lies over it.
#include "engine/types/describe.h"
#include "game/earnhub/webview/earning_hub_webview_handler.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/screens/ui_screen_manager.h"

namespace Zorv::EarningHub {

// The game runs on under the page, so a screen is shown behind it: whoever waits for a clear view, waits.
class HubPageCover : public engine::Component {
 public:
  static void Describe(engine::TypeOf<HubPageCover>& type) {
    type.Base<engine::Component>().Field("screen", &HubPageCover::screen);
  }

 private:
  void WhenCreated() override {
    EarningHubWebviewHandler::DisplayStateChangeAction() += {this, &HubPageCover::FollowPage};
    // Whoever closes every screen closes the page.
    screen->beginHideAction += {this, [] {
                                  if (EarningHubWebviewHandler::IsWebviewOpen())
                                    EarningHubWebviewHandler::ForceCloseWebView();
                                }};
  }

  void FollowPage() {
    const bool isOpen = EarningHubWebviewHandler::IsWebviewOpen();
    if (isOpen == screen->IsDisplaying()) return;
    if (!isOpen) return screen->Hide(/*instant=*/true);
    // No scene brought the screen along, so those who watch the screens hear of it now that they are there.
    Zorv::UI::UiScreenManager::ScreenMadeAction().Raise(*screen);
    screen->Display(/*instant=*/true);
    // An offer sends the player out, with news for when they are back.
    Game::UI::DialogTurns::HoldClaimUntilViewIsClear();
  }

  engine::Ref<Zorv::UI::UiScreen> screen;
};
static const engine::Registered<HubPageCover> registered;

}  // namespace Zorv::EarningHub

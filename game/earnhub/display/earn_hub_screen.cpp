#include "game/earnhub/display/earn_hub_screen.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/earnhub/display/earn_hub_display.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/sats/wallet/enable_sats_system_manager.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/hud/told.h"
#include "game/ui/screens/ui_screen_manager.h"

namespace Zorv::EarningHub::UI {

void EarnHubScreen::WhenCreated() {
  UiScreen::WhenCreated();
  display = Owner().Require<EarnHubDisplay>();
  onBackRefused += {display, &EarnHubDisplay::OnCloseButtonPressed};
  display->OpenStarted += {this, &EarnHubScreen::OnOpenStarted};
  display->CloseStarted += {this, [this] {
                              if (IsDisplaying()) Hide(/*instant=*/false);
                            }};
  // The screens of a scene end with it, and the hub outlasts scenes.
  Lifecycle::SceneLoader::SceneLoadStartAction() += {this, &EarnHubScreen::Close};
  // Nothing in it could be collected.
  Game::Vuz::EnableSatsSystemManager::SatsSystemEnabledAction() += {this, [this](bool areSatsOn) {
                                                                      if (!areSatsOn) Close();
                                                                    }};
}

void EarnHubScreen::OnOpenStarted() {
  // No scene brought it along, so those who watch the screens hear of it now that they are there.
  if (!std::exchange(isKnown, true)) Zorv::UI::UiScreenManager::ScreenMadeAction().Raise(*this);
  Display(/*instant=*/false);
  Game::UI::Told::Note("EarnHubHint");  // Whoever is here needs no bubble that shows the way.
  // An offer sends the player out, with a reward for when they are back.
  Game::UI::DialogTurns::HoldClaimUntilViewIsClear();
}

void EarnHubScreen::Close() {
  if (!display->IsClosed()) display->Toggle(false);
}

void EarnHubScreen::OnHide() {
  if (!display->IsClosing()) display->Toggle(false);
}

void EarnHubScreen::Describe(engine::TypeOf<EarnHubScreen>& type) { type.Base<UiScreen>(); }
static const engine::Registered<EarnHubScreen> registered;

}  // namespace Zorv::EarningHub::UI

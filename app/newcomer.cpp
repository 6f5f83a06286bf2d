/*
 * Takes a new player through the first questions, and on request through the tutorial. Two
 * routines run in the game's persistent host, look at the screen every half second and make the
 * tap that is due. The one for the tutorial first waits for the one that gets past the loading
 * screen.
 */
#include "app/newcomer.h"

#include "app/hands.h"
#include "app/look.h"
#include "engine/input/input_feed.h"
#include "engine/scene/scenes.h"
#include "engine/ui/tap_point.h"
#include "game/framework/lifecycle/persistent_routine_host.h"
#include "game/sats/agecheck/age_check_panel.h"
#include "game/startup/loading_screen_helper.h"
#include "game/ui/screens/privacy_consent_screen.h"
#include "game/ui/tutorial/pointing_hand.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace app {
namespace {

using engine::Scenes;
using Zorv::AgeCheck::AgeCheckPanel;
using Zorv::Lifecycle::LoadingScreenHelper;

constexpr double kSecondsToRead = 0.5;

void TapIfInReach(std::string_view name) {
  if (TapPointIfInReach(engine::FindTapTarget(name))) Hands::Tap(name);
}

engine::Routine GetPastLoadingScreen() {
  // Both conditions are needed: before the loading screen first appears there is none to be found
  // either, and the routine would end at once.
  while (!LoadingScreenHelper::HasShownLoadingScreen() || Scenes::Get<LoadingScreenHelper>()) {
    co_await engine::Seconds{kSecondsToRead};
    if (LoadingScreenHelper::HasShownLoadingScreen()) AnswerNewPlayersQuestion();
  }
}

engine::Routine OpenShop() {
  using namespace Gameplay::Tutorial;
  co_await GetPastLoadingScreen();
  co_await engine::Seconds{kSecondsToRead};
  while (TutorialManager::IsTutorialActive()) {
    const auto* hand = Scenes::Get<PointingHand>();
    // Taps where the hand points; with no hand or spot, it waits for the next round.
    if (hand && hand->Spot()) engine::InputFeed::Tap(*hand->Spot());
    co_await engine::Seconds{kSecondsToRead};
  }
}

}  // namespace

// Makes at most one tap, so it has to be called again until the questions are gone. Consent comes
// before age.
void AnswerNewPlayersQuestion() {
  const auto* consent = Scenes::Get<Zorv::UI::PrivacyConsentScreen>();
  if (consent && consent->IsDisplaying()) return TapIfInReach("AcceptTerms");
  if (const auto* panel = Scenes::Get<AgeCheckPanel>()) {
    // The slider is tapped until the selection reaches the least that is allowed, and then it is
    // confirmed.
    TapIfInReach(panel->CurrentAgeSelection() < AgeCheckPanel::MinAgeSelection ? "AgeSlider" : "ConfirmAge");
  }
}

void SendInNewcomer() { Zorv::Lifecycle::PersistentRoutineHost::Instance()->StartRoutine(GetPastLoadingScreen()); }

void SendInShopkeeper() { Zorv::Lifecycle::PersistentRoutineHost::Instance()->StartRoutine(OpenShop()); }

}  // namespace app

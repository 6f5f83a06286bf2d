#include "app/newcomer.h"

#include "app/hands.h"
#include "engine/scene/scenes.h"
#include "game/framework/lifecycle/persistent_routine_host.h"
#include "game/sats/agecheck/age_check_panel.h"
#include "game/startup/loading_screen_helper.h"
#include "game/ui/screens/privacy_consent_screen.h"

namespace app {
namespace {

using engine::Scenes;
using Zorv::AgeCheck::AgeCheckPanel;
using Zorv::Lifecycle::LoadingScreenHelper;

constexpr double kSecondsToRead = 0.5;

engine::Routine GetPastLoadingScreen() {
  while (!LoadingScreenHelper::HasShownLoadingScreen() || Scenes::Get<LoadingScreenHelper>()) {
    co_await engine::Seconds{kSecondsToRead};
    if (LoadingScreenHelper::HasShownLoadingScreen()) AnswerNewPlayersQuestion();
  }
}

}  // namespace

void AnswerNewPlayersQuestion() {
  const auto* consent = Scenes::Get<Zorv::UI::PrivacyConsentScreen>();
  if (consent && consent->IsDisplaying()) return Hands::Tap("AcceptTerms");
  if (const auto* panel = Scenes::Get<AgeCheckPanel>()) {
    Hands::Tap(panel->CurrentAgeSelection() < AgeCheckPanel::MinAgeSelection ? "AgeSlider" : "ConfirmAge");
  }
}

void SendInNewcomer() { Zorv::Lifecycle::PersistentRoutineHost::Instance()->StartRoutine(GetPastLoadingScreen()); }

}  // namespace app

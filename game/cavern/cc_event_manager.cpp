#include "game/cavern/cc_event_manager.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "engine/time/time.h"
#include "game/analytics/events/navigation_events.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/ui/transitions/castle_scene_transition.h"

namespace Events::CrystalCavern {

using Gameplay::Castle::CastleSceneTransition;
using Zorv::Lifecycle::SceneLoader;

// From Monday at eight to the next at seven.
engine::TimeSpan CCEventManager::TimeLeft() {
  const engine::TimeSpan sinceFirst =
      engine::Time::UtcNow() - InitialDateTimeReference() - engine::TimeSpan::FromHours(8);
  const double hours = std::fmod(sinceFirst.TotalHours(), 7 * 24);
  return engine::TimeSpan::FromHours(hours < 0 ? 0 : std::max(7 * 24 - 1 - hours, 0.0));
}

int CCEventManager::WeekIndex() { return GetWeekIndex(engine::Time::UtcNow()); }

int CCEventManager::GetWeekIndex(engine::DateTime date) {
  if (date < InitialDateTimeReference()) return 0;
  return static_cast<int>((date - InitialDateTimeReference()).TotalDays()) / 7;
}

static void Enter(std::string_view scene, const char* screen) {
  if (!CCEventManager::IsEventActive()) return;
  AnalyticsHelper::SendUiNavigateEvent(screen);
  CCEventManager::OnRegisterEventAccess().Raise();
  CastleSceneTransition::FadeTransition([scene] { SceneLoader::LoadScene(std::string(scene)); });
}

void CCEventManager::OpenEventMenuScene() { Enter(CCEventSceneName, "crystal_caverns_mainmenu"); }
void CCEventManager::LoadMiniGame() { Enter(CCMiniGameSceneName, "crystal_caverns_minigame"); }

void CCEventManager::ReturnToMainGameScene() {
  CastleSceneTransition::FadeTransition([] { Gameplay::Stages::StageManager::LoadCurrentStage(); });
}

}  // namespace Events::CrystalCavern

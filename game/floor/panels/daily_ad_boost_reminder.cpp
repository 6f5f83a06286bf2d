// Offers the free advert boost to a player who comes back after more than a day.
#include "engine/scene/object.h"
#include "engine/scene/scenes.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "game/data/remote_config/remote_values.h"
#include "game/economy/boosts/timed_boost_handler.h"
#include "game/floor/jobs/prompt_manager.h"
#include "game/save/timers/idle_time_handler.h"

namespace Game::UI {

using namespace Gameplay;
using namespace Gameplay::Economy;

constexpr int IdleSecondsBeforeReminder = 86400;
static constinit engine::Static<bool> _usedThisSession;

class DailyAdBoostReminder : public engine::Component {
 public:
  void RegisterUsedFreeBoost();
  void OnBoostActivated(const std::string& /*boostId*/) { Hide(); }

  static void Describe(engine::TypeOf<DailyAdBoostReminder>& type);

 private:
  void WhenStarted() override;
  void SetShown(bool shown);
  void Hide();
  PromptManager* Prompts() const;

  engine::Ref<engine::Button> freeAdButton;
  engine::Ref<engine::Object> promptHolder;
  engine::Ref<PromptManager> promptManager;  // The floor's prompts wait while the reminder shows.
  Zorv::RemoteConfig::RemoteBool showDailyFreeAdBoost;
  Zorv::RemoteConfig::RemoteBool promptEnabled;
};

void DailyAdBoostReminder::WhenStarted() {
  if (Zorv::Timing::IdleTimeHandler::LastCalculatedIdleTime() <= IdleSecondsBeforeReminder || *_usedThisSession) return;
  SetShown(true);
  freeAdButton->OnClick() += {this, &DailyAdBoostReminder::RegisterUsedFreeBoost};
  TimedBoostHandler::OnActivateBoost() += {this, &DailyAdBoostReminder::OnBoostActivated};
}

void DailyAdBoostReminder::RegisterUsedFreeBoost() {
  *_usedThisSession = true;
  Hide();
}

void DailyAdBoostReminder::SetShown(bool shown) {
  freeAdButton->Owner().SetActive(shown && showDailyFreeAdBoost.Value());
  promptHolder->SetActive(shown && promptEnabled.Value());
  if (PromptManager* prompts = Prompts()) prompts->PausePrompts();
}

void DailyAdBoostReminder::Hide() {
  SetShown(false);
  if (PromptManager* prompts = Prompts()) prompts->ResumePrompts();
}

// The HUD can't name what stands in the stage's scene.
PromptManager* DailyAdBoostReminder::Prompts() const {
  if (promptManager) return promptManager.Get();
  const std::vector<PromptManager*> found = engine::Scenes::All<PromptManager>();
  return found.empty() ? nullptr : found.front();
}

void DailyAdBoostReminder::Describe(engine::TypeOf<DailyAdBoostReminder>& type) {
  type.Base<engine::Component>()
      .Field("freeAdButton", &DailyAdBoostReminder::freeAdButton)
      .Field("promptHolder", &DailyAdBoostReminder::promptHolder)
      .Field("promptManager", &DailyAdBoostReminder::promptManager)
      .Field("showDailyFreeAdBoost", &DailyAdBoostReminder::showDailyFreeAdBoost)
      .Field("promptEnabled", &DailyAdBoostReminder::promptEnabled)
      .Operation("RegisterUsedFreeBoost", &DailyAdBoostReminder::RegisterUsedFreeBoost);
}
static const engine::Registered<DailyAdBoostReminder> dailyAdBoostReminder;

}  // namespace Game::UI

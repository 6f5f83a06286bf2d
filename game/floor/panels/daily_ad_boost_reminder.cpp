// Offers the free advert boost to a player who comes back after more than a day.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "game/data/remote_config/remote_values.h"
#include "game/economy/boosts/timed_boost_handler.h"
#include "game/save/timers/idle_time_handler.h"

namespace Game::UI {

using Gameplay::Economy::TimedBoostHandler;

// The comparison below is "not more than", so exactly 86400 seconds away still shows nothing and
// 86401 does.
constexpr int IdleSecondsBeforeReminder = 86400;
// It lies outside the component, so a reminder that starts later can still see that the offer was
// used. Only a click sets it, and nothing here clears it.
static constinit engine::Static<bool> _usedThisSession;

class DailyAdBoostReminder : public engine::Component {
 public:
  void RegisterUsedFreeBoost();
  void OnBoostActivated(const std::string& /*boostId*/) { SetShown(false); }

  static void Describe(engine::TypeOf<DailyAdBoostReminder>& type);

 private:
  void WhenStarted() override;
  void SetShown(bool shown);

  engine::Ref<engine::Button> freeAdButton;
  engine::Ref<engine::Object> promptHolder;
  Zorv::RemoteConfig::RemoteBool showDailyFreeAdBoost;
  Zorv::RemoteConfig::RemoteBool promptEnabled;
};

void DailyAdBoostReminder::WhenStarted() {
  // Leaving here touches neither object and connects no handler: button and prompt stay as the
  // scene has them.
  if (Zorv::Timing::IdleTimeHandler::LastCalculatedIdleTime() <= IdleSecondsBeforeReminder || *_usedThisSession) return;
  SetShown(true);
  freeAdButton->OnClick() += {this, &DailyAdBoostReminder::RegisterUsedFreeBoost};
  // A boost that is activated elsewhere hides the offer too, but doesn't count as using it: the
  // flag stays unset.
  TimedBoostHandler::OnActivateBoost() += {this, &DailyAdBoostReminder::OnBoostActivated};
}

void DailyAdBoostReminder::RegisterUsedFreeBoost() {
  *_usedThisSession = true;
  SetShown(false);
}

// The two remote switches are independent, so the button can show without the prompt, or the
// prompt without the button. Hiding works whatever they say.
void DailyAdBoostReminder::SetShown(bool shown) {
  freeAdButton->Owner().SetActive(shown && showDailyFreeAdBoost.Value());
  promptHolder->SetActive(shown && promptEnabled.Value());
}

void DailyAdBoostReminder::Describe(engine::TypeOf<DailyAdBoostReminder>& type) {
  type.Base<engine::Component>()
      .Field("freeAdButton", &DailyAdBoostReminder::freeAdButton)
      .Field("promptHolder", &DailyAdBoostReminder::promptHolder)
      .Field("showDailyFreeAdBoost", &DailyAdBoostReminder::showDailyFreeAdBoost)
      .Field("promptEnabled", &DailyAdBoostReminder::promptEnabled)
      .Operation("RegisterUsedFreeBoost", &DailyAdBoostReminder::RegisterUsedFreeBoost);
}
static const engine::Registered<DailyAdBoostReminder> dailyAdBoostReminder;

}  // namespace Game::UI

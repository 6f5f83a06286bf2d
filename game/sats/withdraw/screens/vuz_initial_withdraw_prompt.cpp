// Tells a player who has begun to earn sats, and isn't logged in to VUZ, that they can be cashed out: once in a save.
#include "engine/scene/scene_event.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/conditions/dropdown_condition_id.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/saved.h"

namespace Game::Vuz {

class VuzInitialWithdrawPrompt : public engine::Component {
  using Self = VuzInitialWithdrawPrompt;

 public:
  void NotePrompted() { saveHasPrompted->SetValue(true); }
  // Who has found the way with sats in hand needs nobody to point at it. Without any, the first are still news.
  void NoteCashOutOpened() {
    if (VuzManager::Satoshis() > 0) NotePrompted();
  }

  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("saveHasPrompted", &Self::saveHasPrompted,
               Zorv::Save::ManagedSaveValueAttribute("VuzInitialWithdrawPromptHasPrompted"))
        .Field("shouldPromptCondition", &Self::shouldPromptCondition)
        .Field("onPrompt", &Self::onPrompt)
        .Operation("NotePrompted", &Self::NotePrompted)
        .Operation("NoteCashOutOpened", &Self::NoteCashOutOpened);
  }

 private:
  // The wallet reports its balance once as it starts, which is no earning.
  static constexpr float kQuietSeconds = 10;

  void WhenStarted() override { VuzManager::OnSatValueChanged() += {this, &Self::OnBalanceChanged}; }

  void OnBalanceChanged() {
    if (saveHasPrompted->Value() || !Zorv::Conditions::ConditionManager::IsConditionEnabled(shouldPromptCondition))
      return;
    if (engine::Time::Now() < kQuietSeconds || !VuzManager::Instance()->CanEarnSats()) return;
    VUZZorv::VUZZorvAuthLogin::IsLoggedIn() ? NotePrompted() : onPrompt.Raise();
  }

  Zorv::Save::Saved<Zorv::Save::SaveValueBool> saveHasPrompted;
  Zorv::Conditions::DropdownConditionId shouldPromptCondition;
  engine::SceneEvent<> onPrompt;
};
static const engine::Registered<VuzInitialWithdrawPrompt> registered;

}  // namespace Game::Vuz

#include "game/economy/income/sales.h"

#include <algorithm>
#include <cmath>

#include "engine/loop/hooks.h"
#include "engine/time/time.h"
#include "game/economy/boosts/global_speed_modifier_controller.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/save/saved.h"
#include "game/ui/services/ui_focus_handler.h"

namespace Gameplay::Economy {
namespace {

using namespace Zorv::Save;
using engine::Time;
using Stages::StageManager;

constexpr float kSecondsOfLook = 20;
constexpr float kSecondsOfBreak = 60;  // Without customers, or with a screen open: such a look tells nothing.
constexpr double kWeightOfLook = 0.2;

// 0 until a stage's first look has ended.
StaticSaved<Sales, MultiSaveValueOf<SaveValueDouble>> hands("HandsAtWork", MultiSaveGroup::GameplayType);

struct Look {
  double sold = 0;
  float since = 0;
};
constinit engine::Static<Look> look;

void BeginLook() { *look = {.since = Time::Now()}; }

void BeginStage() {
  hands->SetValue(0);
  BeginLook();
}

// What was known of a mine still holds after a restart, a challenge and a restored save; only what was sold elsewhere
// is none of its look.
const engine::StartupHook hook([] {
  StageManager::OnStageChanged() += &BeginStage;
  StageManager::OnStageSceneLoaded() += &BeginLook;
  Stages::GameplayMode::OnSwitched() += &BeginLook;
});

void EndLook(double seconds) {
  const double ofOne = CurrentLevelPropertiesAccessor::GetOneWorkersEarningsPerSecond(true);
  if (seconds < kSecondsOfBreak && ofOne > 0) {
    const double seen = look->sold / seconds / ofOne;
    const double known = hands->Value();
    hands->SetValue(known > 0 ? std::lerp(known, seen, kWeightOfLook) : seen);
  }
  BeginLook();
}

}  // namespace

double Sales::HandsAtWork() { return std::max(hands->Value(), 1.0); }

void Sales::Sell(double price) {
  CurrencyWallet::Coins().AddCurrency(price, {"customer_job_complete"});
  look->sold += price / GlobalSpeedModifierController::GlobalSpeedModifier();
  const float seconds = Time::Now() - look->since;
  // What an open screen shows is what it pays.
  if (seconds >= kSecondsOfLook && Game::UI::UIFocusHandler::IsScreenClear()) EndLook(seconds);
}

}  // namespace Gameplay::Economy

#include "game/economy/income/sales.h"

#include <algorithm>
#include <optional>
#include <utility>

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
using Saved = MultiSaveValueOf<SaveValueDouble>;

constexpr double kSecondsOfMemory = 120;
constexpr double kSecondsOfGuess = 10;  // What the last stage's hands did counts as much in the next one.
constexpr float kSecondsOfBreak = 60;   // Nobody came: that tells nothing about the hands.

StaticSaved<Sales, Saved> hands("HandsAtWork", MultiSaveGroup::GameplayType);
StaticSaved<Sales, Saved> secondsSeen("SecondsOfHandsAtWork", MultiSaveGroup::GameplayType);

constinit engine::Static<std::optional<float>> lastSale;  // On this floor.

void BeginFloor() { lastSale->reset(); }

const engine::StartupHook hook([] {
  Stages::StageManager::OnStageChanged() += [] {
    secondsSeen->SetValue(0);
    BeginFloor();
  };
  Stages::StageManager::OnStageSceneLoaded() += &BeginFloor;
  Stages::GameplayMode::OnSwitched() += &BeginFloor;
});

// An average that forgets. `work` is in seconds of one pair of hands.
void Learn(double work, double seconds) {
  const double known = std::max(secondsSeen->Value(), kSecondsOfGuess);
  hands->SetValue((hands->Value() * known + work) / (known + seconds));
  secondsSeen->SetValue(std::min(known + seconds, kSecondsOfMemory));
}

}  // namespace

double Sales::HandsAtWork() { return std::max(hands->Value(), 1.0); }

void Sales::Sell(double price) {
  CurrencyWallet::Coins().AddCurrency(price, {"customer_job_complete"});

  const std::optional<float> before = std::exchange(*lastSale, Time::Now());
  const double ofOne = CurrentLevelPropertiesAccessor::GetOneWorkersEarningsPerSecond(true);
  const bool isMeasured = before && Time::Now() - *before < kSecondsOfBreak && ofOne > 0;
  // What an open screen shows is what it pays.
  if (!isMeasured || !Game::UI::UIFocusHandler::IsScreenClear()) return;
  Learn(price / (ofOne * GlobalSpeedModifierController::GlobalSpeedModifier()), Time::Now() - *before);
}

}  // namespace Gameplay::Economy

// Buys again and again while a price button is held, ever faster and at a rising pitch.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/pointer_handlers.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/ui/audio/audio_manager.h"

namespace Game::UI {

// It buys on the press, so the price button must not buy on its click too.
class HoldToUpgradeHelper : public engine::Component, public engine::PressHandler, public engine::HoverHandler {
 public:
  static void Describe(engine::TypeOf<HoldToUpgradeHelper>& type);

 private:
  void WhenPointerDown(const engine::PointerEvent&) override;
  void WhenPointerUp(const engine::PointerEvent&) override { ticking.Stop(); }
  void WhenPointerExited(const engine::PointerEvent&) override { ticking.Stop(); }
  engine::Routine Tick();

  float startTickRate = 0.35f;  // Seconds between two purchases.
  float maxTickRate = 0.06f;
  int ticksToMax = 8;
  engine::Ref<Gameplay::Economy::CurrencyDependentButton> buyButton;

  engine::RoutineHandle ticking;
};

void HoldToUpgradeHelper::WhenPointerDown(const engine::PointerEvent&) {
  ticking.Stop();
  ticking = StartRoutine(Tick());
}

engine::Routine HoldToUpgradeHelper::Tick() {
  for (int tick = 0; buyButton->TryPurchase(tick == 0); ++tick) {
    const auto n = static_cast<float>(tick);
    Audio::AudioManager::Instance()->Play("ButtonDown", Owner().Position(), 1, 1 + engine::Min(0.9f + 0.05f * n, 1.5f));
    const float share = engine::InverseLerp(0, static_cast<float>(ticksToMax), n);
    co_await engine::Seconds{engine::Lerp(startTickRate, maxTickRate, share)};
  }
}

void HoldToUpgradeHelper::Describe(engine::TypeOf<HoldToUpgradeHelper>& type) {
  type.Base<engine::Component>()
      .Field("startTickRate", &HoldToUpgradeHelper::startTickRate)
      .Field("maxTickRate", &HoldToUpgradeHelper::maxTickRate)
      .Field("ticksToMax", &HoldToUpgradeHelper::ticksToMax)
      .Field("buyButton", &HoldToUpgradeHelper::buyButton);
}
static const engine::Registered<HoldToUpgradeHelper> holdToUpgradeHelper;

}  // namespace Game::UI

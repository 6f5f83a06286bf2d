// Buys again and again while a price button is held, ever faster and at a rising pitch.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/pointer_handlers.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/save/saved.h"
#include "game/ui/audio/audio_manager.h"

namespace Game::UI {

// Who has bought so many levels one by one, up to level 5 of the first station, is told how to have them by the dozen.
constexpr int kTapsBeforeLesson = 4;

class HoldToUpgradeHelper;
static Zorv::Save::StaticSaved<HoldToUpgradeHelper, Zorv::Save::SaveValueBool> knowsHowToHold(
    "KnowsHowToHold", Zorv::Save::SaveOnChange());
static constinit engine::Static<int> levelsTapped;

// It buys on the press, so the price button must not buy on its click too.
class HoldToUpgradeHelper : public engine::Component, public engine::PressHandler, public engine::HoverHandler {
 public:
  // The lesson was given.
  void NoteTaught() { knowsHowToHold->SetValue(true); }
  // While there is a level to be had by it. The button is gone at a station's top, and still hears of each price.
  void OfferLesson() const {
    if (!lesson) return;
    const bool isDue = !knowsHowToHold->Value() && *levelsTapped >= kTapsBeforeLesson;
    lesson->SetActive(isDue && Owner().IsActiveSelf() && buyButton->IsAffordable());
  }

  static void Describe(engine::TypeOf<HoldToUpgradeHelper>& type);

 private:
  void WhenEnabled() override { OfferLesson(); }
  void CountPurchase(int tick);

  void WhenPointerDown(const engine::PointerEvent&) override;
  void WhenPointerUp(const engine::PointerEvent&) override { ticking.Stop(); }
  void WhenPointerExited(const engine::PointerEvent&) override { ticking.Stop(); }
  engine::Routine Tick();

  float startTickRate = 0.35f;  // Seconds between two purchases.
  float maxTickRate = 0.06f;
  int ticksToMax = 8;
  engine::Ref<Gameplay::Economy::CurrencyDependentButton> buyButton;
  engine::Ref<engine::Object> lesson;  // Switched on once.

  engine::RoutineHandle ticking;
};

void HoldToUpgradeHelper::WhenPointerDown(const engine::PointerEvent&) {
  ticking.Stop();
  ticking = StartRoutine(Tick());
}

void HoldToUpgradeHelper::CountPurchase(int tick) {
  if (tick == 0) ++*levelsTapped;
  if (tick == 0) return OfferLesson();
  if (!knowsHowToHold->Value()) NoteTaught();
  if (lesson) lesson->SetActive(false);
}

engine::Routine HoldToUpgradeHelper::Tick() {
  for (int tick = 0; buyButton->TryPurchase(tick == 0); ++tick) {
    CountPurchase(tick);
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
      .Field("buyButton", &HoldToUpgradeHelper::buyButton)
      .Field("lesson", &HoldToUpgradeHelper::lesson)
      .Operation("NoteTaught", &HoldToUpgradeHelper::NoteTaught)
      .Operation("OfferLesson", &HoldToUpgradeHelper::OfferLesson);
}
static const engine::Registered<HoldToUpgradeHelper> holdToUpgradeHelper;

}  // namespace Game::UI

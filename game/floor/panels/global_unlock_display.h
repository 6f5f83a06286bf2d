// One row of the list of unlocks.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/routine.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Zorv::Timing {
class TimerDisplayFormatter;
}

namespace Gameplay::Economy {

class CurrencyDependentButton;

// It sells its unlock, then shows the wait in the price's place and beside it offers to skip that, and goes when the
// unlock is collected. After a purchase a tick lies over the price for a moment, so that the next tap of a quick finger
// buys nothing else.
class GlobalUnlockDisplay : public engine::Component {
 public:
  // The second action gets what the player lacks for a skip.
  void Setup(int unlockIndex, engine::Action<> onPurchase, const engine::Action<double>& onCannotAfford);
  void Dispose();

  int UnlockIndex() const { return cachedUnlockIndex; }
  engine::Image& StarIcon() const;
  CurrencyDependentButton& BuyButton() const;

  static void Describe(engine::TypeOf<GlobalUnlockDisplay>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;

  void ShowIcons() const;
  void ShowTexts() const;
  void ShowTime(double seconds) const;
  void OfferSkip();
  engine::Routine ShowTick();
  engine::Routine Leave();
  void OnSecondsLeft(int seconds);

  engine::Ref<engine::Image> mainIcon;
  engine::Ref<engine::Image> overlayIcon;
  engine::Ref<engine::Image> starIcon;
  engine::Ref<engine::Image> satsIcon;
  engine::Ref<engine::Image> unlockTimerIcon;
  engine::Ref<engine::Label> nameLabel;
  engine::Ref<engine::Label> descriptionLabel;
  engine::Ref<engine::Label> unlockTimeLabel;
  engine::Ref<engine::Label> timeLeftLabel;  // Once it is ordered.
  engine::Ref<CurrencyDependentButton> buyButton;
  engine::Ref<CurrencyDependentButton> skipButton;
  engine::Ref<engine::Object> boughtTick;
  engine::Ref<Zorv::Timing::TimerDisplayFormatter> timeFormatter;

  int cachedUnlockIndex = -1;
  bool isLeaving = false;
  engine::RoutineHandle orderTick;
};

}  // namespace Gameplay::Economy

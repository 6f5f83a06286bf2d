// The screen on which the piggy bank is topped up and bought.
#pragma once

#include "game/ui/screens/ui_screen.h"

namespace engine {
class Button;
class Label;
class Slider;
}  // namespace engine
namespace Zorv::Purchasing {
class PurchaseButton;
}

namespace Gameplay::Economy {

// It starts with its scene, hidden, so that it receives a purchase that the last run didn't live to see.
class PiggyBankPopup : public Zorv::UI::UiScreen {
 public:
  void HandleAdFill();

  static inline engine::StaticEvent<> OnOpenedPopup;

  static void Describe(engine::TypeOf<PiggyBankPopup>& type);

 private:
  void WhenStarted() override;
  void OnDisplay() override;
  void OnPurchased();
  void Refresh();
  void RefreshTopUp();

  engine::Ref<engine::Slider> fillBar;
  engine::Ref<engine::Label> currentLabel;
  engine::Ref<engine::Label> progressLabel;
  engine::Ref<engine::Label> adFillLabel;
  engine::Ref<engine::Label> infoLabel;
  engine::Ref<engine::Object> adButtonHolder;
  engine::Ref<engine::Object> adFillButton;
  engine::Ref<engine::Button> adFreeButton;
  engine::Ref<Zorv::Purchasing::PurchaseButton> purchaseButton;
  engine::SceneEvent<> onPurchase;
};

}  // namespace Gameplay::Economy

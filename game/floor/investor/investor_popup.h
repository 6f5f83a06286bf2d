// Shows the investor's offer. Its template wires the buttons to the InvestorOfferHandler.
#pragma once

#include "game/economy/wallet/currency_type.h"
#include "game/ui/screens/ui_screen.h"

namespace engine {
class Label;
}

namespace Gameplay::Economy {

class InvestorPopup : public Zorv::UI::UiScreen {
 public:
  // The value is the amount before the boost. Setup multiplies it where needed, so a value already
  // boosted would be shown boosted twice.
  void ShowInvestorOffer(CurrencyType currency, double value, double boostedMultiplier, bool allowFreeReward);

  static void Describe(engine::TypeOf<InvestorPopup>& type);

 private:
  void WhenStarted() override;
  void OnAdvertsRemovedChanged(bool advertsRemoved);
  // Reads the four offer fields below, so they must be set first. It can run repeatedly, as it
  // changes none of them.
  void Setup(bool advertsRemoved);

  engine::Ref<engine::Label> rewardAmountLabel;
  engine::Ref<engine::Label> boostedMultiplierLabel;
  engine::Ref<engine::Object> adButtonHolder;
  engine::Ref<engine::Object> freeClaimButton;
  engine::Ref<engine::Object> freeBoostedClaimButton;

  CurrencyType rewardType = CurrencyType::SoftCurrency;
  double rewardValue = 0;
  double boostMult = 1;
  bool allowFree = false;
};

}  // namespace Gameplay::Economy

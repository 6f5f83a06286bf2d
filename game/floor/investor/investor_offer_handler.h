// Times the investor's visits, makes his offers and pays them.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/economy/wallet/currency_type.h"
#include "game/floor/investor/data_investor.h"

namespace Game::UI {
class ExtremeCurrencyBlastHandler;
}
namespace Zorv::UI {
class OnDemand;
}

namespace Gameplay::Economy {

class InvestorPromptObject;

// An offer is open from the tap on a figure to its first claim or refusal; later ones do nothing. Nothing is saved.
class InvestorOfferHandler : public engine::Component {
 public:
  void ShowOffer(InvestorPromptObject& prompt);
  void ClaimOffer(bool boosted);
  // Still pays a gift that needs no advert. Otherwise the investor stays away until the scene starts again.
  void DeclineOffer();
  // On offers of coins.
  void SetInvestorOfferMultiplier(double multiplier) { investorValueMultiplier = multiplier; }

  void GenerateNewOffer();
  void StartNextDisplayTimer();
  void DisplayPrompt();

  // Read afresh each time: a remote row may come.
  static const ::Data::DataInvestor& InvestorData();
  static float SpawnFrequency() { return InvestorData().frequency; }
  static double CoinAmount() { return InvestorData().coinValue; }
  static double BoostedCoinMultiplier() { return InvestorData().coinAdMultiplier; }
  static double GemAmount() { return InvestorData().gemValue; }
  static double BoostedGemMultiplier() { return InvestorData().gemAdMultiplier; }
  static double GemOfferChance() { return InvestorData().gemOfferChance; }
  // The player has heard him out once, and knows whom others talk of.
  static bool IsInvestorKnown();
  static bool InvestorEnabled() { return InvestorData().enabled; }
  static bool ShouldOfferFreeReward() { return InvestorData().shouldOfferFreeReward; }

  static inline engine::StaticEvent<> RequestDisplayInvestorPrompt;
  // With whether the claim was boosted.
  static inline engine::StaticEvent<bool> OnOfferClaimed;

  static void Describe(engine::TypeOf<InvestorOfferHandler>& type);

 private:
  void WhenStarted() override;
  void StartFirstTimer();
  void PlayClaimBlast(engine::Vec3 figurePosition) const;
  void CloseOffer();

  engine::Ref<Zorv::UI::OnDemand> popup;
  engine::Ref<Game::UI::ExtremeCurrencyBlastHandler> coinBlaster;
  engine::Ref<Game::UI::ExtremeCurrencyBlastHandler> gemBlaster;
  engine::SceneEvent<> OnClaimReward;
  engine::SceneEvent<> OnDeclineReward;

  CurrencyType rewardType = CurrencyType::SoftCurrency;
  double rewardValue = 0;
  double boostedValue = 0;
  double currentAdMultiplier = 1;
  double investorValueMultiplier = 1;
  bool displayTimerActive = false;
  engine::Ref<InvestorPromptObject> tappedPrompt;  // While an offer is open.
};

}  // namespace Gameplay::Economy

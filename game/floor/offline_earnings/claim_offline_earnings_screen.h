// The screen on which the player takes what the mine earned without them.
#pragma once

#include "game/economy/wallet/currency_dependent_button.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Economy {

// Each display pays once: by one of the three claims, or by itself when it is closed or the player leaves.
class ClaimOfflineEarningsScreen : public Zorv::UI::UiScreen {
 public:
  // `shareOfWork` is what the miners do without the player. `onClose` runs when the screen begins to hide.
  void Setup(double earnings, double shareOfWork, engine::Action<> onClose);
  void ClaimDefault();
  void ClaimAd();
  void ClaimHc();

  // What was shown and not paid yet. It is saved, so that a kill doesn't lose it.
  static double UnclaimedEarnings();
  // Adds to them, without showing anything.
  static void KeepForLater(double earnings);

  static void Describe(engine::TypeOf<ClaimOfflineEarningsScreen>& type);

 private:
  void WhenCreated() override;
  void WhenDisabled() override;
  void OnBeginHide();
  void OnPlayerFocusChanged(bool hasFocus);
  void ClaimWhatIsFree();
  bool TryClaim(double multiplier, CurrencyWallet::Categories categories);

  engine::Ref<engine::Label> earningsLabel;
  engine::Ref<CurrencyDependentButton> hcClaimButton;
  engine::Ref<engine::Label> collectAdLabel;
  engine::Ref<engine::Label> collectAdFreeLabel;
  engine::Ref<engine::Label> collectHcLabel;
  engine::Ref<engine::Label> reasonLabel;
  engine::Ref<engine::Label> limitLabel;
  engine::Ref<engine::Object> offers;  // What multiplies an income. There is none before the first station.
  engine::Ref<engine::Object> gemOffer;
  engine::SceneEvent<> onClaim;  // By either boosted claim.
  engine::SceneEvent<> onClaimGemBoosted;

  engine::Action<> onClosed;
  bool claimed = true;
};

}  // namespace Gameplay::Economy

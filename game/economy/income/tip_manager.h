// How often customers tip, and how much.
#pragma once

namespace Gameplay::Economy::Tips {

// Nobody tips until a chance is set, which a scene does with SetTipChance.
class TipManager {
 public:
  static bool TipsEnabled();
  // From 0 to 1.
  static float TipChance();
  // In seconds of one worker's income: more hands also bring more tips.
  static double TipValue();
  static double BigTipValue();
  // A new draw at every call.
  static bool ShouldClaimBigTip();

  static void SetTipChance(double chance);
  // On top of that chance.
  static void SetBonusTipChance(double chance);
  static void SetTipValueMultiplier(double multiplier);
  // How many tips a big one is worth.
  static void SetBigTipsEnabledState(double multiplier);
};

}  // namespace Gameplay::Economy::Tips

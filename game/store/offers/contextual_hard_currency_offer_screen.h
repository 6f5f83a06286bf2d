// Offers gems to a player who is short of them.
#pragma once

#include "game/ui/screens/ui_screen.h"

// Its bundles are tiles of its own.
class ContextualHardCurrencyOfferScreen : public Zorv::UI::UiScreen {
 public:
  void ShowOffer(double /*missingAmount*/) { Display(false); }

  static void Describe(engine::TypeOf<ContextualHardCurrencyOfferScreen>& type);
};

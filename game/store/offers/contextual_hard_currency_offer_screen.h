// Offers gems to a player who is short of them.
#pragma once

#include "game/ui/screens/ui_screen.h"

// TODO(store): it has nothing to offer, and stands in no scene.
class ContextualHardCurrencyOfferScreen : public Zorv::UI::UiScreen {
 public:
  void ShowOffer(double /*missingAmount*/) { Display(false); }
};

/*
 * Describes the screen with its base's fields alone and registers it with the engine.
 */
#include "game/store/offers/contextual_hard_currency_offer_screen.h"

#include "engine/types/describe.h"

void ContextualHardCurrencyOfferScreen::Describe(engine::TypeOf<ContextualHardCurrencyOfferScreen>& type) {
  type.Base<UiScreen>();
}
static const engine::Registered<ContextualHardCurrencyOfferScreen> registered;

/*
 * Adds received amounts to a running total, shows it on a label and enlarges the object, which
 * then eases back to normal size frame by frame. Amounts come through the currency event or a
 * direct call.
 */
#include "game/ui/parts/triggers/demo_currency.h"

#include "engine/text/format.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/ui/flights/currency_blast.h"

namespace Game::UI {

using engine::Vec3;

void DemoCurrency::WhenEnabled() { CurrencyBlast::OnReceiveCurrency().Resubscribe({this, &DemoCurrency::AddCoins}); }

void DemoCurrency::AddCoins(double toAdd) {
  currentCoins += toAdd;
  ShowCoins();
  // Sets the scale outright, so gains in quick succession do not pile up beyond 1.1.
  Owner().SetLocalScale(Vec3::One() * 1.1f);
}

void DemoCurrency::ShowCoins() { currencyText->SetText(engine::Format("{0}", currentCoins)); }

void DemoCurrency::EachFrame() {
  Owner().SetLocalScale(Lerp(Owner().LocalScale(), Vec3::One(), 4 * engine::Time::Delta()));
}

void DemoCurrency::Describe(engine::TypeOf<DemoCurrency>& type) {
  type.Base<engine::Component>()
      .Field("currencyText", &DemoCurrency::currencyText)
      .Field("currentCoins", &DemoCurrency::currentCoins);
}
static const engine::Registered<DemoCurrency> demoCurrency;

}  // namespace Game::UI

#include "game/ui/flights/currency_blast_requests.h"

#include "engine/text/format.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/framework/lifecycle/scene_helper.h"

namespace Game::UI {

using engine::Vec3;

bool ExtremeCurrencyBlastRequest::TryGetBlaster() {
  for (auto* handler : Zorv::Lifecycle::SceneHelper::GetComponentsInAllScenes<ExtremeCurrencyBlastHandler>()) {
    if (handler->Owner().Name() != targetBlasterName) continue;
    currencyBlastHandler = handler;
    return true;
  }
  return false;
}

void ExtremeCurrencyBlastRequest::TryBurst(int count) {
  if (HasCurrencyBlaster()) currencyBlastHandler->Burst(Owner().Position(), count);
}

void ExtremeCurrencyBlastRequest::Describe(engine::TypeOf<ExtremeCurrencyBlastRequest>& type) {
  type.Base<engine::Component>()
      .Field("targetBlasterName", &ExtremeCurrencyBlastRequest::targetBlasterName)
      .Operation("TryBurst", &ExtremeCurrencyBlastRequest::TryBurst);
}
static const engine::Registered<ExtremeCurrencyBlastRequest> extremeCurrencyBlastRequest;

void CustomCoinBlast::Blast(int count) { BlastCustom(origin->Position(), count); }

void CustomCoinBlast::BlastCustom(Vec3 from, int count) {
  blaster->Burst(from, count, {this, [this] { onArrive.Raise(); }});
}

void CustomCoinBlast::Describe(engine::TypeOf<CustomCoinBlast>& type) {
  type.Base<engine::Component>()
      .Field("origin", &CustomCoinBlast::origin)
      .Field("blaster", &CustomCoinBlast::blaster)
      .Field("onArrive", &CustomCoinBlast::onArrive)
      .Operation("Blast", &CustomCoinBlast::Blast);
}
static const engine::Registered<CustomCoinBlast> customCoinBlast;

void DemoCurrency::WhenEnabled() { CurrencyBlast::OnReceiveCurrency().Resubscribe({this, &DemoCurrency::AddCoins}); }

void DemoCurrency::AddCoins(double toAdd) {
  currentCoins += toAdd;
  ShowCoins();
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

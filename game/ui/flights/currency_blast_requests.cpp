/*
 * Passes a scene's call for a burst on to a blaster. One component looks up its handler by the
 * name of the handler's object when it first needs it, and keeps the reference. The other gets its
 * origin and its blaster as fields, and raises its own scene event once the icons have arrived.
 */
#include "game/ui/flights/currency_blast_requests.h"

#include "engine/types/describe.h"
#include "game/framework/lifecycle/scene_helper.h"

namespace Game::UI {

using engine::Vec3;

// The first match wins. Without one the reference stays empty, so the next TryBurst searches all
// scenes again.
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

// `from` is handed on as it is, in the screen pixels that the blaster counts in.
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

}  // namespace Game::UI

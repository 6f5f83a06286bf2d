/*
 * Makes the field forceOpen and the operation RequestOpenCashout known to the engine by name, so
 * that scene data can set one and call the other.
 */
#include "game/sats/wallet/vuz_screen_open_request_behaviour.h"

#include "engine/types/describe.h"

namespace Game::Vuz {

void VuzScreenOpenRequestBehaviour::Describe(engine::TypeOf<VuzScreenOpenRequestBehaviour>& type) {
  using Self = VuzScreenOpenRequestBehaviour;
  type.Base<engine::Component>()
      .Field("forceOpen", &Self::forceOpen)
      .Operation("RequestOpenCashout", &Self::RequestOpenCashout);
}
static const engine::Registered<VuzScreenOpenRequestBehaviour> registered;

}  // namespace Game::Vuz

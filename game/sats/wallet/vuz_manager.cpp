#include "game/sats/wallet/vuz_manager.h"

#include <algorithm>

#include "engine/base/static.h"
#include "game/save/saved.h"

namespace Game::Vuz {
namespace {

using namespace Zorv::Save;

StaticSaved<VuzManager, SaveValueInt> satoshis("VuzManagerSatoshis");

struct State {
  engine::Ref<VuzManager> instance;
};
constinit engine::Static<State> state;

}  // namespace

engine::Ref<VuzManager> VuzManager::Instance() { return state->instance; }
void VuzManager::WhenCreated() { state->instance = this; }

int VuzManager::Satoshis() { return satoshis->Value(); }

void VuzManager::SetSatoshis(int value) {
  satoshis->SetValue(std::max(value, 0));
  OnSatValueChanged().Raise();
}

void VuzManager::Describe(engine::TypeOf<VuzManager>& type) { type.Base<engine::Component>(); }
static const engine::Registered<VuzManager> registered;

}  // namespace Game::Vuz

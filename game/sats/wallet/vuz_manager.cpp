#include "game/sats/wallet/vuz_manager.h"

#include <algorithm>

#include "game/save/saved.h"

namespace Game::Vuz {

struct VuzManager::State {
  Zorv::Save::Saved<Zorv::Save::SaveValueInt> satoshis;
  engine::Ref<VuzManager> instance;
  engine::Event<> onSatValueChanged;
};
constinit engine::Static<VuzManager::State> VuzManager::state;

engine::Event<>& VuzManager::OnSatValueChanged() { return state->onSatValueChanged; }

engine::Ref<VuzManager> VuzManager::Instance() { return state->instance; }
void VuzManager::WhenCreated() { state->instance = this; }

int VuzManager::Satoshis() { return state->satoshis->Value(); }

void VuzManager::SetSatoshis(int value) {
  state->satoshis->SetValue(std::max(value, 0));
  OnSatValueChanged().Raise();
}

void VuzManager::Describe(engine::TypeOf<VuzManager>& type) {
  type.Base<engine::Component>().StaticField("satoshis", state, &State::satoshis,
                                             Zorv::Save::ManagedSaveValueAttribute("VuzManagerSatoshis"));
}
static const engine::Registered<VuzManager> registered;

}  // namespace Game::Vuz

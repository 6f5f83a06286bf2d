#include "game/sats/vuz/vuz_zorv_auth_login.h"

#include "game/save/saved.h"

namespace VUZZorv {

struct VUZZorvAuthLogin::State {
  Zorv::Save::Saved<Zorv::Save::SaveValueListString> SavedVUZGamertags;
  engine::Event<> authCompleteAction;
  engine::Event<> newLoginAction;
};
constinit engine::Static<VUZZorvAuthLogin::State> VUZZorvAuthLogin::state;

engine::Event<>& VUZZorvAuthLogin::AuthCompleteAction() { return state->authCompleteAction; }
engine::Event<>& VUZZorvAuthLogin::NewLoginAction() { return state->newLoginAction; }

bool VUZZorvAuthLogin::HasAnyGamerTags() { return !state->SavedVUZGamertags->Value().empty(); }

void VUZZorvAuthLogin::Describe(engine::TypeOf<VUZZorvAuthLogin>& type) {
  type.Base<engine::Component>().StaticField("SavedVUZGamertags", state, &State::SavedVUZGamertags,
                                             Zorv::Save::ManagedSaveValueAttribute("VUZGamertags"));
}
static const engine::Registered<VUZZorvAuthLogin> registered;

}  // namespace VUZZorv

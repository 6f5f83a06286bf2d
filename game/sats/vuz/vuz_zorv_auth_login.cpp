#include "game/sats/vuz/vuz_zorv_auth_login.h"

#include "game/save/saved.h"

namespace VUZZorv {
namespace {

using namespace Zorv::Save;

StaticSaved<VUZZorvAuthLogin, SaveValueListString> SavedVUZGamertags("VUZGamertags");

}  // namespace

bool VUZZorvAuthLogin::HasAnyGamerTags() { return !SavedVUZGamertags->Value().empty(); }

void VUZZorvAuthLogin::Describe(engine::TypeOf<VUZZorvAuthLogin>& type) { type.Base<engine::Component>(); }
static const engine::Registered<VUZZorvAuthLogin> registered;

}  // namespace VUZZorv

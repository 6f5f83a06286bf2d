// Tells analytics who the player is at VUZ.
#include "engine/types/describe.h"
#include "game/attribution/session_info/session_info_external_parameter_source.h"
#include "game/framework/web/parameters/watching_parameter.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"

namespace Game::Vuz {

using VUZZorv::VUZZorvAuthLogin;

// What the parameters share: each supplies only its key and Read, and an empty Read means that
// there is no parameter. Both readings come straight from the login, without a copy kept here.
class ParameterVuz : public Zorv::General::Parameters::WatchingParameter<> {
 public:
  bool HasParameter() const override { return !Read().empty(); }
  std::string Value() override { return Read(); }
  bool WillPopulateAutomaticallyFromStart() const override { return false; }

 private:
  virtual std::string Read() const = 0;
  // This event follows every successful login, also one of a player who was logged in already.
  // Welcome has stored the tag and the id by the time it is raised, so a listener reads the new
  // values.
  engine::Event<>& Source() const override { return VUZZorvAuthLogin::AuthCompleteAction(); }
};

class ParameterVuzGamertag : public ParameterVuz {
  std::string GetKey() const override { return "vuz_gamertag"; }
  std::string Read() const override { return VUZZorvAuthLogin::GamerTag(); }
};
static const engine::Registered<ParameterVuzGamertag> gamertag;

class ParameterVuzUserId : public ParameterVuz {
  std::string GetKey() const override { return "vuz_user_id"; }
  // Empty after a logout even though the saved id stays, since GamerTagId asks IsLoggedIn first.
  std::string Read() const override { return VUZZorvAuthLogin::GamerTagId(); }
};
static const engine::Registered<ParameterVuzUserId> userId;

}  // namespace Game::Vuz

namespace Game::Analytics::SessionInfo {

class SessionInfoExternalParameterSourceVuz : public Zorv::Analytics::SessionInfo::SessionInfoExternalParameterSource {
 public:
  // Each call makes a new pair, owned by whoever receives it.
  Parameters CreateParameters() const override {
    return {std::make_shared<Vuz::ParameterVuzGamertag>(), std::make_shared<Vuz::ParameterVuzUserId>()};
  }

  static void Describe(engine::TypeOf<SessionInfoExternalParameterSourceVuz>& type) {
    type.Base<SessionInfoExternalParameterSource>().Order(4);
  }
};
static const engine::Registered<SessionInfoExternalParameterSourceVuz> parameterSource;

}  // namespace Game::Analytics::SessionInfo

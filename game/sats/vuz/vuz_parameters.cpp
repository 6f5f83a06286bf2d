// Tells analytics who the player is at VUZ.
#include "engine/types/describe.h"
#include "game/analytics/session_info/session_info_external_parameter_source.h"
#include "game/framework/web/parameters/watching_parameter.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"

namespace Game::Analytics::SessionInfo {

using VUZZorv::VUZZorvAuthLogin;

// TODO(sats): answers as for a player who has never logged in.
class ParameterVuz : public Zorv::General::Parameters::WatchingParameter<> {
 public:
  bool HasParameter() const override { return false; }
  std::string Value() override { return ""; }
  bool WillPopulateAutomaticallyFromStart() const override { return false; }

 private:
  engine::Event<>& Source() const override { return VUZZorvAuthLogin::AuthCompleteAction(); }
};

class ParameterVuzGamertag : public ParameterVuz {
  std::string GetKey() const override { return "vuz_gamertag"; }
};

class ParameterVuzUserId : public ParameterVuz {
  std::string GetKey() const override { return "vuz_user_id"; }
};

class SessionInfoExternalParameterSourceVuz : public Zorv::Analytics::SessionInfo::SessionInfoExternalParameterSource {
 public:
  Parameters CreateParameters() const override {
    return {std::make_shared<ParameterVuzGamertag>(), std::make_shared<ParameterVuzUserId>()};
  }

  static void Describe(engine::TypeOf<SessionInfoExternalParameterSourceVuz>& type) {
    type.Base<SessionInfoExternalParameterSource>().Order(4);
  }
};
static const engine::Registered<SessionInfoExternalParameterSourceVuz> parameterSource;

}  // namespace Game::Analytics::SessionInfo

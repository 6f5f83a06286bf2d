// Tells analytics who the player is at VUZ.
#include "engine/types/describe.h"
#include "game/analytics/session_info/session_info_external_parameter_source.h"
#include "game/framework/web/parameters/watching_parameter.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"

namespace Game::Analytics::SessionInfo {

using VUZZorv::VUZZorvAuthLogin;

class ParameterVuz : public Zorv::General::Parameters::WatchingParameter<> {
 public:
  bool HasParameter() const override { return !Read().empty(); }
  std::string Value() override { return Read(); }
  bool WillPopulateAutomaticallyFromStart() const override { return false; }

 private:
  virtual std::string Read() const = 0;
  engine::Event<>& Source() const override { return VUZZorvAuthLogin::AuthCompleteAction(); }
};

class ParameterVuzGamertag : public ParameterVuz {
  std::string GetKey() const override { return "vuz_gamertag"; }
  std::string Read() const override { return VUZZorvAuthLogin::GamerTag(); }
};

class ParameterVuzUserId : public ParameterVuz {
  std::string GetKey() const override { return "vuz_user_id"; }
  std::string Read() const override { return VUZZorvAuthLogin::GamerTagId(); }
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

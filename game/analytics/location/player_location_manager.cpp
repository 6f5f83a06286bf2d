#include "game/analytics/location/player_location_manager.h"

#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/analytics/analytics_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/types/assembly_helper.h"
#include "game/framework/web/parameters/watching_parameter.h"

namespace Zorv::PlayerInfo::Location {
namespace {

using Manager = PlayerLocationManager;

struct State {
  std::shared_ptr<PlayerLocationRetrievalHandler> handler;
  std::optional<PlayerLocationInfo> playerLocationInfo;
  bool hasFailed = false;
};
constinit engine::Static<State> state;

void OnLoadedFirstValidScene() {
  state->handler = Helper::AssemblyHelper::TryCreateFirstInstanceOf<PlayerLocationRetrievalHandler>();
  if (!state->handler) {
    state->hasFailed = true;
    return;
  }
  state->handler->GetPlayerLocationInfo(&Manager::OnRetrievedPlayerLocationInfo,
                                        &Manager::OnFailToRetrievePlayerLocationInfo);
}

void RuntimeInitialize() { Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &OnLoadedFirstValidScene; }
const engine::StartupHook hook(&RuntimeInitialize);

}  // namespace

class AnalyticsEventPlayerLocationRetrievalFail : public Analytics::AnalyticsEventCustom {
 public:
  AnalyticsEventPlayerLocationRetrievalFail() : AnalyticsEventCustom("player_location_retrieve_fail") {}
};

const std::optional<PlayerLocationInfo>& Manager::PlayerLocationInfo() { return state->playerLocationInfo; }
bool Manager::LocationRetrievalProcessComplete() { return HasPlayerLocationInfo() || state->hasFailed; }
bool Manager::HasFailedToRetrievePlayerLocationInfo() { return state->hasFailed; }

void Manager::OnRetrievedPlayerLocationInfo(const Location::PlayerLocationInfo& info) {
  state->playerLocationInfo = info;
  PlayerLocationInfoRetrievalProcessCompleteAction().RaiseGuarded();
}

void Manager::OnFailToRetrievePlayerLocationInfo() {
  state->hasFailed = true;
  Analytics::AnalyticsManager::SendAnalyticEvent(AnalyticsEventPlayerLocationRetrievalFail());
  PlayerLocationInfoRetrievalProcessCompleteAction().RaiseGuarded();
}

void AsyncCallGetPlayerLocation::ProcessCall(engine::Action<PlayerLocationInfo> onComplete, engine::Action<> onFail) {
  const auto answer = [onComplete, onFail] {
    if (Manager::HasPlayerLocationInfo()) return onComplete(*Manager::PlayerLocationInfo());
    onFail();
  };
  if (Manager::HasPlayerLocationInfo()) return answer();
  Manager::PlayerLocationInfoRetrievalProcessCompleteAction() += {this, answer};
}

class ParameterLocation : public General::Parameters::WatchingParameter<> {
 public:
  bool HasParameter() const override { return Manager::HasPlayerLocationInfo(); }

 protected:
  static PlayerLocationInfo Known() { return Manager::PlayerLocationInfo().value_or(PlayerLocationInfo()); }
  engine::Event<>& Source() const override { return Manager::PlayerLocationInfoRetrievalProcessCompleteAction(); }
};

class ParameterCity : public ParameterLocation {
  std::string GetKey() const override { return "city"; }
  std::string Value() override { return Known().City; }
};
static const engine::Registered<ParameterCity> city;

class ParameterCountry : public ParameterLocation {
  std::string GetKey() const override { return "country"; }
  std::string Value() override { return Known().CountryCode; }
};
static const engine::Registered<ParameterCountry> country;

}  // namespace Zorv::PlayerInfo::Location

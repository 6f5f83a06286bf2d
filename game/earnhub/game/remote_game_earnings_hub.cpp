/*
 * Keeps the game's remote button settings in one shared holder, which Data() reads at each call;
 * the record it is built with says top left and style 1.
 */
#include "game/earnhub/game/remote_game_earnings_hub.h"

#include "game/data/remote_config/remote_json.h"

namespace Game::EarningsHub {
namespace {

struct State {
  Zorv::RemoteConfig::RemoteJson<RemoteGameEarnHubData> RemoteGameSettings{
      "earnings_hub_game_settings", RemoteGameEarnHubData(), "debug_earnings_hub_game_settings"};
};
// constinit rules out dynamic initialisation of the holder, so the order in which the files'
// statics start doesn't matter to it.
constinit engine::Static<State> state;

}  // namespace

std::shared_ptr<RemoteGameEarnHubData> RemoteGameEarningsHub::Data() { return state->RemoteGameSettings.Value(); }

void RemoteGameEarnHubData::Describe(engine::TypeOf<RemoteGameEarnHubData>& type) {
  type.Field("revealTutorialStep", &RemoteGameEarnHubData::revealTutorialStep)
      .Field("placement", &RemoteGameEarnHubData::placement)
      .Field("styleId", &RemoteGameEarnHubData::styleId);
}

}  // namespace Game::EarningsHub

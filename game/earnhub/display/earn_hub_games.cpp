/*
 * Turns the games in the hub's settings into one shared list of game objects and answers whether
 * remote values switch a game on. A startup hook subscribes to the fetch of remote values; the
 * first fetch builds the list and raises Initialized, unless the V3 settings are enabled.
 * GamesDefined can fill the same list sooner, so a filled list doesn't mean that IsInitialized is
 * true.
 */
#include "game/earnhub/display/earn_hub_games.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/platform/system_links.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/log_categories.h"
#include "game/earnhub/remote/remote_earnings_hub.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::EarningHub::Games {
namespace {

using Remote::RemoteEarningsHub;
using RemoteConfig::RemoteConfigManager;

constexpr Debugging::CategoryLog<EarningHubLogs> kLog;

struct State {
  EarningHubGamesManager::GameList cacheGames;
  bool isInitialized = false;
};
constinit engine::Static<State> state;

// Each game holds its own copy of its settings entry. Invalid entries are left out and the rest
// close up: of four entries with the second invalid, three remain, and the third entry sits at
// index 1.
EarningHubGamesManager::GameList MakeGames() {
  EarningHubGamesManager::GameList games;
  for (const EarnHubGameInfo& info : EarningHubManager::Settings().Games()) {
    if (info.IsValid()) games.push_back(std::make_shared<EarningHubGame>(info));
  }
  return games;
}

void OnRemoteInitComplete() {
  if (state->isInitialized) return;
  // Unsubscribing comes before the V3 check, so with those settings enabled a later fetch doesn't
  // build the list either.
  RemoteConfigManager::FetchValuesCompleteAction() -= &OnRemoteInitComplete;
  if (EarningHubManager::Settings().V3Settings()->enabled) return;

  state->cacheGames = MakeGames();
  kLog.Info(std::to_string(state->cacheGames.size()) + " games initialized for use.");
  // Set before the event goes out, so that a listener that asks IsInitialized or HasEnabledGames
  // gets the new answer.
  state->isInitialized = true;
  EarningHubGamesManager::Initialized().Raise();
}

void Initialize() { RemoteConfigManager::FetchValuesCompleteAction().Resubscribe(&OnRemoteInitComplete); }
const engine::StartupHook hook(&Initialize, engine::HookPhase::AfterFirstScene);

}  // namespace

// "Word Quest 2" becomes "wordquest2". Only the space character is removed, so a hyphen stays.
std::string EarningHubGame::AnalyticsName() const {
  std::string name = engine::ToLower(gameInfo.gameName);
  std::erase(name, ' ');
  return name;
}

bool EarningHubGame::IsAvailable() const { return EarningHubGamesManager::IsGameEnabled(RemoteId()); }
bool EarningHubGame::IsRemoteEnabled() const {
  return RemoteEarningsHub::IsSectionEnabled(EarningHubSectionType::Games) && IsAvailable();
}
void EarningHubGame::OpenGameStorePage() const {
  engine::Platform::Get<engine::SystemLinks>().OpenAddress(gameInfo.androidURL);
}

bool EarningHubGamesManager::IsInitialized() { return state->isInitialized; }

// Builds the list for callers that come before the first fetch, and tries again at each call while
// it is empty. OnRemoteInitComplete replaces the contents, so iterators into the list must not be
// kept across it.
const EarningHubGamesManager::GameList& EarningHubGamesManager::GamesDefined() {
  if (state->cacheGames.empty()) state->cacheGames = MakeGames();
  return state->cacheGames;
}

bool EarningHubGamesManager::HasEnabledGames() { return IsInitialized() && !state->cacheGames.empty(); }
bool EarningHubGamesManager::IsGameEnabled(const std::string& gameId) {
  return RemoteEarningsHub::IsGameEnabled(gameId);
}

void EarnHubGameInfo::Describe(engine::TypeOf<EarnHubGameInfo>& type) {
  type.Field("gameName", &EarnHubGameInfo::gameName)
      .Field("remoteId", &EarnHubGameInfo::remoteId)
      .Field("gameTextLocId", &EarnHubGameInfo::gameTextLocId)
      .Field("gameIcon", &EarnHubGameInfo::gameIcon)
      .Field("androidURL", &EarnHubGameInfo::androidURL)
      .Field("iosURL", &EarnHubGameInfo::iosURL);
}

void EarnHubGamesSettings::Describe(engine::TypeOf<EarnHubGamesSettings>& type) {
  type.Field("games", &EarnHubGamesSettings::games);
}

}  // namespace Zorv::EarningHub::Games

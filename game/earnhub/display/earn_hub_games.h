// The maker's other games, which the platforms screen leads to.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/draw/sprite.h"
#include "engine/types/type_of.h"

namespace Zorv::EarningHub::Games {

// A game as the hub's settings describe it.
struct EarnHubGameInfo {
  // What lacks any of these isn't shown.
  bool IsValid() const { return !androidURL.empty() && !gameName.empty() && !remoteId.empty() && gameIcon; }

  static void Describe(engine::TypeOf<EarnHubGameInfo>& type);

  std::string gameName;
  std::string remoteId;  // By which "earnings_hub_games" switches it on.
  std::string gameTextLocId;
  std::shared_ptr<engine::Sprite> gameIcon;
  std::string androidURL;
  std::string iosURL;
};

struct EarnHubGamesSettings {
  std::vector<EarnHubGameInfo> games;

  static void Describe(engine::TypeOf<EarnHubGamesSettings>& type);
};

class EarningHubGame {
 public:
  explicit EarningHubGame(EarnHubGameInfo info) : gameInfo(std::move(info)) {}

  const std::string& DisplayName() const { return gameInfo.gameName; }
  // In lower case and without blanks.
  std::string AnalyticsName() const;
  std::string UserPlatform() const { return "android"; }
  const std::string& GameTextLocId() const { return gameInfo.gameTextLocId; }
  const std::shared_ptr<engine::Sprite>& GameLogoGraphic() const { return gameInfo.gameIcon; }
  const std::string& RemoteId() const { return gameInfo.remoteId; }

  bool IsAvailable() const;
  // False, too, where no section is there to show it in.
  bool IsRemoteEnabled() const;
  void OpenGameStorePage() const;

 private:
  EarnHubGameInfo gameInfo;
};

// Made at the first fetch of remote values, and only while the hub shows no offers of its own.
class EarningHubGamesManager {
 public:
  using GameList = std::vector<std::shared_ptr<EarningHubGame>>;

  static bool IsInitialized();
  static inline engine::StaticEvent<> Initialized;
  static void WhenReady(const engine::Action<>& action) {
    IsInitialized() ? action() : Initialized().Resubscribe(action);
  }
  // In the settings' order.
  static const GameList& GamesDefined();
  static bool HasEnabledGames();
  static bool IsGameEnabled(const std::string& gameId);
};

}  // namespace Zorv::EarningHub::Games

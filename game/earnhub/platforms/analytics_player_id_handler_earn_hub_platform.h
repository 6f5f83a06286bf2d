// What an offerwall calls the player, for the "ident" event.
#pragma once

#include "game/analytics/player_id/analytics_player_id_handler.h"
#include "game/earnhub/platforms/earning_hub_platform_manager.h"

namespace Zorv::EarningHub {

class AnalyticsPlayerIdHandlerEarnHubPlatform : public Analytics::PlayerId::AnalyticsPlayerIdHandler {
 public:
  std::string IdParameterName() const override { return Platform().PlatformUuidParamName(); }
  // Once the platform has failed to start, that stays the answer for the run.
  std::string PlayerId() const override;
  void Initialize(const engine::Action<>& onIdRetrieved) override;

 protected:
  virtual EarningHubPlatform& Platform() const = 0;

 private:
  std::string errorId = "error";
  bool useErrorId = false;
  engine::Action<> onComplete;
};

}  // namespace Zorv::EarningHub

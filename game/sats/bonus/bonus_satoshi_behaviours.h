// What runs on the bonus system's own object: the list of past claims, and the listeners that make a bonus claimable.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Game::GoldenKPI::BonusSatoshi {

struct ResponseBonusSatsClaimed;

// The manager adds one of every class that derives from it.
class BonusSatoshiBehaviour : public engine::Component {
 public:
  static void Describe(engine::TypeOf<BonusSatoshiBehaviour>& type);
};

// Asks the handler for the player's past claims until it has answered once, and keeps that answer until the run ends or
// another player logs in.
class BonusSatoshiInfoCache : public BonusSatoshiBehaviour {
 public:
  static bool HasCache();
  static const std::vector<std::string>& Claimed();
  static int TotalClaimedOffers() { return static_cast<int>(Claimed().size()); }
  static bool HasClaimed(const std::string& placement);
  static inline engine::StaticEvent<> CacheLoaded;

  static void Describe(engine::TypeOf<BonusSatoshiInfoCache>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void SetCallRepeatDelay();
  void ForgetIfOthers();
  engine::Routine Load(bool delayNextTry);
  void OnReceivedClaimed(const ResponseBonusSatsClaimed& response);
  void OnError();

  float callRepeatDelay = 0;
};

}  // namespace Game::GoldenKPI::BonusSatoshi

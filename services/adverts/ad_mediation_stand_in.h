// Adverts that cover the game for some seconds.
#pragma once

#include <map>

#include "engine/platform/ad_mediation.h"
#include "services/stand_in.h"

namespace services {

// An advert that is closed by its button, before its time is up, gives no reward.
class AdMediationStandIn : public engine::AdMediation, public StandIn {
 public:
  using Interface = engine::AdMediation;

  void Load(std::string_view unit, engine::AdFormat format) override;
  bool IsReady(std::string_view unit) const override { return ready.contains(unit); }
  void Show(std::string_view unit) override;

  // The share of loads that find an advert. They are spread evenly, not by chance: of 0.5 every second one does.
  double fillRate = 1;
  double price = 0.01;
  double loadSeconds = 1;
  double advertSeconds = 5;
  // Plays a player who closes every advert half way through.
  bool closedEarly = false;

 private:
  std::optional<engine::AdError> NextLoadError();
  std::optional<engine::AdError> ShowError(std::string_view unit) const;
  void Cover(const engine::AdInfo& advert);
  void End(const engine::AdInfo& advert, bool watched);

  std::map<std::string, engine::AdInfo, std::less<>> ready;
  double fillOwed = 0;
  bool showing = false;
};

}  // namespace services

// The game's own button of the hub, in one of several looks.
#pragma once

#include "engine/base/ordered_map.h"
#include "game/earnhub/button/earnings_hub_button_handler.h"

namespace Game::EarningsHub {

class GameEarningsHubButtonHandler : public Zorv::EarningHub::Link::EarningsHubButtonHandler {
 public:
  // From 1. Any other id is logged, and changes nothing.
  void SetButtonStyle(int styleId);
  int LastStyleSet() const { return lastStyleSet; }

  static void Describe(engine::TypeOf<GameEarningsHubButtonHandler>& type);

 private:
  void OnInitialize() override;

  engine::OrderedMap<int, engine::Ref<engine::Object>> buttonStyles;
  int lastStyleSet = 0;
};

}  // namespace Game::EarningsHub

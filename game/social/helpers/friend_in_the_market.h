// The friend's place in the market: a tap on it opens what can be done about him now.
#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace Game::Social {

// It stands on the object with the collider.
class FriendInTheMarket : public engine::Component {
 public:
  static void Describe(engine::TypeOf<FriendInTheMarket>& type);

 private:
  void WhenStarted() override;
  void OnRaycastHit(const std::vector<engine::Object*>& hits) const;
  void Open() const;
};

}  // namespace Game::Social

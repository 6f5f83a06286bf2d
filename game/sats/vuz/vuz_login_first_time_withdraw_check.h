// Leads a player who has sats and no VUZ login to the cash-out screen: once with a hand, and once with a popup.
#pragma once

#include "engine/scene/component.h"
#include "game/data/remote_config/remote_values.h"

namespace Zorv::General {
class FollowTransform;
}

namespace Zorv::UI {
class OnDemand;
}

namespace Game::Vuz {

class VUZLoginFirstTimeWithdrawCheck : public engine::Component {
 public:
  // For a player who is logged in by now, the object switches itself off.
  void ShouldCheckSatsCount();
  // For the event of a condition.
  void ConditionMetCheckVUZEnabledAndLoginStatus();

  static void Describe(engine::TypeOf<VUZLoginFirstTimeWithdrawCheck>& type);

 private:
  void WhenStarted() override;
  void EachFrame() override;

  void SetHandToTapping();
  bool IsPopupDue() const;
  void ShowPopup();

  engine::Ref<Zorv::General::FollowTransform> followTransform;
  engine::Ref<engine::Object> satsObjectToPointTo;
  Zorv::RemoteConfig::RemoteInt satsForPopup;
  engine::Ref<Zorv::UI::OnDemand> redeempopupScreen;

  bool shouldCheckSatsCount = false;
  bool isWaiting = false;
};

}  // namespace Game::Vuz

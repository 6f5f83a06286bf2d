// The players who hired this player's miner while they were away, and what each of them pays. It waits in a
// slot, and behind the portrait.
#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/base/action.h"
#include "engine/math/curve.h"
#include "engine/scene/scene_event.h"
#include "game/ui/screens/ui_screen.h"

namespace engine {
class Label;
}
namespace Zorv::Localization {
class LocalizationHandlerText;
}

namespace Game::Social {

// One of them, until the gems are taken.
class SocialHelperReturnHiredSlot : public engine::Component {
 public:
  void Setup(const std::string& playerName, int reward, engine::Action<> claimedAction);
  void Claim();

  static void Describe(engine::TypeOf<SocialHelperReturnHiredSlot>& type);

 private:
  engine::Ref<engine::Label> rewardText;
  engine::Ref<engine::Label> playerLabel;
  engine::Action<> onClaimed;
  int cachedReward = 0;
};

class SocialHelperReturnHiredScreen : public Zorv::UI::UiScreen {
 public:
  // The seconds of the absences that nobody was welcomed back from yet.
  void HandleTimeAway(int secondsAway);
  // With what is still to be paid, if anything is.
  void RequestDisplay();
  SocialHelperReturnHiredSlot& GetNewSlot();
  void ClaimAll();
  // The next absence counts anew.
  void ClearDisplayedFlag();

  static void Describe(engine::TypeOf<SocialHelperReturnHiredScreen>& type);

 private:
  void WhenStarted() override;
  // Whoever closes it leaves nothing behind.
  void OnHide() override { ClaimAll(); }

  int HiresWithin(int secondsAway) const;
  void SetPay(int gems);
  void AskForTurn();
  void Remove(SocialHelperReturnHiredSlot& slot);

  engine::Curve hireCountDistribution = engine::Curve::Linear(0, 0, 1, 1);  // From and to a share of the most.
  engine::Ref<SocialHelperReturnHiredSlot> slotTemplate;
  engine::Ref<engine::Object> slotHolder;
  std::vector<engine::Ref<SocialHelperReturnHiredSlot>> activeSlots;
  std::deque<engine::Ref<SocialHelperReturnHiredSlot>> slotPool;
  engine::SceneEvent<bool> onSetPayWaits;
  bool isWaitingForTurn = false;
};

}  // namespace Game::Social

// The screen on which geodes are cracked: the first for nothing, the others for gems, and the rest is left behind.
#pragma once

#include <vector>

#include "game/cavern/rewards/cc_reward_processor.h"
#include "game/data/remote_config/remote_values.h"
#include "game/rewards/display/reward_slot.h"

namespace Gameplay::Economy {
class CurrencyDependentButton;
}

namespace Events::CrystalCavern {

class CCGeodeRewardDisplayIcon : public Gameplay::Castle::RewardSlot {
 public:
  void SetReward(const Gameplay::Castle::CastleReward& reward);
  void Reveal() { onReveal.Raise(); }

  static void Describe(engine::TypeOf<CCGeodeRewardDisplayIcon>& type);

 private:
  engine::SceneEvent<> onReset;
  engine::SceneEvent<> onReveal;
};

// How the contents come to light, one after the other. In seconds.
class CCRewardDisplayConfig : public engine::Component {
 public:
  float InitialDelay() const { return initialDelay; }
  float RevealDelay() const { return revealDelay; }

  static void Describe(engine::TypeOf<CCRewardDisplayConfig>& type);

 private:
  float initialDelay = 0;
  float revealDelay = 0;
};

class CCGeodeRevealSequenceConfig : public CCRewardDisplayConfig {
 public:
  void Begin() { onBegin.Raise(); }
  void Complete() { onComplete.Raise(); }

  static void Describe(engine::TypeOf<CCGeodeRevealSequenceConfig>& type);

 private:
  engine::SceneEvent<> onBegin;
  engine::SceneEvent<> onComplete;
};

// It is a step of the payout, and skips itself when there is no geode.
class CCGeodeRewardDisplay : public engine::Component {
 public:
  void OpenNext();
  void OpenAll();
  // Back to those that are still closed, or else on.
  void Collect();
  void Close();

  static void Describe(engine::TypeOf<CCGeodeRewardDisplay>& type);

 private:
  void WhenEnabled() override;
  void AddStep(CCRewardProcessor::PostCompleteActions& actions);
  void Open(const engine::Action<>& complete);
  void ShowRewards(const CCRewardProcessor::Rewards& rewards);
  void HideIcons();
  void SetAnyMoreToUnlock(bool anyMore);
  void OfferTheRest();
  engine::Routine Reveal(int count);

  engine::SceneEvent<> onDisplay;
  engine::SceneEvent<> onClose;
  engine::SceneEvent<bool> onSetAnyMoreToOpen;
  engine::Ref<engine::Object> claimFreeButton;
  engine::Ref<engine::Object> closeButton;
  engine::Ref<engine::Object> tapClosePrompt;
  engine::Ref<Gameplay::Economy::CurrencyDependentButton> claimNextButton;
  engine::Ref<Gameplay::Economy::CurrencyDependentButton> claimAllButton;
  engine::Ref<CCGeodeRewardDisplayIcon> iconTemplate;
  engine::Ref<engine::Object> iconsHolder;
  engine::Ref<CCGeodeRevealSequenceConfig> revealSequenceConfig;

  std::vector<engine::Ref<CCGeodeRewardDisplayIcon>> icons;
  engine::RoutineHandle revealSequence;
  Zorv::RemoteConfig::RemoteBool showClaimAllButton{"event_geode_claim_all", true};
  engine::Action<> onComplete;
};

}  // namespace Events::CrystalCavern

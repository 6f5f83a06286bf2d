#include "game/cavern/geodes/cc_geode_reward_display.h"

#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "game/cavern/geodes/cc_geode_reward_controller.h"
#include "game/economy/wallet/currency_dependent_button.h"

namespace Events::CrystalCavern {

using namespace engine;
using Geodes = CCGeodeRewardController;

constexpr int kPlaceInPayout = 10;

void CCGeodeRewardDisplayIcon::SetReward(const Gameplay::Castle::CastleReward& reward) {
  SetActive(true);
  RewardSlot::SetReward(reward);
  onReset.Raise();
}

void CCGeodeRewardDisplay::WhenEnabled() {
  CCRewardProcessor::OnRequestPostCompleteActions().Resubscribe({this, &CCGeodeRewardDisplay::AddStep});
}

void CCGeodeRewardDisplay::AddStep(CCRewardProcessor::PostCompleteActions& actions) {
  actions.emplace_back(kPlaceInPayout, [self = Ref<CCGeodeRewardDisplay>(this)](const Action<>& goOn) {
    self ? self->Open(goOn) : goOn();
  });
}

void CCGeodeRewardDisplay::Open(const Action<>& complete) {
  if (!Geodes::AnyGeodesToOpen()) return complete();
  onComplete = complete;
  HideIcons();
  SetAnyMoreToUnlock(false);
  closeButton->SetActive(false);
  claimFreeButton->SetActive(true);
  onDisplay.Raise();
}

void CCGeodeRewardDisplay::OpenNext() {
  ShowRewards(Geodes::OpenNextPack());
  if (Geodes::AnyGeodesToOpen()) OfferTheRest();
}

void CCGeodeRewardDisplay::OpenAll() { ShowRewards(Geodes::OpenAllGeodes()); }

// The buttons show once the player has collected what was revealed.
void CCGeodeRewardDisplay::OfferTheRest() {
  if (showClaimAllButton.Value()) {
    claimAllButton->Setup(Geodes::GetCostToOpenAll(), {this, &CCGeodeRewardDisplay::OpenAll},
                          {"crystal_caverns", "claim_all_geodes"});
  } else {
    claimNextButton->Setup(Geodes::GetNextGeodeOpenCost(), {this, &CCGeodeRewardDisplay::OpenNext},
                           {"crystal_caverns", "claim_next_geode"});
  }
}

void CCGeodeRewardDisplay::ShowRewards(const CCRewardProcessor::Rewards& rewards) {
  HideIcons();
  while (icons.size() < rewards.size()) {
    icons.emplace_back(iconTemplate->Owner().Copy(iconsHolder.Get()).Require<CCGeodeRewardDisplayIcon>());
  }
  for (std::size_t i = 0; i < rewards.size(); ++i) icons[i]->SetReward(rewards[i]);
  SetAnyMoreToUnlock(false);
  revealSequence.Stop();
  revealSequence = StartRoutine(Reveal(static_cast<int>(rewards.size())));
}

void CCGeodeRewardDisplay::HideIcons() {
  for (const auto& icon : icons) icon->SetActive(false);
}

void CCGeodeRewardDisplay::SetAnyMoreToUnlock(bool anyMore) {
  claimFreeButton->SetActive(false);
  claimAllButton->Owner().SetActive(anyMore && showClaimAllButton.Value());
  claimNextButton->Owner().SetActive(anyMore && !showClaimAllButton.Value());
  tapClosePrompt->SetActive(anyMore);
  closeButton->SetActive(!anyMore);
  onSetAnyMoreToOpen.Raise(anyMore);
}

Routine CCGeodeRewardDisplay::Reveal(int count) {
  revealSequenceConfig->Begin();
  co_await Seconds(revealSequenceConfig->InitialDelay());
  for (int i = 0; i < count; ++i) {
    icons[i]->Reveal();
    co_await Seconds(revealSequenceConfig->RevealDelay());
  }
  revealSequenceConfig->Complete();
}

void CCGeodeRewardDisplay::Collect() {
  if (!Geodes::AnyGeodesToOpen()) return Close();
  onDisplay.Raise();
  HideIcons();
  SetAnyMoreToUnlock(true);
}

void CCGeodeRewardDisplay::Close() {
  Geodes::ClearRemainingGeodes();
  onClose.Raise();
  std::exchange(onComplete, {})();
}

void CCGeodeRewardDisplayIcon::Describe(TypeOf<CCGeodeRewardDisplayIcon>& type) {
  type.Base<RewardSlot>()
      .Field("onReset", &CCGeodeRewardDisplayIcon::onReset)
      .Field("onReveal", &CCGeodeRewardDisplayIcon::onReveal);
}
static const Registered<CCGeodeRewardDisplayIcon> registeredIcon;

void CCRewardDisplayConfig::Describe(TypeOf<CCRewardDisplayConfig>& type) {
  type.Base<Component>()
      .Field("initialDelay", &CCRewardDisplayConfig::initialDelay)
      .Field("revealDelay", &CCRewardDisplayConfig::revealDelay);
}
static const Registered<CCRewardDisplayConfig> registeredConfig;

void CCGeodeRevealSequenceConfig::Describe(TypeOf<CCGeodeRevealSequenceConfig>& type) {
  type.Base<CCRewardDisplayConfig>()
      .Field("onBegin", &CCGeodeRevealSequenceConfig::onBegin)
      .Field("onComplete", &CCGeodeRevealSequenceConfig::onComplete);
}
static const Registered<CCGeodeRevealSequenceConfig> registeredSequence;

void CCGeodeRewardDisplay::Describe(TypeOf<CCGeodeRewardDisplay>& type) {
  type.Base<Component>()
      .Field("onDisplay", &CCGeodeRewardDisplay::onDisplay)
      .Field("onClose", &CCGeodeRewardDisplay::onClose)
      .Field("onSetAnyMoreToOpen", &CCGeodeRewardDisplay::onSetAnyMoreToOpen)
      .Field("claimFreeButton", &CCGeodeRewardDisplay::claimFreeButton)
      .Field("closeButton", &CCGeodeRewardDisplay::closeButton)
      .Field("tapClosePrompt", &CCGeodeRewardDisplay::tapClosePrompt)
      .Field("claimNextButton", &CCGeodeRewardDisplay::claimNextButton)
      .Field("claimAllButton", &CCGeodeRewardDisplay::claimAllButton)
      .Field("iconTemplate", &CCGeodeRewardDisplay::iconTemplate)
      .Field("iconsHolder", &CCGeodeRewardDisplay::iconsHolder)
      .Field("revealSequenceConfig", &CCGeodeRewardDisplay::revealSequenceConfig)
      .Operation("OpenNext", &CCGeodeRewardDisplay::OpenNext)
      .Operation("Collect", &CCGeodeRewardDisplay::Collect)
      .Operation("Close", &CCGeodeRewardDisplay::Close);
}
static const Registered<CCGeodeRewardDisplay> registeredDisplay;

// How many there are.
class CCGeodeCountDisplay : public Component {
 public:
  static void Describe(TypeOf<CCGeodeCountDisplay>& type) {
    type.Base<Component>()
        .Field("format", &CCGeodeCountDisplay::format)
        .Field("onSetCountText", &CCGeodeCountDisplay::onSetCountText);
  }

 private:
  void WhenStarted() override {
    Show(Geodes::GeodeCount());
    Geodes::OnSetGeodeCount() += {this, &CCGeodeCountDisplay::Show};
  }
  void Show(int count) { onSetCountText.Raise(Format(format, count)); }

  std::string format = "{0}";
  SceneEvent<std::string> onSetCountText;
};
static const Registered<CCGeodeCountDisplay> registeredCount;

}  // namespace Events::CrystalCavern

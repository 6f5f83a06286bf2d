// How far the wallet's experience is on the crystal cavern's ladder, and what shows beside single tiers.
#include <algorithm>
#include <cmath>

#include "engine/scene/scene_event.h"
#include "engine/text/format.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "game/cavern/cc_reward_ladder_controller.h"
#include "game/cavern/rewards/cc_reward_ladder_progress.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/events/checklist/checklist_event_reward_effect.h"
#include "game/rewards/effects/reward_effects.h"
#include "game/save/save_manager.h"

namespace Events::CrystalCavern {

using Data::DataEventType;
using Gameplay::Economy::CurrencyType;
using Gameplay::Economy::CurrencyWallet;
using Ladder = CCRewardLadderController;

// A part of a widget that is there for some tiers.
class CCRewardTierIndexConditionalDisplay : public engine::Component {
 public:
  // Raises for every index, with false as well as true, so a widget that is set up for another
  // tier also loses the part again. An empty list gives false for every tier, and an index listed
  // twice does no harm.
  void OnSetRewardIndex(int index) { onSetIndexValid.Raise(std::ranges::count(validIndices, index) > 0); }

  static void Describe(engine::TypeOf<CCRewardTierIndexConditionalDisplay>& type) {
    type.Base<engine::Component>()
        .Field("validIndices", &CCRewardTierIndexConditionalDisplay::validIndices)
        .Field("onSetIndexValid", &CCRewardTierIndexConditionalDisplay::onSetIndexValid)
        .Operation("OnSetRewardIndex", &CCRewardTierIndexConditionalDisplay::OnSetRewardIndex);
  }

 private:
  std::vector<int> validIndices;
  engine::SceneEvent<bool> onSetIndexValid;
};
static const engine::Registered<CCRewardTierIndexConditionalDisplay> registeredConditional;

// How far the next tier is, in words: "120/150".
class CCRewardLadderProgressExpDisplay : public engine::Component {
  using Self = CCRewardLadderProgressExpDisplay;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("onSetProgressToNext", &Self::onSetProgressToNext)
        .Field("onSetIsMaxLevel", &Self::onSetIsMaxLevel);
  }

 private:
  // The fields are filled and shown before the subscriptions, so the text is right from the start
  // without waiting for an event.
  void WhenStarted() override {
    CurrencyWallet& experience = *CurrencyWallet::GetWalletInstance(CurrencyType::EventXp);
    cachedRewardTiers = Ladder::GetRewards(DataEventType::MajorEvent);
    highestReached = Ladder::GetHighest(DataEventType::MajorEvent);
    totalProgress = experience.CurrentAmount();
    Refresh();
    // The text follows the wallet directly as well as the helper's readings. The bar below listens
    // to the readings alone, so the words can be ahead of it.
    experience.OnTotalUpdated() += {this, &Self::UpdateTotal};
    CCRewardLadderProgressionHelper::OnUpdateValue() += {this, &Self::UpdateTotal};
    Ladder::OnSetHighestRewardAvailable() += {this, [this](DataEventType eventType, int highest) {
                                                if (eventType != DataEventType::MajorEvent) return;
                                                highestReached = highest;
                                                Refresh();
                                              }};
    Ladder::OnSetRewards() += {this, [this](DataEventType eventType, const Ladder::Tiers& tiers) {
                                 if (eventType != DataEventType::MajorEvent) return;
                                 cachedRewardTiers = tiers;
                                 // highestReached is not cut back to a shorter list. Refresh then
                                 // sees it at or past the last tier and treats the ladder as
                                 // finished, so ShowText is not called with an index that is out
                                 // of range.
                                 Refresh();
                               }};
  }

  void UpdateTotal(double total) {
    if (isMaxLevel) return;
    totalProgress = total;
    ShowText();
  }

  void Refresh() {
    // Has to be settled before ShowText, which relies on it. An empty list counts as finished too,
    // as -1 >= 0 - 1 in signed numbers.
    isMaxLevel = highestReached >= std::ssize(cachedRewardTiers) - 1;
    onSetIsMaxLevel.Raise(isMaxLevel);
    if (!isMaxLevel) ShowText();
  }

  // Needs a tier above the highest one reached, which both callers make sure of through
  // isMaxLevel. With requirements of 50, 100 and 150, tier 1 as the highest and a total of 120.7,
  // it raises "120/150".
  void ShowText() const {
    onSetProgressToNext.Raise(
        engine::Format("{0}/{1}", std::floor(totalProgress), cachedRewardTiers.at(highestReached + 1).taskPointTotal));
  }

  engine::SceneEvent<std::string> onSetProgressToNext;
  engine::SceneEvent<bool> onSetIsMaxLevel;
  Ladder::Tiers cachedRewardTiers;
  int highestReached = -1;
  double totalProgress = 0;
  bool isMaxLevel = false;
};
static const engine::Registered<CCRewardLadderProgressExpDisplay> registeredText;

// A bar beside the words "120/150": how much of what the next tier asks is there, as the readings of the wallet go up.
class CCRewardLadderBar : public engine::Component {
  using Self = CCRewardLadderBar;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>().Field("fill", &Self::fill).Field("seconds", &Self::seconds);
  }

 private:
  void WhenStarted() override {
    // Experience that is already there shows at once; only later readings are animated.
    shown = target = CurrencyWallet::GetWalletInstance(CurrencyType::EventXp)->CurrentAmount();
    Show();
    CCRewardLadderProgressionHelper::OnUpdateValue() += {this, [this](double total) {
                                                           // The speed is chosen so that the gap closes in the
                                                           // given time: from 60 to 120 in 1.2 seconds makes 50
                                                           // a second. A reading that arrives halfway counts
                                                           // from what is shown by then. A lower total gives a
                                                           // speed of 0, which EachFrame takes as a sign to
                                                           // jump.
                                                           speed = std::max(total - shown, 0.0) / seconds;
                                                           target = total;
                                                         }};
    // The event type can be ignored, because Show fetches the tiers of the major event itself; for
    // other events it merely draws the same again.
    Ladder::OnSetRewards() += {this, [this](DataEventType, const Ladder::Tiers&) { Show(); }};
  }

  void EachFrame() override {
    if (shown == target) return;
    // The cap makes shown land exactly on the target, so the comparison above holds from then on
    // and the drawing stops.
    shown = speed > 0 ? std::min(shown + speed * engine::Time::Delta(), target) : target;
    Show();
  }

  void Show() const {
    const Ladder::Tiers tiers = Ladder::GetRewards(DataEventType::MajorEvent);
    // The next tier is found from the amount shown, not from the highest tier reached, so the bar
    // drops back as it passes each requirement. An amount of exactly 100 already belongs to the
    // tier after 100.
    const auto next = std::ranges::find_if(tiers, [&](const auto& tier) { return tier.taskPointTotal > shown; });
    if (next == tiers.end()) return fill->SetFillAmount(1);
    // The share is of the whole requirement, counted from zero and not from the tier before: 120
    // of 150 fills 0.8, also when the last tier stood at 100.
    fill->SetFillAmount(static_cast<float>(shown / next->taskPointTotal));
  }

  engine::Ref<engine::Image> fill;
  float seconds = 1.2f;
  double shown = 0;
  double target = 0;
  double speed = 0;
};
static const engine::Registered<CCRewardLadderBar> registeredBar;

// Hands over every prize that was reached, there and then. It stands on its button, which is there once the stars have
// reached one, of either track.
class CCPrizeCollector : public engine::Component {
 public:
  // Goes through both tracks of every tier up to the highest one, without asking first which
  // prizes are still open. With -1 as the highest nothing is claimed.
  void Collect() {
    // A named object lives until the end of the method, and so through all the claims below.
    const Gameplay::Castle::RewardsFlyFrom here(Owner().Position());
    // While this is set, claimed prizes are sent flying and ShowButton holds still, so news of the
    // ladder cannot switch the button off halfway. It has to be cleared before the ShowButton call
    // at the end, or that call would do nothing.
    isCollecting = true;
    for (int tier = 0; tier <= Ladder::GetHighest(DataEventType::MajorEvent); ++tier) {
      for (const bool premium : {false, true}) Ladder::ClaimReward(DataEventType::MajorEvent, tier, premium);
    }
    isCollecting = false;
    ShowButton();
  }

  static void Describe(engine::TypeOf<CCPrizeCollector>& type) {
    type.Base<engine::Component>().Operation("Collect", &CCPrizeCollector::Collect);
  }

 private:
  void WhenCreated() override {
    Ladder::OnRewardClaimed() += {this, [this](DataEventType, int, bool, const Gameplay::Castle::CastleReward& reward) {
                                    // Prizes claimed outside Collect are left alone here.
                                    if (isCollecting) LetFly(reward);
                                  }};
    // The button hides by switching off its own object; this event is what brings it back when
    // prizes become ready.
    Ladder::OnSetAnyRewardsReady() += {this, &CCPrizeCollector::ShowButton};
  }
  void WhenStarted() override { ShowButton(); }
  // The last prize takes off from it.
  void ShowButton() {
    if (!isCollecting) Owner().SetActive(Ladder::GetAnyRewardsReady(DataEventType::MajorEvent));
  }
  // What counts only here flies to the workshop's own counters.
  void LetFly(const Gameplay::Castle::CastleReward& reward) const {
    using Gameplay::Events::ChecklistEvent::ChecklistEventRewardEffect;
    for (const auto* effect : Owner().AllBelow<ChecklistEventRewardEffect>()) effect->HandleReward(reward);
  }

  bool isCollecting = false;
};
static const engine::Registered<CCPrizeCollector> registeredCollector;

}  // namespace Events::CrystalCavern

namespace Gameplay::Events {

// Explains the first claim, once. It lies in this namespace because a new week clears the cavern's own.
class CCRewardInitialClaimPrompt : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCRewardInitialClaimPrompt>& type) {
    type.Base<engine::Component>()
        .Field("hasSeenPrompt", &CCRewardInitialClaimPrompt::hasSeenPrompt,
               Zorv::Save::ManagedSaveValueAttribute("CCRewardPrompted"))
        .Field("onSetShowPrompt", &CCRewardInitialClaimPrompt::onSetShowPrompt);
  }

 private:
  // Its screen is made long after its scene has loaded.
  void WhenCreated() override { Zorv::Save::SaveManager::InitializeManagedSaveValuesOnObject(*this); }
  void WhenStarted() override {
    // The old value must be read before it is overwritten, or the prompt would not show even the
    // first time. The first start raises true, later ones raise false. It counts as seen once it
    // has been raised, whether or not the player has closed it.
    onSetShowPrompt.Raise(!hasSeenPrompt->Value());
    hasSeenPrompt->SetValue(true);
  }

  // WhenCreated has to have bound this to the save before WhenStarted reads it.
  Zorv::Save::Saved<Zorv::Save::SaveValueBool> hasSeenPrompt;
  engine::SceneEvent<bool> onSetShowPrompt;
};
static const engine::Registered<CCRewardInitialClaimPrompt> registeredPrompt;

}  // namespace Gameplay::Events

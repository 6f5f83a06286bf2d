/*
 * Turns readings of the event experience in the wallet into a ladder that climbs. The helper reads
 * the wallet on request or before rewards are processed, stores the amount in shared state and
 * raises OnUpdateValue. The processor takes that total, refreshes its text and, once the next
 * requirement is met, runs Climb, which raises OnUpdateProgress frame by frame. The ladder
 * controller reports the highest tier back through OnSetHighestReached, which sets the next
 * target.
 */
#include "game/cavern/rewards/cc_reward_ladder_progress.h"

#include <algorithm>
#include <cmath>

#include "engine/base/static.h"
#include "engine/math/scalar.h"
#include "engine/text/format.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/cavern/rewards/cc_reward_effects.h"
#include "game/cavern/rewards/cc_reward_processor.h"
#include "game/economy/wallet/currency_wallet.h"

namespace Events::CrystalCavern {

using Data::DataEventType;
using Gameplay::Economy::CurrencyType;
using Gameplay::Economy::CurrencyWallet;
using Ladder = Gameplay::Events::BaseEventRewardLadderController;

namespace {

struct State {
  double cachedCurrentValue = 0;
};
// Shared by all helpers and processors, and 0 until the first reading. A processor that starts
// before that begins with a total of 0.
constinit engine::Static<State> state;

}  // namespace

double CCRewardLadderProgressionHelper::CachedCurrentValue() { return state->cachedCurrentValue; }

void CCRewardLadderProgressionHelper::WhenEnabled() {
  CCRewardLadderProgresionUpdateRequest::OnRequestUpdate().Resubscribe(
      {this, &CCRewardLadderProgressionHelper::OnRequestProgress});
  CCRewardProcessor::OnPreProcessRewards().Resubscribe({this, &CCRewardLadderProgressionHelper::OnRequestProgress});
}

// Stores before it raises, so that a listener that asks for CachedCurrentValue gets the same
// amount as it is handed.
void CCRewardLadderProgressionHelper::OnRequestProgress() {
  state->cachedCurrentValue = CurrencyWallet::GetWalletInstance(CurrencyType::EventXp)->CurrentAmount();
  OnUpdateValue().Raise(state->cachedCurrentValue);
}

// With an EXP effect still active this does nothing and does not try again later; another call has
// to bring the reading.
void CCRewardLadderProgressionHelper::AttemptManualProcess() {
  if (CCEffectHolder::GetActiveEffectCount(CCRewardEffectType::EXP) < 1) OnRequestProgress();
}

void CCRewardLadderProgressionHelper::Describe(engine::TypeOf<CCRewardLadderProgressionHelper>& type) {
  type.Base<engine::Component>()
      .Operation("OnRequestProgress", &CCRewardLadderProgressionHelper::OnRequestProgress)
      .Operation("AttemptManualProcess", &CCRewardLadderProgressionHelper::AttemptManualProcess);
}
static const engine::Registered<CCRewardLadderProgressionHelper> registeredHelper;

void CCRewardLadderProgresionUpdateRequest::Describe(engine::TypeOf<CCRewardLadderProgresionUpdateRequest>& type) {
  type.Base<engine::Component>().Operation("RequestUpdate", &CCRewardLadderProgresionUpdateRequest::RequestUpdate);
}
static const engine::Registered<CCRewardLadderProgresionUpdateRequest> registeredRequest;

void CCRewardLadderProgressProcessor::WhenStarted() {
  using Self = CCRewardLadderProgressProcessor;
  cachedRewardTiers = Ladder::GetRewards(DataEventType::MajorEvent);
  Ladder::OnSetRewards() += {this, &Self::OnSetRewards};
  highestReached = Ladder::GetHighest(DataEventType::MajorEvent);
  Ladder::OnSetHighestRewardAvailable() += {this, &Self::OnSetHighestReached};
  currentProgress = Requirement(highestReached);
  totalProgress = CCRewardLadderProgressionHelper::CachedCurrentValue();
  CCRewardLadderProgressionHelper::OnUpdateValue() += {this, &Self::UpdateTotal};
  ShowWhetherMax();
  // Beyond the last tier there is no requirement to look up, and at() would throw.
  if (isMaxLevel) return;
  nextTarget = Requirement(highestReached + 1);
  ShowText();
}

float CCRewardLadderProgressProcessor::Requirement(int tier) const {
  return tier < 0 || cachedRewardTiers.empty() ? 0 : static_cast<float>(cachedRewardTiers.at(tier).taskPointTotal);
}

void CCRewardLadderProgressProcessor::ShowWhetherMax() {
  // An empty ladder counts as finished, since -1 >= 0 - 1. The signed size matters here: an
  // unsigned 0 - 1 would wrap to a huge number.
  isMaxLevel = highestReached >= std::ssize(cachedRewardTiers) - 1;
  onSetIsMaxLevel.Raise(isMaxLevel);
}

void CCRewardLadderProgressProcessor::ShowText() {
  // The total is rounded down so that 149.9 of 150 reads "149/150" and not as if the tier were
  // reached.
  onSetProgressToNext.Raise(engine::Format("{0}/{1}", std::floor(totalProgress), engine::RoundHalfEven(nextTarget)));
}

void CCRewardLadderProgressProcessor::UpdateTotal(double total) {
  if (isMaxLevel) return;
  totalProgress = total;
  ShowText();
  if (total < nextTarget) return;
  // All the way to the highest tier that it reaches.
  for (int tier = highestReached + 1; tier < std::ssize(cachedRewardTiers) && Requirement(tier) <= total; ++tier) {
    // With requirements of 50, 100 and 150, none reached and a total of 120, the target moves from
    // 50 to 100 and stays there. This relies on requirements that rise from tier to tier.
    nextTarget = Requirement(tier);
  }
  // Two climbs at once would both write currentProgress. The new one goes on from where the old
  // one stood.
  processRoutine.Stop();
  processRoutine = StartRoutine(Climb());
}

engine::Routine CCRewardLadderProgressProcessor::Climb() {
  onBeginProcess.Raise();
  co_await engine::Seconds(progressDelay);
  // Both ends are copied because OnSetHighestReached may change nextTarget while the climb is
  // under way.
  const float start = currentProgress;
  const float target = nextTarget;
  for (float share = 0; share <= 1; share += engine::Time::Delta() / progressTime) {
    currentProgress = engine::Lerp(start, target, share);
    OnUpdateProgress().Raise(currentProgress);
    co_await engine::NextFrame();
  }
  // The loop ends short of the target, for instance at a share of 0.98 when the next step would be
  // 1.01, so the exact value is set and raised here.
  currentProgress = target;
  OnUpdateProgress().Raise(target);
  if (!isMaxLevel) ShowText();
  onEndProcess.Raise();
}

void CCRewardLadderProgressProcessor::OnSetHighestReached(DataEventType eventType, int highest) {
  if (eventType != DataEventType::MajorEvent) return;
  highestReached = highest;
  ShowWhetherMax();
  if (isMaxLevel) return;
  // A running climb owns currentProgress; setting it here would make the ladder jump.
  if (!processRoutine.IsRunning()) currentProgress = Requirement(highestReached);
  nextTarget = Requirement(highestReached + 1);
  ShowText();
}

void CCRewardLadderProgressProcessor::OnSetRewards(DataEventType eventType, const Tiers& tiers) {
  if (eventType != DataEventType::MajorEvent) return;
  cachedRewardTiers = tiers;
  // A shorter ladder pulls the highest tier back: 7 becomes 4 when five tiers are left, and -1
  // when there are none. The new tiers must be stored before this call, which reads them.
  OnSetHighestReached(eventType, std::min(highestReached, static_cast<int>(tiers.size()) - 1));
}

void CCRewardLadderProgressProcessor::Describe(engine::TypeOf<CCRewardLadderProgressProcessor>& type) {
  type.Base<engine::Component>()
      .Field("onSetProgressToNext", &CCRewardLadderProgressProcessor::onSetProgressToNext)
      .Field("onSetIsMaxLevel", &CCRewardLadderProgressProcessor::onSetIsMaxLevel)
      .Field("onBeginProcess", &CCRewardLadderProgressProcessor::onBeginProcess)
      .Field("onEndProcess", &CCRewardLadderProgressProcessor::onEndProcess)
      .Field("progressDelay", &CCRewardLadderProgressProcessor::progressDelay)
      .Field("progressTime", &CCRewardLadderProgressProcessor::progressTime);
}
static const engine::Registered<CCRewardLadderProgressProcessor> registeredProcessor;

}  // namespace Events::CrystalCavern

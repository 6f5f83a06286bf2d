/*
 * Runs the ladder of one event: it keeps the progress, the tiers it reaches and the claims on both
 * tracks, and pays rewards out. The static calls raise a request that carries the event type, and
 * the ladder with that type fills in the answer or acts. Setup has to build the tiers before
 * progress means anything, because reached tiers and claims are indices into them. SetProgress and
 * UpdateClaimedRewards report changes to the screens, and both end by working out whether a reward
 * is ready.
 */
#include "game/events/ladder/base_event_reward_ladder_controller.h"

#include <algorithm>

#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/sats/claims/sats_claim.h"
#include "game/sats/wallet/satoshi_source_type.h"
#include "game/save/save_manager.h"

namespace Gameplay::Events {

using Castle::CastleReward;
using Castle::CastleRewardType;
using Zorv::Conditions::ConditionManager;

namespace {

// The answer starts as false, 0, empty or none and stays so if no ladder takes the request.
// Handlers write into this local variable by reference, so they must do it during Raise and not
// keep the reference.
template <class Answer>
Answer Ask(const engine::Event<Data::DataEventType, Answer&>& request, Data::DataEventType eventType) {
  Answer answer{};
  request.Raise(eventType, answer);
  return answer;
}

}  // namespace

bool BaseEventRewardLadderController::GetPremiumRewardsAvailable(DataEventType eventType) {
  return Ask(OnRequestPremiumRewardAvailable(), eventType);
}
// A ladder that has reached no tier answers -1, while 0 comes from one at its first tier or from
// no ladder at all.
int BaseEventRewardLadderController::GetHighest(DataEventType eventType) {
  return Ask(OnRequestHighestReached(), eventType);
}
bool BaseEventRewardLadderController::GetAnyRewardsReady(DataEventType eventType) {
  return Ask(OnRequestGetAnyRewardsReady(), eventType);
}
int BaseEventRewardLadderController::CountRewardsReady(DataEventType eventType) {
  return Ask(OnRequestCountRewardsReady(), eventType);
}
float BaseEventRewardLadderController::GetProgress(DataEventType eventType) {
  return Ask(OnRequestProgress(), eventType);
}
BaseEventRewardLadderController::Tiers BaseEventRewardLadderController::GetRewards(DataEventType eventType) {
  return Ask(OnRequestRewards(), eventType);
}
std::optional<UnclaimedReward> BaseEventRewardLadderController::TryGetFirstUnclaimedFreeReward(
    DataEventType eventType) {
  return Ask(OnRequestFirstUnclaimedFree(), eventType);
}
std::optional<UnclaimedReward> BaseEventRewardLadderController::TryGetFirstUnclaimedPremiumReward(
    DataEventType eventType) {
  return Ask(OnRequestFirstUnclaimedPremium(), eventType);
}
// Nothing comes back to the caller. A claim that went through shows itself by OnRewardClaimed.
void BaseEventRewardLadderController::ClaimReward(DataEventType eventType, int tierIndex, bool premium) {
  OnRequestClaimReward().Raise(eventType, tierIndex, premium);
}
void BaseEventRewardLadderController::RequestNotifyClaimedRewards(DataEventType eventType) {
  OnRequestNotifyClaimedRewards().Raise(eventType);
}

void BaseEventRewardLadderController::WhenCreated() {
  // It is made after its scene has loaded, which fills the saved fields of all others.
  Zorv::Save::SaveManager::InitializeManagedSaveValuesOnObject(*this);
  // Comes after the saved fields are filled, so that no request is answered from claims that
  // aren't loaded yet.
  AnswerRequests();
}

// Hooks this ladder up to the requests that all ladders share. Each handler compares the event
// type first, and thereby leaves the answer for another event as it was.
void BaseEventRewardLadderController::AnswerRequests() {
  // Asked is deduced from the request, so one lambda serves all types of answers. The value is a
  // function that runs with each request, which keeps the answers current.
  const auto answer = [this]<class Asked>(engine::Event<DataEventType, Asked&>& request, auto value) {
    request += {this, [this, value](DataEventType eventType, Asked& asked) {
                  if (eventType == EventType()) asked = value();
                }};
  };
  answer(OnRequestPremiumRewardAvailable(), [this] { return PremiumRewardsAvailable(); });
  answer(OnRequestHighestReached(), [this] { return highestAvailable; });
  answer(OnRequestGetAnyRewardsReady(), [this] { return anyRewardsReady; });
  // Premium rewards are collected in either case but count only while they are available: 3 free
  // and 2 premium ones make 5, or else 3.
  answer(OnRequestCountRewardsReady(), [this] {
    const RemainingRewards remaining = CompileAllRemainingRewards(currentProgress);
    return static_cast<int>(remaining.free.size() + (PremiumRewardsAvailable() ? remaining.premium.size() : 0));
  });
  answer(OnRequestProgress(), [this] { return ProgressTowardsNext(); });
  answer(OnRequestRewards(), [this] { return rewardTiers; });
  answer(OnRequestFirstUnclaimedFree(), [this] { return FirstUnclaimed(false); });
  answer(OnRequestFirstUnclaimedPremium(), [this] { return FirstUnclaimed(true); });
  // Two arguments pick the virtual member, not the static call of the same name, which would raise
  // this request again.
  OnRequestClaimReward() += {this, [this](DataEventType eventType, int tierIndex, bool premium) {
                               if (eventType == EventType()) ClaimReward(tierIndex, premium);
                             }};
  OnRequestNotifyClaimedRewards() += {this, [this](DataEventType eventType) {
                                        if (eventType == EventType()) UpdateClaimedRewards();
                                      }};
}

// Keeps a pointer to the table and reads it again with later overrides, so the table has to
// outlive the ladder.
void BaseEventRewardLadderController::Setup(Data::DataAssetEventRewardTiers& tiers) {
  cachedTiersData = &tiers;
  ApplyOverrides();
  CustomRewardsHandler().SubscribeToValueChangeDetection({this, &BaseEventRewardLadderController::ApplyOverrides});
  // Whether an alias means sats or gems hangs on it.
  ConditionManager::SubscribeToConditionEnableStateChange(Zorv::Conditions::ConditionIdConstants::SatsSystemEnabled,
                                                          {this, &BaseEventRewardLadderController::ApplyOverrides});
  // Comes last because a derived class may set its progress here, which is measured against the
  // tiers.
  Initialise();
}

// A row without any reward stays out, whatever custom reward names its level, so no tier ever moves.
void BaseEventRewardLadderController::ApplyOverrides() {
  // Starts from a fresh copy of the table each time. Otherwise overrides would pile up, and a
  // custom reward that was withdrawn would stay in its tier.
  rewardTiers = cachedTiersData->Data();
  std::erase_if(rewardTiers, [](const auto& tier) { return !tier.TryGetFreeReward() && !tier.TryGetPremiumReward(); });

  const auto customRewards = CustomRewardsHandler().Value();
  // Custom rewards match by level and not by index. All that name the same level go into one
  // variant together; a tier that none of them names keeps its rewards.
  for (Data::DataEventRewardTier& tier : rewardTiers) {
    std::vector<Data::DataEventCustomRewardTier> ofTier;
    std::ranges::copy_if(*customRewards, std::back_inserter(ofTier),
                         [&](const auto& custom) { return custom.level == tier.level; });
    if (!ofTier.empty()) tier = tier.CreateTierVariant(ofTier);
  }
  OnSetRewards().Raise(EventType(), rewardTiers);
}

// Both fields are set before the first event goes out, so a listener that asks the ladder back
// gets the new values.
void BaseEventRewardLadderController::SetProgress(float progress) {
  currentProgress = progress;
  highestAvailable = HighestReachedTier(progress);
  OnSetHighestRewardAvailable().Raise(EventType(), highestAvailable);
  OnSetProgressPercent().Raise(EventType(), highestAvailable, ProgressTowardsNext());
  CheckAnyRewardsReady();
}

// Finds the first tier that costs more than the progress and steps one back, which needs totals in
// ascending order. With totals of 10, 30 and 60, a progress of 30 gives 1, since an exact match
// counts as reached; 5 gives -1 and 100 gives 2.
int BaseEventRewardLadderController::HighestReachedTier(float progress) const {
  const auto firstBeyond =
      std::ranges::find_if(rewardTiers, [&](const auto& tier) { return tier.taskPointTotal > progress; });
  return static_cast<int>(firstBeyond - rewardTiers.begin()) - 1;
}

// With totals of 10 and 30, a progress of 15 gives (15 - 10) / (30 - 10) = 0.25. Below the first
// tier it counts from 0, so 5 gives 0.5.
float BaseEventRewardLadderController::ProgressTowardsNext(int highestReached, float progress) const {
  // The last tier has no next one to read, and an empty ladder, where -1 meets -1, ends here too.
  if (highestReached >= std::ssize(rewardTiers) - 1) return 1;
  const int reached = highestReached < 0 ? 0 : rewardTiers[highestReached].taskPointTotal;
  const int next = rewardTiers[highestReached + 1].taskPointTotal;
  return (progress - reached) / (next - reached);
}

// Claims are saved as indices into the tiers that remain after the empty rows are taken out.
// Moving rows in the table would therefore make old claims point at other tiers.
bool BaseEventRewardLadderController::IsClaimed(int tierIndex, bool premium) const {
  const std::vector<int>& claimed = ClaimedOn(premium)->Value();
  return std::ranges::find(claimed, tierIndex) != claimed.end();
}

// Doesn't check the index, so callers have to keep it within the tiers. A reward in sats also gets
// its source and a note of the claim; other types are returned as the tier has them.
std::optional<CastleReward> BaseEventRewardLadderController::Reward(int tierIndex, bool premium) const {
  const Data::DataEventRewardTier& tier = rewardTiers[tierIndex];
  std::optional<CastleReward> reward = premium ? tier.TryGetPremiumReward() : tier.TryGetFreeReward();
  if (!reward || reward->RewardType() != CastleRewardType::reward_sats) return reward;
  reward->AddMetaData({"satSource", engine::EnumName(SatSourceType())});
  // Event, start, level and track together tell this claim from the same tier in another run of
  // the event. The invariant format keeps the text the same in every locale.
  Game::Vuz::NoteClaim(
      *reward, "ladder",
      engine::FormatInvariant("{0} {1} {2} {3}", engine::EnumName(EventType()), EventStart().ToString("yyyy-MM-dd"),
                              tier.level, premium ? "premium" : "free"));
  return reward;
}

// None means either that the reward was claimed or that the tier has none on this track. Callers
// treat both alike.
std::optional<CastleReward> BaseEventRewardLadderController::Unclaimed(int tierIndex, bool premium) const {
  return IsClaimed(tierIndex, premium) ? std::nullopt : Reward(tierIndex, premium);
}

// Looks past the reached tiers as well, so a screen can show what comes next. With tiers 0 and 1
// reached and claimed, it returns the reward of tier 2 as not claimable.
std::optional<UnclaimedReward> BaseEventRewardLadderController::FirstUnclaimed(bool premium) const {
  for (int tier = 0; tier < std::ssize(rewardTiers); ++tier) {
    const std::optional<CastleReward> reward = Unclaimed(tier, premium);
    if (reward) return UnclaimedReward{*reward, tier <= highestAvailable && (!premium || PremiumRewardsAvailable())};
  }
  return std::nullopt;
}

// Stays silent until WhenStarted has run. After that it looks through the reached tiers up to the
// first reward that could be claimed, and reports the result even if it hasn't changed.
void BaseEventRewardLadderController::CheckAnyRewardsReady() {
  if (!initialised) return;
  const bool premiumAvailable = PremiumRewardsAvailable();
  anyRewardsReady = false;
  for (int tier = 0; tier < std::ssize(rewardTiers) && tier <= highestAvailable && !anyRewardsReady; ++tier) {
    anyRewardsReady = Unclaimed(tier, false) || (premiumAvailable && Unclaimed(tier, true));
  }
  OnSetAnyRewardsReady().Raise(EventType(), anyRewardsReady);
}

void BaseEventRewardLadderController::UpdateClaimedRewards() {
  OnSetClaimedRewards().Raise(EventType(), ClaimedOn(false)->Value(), ClaimedOn(true)->Value());
  CheckAnyRewardsReady();
}

// Checks again all that a screen may have wrong or outdated: the range, the progress, the premium
// track and earlier claims. A refused claim changes nothing and raises nothing.
void BaseEventRewardLadderController::ClaimReward(int tierIndex, bool premium) {
  if (tierIndex < 0 || tierIndex >= std::ssize(rewardTiers) || tierIndex > highestAvailable) return;
  if (premium && !PremiumRewardsAvailable()) return;
  const std::optional<CastleReward> reward = Unclaimed(tierIndex, premium);
  if (!reward) return;

  // A scene that can't grant fails here, and the reward can still be claimed in another.
  Castle::CastleRewardManager& dispatcher = *Castle::CastleRewardManager::Instance();
  // The claim is noted before the grant, so a second request that arrives while the reward is
  // being paid finds it claimed.
  ClaimedOn(premium)->Value().push_back(tierIndex);
  UpdateClaimedRewards();
  std::vector<std::string> categories = AnalyticsParameters();
  // Counts tiers from 1, unlike the index: tier 0 on the free track becomes "claim_1_free".
  categories.push_back("claim_" + std::to_string(tierIndex + 1) + (premium ? "_premium" : "_free"));
  dispatcher.Reward(*reward, categories);
  OnRewardClaimed().Raise(EventType(), tierIndex, premium, *reward);
}

// Goes by the progress passed in and not by the ladder's own. Premium rewards are listed whether
// or not they are available, so the caller decides about them. If no tier is reached, the bound is
// -1 and both lists stay empty.
BaseEventRewardLadderController::RemainingRewards BaseEventRewardLadderController::CompileAllRemainingRewards(
    float totalProgress) const {
  RemainingRewards remaining;
  for (int tier = 0; tier <= HighestReachedTier(totalProgress); ++tier) {
    if (const auto reward = Unclaimed(tier, false)) remaining.free.push_back(*reward);
    if (const auto reward = Unclaimed(tier, true)) remaining.premium.push_back(*reward);
  }
  return remaining;
}

// Marks rewards as claimed without granting them, so whoever calls this has to pay them out. Types
// in skipped stay unclaimed.
void BaseEventRewardLadderController::MarkAllClaimedRewards(float totalProgress,
                                                            const std::vector<CastleRewardType>& skipped) {
  for (int tier = 0; tier <= HighestReachedTier(totalProgress); ++tier) {
    for (const bool premium : {false, true}) {
      const std::optional<CastleReward> reward = Unclaimed(tier, premium);
      // Rewards claimed earlier come back as none here, which keeps an index from entering its
      // list twice.
      if (!reward || std::ranges::find(skipped, reward->RewardType()) != skipped.end()) continue;
      ClaimedOn(premium)->Value().push_back(tier);
    }
  }
  UpdateClaimedRewards();
}

// Before the start it only leaves a note, and WhenStarted calls it again. That second call finds
// initialised set, so it resets the note and clears.
void BaseEventRewardLadderController::ClearData() {
  clearsWhenStarted = !initialised;
  if (clearsWhenStarted) return;
  for (const bool premium : {false, true}) ClaimedOn(premium)->SetValue({});
  // Zero isn't always below the first tier: one with a total of 0 counts as reached even now.
  SetProgress(0);
  UpdateClaimedRewards();
}

// The flag has to be set first, or ClearData would put the clearing off once more.
void BaseEventRewardLadderController::WhenStarted() {
  initialised = true;
  if (clearsWhenStarted) ClearData();
}

void BaseEventRewardLadderController::Describe(engine::TypeOf<BaseEventRewardLadderController>& type) {
  using Zorv::Save::ManagedSaveValueAttribute;
  type.Base<engine::Component>()
      .Implements<Zorv::Save::ISaveValueVariant>()
      .Field("saveClaimedTiers", &BaseEventRewardLadderController::saveClaimedTiers,
             ManagedSaveValueAttribute("Reward Ladder Claimed Tiers"))
      .Field("saveClaimedBonusTiers", &BaseEventRewardLadderController::saveClaimedBonusTiers,
             ManagedSaveValueAttribute("Reward Ladder Claimed Bonus Tiers"));
}
static const engine::Registered<BaseEventRewardLadderController> registered;

}  // namespace Gameplay::Events

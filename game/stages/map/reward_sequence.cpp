/*
 * Runs the reveal of a stage's rewards and decides when each of them is granted. Setup keeps the
 * rewards and starts the routine that uncovers the icons; HandleClose stops it and hands the
 * rewards over. Without experience among them they all go out at once through OnRewardsCompleted,
 * where the handler below passes them to the reward manager. Otherwise the experience goes out
 * first, and the others lie in a saved list until a level-up flow reports its end.
 */
#include "game/stages/map/reward_sequence.h"

#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/floor/offline_earnings/offline_earnings_processor.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/saved_rewards.h"
#include "game/save/saved.h"
#include "game/stages/map/mine_progression_map_manager.h"
#include "game/stages/player/level_up_flow.h"

namespace Gameplay::Stages {
namespace {

using Castle::CastleRewardManager;
using Sequence = MineProgressionMapRewardSequence;

Zorv::Save::StaticSaved<Sequence, Castle::SaveValueListCastleRewards> cachedNonXpRewards("Map Waiting Rewards");

// Empties the list in the same step as it reads it, so whichever caller comes first gets the
// rewards and a later one gets none.
Sequence::Rewards TakeWaitingRewards() { return std::exchange(cachedNonXpRewards->Value(), {}); }

struct MineProgressionRewardConferHandler {
  // Runs once from the startup hook, so these static handlers listen whether or not a sequence
  // exists.
  static void Initialise() {
    Sequence::OnRewardsCompleted() += &ConferRewards;
    PlayerLevelUpFlowCompleteBehaviour::OnRegisterFlowComplete() += &ConferLeftovers;
    PlayerLevelUpBecomeAvailableListener::OnRegisterFlowComplete() += &ConferLeftovers;
    Economy::OfflineEarningsProcessor::OnFlowCompleted() += &ConferLeftovers;
  }

  static void ConferRewards(const Sequence::Icons&, const Sequence::Rewards& rewards) {
    if (const auto dispatcher = CastleRewardManager::Instance()) dispatcher->Reward(rewards, {"stage_complete_reward"});
  }

  // The game has ended on the map. On the floor the level-up may take its turn much later, and what was collected
  // doesn't wait for that.
  static void ConferLeftovers() {
    // While the map is there, the waiting sequence hands over the list itself.
    if (cachedNonXpRewards->Value().empty() || MineProgressionMapManager::Instance()) return;
    // The manager is checked before the list is emptied. ConferRewards does nothing without a
    // manager, so rewards taken too early would be lost.
    if (CastleRewardManager::Instance()) ConferRewards({}, TakeWaitingRewards());
  }
};
const engine::StartupHook hook(&MineProgressionRewardConferHandler::Initialise);

}  // namespace

void MineProgressionMapRewardSequence::WhenStarted() {
  MineProgressionMapManager::OnRevealRewards() += {this, &Sequence::Setup};
}

void MineProgressionMapRewardSequence::Setup(int /*tier*/, const Rewards& rewards) {
  cachedRewards = rewards;
  ShowIcons(icons, rewards.size(), *iconTemplate, *holder);
  for (std::size_t i = 0; i < rewards.size(); ++i) icons[i]->Setup(rewards[i]);
  // An earlier reveal must not go on over icons that now show other rewards.
  currentSequence.Stop();
  currentSequence = StartRoutine(RevealOneByOne(rewards.size()));
}

engine::Routine MineProgressionMapRewardSequence::RevealOneByOne(std::size_t rewardCount) {
  onBegin.Raise();
  co_await engine::Seconds{initialDelay};
  for (std::size_t i = 0; i < rewardCount; ++i) {
    icons.at(i)->Reveal();
    co_await engine::Seconds{revealDelay};
  }
  onComplete.Raise();
}

void MineProgressionMapRewardSequence::HandleClose() {
  // A close in the middle of the reveal leaves the remaining icons covered, and onComplete isn't
  // raised.
  currentSequence.Stop();
  HandOver();
  OnSequenceCompleted().Raise();
}

void MineProgressionMapRewardSequence::HandOver() {
  // The cache is emptied before anything is raised, so a second close, or one that a listener sets
  // off, finds no rewards.
  const Rewards rewards = std::exchange(cachedRewards, {});
  if (const auto map = MineProgressionMapManager::Instance()) map->ClaimRevealedTier();
  const auto isXp = [](const auto& reward) { return reward.RewardType() == Castle::CastleRewardType::reward_xp; };
  // This also holds for an empty list, which is passed on as it is.
  if (std::ranges::none_of(rewards, isXp)) return OnRewardsCompleted().Raise(icons, rewards);

  Rewards xpRewards;
  // Of three rewards with experience in the middle, xpRewards gets the second, and the first and
  // third are appended to the saved list in their order. Whatever already waits there is kept.
  std::ranges::partition_copy(rewards, std::back_inserter(xpRewards), std::back_inserter(cachedNonXpRewards->Value()),
                              isXp);
  // An earlier close may still be waiting. Its registrations are removed first, so that
  // HandOverTheRest isn't registered twice.
  StopWaiting();
  PlayerLevelUpFlowCompleteBehaviour::OnRegisterFlowComplete() += {this, &Sequence::HandOverTheRest};
  PlayerLevelUpBecomeAvailableListener::OnRegisterFlowComplete() += {this, &Sequence::HandOverTheRest};
  // When a sequence is destroyed the waiting ends, but the saved list stays for ConferLeftovers.
  HandleDestroy() += {this, &Sequence::StopWaiting};
  // Raised after the registrations above, because granting experience may start the level-up flow
  // whose end they listen for.
  OnRewardsCompleted().Raise(icons, xpRewards);
}

void MineProgressionMapRewardSequence::HandOverTheRest() {
  // Either of the two events may come; the first one ends the wait for both.
  StopWaiting();
  OnRewardsCompleted().Raise(icons, TakeWaitingRewards());
}

void MineProgressionMapRewardSequence::StopWaiting() {
  PlayerLevelUpFlowCompleteBehaviour::OnRegisterFlowComplete() -= {this, &Sequence::HandOverTheRest};
  PlayerLevelUpBecomeAvailableListener::OnRegisterFlowComplete() -= {this, &Sequence::HandOverTheRest};
  HandleDestroy() -= {this, &Sequence::StopWaiting};
}

void MineProgressionMapRewardSequence::Describe(engine::TypeOf<MineProgressionMapRewardSequence>& type) {
  type.Base<engine::Component>()
      .Field("initialDelay", &Sequence::initialDelay)
      .Field("revealDelay", &Sequence::revealDelay)
      .Field("onBegin", &Sequence::onBegin)
      .Field("onComplete", &Sequence::onComplete)
      .Field("holder", &Sequence::holder)
      .Field("iconTemplate", &Sequence::iconTemplate)
      .Operation("HandleClose", &Sequence::HandleClose);
}
static const engine::Registered<MineProgressionMapRewardSequence> registered;

}  // namespace Gameplay::Stages

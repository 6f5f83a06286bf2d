// The keen player takes each challenge that the hall offers, and buys boosters for the hard one.
#include <algorithm>

#include "app/keen/habit.h"
#include "app/keen/savings.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/challenges/mode/challenge_data_accessor.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/stages/map/mine_progression_map_manager.h"
#include "game/stages/player/player_level_manager.h"

namespace app::Keen {
namespace {

using Gameplay::Castle::GatedContentManager;
using Gameplay::Castle::GatedContentType;
using Gameplay::Challenges::ChallengeDataAccessor;
using Gameplay::Challenges::ChallengeManager;
using Gameplay::Stages::PlayerLevelManager;

// A challenge gets one try, since a failed one is ruled out like a completed one. The level may be
// one short: an unlock level of 10 is met at 9.
bool IsOffered(const std::string& id) {
  return !ChallengeManager::IsChallengeCompleted(id) && !ChallengeManager::HasFailedChallenge(id) &&
         PlayerLevelManager::Instance().CurrentLevel() >= ChallengeDataAccessor::GetUnlockPlayerLevel(id) - 1;
}

bool WantsChallenge() {
  return GatedContentManager::Instance().GetContentUnlocked(GatedContentType::Challenges) &&
         std::ranges::any_of(ChallengeManager::ChallengeIds(), &IsOffered);
}

bool GivesSomething(Gameplay::Stages::MineMapState map) {
  return map == Gameplay::Stages::MineMapState::Collect || map == Gameplay::Stages::MineMapState::NextMine;
}

// From the map, where the player is between two stages.
bool GoToTheHall() {
  const auto maps = Every<Gameplay::Stages::MineProgressionMapManager>();
  // With a screen in front this stands back, and TakeChallenge goes on from there.
  if (maps.empty() || FrontScreen() || !WantsChallenge()) return false;
  // What the map gives would wait until the next visit: a finished mine's lasting profit, too.
  if (GivesSomething(maps.front()->CurrentState())) return false;
  const engine::Object& canvas = maps.front()->Owner().Root();
  // The way takes two glances: the first opens the castle, and once its display is on, the next
  // enters the hall.
  if (!canvas.FindBelow("CastleHud")->IsActiveSelf()) return Tap(canvas, "OpenCastle");
  return TapControl("EnterHall");
}

bool TakeChallenge() {
  const Zorv::UI::UiScreen* screen = FrontScreen();
  if (!screen || screen->IsTransitioning()) return false;
  if (screen->Owner().Name() == "ChallengeOfferScreen") {
    const std::vector<std::string>& ids = ChallengeManager::ChallengeIds();
    // Matched to the ids by index, so there may be no more than three ids, and in this order. If
    // the first is completed and the second on offer, i is 1 and MediumChallenge is tapped.
    const char* const cards[] = {"EasyChallenge", "MediumChallenge", "HardChallenge"};
    for (std::size_t i = 0; i < ids.size(); ++i) {
      // With none on offer the loop runs out, the names below don't match either, and the Dismiss
      // rank closes the screen.
      if (IsOffered(ids[i])) return Tap(*screen->Owner().FindBelow(cards[i]), "PlayChallenge");
    }
  }
  // Closed, it would come again at the hall's door.
  if (screen->Owner().Name() == "ChallengeWaitsScreen") return Tap(screen->Owner(), "GoOn");
  if (screen->Owner().Name() != "ChallengeRulesScreen") return false;
  // One booster a glance: a tap returns at once, and the next glance comes back here. The
  // challenge starts when neither BuyBooster takes a tap, or straight away while it hoards.
  if (ChallengeManager::SelectedChallengeId() == "hard01" && !Hoards()) {
    for (const char* booster : {"SecondBooster", "ThirdBooster"}) {
      if (Tap(*screen->Owner().FindBelow(booster), "BuyBooster")) return true;
    }
  }
  return Tap(screen->Owner(), "StartChallenge");
}

// Outside the challenge mode a control of this name is left alone.
bool BeginRun() { return ChallengeManager::ModeEnabled() && TapControl("BeginRun"); }

void WatchChallenges() {
  ChallengeManager::BeginChallengeModeAction() += [] {
    Note("takes the challenge " + ChallengeManager::SelectedChallengeId() + " in " +
         ChallengeManager::SelectedChallengeInfo().StageId());
  };
  // Time and stars are read while the action runs, so they must still be those of the run that
  // ended. A line may read: loses it with 0 seconds left and 2 of 3 stars.
  ChallengeManager::ChallengeGameplayCompleteAction() += [](bool won) {
    using Gameplay::Stages::StageStarHandling;
    Note(std::string(won ? "wins" : "loses") + " it with " + std::to_string(ChallengeManager::GameplayTimeRemaining()) +
         " seconds left and " + std::to_string(StageStarHandling::CurrentStars()) + " of " +
         std::to_string(StageStarHandling::TotalStarsRequired()) + " stars");
  };
}

// Lesson is asked before Screen, and it has to be: in the open castle spendKeys would tap
// LeaveCastle before the hall was entered.
const Habit goToTheHall(Rank::Lesson, &GoToTheHall, &WatchChallenges);
const Habit takeChallenge(Rank::Screen, &TakeChallenge);
const Habit beginRun(Rank::Screen, &BeginRun);

}  // namespace
}  // namespace app::Keen

/*
 * Carries out the side effects of a run as it is loaded, started, completed and left, or as a
 * challenge is redrawn. The controllers share no fields; they read the selected challenge from
 * ChallengeManager and act on the wallet, the upgrades, the saves, the stars, the pause and the
 * reports. PreBeginLoadChallenge has to come before BeginLoadChallenge: the first switches to the
 * run's save variants and wipes the shared one for a new run, the second fills it with the
 * starting coins. A resumed run skips the wipe and the filling, and so goes on where it stopped.
 */
#include "game/challenges/mode/challenge_run_controllers.h"

#include <utility>

#include "game/analytics/analytics_manager.h"
#include "game/challenges/mode/challenge_analytics.h"
#include "game/challenges/mode/challenge_data_accessor.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/challenge_id_helper.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/save/save_manager.h"
#include "game/ui/services/pause_gameplay_manager.h"
#include "ids/data_ids_booster_id.h"

namespace Gameplay::Challenges {

using Economy::CurrencyWallet;
using Game::UI::PauseGameplayManager;
using Stages::StageStarHandling;
using Zorv::Analytics::AnalyticsManager;
using Zorv::Save::MultiSaveGroup;
using Zorv::Save::SaveManager;
using SharedVariant = Zorv::Save::MultiSaveGroupVariantGameplayType;
using OwnVariant = Zorv::Save::MultiSaveGroupVariantGameplayTypeRetryPersist;

bool ChallengeController::ChallengeModeIsEnabled() { return ChallengeManager::ModeEnabled(); }
bool ChallengeController::IsChallengeActive() { return ChallengeManager::IsChallengeActive(); }
const ChallengeInfo& ChallengeController::CurrentChallengeInfo() { return ChallengeManager::SelectedChallengeInfo(); }
std::string ChallengeController::CurrentChallengeId() { return ChallengeManager::SelectedChallengeId(); }
bool ChallengeController::HasViewedChallenges() { return ChallengeManager::HasViewedChallenges(); }

void ChallengeControllerCompleteHandler::Initialize() {
  // The subscription outlasts a single run, and stars can also be completed outside the mode, so
  // the mode is asked each time.
  StageStarHandling::OnTotalReached() += {this, [this] {
                                            if (ChallengeModeIsEnabled()) detectedChallengeSuccessAction.Raise();
                                          }};
}

void ChallengeControllerCompleteHandler::OnRefreshChallenge(const std::string& /*challengeId*/) {
  // The id is not needed, because the check covers the star saves as a whole.
  StageStarHandling::ValidateChallengeStarSaves();
}

void ChallengeControllerCurrency::PreBeginLoadChallenge(bool /*isStartingNewChallenge*/) {
  CurrencyWallet::Gems().ConfirmPendingTransactions();
}

void ChallengeControllerCurrency::BeginLoadChallenge(bool isStartingNewChallenge) {
  // A resumed run keeps the coins it had; setting them again would throw away its earnings.
  if (!isStartingNewChallenge) return;
  constexpr std::string_view kNestEgg = ::Data::DataIdsBoosterID::BoostNestegg;
  const bool hasNestEgg = ChallengeManager::GetChallengeBoosterActive(kNestEgg, 0);
  // Replaces the balance instead of adding to it. With 100 starting coins and a nest egg of 50 the
  // run begins with 150, whatever was there before.
  CurrencyWallet::Coins().SetCurrency(Economy::CurrentLevelPropertiesAccessor::GetStageStartingSoftCurrency() +
                                      (hasNestEgg ? ChallengeDataAccessor::GetBoosterValue(kNestEgg) : 0));
}

void ChallengeControllerUpgrades::BeginLoadChallenge(bool isStartingNewChallenge) {
  // A new run starts without levels, while a resumed one has to keep those it bought.
  if (isStartingNewChallenge) Economy::UpgradeManager::DeleteCurrentUpgrades();
}

void ChallengeControllerMultiSaveRegular::PreBeginLoadChallenge(bool isStartingNewChallenge) {
  SaveManager::SetMultiSaveGroupVariant(MultiSaveGroup::GameplayType, SharedVariant::Challenge);
  if (isStartingNewChallenge) {
    // Must be done before the starting coins are set, or the wipe would take them too.
    SaveManager::ResetMultiSaveGroupVariantSaveValues(MultiSaveGroup::GameplayType, SharedVariant::Challenge);
  }
}

void ChallengeControllerMultiSaveRegular::ExitChallengeMode() {
  // Only switches back. The run's values stay in their variant, so that a run left halfway can be
  // resumed.
  SaveManager::SetMultiSaveGroupVariant(MultiSaveGroup::GameplayType, SharedVariant::Default);
}

void ChallengeControllerMultiSaveRetryPersist::PreBeginLoadChallenge(bool /*isStartingNewChallenge*/) {
  // The value is taken without a test, so each challenge id needs a variant of its own.
  SaveManager::SetMultiSaveGroupVariant(MultiSaveGroup::GameplayTypeRetryPersist,
                                        ChallengeIdHelper::GetChallengeMultiSaveVariant(CurrentChallengeId()).value());
}

void ChallengeControllerMultiSaveRetryPersist::ExitChallengeMode() {
  SaveManager::SetMultiSaveGroupVariant(MultiSaveGroup::GameplayTypeRetryPersist, OwnVariant::Default);
}

void ChallengeControllerMultiSaveRetryPersist::OnRefreshChallenge(const std::string& challengeId) {
  // Goes by the id handed in, not the selected one, since challenges are redrawn that nobody is
  // playing. The stars of the others stay.
  SaveManager::ResetMultiSaveGroupVariantSaveValues(
      MultiSaveGroup::GameplayTypeRetryPersist, ChallengeIdHelper::GetChallengeMultiSaveVariant(challengeId).value());
}

// The end of a run leaves the game paused; without this the pause would follow the player out of
// the challenge.
void ChallengeControllerPauseHandler::ExitChallengeMode() { PauseGameplayManager::Pause(false); }
void ChallengeControllerPauseHandler::OnGameplayStart() { PauseGameplayManager::Pause(false); }
// A win and a loss pause alike.
void ChallengeControllerPauseHandler::OnGameplayComplete(bool /*wasSuccessful*/) {
  PauseGameplayManager::PauseWithTransition(true);
}

void ChallengeControllerDebugStars::BeginLoadChallenge(bool /*isStartingNewChallenge*/) {
  // Makes the goal the stage's total, so that filling the stars of a test scene completes the
  // challenge.
  if (ChallengeManager::IsDebugMode()) StageStarHandling::DebugSetTotalStars(CurrentChallengeInfo().StarsRequired());
}

void ChallengeControllerDebugStars::ExitChallengeMode() {
  if (ChallengeManager::IsDebugMode()) StageStarHandling::DebugSetTotalStars(0);
}

void ChallengeControllerAnalytics::BeginLoadChallenge(bool isStartingNewChallenge) {
  // Assigned on each load, so resuming a run that has begun also clears a mark left over from
  // before.
  isStartDue = isStartingNewChallenge;
}

// A run that is left before its clock starts begins anew, and would count twice.
void ChallengeControllerAnalytics::OnGameplayStart() {
  // Reads and clears the mark in one step, so that one load reports at most one start.
  if (!std::exchange(isStartDue, false)) return;
  AnalyticsManager::SendAnalyticEvent(AnalyticsEventChallengeProgressionStart(
      CurrentChallengeInfo().StageId(), CurrentChallengeId(), ChallengeManager::GetSelectedBoosterIds()));
}

void ChallengeControllerAnalytics::OnGameplayComplete(bool wasSuccessful) {
  // A win is final and goes out at once; a loss is left to PreExitChallengeMode.
  if (wasSuccessful) ReportEnd(true);
}

// A loss can be bought off until the player leaves.
void ChallengeControllerAnalytics::PreExitChallengeMode() {
  // Has to be asked before the run is set inactive, because IsLost is false from then on. It is
  // false for a win too, so a win isn't reported twice.
  if (ChallengeManager::CurrentChallengeState().IsLost()) ReportEnd(false);
}

void ChallengeControllerAnalytics::ReportEnd(bool didComplete) {
  AnalyticsManager::SendAnalyticEvent(AnalyticsEventChallengeProgressionEnd(
      CurrentChallengeInfo().StageId(), CurrentChallengeId(), ChallengeManager::GetSelectedBoosterIds(),
      StageStarHandling::CurrentStars(), didComplete));
}

}  // namespace Gameplay::Challenges

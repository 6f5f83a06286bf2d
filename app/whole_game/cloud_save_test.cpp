// Losing the phone and keeping the mine, whenever the game is killed.
#include "app/keen/keen_player.h"
#include "app/newcomer.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/platform/app_facts.h"
#include "engine/scene/scenes.h"
#include "engine/ui/widget.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/analytics/stats/player_stat_time_played.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/sats/vuz/access_token_info.h"
#include "game/save/save_manager.h"
#include "services/backend/backend_stand_in.h"

namespace app {
namespace {

using namespace testing;
using Gameplay::Economy::UpgradeManager;
using Gameplay::Stages::StageManager;
using services::BackendStandIn;
using Zorv::Authentication::AuthenticationController;
using Zorv::CloudSave::CloudSaveManager;

class CloudSaveTest : public PlayingFixture {
 protected:
  // The first test adds this to whatever the wallet holds, while LeaveAMine sets the wallet to
  // exactly this, so the kill test can compare with the plain number.
  static constexpr double kGemsOfTheMine = 7000;

  // In long frames, for the many cases' sake.
  static void Wait(double seconds) { Step(static_cast<int>(seconds * 10), 0.1); }
  // On the floor, or at the offer of what the mine earned meanwhile.
  static bool IsPlayable() {
    // Controls may already exist behind the loading screen, so it rules them out first.
    if (Zorv::UI::LoadingScreenController::IsDisplaying()) return false;
    return std::ranges::any_of(engine::Scenes::All<engine::Widget>(), [](engine::Widget* control) {
      const std::string& name = control->Owner().Name();
      return (name == "OpenProfile" || name == "CollectEarnings") && TapPointIfInReach(control->Owner());
    });
  }
  static void Earn(double gems) { Wallet(CurrencyType::HardCurrency).AddCurrency(gems); }

  // For some seconds from the start, answering what a new phone asks.
  static void Open(double seconds, const std::function<bool()>& isInterrupted = {}) {
    Boot();
    Continue(seconds, isInterrupted);
  }
  // The interruption is asked before a frame is stepped, so one that already holds costs no time.
  // The question is answered on frames 4, 9, 14 and so on, twice in a simulated second.
  static void Continue(double seconds, const std::function<bool()>& isInterrupted = {}) {
    for (int frame = 0; frame < seconds * 10; ++frame) {
      if (isInterrupted && isInterrupted()) return;
      if (frame % 5 == 4) AnswerNewPlayersQuestion();
      Step(1, 0.1);
    }
  }

  // An hour's work, safe in the cloud.
  void LeaveAMine() {
    Open(6);
    SkipTutorial();
    Zorv::PlayerStats::PlayerStatTimePlayed::ManuallySetTimePlayed(3600);
    Wallet(CurrencyType::HardCurrency).SetCurrency(kGemsOfTheMine);
    // Kept before closing, because later phones look up the cloud copy by this account.
    player = AuthenticationController::PlayerId();
    CloseAndReopen();
  }

  std::string CloudText() const { return Backend().Accounts().UserDataOf(player)["SaveState"]; }
  double GemsInCloud() const {
    const engine::Json record = engine::Json::Parse(CloudText());
    return record.Find("saveState")
        ->Find("saveStateEntries")
        ->Find("SavedAmountHardCurrency")
        ->Find("$content")
        ->AsNumber();
  }

  std::string player;
};

// Whose it is, its stage, and the levels of its stations.
auto Mine() {
  return std::tuple(AuthenticationController::PlayerId(), StageManager::RawCurrentStage(),
                    UpgradeManager::GetProductUpgradeLevel(0), UpgradeManager::GetProductUpgradeLevel(1));
}

TEST_F(CloudSaveTest, TheMineComesBackOnAWipedPhoneAndOnAnother) {
  Boot();
  Keen::PlayUntil([] { return UpgradeManager::GetProductUpgradeLevel(0) > 3; }, 300);
  StageManager::ApplyStageComplete();
  StageManager::LoadCurrentStage();
  Wait(3);
  UpgradeManager::AddProductLevels(0, 12);
  Earn(kGemsOfTheMine);
  // Taken after the last change, so it holds stage 1 and the added levels, and before the close
  // that ends play on this phone.
  const auto mine = Mine();
  const double coins = Coins();
  const double gems = Gems();
  ASSERT_EQ(StageManager::RawCurrentStage(), 1);
  CloseAndReopen();

  for (const char* phone : {"", "a new phone"}) {
    SCOPED_TRACE(phone);
    SwitchToPhone(phone);
    WipePhone();
    bool isSynced = false;
    // Subscribed before the boot, so a sync that completes during it is noticed too.
    CloudSaveManager::SyncCloudToLocalCompleteAction() += [&] { isSynced = true; };
    Open(10, &CloudSaveManager::HasResolvedInitialCloudSync);
    Wait(1.5);
    Photograph("cloud_sync");
    // Returns without a frame if the sync completed during the wait above.
    Continue(5, [&] { return isSynced; });
    EXPECT_EQ(Coins(), coins);
    Wait(4);
    Photograph("cloud_restored");
    EXPECT_TRUE(IsPlayable());
    EXPECT_EQ(Mine(), mine);
    EXPECT_EQ(Gems(), gems);

    // The terms were accepted on this phone, and aren't asked for again.
    KillAndReturn();
    EXPECT_TRUE(IsPlayable());
    EXPECT_EQ(Mine(), mine);
  }
}

// Run number n kills the game once n steps have been counted, each time on a phone with a new
// name. The loop ends with the first run that finishes its 12 seconds with fewer steps than asked
// for.
TEST_F(CloudSaveTest, AKillAfterAnyStepOfComingBackCostsNothing) {
  LeaveAMine();
  std::size_t steps = 1;
  for (;; ++steps) {
    SCOPED_TRACE(steps);
    SwitchToPhone("phone " + std::to_string(steps));
    std::size_t events = 0;
    CloudSaveManager::StartSyncCloudToLocalAction() += [&] { ++events; };
    CloudSaveManager::SyncCloudToLocalCompleteAction() += [&] { ++events; };
    // With steps at 3, two entries in Told() and one sync event are enough, and Open stops before
    // its next frame.
    const auto isTimeToKill = [&] { return Backend().Told().size() + events >= steps; };
    Open(12, isTimeToKill);
    // Open also returns when time runs out, so the count is asked again to tell the two endings
    // apart.
    if (!isTimeToKill()) break;

    KillAndReopen();
    // Waits for the upload permission as well, since the cloud copy is checked after leaving.
    Open(12, [] { return CloudSaveManager::HasResolvedInitialCloudSync() && CloudSaveManager::CanUpload(); });
    for (int second = 0; second < 6 && !IsPlayable(); ++second) Continue(1);
    Leave(1);
    ASSERT_EQ(Gems(), kGemsOfTheMine);
    ASSERT_EQ(GemsInCloud(), kGemsOfTheMine);
    ASSERT_TRUE(IsPlayable());
  }
  // The last run had no kill, so ending at 7 means six kills were survived.
  EXPECT_GT(steps, 6);
}

TEST_F(CloudSaveTest, NothingThatStaysOnThePhoneIsUploadedOrLogged) {
  engine::Platform::Get<engine::AppFacts>().isDevelopment = true;
  Open(6);
  const auto& values = Zorv::Save::SaveManager::ManagedSaveValueInstanceLookup();
  // Both tokens are spelled with a zero, so one search finds either and no key name matches by
  // chance. The reference cast throws if the key holds another type.
  dynamic_cast<VUZZorv::SaveValueAccessTokenInfo&>(*values.at("SavedVUZAccessTokenInfo"))
      .SetValue(VUZZorv::AccessTokenInfo("access t0ken", "refresh t0ken"));
  player = AuthenticationController::PlayerId();
  Leave(1);

  const std::string uploaded = CloudText();
  // Shows that a real save arrived; the absence checks below would pass on an empty text.
  ASSERT_THAT(uploaded, HasSubstr("PlayerStatTimePlayedSaveKey"));
  int heldBack = 0;
  for (const auto& [key, value] : values) {
    if (!value->IsProtected() && !value->IsDeclaredWith<Zorv::CloudSave::ExcludeSaveValueFromCloudAttribute>())
      continue;
    // A value that was not populated proves little by its absence, so at least two populated ones
    // are required.
    heldBack += value->IsPopulated();
    // The quotes keep a key from matching inside a longer one.
    EXPECT_THAT(uploaded, Not(HasSubstr('"' + key + '"')));
  }
  EXPECT_GE(heldBack, 2);
  EXPECT_THAT(uploaded, Not(HasSubstr("t0ken")));
  // Proves that the upload was logged at all, so the search below has something to look through.
  // The name saveStateEntries there would betray the save's own text.
  EXPECT_THAT(Logged(engine::LogLevel::Info), Contains(HasSubstr("Uploading cloud save")));
  for (const engine::LogEntry& entry : log) {
    EXPECT_THAT(entry.text, Not(AnyOf(HasSubstr("t0ken"), HasSubstr("saveStateEntries"))));
  }
}

}  // namespace
}  // namespace app

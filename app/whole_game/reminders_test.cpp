// What the phone does for the mine: it reminds and it vibrates.
#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/platform/system_overlay.h"
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "game/cavern/cc_event_manager.h"
#include "game/device/notifications/notification_permission_manager.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/events/schedule/mini_event_manager.h"
#include "game/floor/stations/hider_object.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/localisation/localization_language_manager.h"
#include "game/localisation/localization_manager.h"
#include "services/analytics/analytics_stand_in.h"
#include "services/device/notification_center_stand_in.h"
#include "services/device/permissions_stand_in.h"
#include "services/device/vibrator_stand_in.h"

namespace app {
namespace {

using namespace Gameplay::Economy;
using engine::SystemOverlay;
using services::PermissionsStandIn;
using testing::AllOf;
using testing::Gt;
using testing::IsEmpty;
using testing::Lt;
using testing::SizeIs;
using testing::UnorderedElementsAre;
using Center = services::NotificationCenterStandIn;
using Stage = CurrentLevelPropertiesAccessor;
using Zorv::Notifications::Permissions::NotificationPermissionManager;

// In seconds: 28,800.
constexpr double kNight = 8 * 3600;

// Going away is what schedules the reminders, and coming back clears them. The tests therefore set
// the player away before they look into the notification center.
class RemindersTest : public PlayingFixture {
 protected:
  // The question for the permission may come only after the earnings and the quiet time. Both
  // checks make sure that the phone's own dialog doesn't show up earlier, and the last step gives
  // the game's question the time to open.
  static void ReturnAndCollect() {
    Leave(kNight);
    Play(2);
    ASSERT_FALSE(SystemOverlay::Current());
    Tap("CollectEarnings");
    Play(1);
    ASSERT_FALSE(SystemOverlay::Current());
    SitOutTheQuietMinute();
  }

  static std::vector<Center::Notification> Scheduled(std::string_view words) {
    auto scheduled = Center::Scheduled();
    // Picks by the data that travels with a notification and not by its title, which changes with
    // the language.
    std::erase_if(scheduled, [&](const auto& one) { return one.intentData.find(words) == std::string::npos; });
    return scheduled;
  }
};

TEST_F(RemindersTest, ThePermissionIsAskedOnceAfterTheFirstEarningsOfAReturn) {
  Enter();
  SkipTutorial();
  ReturnAndCollect();
  // Two questions follow each other: the first button belongs to the game, the second to the
  // phone.
  for (const char* button : {"AllowReminders", "Don't allow"}) Tap(button);
  ReturnAndCollect();
  KillAndReturn();
  ReturnAndCollect();
  // Neither the second return nor the one after a restart may bring the phone's dialog back.
  EXPECT_FALSE(SystemOverlay::Current());

  OpenOptions();
  Photograph("options_without_reminders");
  // After a refusal the way leads from the options through the game's explanation to a switch
  // outside the game.
  for (const char* button : {"AllowNotifications", "Continue", "Turn on"}) Tap(button);
  EXPECT_TRUE(CanTap("NotificationSettings"));
  SystemOverlay::SetPlayerAway(true);
  EXPECT_THAT(Scheduled("GenericReminder"), testing::Not(IsEmpty()));
}

TEST_F(RemindersTest, WhoDidntGetToAnswerThePhoneIsAskedAgain) {
  Enter();
  SkipTutorial();
  ReturnAndCollect();
  Tap("AllowReminders");
  // The phone's dialog has to be open when the game is killed, or the case of an unanswered
  // question wouldn't be tested.
  ASSERT_TRUE(SystemOverlay::Current());
  KillAndReturn();
  ReturnAndCollect();
  EXPECT_TRUE(CanTap("AllowReminders"));
}

TEST_F(RemindersTest, TheQuestionOutlastsTheStageInWhichItCameUp) {
  Enter();
  SkipTutorial();
  Leave(kNight);
  Play(2);
  Tap("CollectEarnings");
  // Five seconds are well short of the quiet minute, so the question is still waiting when the
  // scene is loaded anew.
  Play(5);
  Zorv::Lifecycle::SceneLoader::LoadScene("Boot");
  SitOutTheQuietMinute();
  EXPECT_TRUE(CanTap("AllowReminders")) << Look().ToString();
}

TEST_F(RemindersTest, TheKeenPlayerAllowsThem) {
  Enter();
  SkipTutorial();
  Leave(kNight);
  Keen::PlayUntil(&NotificationPermissionManager::HasPermissionForNotifications, 600);
}

TEST_F(RemindersTest, WhoWantsNoneIsNotAskedAgain) {
  Enter();
  SkipTutorial();
  // Two nights alike: the first has to bring the question, which is closed, and the second must
  // not. The 90 seconds played reach past the quiet minute both times.
  for (const bool isFirst : {true, false}) {
    Leave(kNight);
    Play(2);
    Tap("CollectEarnings");
    Play(90);
    EXPECT_EQ(CanTap("AllowReminders"), isFirst) << Look().ToString();
    if (isFirst) Tap("Reminders/Panel/Close");
    EXPECT_FALSE(SystemOverlay::Current());
  }
}

TEST_F(RemindersTest, TheChecklistTellsOfItsEndToWhoeverHasComeSoFar) {
  // The stages on both sides of the bound: none at 7, two at 8. The phone is wiped after each, so
  // that the second begins as a new player.
  for (const int stage : {7, 8}) {
    PermissionsStandIn::AllowNotifications(true);
    engine::Preferences::SetString("Current Stage", std::to_string(stage));
    Enter();
    SkipTutorial();
    SystemOverlay::SetPlayerAway(true);
    EXPECT_THAT(Scheduled("checklist_end"), SizeIs(stage < 8 ? 0 : 2)) << stage;
    WipePhone();
  }
}

TEST_F(RemindersTest, AnEventRemindsWhileItCanStillBePlayedAndTellsOfItsEndOnThatDay) {
  OpenTheCavern();
  PermissionsStandIn::AllowNotifications(true);
  engine::Preferences::SetString("Current Stage", "8");
  Enter();
  SkipTutorial();
  SystemOverlay::SetPlayerAway(true);
  const std::pair<const char*, engine::TimeSpan> events[] = {
      {"crystal_caverns_end", Events::CrystalCavern::CCEventManager::TimeLeft()},
      {"checklist_end", Gameplay::Events::MiniEventManager::GetEventActiveRemainingTime()}};
  for (const auto& [words, timeLeft] : events) {
    // Measured from the end of the event, with negative hours before it. If 50 hours are left, a
    // reminder due in 38 counts as -12 and one due in 50.5 as 0.5: one of each kind is expected,
    // and no third.
    std::vector<double> hoursAfterEnd;
    for (const auto& reminder : Scheduled(words))
      hoursAfterEnd.push_back((reminder.fireTime - engine::Time::UtcNow() - timeLeft).TotalHours());
    EXPECT_THAT(hoursAfterEnd, UnorderedElementsAre(AllOf(Gt(-24), Lt(-8)), AllOf(Gt(0), Lt(1)))) << words;
  }
}

TEST_F(RemindersTest, ALongUnlockRemindsInThePlayersLanguageUnlessThePlayerIsBack) {
  PermissionsStandIn::AllowNotifications(true);
  engine::Preferences::SetString("Current Stage", "9");
  Enter();
  SkipTutorial();
  Zorv::Localization::LocalizationLanguageManager::SetCurrentLanguage("de-DE");
  // Looks for the first unlock that takes more than 300 seconds, so the test doesn't depend on a
  // fixed place in the stage's table.
  int unlock = 0;
  while (Stage::GetUnlockTime(unlock) <= 300) ++unlock;
  UnlockManager::AddUnlock(unlock);

  SystemOverlay::SetPlayerAway(true);
  // An ASSERT, because the next line takes the first element and there has to be one.
  ASSERT_THAT(Scheduled("CrateUnlock"), SizeIs(1));
  const Center::Notification reminder = Scheduled("CrateUnlock")[0];
  EXPECT_EQ(reminder.title,
            Zorv::Localization::LocalizationManager::GetTextForLanguage("notification_crate_title", "de-DE"));
  EXPECT_NEAR((reminder.fireTime - engine::Time::UtcNow()).TotalSeconds(), Stage::GetUnlockTime(unlock), 1);
  SystemOverlay::SetPlayerAway(false);
  EXPECT_THAT(Center::Scheduled(), IsEmpty());

  // The player returns by tapping the notification after an hour, which has to be longer than the
  // chosen unlock takes.
  app::Play(ParseScript("1 leave 3600\n1 notification CrateUnlock"));
  EXPECT_THAT(services::AnalyticsStandIn::Events("notification_return"), SizeIs(1));
  EXPECT_TRUE(UnlockManager::IsUnlockUnlocked(unlock));
}

class HapticsTest : public PlayingFixture {
 protected:
  static const std::vector<std::string>& Told() { return services::Get<services::VibratorStandIn>().Told(); }

  static int Level() { return UpgradeManager::GetProductUpgradeLevel(0); }

  // The longest waveform that the tap hands the vibrator.
  static std::string WaveformOf(const std::string& target) {
    // Remembers a count and not an iterator, since the list grows during the tap and may move in
    // memory.
    const auto before = std::ssize(Told());
    Tap(target);
    std::string longest;
    for (auto call = Told().begin() + before; call != Told().end(); ++call) {
      // The plain "Predefined" calls of buttons are passed over. A tap without any waveform gives
      // an empty text.
      if (call->starts_with("Waveform") && call->size() > longest.size()) longest = *call;
    }
    return longest;
  }
};

TEST_F(HapticsTest, ACoverALevelAndAMilestoneFeelDifferentUntilTheSwitchIsOff) {
  engine::Preferences::SetString("Current Stage", "1");
  Enter();
  SkipTutorial();
  Wallet(CurrencyType::SoftCurrency).AddCurrency(1e6, {"test"});
  EXPECT_THAT(Told(), testing::Each("Predefined 0")) << "Only the buttons so far.";

  UnlockManager::AddUnlock(UnlockManager::GetIndexOfNextUnlockForType("staffAdd").value());
  Play(1);
  // The cover gets a name of its own so that it can be tapped by it.
  Gameplay::HiderObject::All().back()->Owner().SetName("NewCover");
  const std::string cover = WaveformOf("NewCover");
  Tap("Station1/Signpost");
  const std::string level = WaveformOf("BuyLevel");
  while (!Stage::GetLevelReward(0, Level() + 1)) UpgradeManager::AddProductLevels(0, 1);
  // The loop above stops one level short of a reward, so this purchase is the one that reaches it.
  const std::string milestone = WaveformOf("BuyLevel");
  // The empty text is in the set on purpose: four different entries mean that each of the three
  // taps gave a waveform and that no two are alike.
  EXPECT_THAT((std::set<std::string>{"", cover, level, milestone}), SizeIs(4));

  Tap("270,720");
  for (const char* target : {"OpenProfile", "OpenOptions", "HapticsSwitch"}) Tap(target);
  // Counted after the switch was tapped, so whatever that tap itself set off doesn't matter.
  const std::size_t told = Told().size();
  PressBack();
  Tap("Station2/Signpost");
  Tap("BuyLevel");
  // Proves that the level was really bought, so the silence checked next doesn't come from a tap
  // that missed.
  EXPECT_GT(UpgradeManager::GetProductUpgradeLevel(1), 0);
  EXPECT_THAT(Told(), SizeIs(told));
}

}  // namespace
}  // namespace app

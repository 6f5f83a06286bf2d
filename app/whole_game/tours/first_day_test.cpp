// The screens that a newcomer meets, from the first question to the second stage.
#include "app/whole_game/tours/screen_tour_test.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/floor/investor/investor_offer_handler.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/screens/ui_screen.h"
#include "services/device/consent_platform_stand_in.h"
#include "services/remote_config/remote_config_table.h"

namespace app {
namespace {

using namespace Game::Vuz;
using namespace Gameplay::Economy;
using namespace Gameplay::Stages;
using namespace testing;
using services::RemoteConfigTable;

// Leads one newcomer from the consent question through the first stage, the map and the castle
// into the second stage. The first stops go through the opening as it comes, and the tutorial is
// skipped only when Unlocks is due. Some screens are reached by taps, while others are displayed
// through their scene objects or brought on by an absence. Along the way the tour also checks what
// is said about sats at the start of the second stage. Excused gives the reasons for the screens
// that have no stop.
class FirstDay : public ScreenTour {
  bool AsksForContrast() override { return true; }

  // clang-format off
  std::vector<Stop> Stops() override {
    using enum BackKey;
    return {
      {"Consent", "AcceptTerms", [] {
         // The region is changed before Boot, because the question is the first thing to come up;
         // a later change would miss it.
         services::ConsentPlatformStandIn::MoveToRegionThatNeedsConsent();
         RemoteConfigTable::Set("bonus_sats_enabled", "false");
         Boot();
         // The qualified name picks the function that takes a parsed script, not the Play that is
         // given a number of seconds.
         app::Play(ParseScript("2 tap Consent"));
       }, IsRefused},
      {"AgeCheck", "AgeSlider", Taps({"AcceptTerms", "AgeSlider"}), IsRefused},
      {"Lesson", "OpenProfile", Taps({"ConfirmAge"}), IsNotTried},
      {"StationPanel", "BuyLevel", Taps({"Station1/Signpost"})},
      {"Unlocks", "UnlockScreen/Panel/Close", [] {
         // The lesson and the station panel were shown with the tutorial still on; from here it
         // would stand in the way.
         SkipTutorial();
         Wallet(CurrencyType::SoftCurrency).AddCurrency(100);
         Play(1);
         Tap("OpenUnlocks");
       }},
      {"Options", "MusicSwitch", Taps({"OpenProfile", "OpenOptions"})},
      {"SatsFaq", "SatsFaq/Panel/Close", Taps({"OpenProfile", "OpenOptions", "OpenSatsFaq"})},
      {"Profile", "NextAvatar", [] { PressBack(); Tap("OpenProfile"); }},
      {"StageProgress", "Close", Taps({"OpenStageProgress"})},
      {"AdBoostScreen", "WatchForBoost", Taps({"OpenBoost"})},
      {"PiggyBank", "TopUpForAdvert", [] {
         // Displayed through its own screen object, so the tour need not wait for the game to
         // offer it.
         engine::Scenes::ByName("UI_Mine").Find("PiggyBank")->Require<Zorv::UI::UiScreen>().Display(false);
         Play(1);
       }},
      {"InvestorOffer", "ClaimForAdvert", [] {
         // The prompt only brings the figure. The offer itself opens when the figure is tapped,
         // three seconds later.
         engine::Scenes::Get<InvestorOfferHandler>()->DisplayPrompt();
         Play(3);
         Tap("InvestorFigure");
       }},
      {"OfflineEarnings", "CollectEarnings", [] { Leave(3600); Play(2); }},
      {"Reminders", "AllowReminders", [] {
         engine::Scenes::ByName("UI_Mine").Find("RemindersOffer")->Require<Zorv::UI::OnDemand>().Display();
         Play(1);
       }},
      {"first_sat", "SatsCounter", [] { EarnSats(1); WaitForWords("withdraw_first_sat"); }, IsNotTried},
      {"StageComplete", "LeaveStage", [] { Play(5); StageStarHandling::DebugGetMaxStars(); Play(4); }},
      {"MapRewards", "TakeRewards", Awaits("TakeRewards")},
      {"map", "Descend", [] { if (CanTap("TakeLevel")) Tap("TakeLevel"); Play(2); }, IsNotTried},
      {"TierPreview", "TierRewards/Panel/Close", Taps({"Tier2"})},
      {"castle", "castle_tailor/Build", Taps({"OpenCastle"})},
      {"new_stage", "GoalBar", [] {
         Tap("Descend");
         WaitFor("EnterStage");
         Tap("EnterStage");
         Play(2);
         // No text in view may match +0 or contain Sats or sats. Each also holds when there are no
         // texts at all, so this does not prove that anything is shown.
         EXPECT_THAT(Look().texts, Each(Not(AnyOf("+0", ContainsRegex("[Ss]ats"))))) << "The greeting comes first.";
       }, IsNotTried},
      {"unbuilt_station", "BuyLevel", Taps({"Station1/Signpost"})},
      {"SkipTimer", "SkipForGems", [] {
         Wallet(CurrencyType::SoftCurrency).AddCurrency(1e5);
         // The first tap opens the panel and BuyLevel pays from the 100000 just added. The
         // signpost is tapped once more below, and the panel then offers to skip the timer.
         for (const char* name : {"Station2/Signpost", "BuyLevel"}) Tap(name);
         Tap("Station2/Signpost");
       }},
      {"sats_hand", "SatsCounter", [] {
         CloseIfShown("BuyLevel");
         // Value turns the matcher into a plain bool, so the loop can ask again and again without
         // recording a failure.
         const auto isTold = [] { return testing::Value(Look().texts, Contains(ContainsRegex("[Ss]ats"))); };
         // Looks before each second of play and stops as soon as sats are mentioned, after 300
         // seconds at the latest.
         for (int second = 0; second < 300 && !isTold(); ++second) Play(1);
         // This is what fails if the words never came. It also covers the last second, after which
         // the loop does not look again.
         EXPECT_THAT(Look().texts, Contains(ContainsRegex("[Ss]ats")));
       }, IsNotTried},
      {"RedeemCoin", "RedeemNow", [] { EarnSats(100); WaitFor("RedeemNow"); }},
      {"Review", "ReviewNow", [] {
         Leave(24 * 3600);  // There is one offer a day.
         WaitFor("CollectEarnings");
         Tap("CollectEarnings");
         // Reports a successful withdrawal without making one, which is enough to bring on the
         // review.
         VuzManager::WithdrawSuccessAction().Raise(1);
         WaitFor("ReviewNow");
       }},
    };
  }
  // clang-format on

  std::map<std::string, std::string> Excused() override {
    // Each entry names a screen without a stop here and says why. Some are parts or frames of
    // screens that are shown, some only open others: LevelUpFlow, for one, opens LevelUp, which is
    // a stop of the last stage's tour.
    return {
        {"Boosts", "has no looks"},
        {"CoinBlast", "an effect without words"},
        {"FirstLoading", "lies behind Consent"},
        {"FloorPanels", "holds StationPanel and Unlocks"},
        {"IncomeBoost", "has no looks"},
        {"LargeCoinBlast", "an effect without words"},
        {"LevelReward", "a part of StationPanel"},
        {"LevelUpFlow", "opens LevelUp"},
        {"MilestoneStar", "a part of StationPanel"},
        {"NotificationButton", "a part of Options"},
        {"OptionLink", "a part of Options"},
        {"TermsLink", "a part of Options"},
        {"OptionRow", "a part of Options"},
        {"OptionSwitches", "a part of Options"},
        {"Question", "the frame of Consent and AgeCheck"},
        {"Showcase", "a part of OfflineEarnings and others"},
        {"Splash", "lies behind Consent"},
        {"TrackingNote", "never comes on Android"},
        {"UnlockRow", "a part of Unlocks"},
        {"Windfalls", "opens OfflineEarnings, InvestorOffer and PiggyBank"},
    };
  }
};
const RegisteredTour<FirstDay> firstDay("FirstDay");

}  // namespace
}  // namespace app

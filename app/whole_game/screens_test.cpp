// Every screen, reached as a player reaches it, on a phone and a tablet and in both languages. Each leaves a picture:
//   ./check --quick app '*ScreensTest*' && montage build/quick/pictures/screen_de_phone_* -geometry +4+4 all.png
#include <set>

#include "app/whole_game/full_stage_test.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/assets/resources.h"
#include "engine/input/input_feed.h"
#include "engine/platform/app_facts.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/challenges/artifacts/artifact_manager.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/floor/investor/investor_offer_handler.h"
#include "game/localisation/data_localization.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/sats/withdraw/screens/vuz_screen.h"
#include "game/sats/withdraw/vuz_withdraw_data.h"
#include "game/stages/player/player_level_manager.h"
#include "game/ui/screens/ui_screen.h"
#include "services/backend/games_sign_in_stand_in.h"
#include "services/device/consent_platform_stand_in.h"
#include "services/device/permissions_stand_in.h"
#include "services/remote_config/remote_config_table.h"

namespace app {
namespace {

using namespace Game::Vuz;
using namespace Gameplay::Economy;
using namespace Gameplay::Stages;
using namespace testing;
using services::RemoteConfigTable;

// It is not tried on what is no screen, nor where the tour goes on from the screen.
enum class BackKey { Closes, IsRefused, IsNotTried };

// One screen of a tour. Its way begins where the stop before it has left the player.
struct Stop {
  // The name also goes into the picture's file name, and its first letter decides a test: an upper
  // case one claims a template of assets/screens/, which may then have no second stop and no
  // excuse.
  std::string name;      // That of a template in assets/screens/, or in lower case that of a page or a state.
  // It is matched as the end of an object's path, so "Close" is enough where one such control is
  // in reach, while "SatsFaq/Panel/Close" tells a screen from others that have a Close too.
  std::string landmark;  // A control by which the screen is known.
  // It runs only when the tour reaches the stop. Building a tour must change nothing, since one
  // test builds them all just to read the names.
  std::function<void()> way;
  BackKey backKey = BackKey::Closes;
};
using Tour = std::vector<Stop>;

// The templates of assets/screens/ that have no stop of their own.
const std::map<std::string, std::string> kExcused = {
    {"AccountCard", "a part of account_choice"},
    {"AccountPanel", "a part of Options"},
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
    {"OptionRow", "a part of Options"},
    {"Question", "the frame of Consent and AgeCheck"},
    {"Showcase", "a part of OfflineEarnings and others"},
    {"Splash", "lies behind Consent"},
    {"TrackingNote", "never comes on Android"},
    {"UnlockRow", "a part of Unlocks"},
    {"Windfalls", "opens OfflineEarnings, InvestorOffer and PiggyBank"},
};

// What no table of texts has: names, two abbreviations, and the stand-in's banner.
const std::string kUntranslated = "Player English Deutsch digger Google Play Games Ver min Your advert could be here";

// Of three letters or more. An id is one word, and what has a digit in it is none.
std::vector<std::string> WordsOf(const std::string& text) {
  // Splits at whatever is no letter, digit, underscore or byte above 127. "Buy 25 gems_2" gives
  // "Buy" and "gems_2": "25" is too short, and the underscore saves "gems_2" from counting as a
  // number. So an id shown in place of its text is still caught as an unknown word.
  std::vector<std::string> words;
  // Umlauts are several bytes in UTF-8, each above 127, and must not cut a German word in two. The
  // parameter is unsigned because a negative char would be undefined in isalnum and would fail the
  // comparison.
  const auto isInWord = [](unsigned char letter) { return std::isalnum(letter) || letter == '_' || letter > 127; };
  for (auto start = text.begin(); start != text.end();) {
    // Where the text begins with a space or a sign, this finds the start itself. The word is then
    // empty and is dropped by the test of its size, which counts bytes and not letters.
    const auto end = std::find_if_not(start, text.end(), isInWord);
    const std::string word(start, end);
    const bool isNumber = word.find_first_of("0123456789") != word.npos && word.find('_') == word.npos;
    if (word.size() >= 3 && !isNumber) words.push_back(word);
    start = std::find_if(end, text.end(), isInWord);
  }
  return words;
}

// Gathers the words of every row in one language, cut by the same WordsOf as the texts on screen,
// so that both sides compare alike. Case counts. A word passes wherever it stands in the tables,
// so this finds untranslated words but not a wrong sentence.
std::set<std::string> VocabularyOf(const std::string& language) {
  std::set<std::string> vocabulary;
  const auto learn = [&](const std::string& text) {
    for (const std::string& word : WordsOf(text)) vocabulary.insert(word);
  };
  learn(kUntranslated);
  for (const auto& table : engine::Resources::LoadAll<Zorv::Localization::DataAssetLocalization>("data/texts")) {
    for (const auto& row : table->Data()) learn(row.languageToTextLookup.Item(language));
  }
  return vocabulary;
}

// The language must be spelled as the tables of texts have it, since it serves both as the
// device's culture and as the key of the lookup.
struct Device {
  std::string name;
  std::string language;
  int width = 0;
  int height = 0;
};
// PrintToStringParamName makes the test's suffix from this, so names must differ and hold only
// letters, digits and underscores.
void PrintTo(const Device& device, std::ostream* out) { *out << device.name; }

// The tours stand apart from the parameterised class so that a plain TEST_F can read them too,
// without a device.
class ScreenTours : public PlayingFixture {
 protected:
  // The names are captured by value, since the way is run long after the call that made it. An
  // empty list makes a way that does nothing, for a stop that the one before has already opened.
  static std::function<void()> Taps(std::vector<std::string> names) {
    return [names] { std::ranges::for_each(names, &Tap); };
  }
  // The slash makes the name match whole parts of a path: "Close" finds "Panel/Close" but not
  // "Panel/DontClose". A control that exists but cannot be tapped where it lies does not count.
  static bool IsInReach(const std::string& control) {
    return std::ranges::any_of(TapTargets(), [&](engine::Object* target) {
      return target->Path().ends_with("/" + control) && TapPointIfInReach(*target);
    });
  }
  // Back pressed without the check would go to whatever else is in front.
  static void CloseIfShown(const std::string& landmark) {
    if (IsInReach(landmark)) PressBack();
  }
  // Looks once a second for up to 30 seconds and then gives up silently; it is the landmark's
  // check in Take, or the next tap, that fails. The last half second is played in either case, to
  // let the screen settle.
  static void WaitFor(const std::string& control) {
    for (int second = 0; second < 30 && !IsInReach(control); ++second) Play(1);
    Play(0.5);
  }
  static std::function<void()> Awaits(const std::string& control) {
    return [control] { WaitFor(control); };
  }
  static void EarnSats(int sats) { VuzManager::Instance()->AddSatoshis(sats, SatoshiSourceType::Mission, {}); }

  // clang-format off
  static Tour FirstDay() {
    using enum BackKey;
    return {
      {"Consent", "AcceptTerms", [] {
         // Region and setting come before Boot, so that the very first start already finds them.
         services::ConsentPlatformStandIn::MoveToRegionThatNeedsConsent();
         RemoteConfigTable::Set("bonus_sats_enabled", "false");
         Boot();
         app::Play(ParseScript("2 tap Consent"));
       }, IsRefused},
      {"AgeCheck", "AgeSlider", Taps({"AcceptTerms", "AgeSlider"}), IsRefused},
      {"Lesson", "OpenProfile", Taps({"ConfirmAge"}), IsNotTried},
      {"StationPanel", "BuyLevel", Taps({"Station1/Signpost"})},
      {"Unlocks", "UnlockScreen/Panel/Close", [] {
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
      {"PiggyBank", "TopUpForAdvert", Taps({"OpenPiggyBank"})},
      {"InvestorOffer", "ClaimForAdvert", [] {
         // Called directly, so that the tour need not wait for the investor to come in his own
         // time.
         engine::Scenes::Get<InvestorOfferHandler>()->DisplayPrompt();
         Play(3);
         Tap("InvestorFigure");
       }},
      {"OfflineEarnings", "CollectEarnings", [] { Leave(3600); Play(2); }},
      {"first_sat", "SatsCounter", [] { EarnSats(1); Play(1.5); }, IsNotTried},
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
         // The counterpart is in sats_hand below, where a text about sats must be there. Together
         // they hold the order: the greeting first, the sats after it.
         EXPECT_THAT(Look().texts, Each(Not(AnyOf("+0", ContainsRegex("[Ss]ats"))))) << "The greeting comes first.";
       }, IsNotTried},
      {"unbuilt_station", "BuyLevel", Taps({"Station1/Signpost"})},
      {"SkipTimer", "SkipForGems", [] {
         Wallet(CurrencyType::SoftCurrency).AddCurrency(1e5);
         // The signpost is tapped twice: at first it opens the panel with BuyLevel, and once that
         // is bought it leads to SkipForGems.
         for (const char* name : {"Station2/Signpost", "BuyLevel"}) Tap(name);
         Tap("Station2/Signpost");
       }},
      {"sats_hand", "SatsCounter", [] {
         CloseIfShown("BuyLevel");
         EXPECT_THAT(Look().texts, Contains(ContainsRegex("[Ss]ats")));
       }, IsNotTried},
      {"RedeemCoin", "RedeemNow", [] { EarnSats(100); WaitFor("RedeemNow"); }},
      {"Review", "ReviewNow", [] { VuzManager::WithdrawSuccessAction().Raise(1); WaitFor("ReviewNow"); }},
    };
  }

  static Tour LastStage() {
    using enum BackKey;
    return {
      {"WithdrawUnlock", "WithdrawUnlock/Panel/Close", [] {
         // Stages count from zero here, so 9 is the scene "Stage_10" that a later stop fills. It
         // has to be settled before Enter, which starts the game on it.
         SettleOnStage(9);
         RemoteConfigTable::Set("ads_start_seconds_played", "0");
         // The 620 sats earned below stay under this 1000.
         RemoteConfigTable::Set("sats_for_redeem_popup", "1000");
         Enter();
         SkipTutorial();
         EarnSats(620);
         WaitFor("CashOutLater");
         CloseIfShown("WalletBoost/Panel/Close");  // Both are due, and either may come first.
       }},
      {"WalletBoost", "WalletBoost/Panel/Close", [] {
         // It may have come by itself after the stop before. It is closed first, so that the
         // screen is in each case opened by its own button.
         CloseIfShown("WalletBoost/Panel/Close");
         Tap("OpenWalletBoost");
       }},
      {"hud", "AdBanner", [] {
         FillTheStage(engine::Scenes::ByName("Stage_10"));
         Wallet(CurrencyType::SoftCurrency).AddCurrency(8.88e14);
         // Twenty-five hours away bring the offline earnings, which have to be collected before
         // the hud lies open.
         Leave(25 * 3600);
         WaitFor("CollectEarnings");
         Tap("CollectEarnings");
         // At its most crowded.
         for (const char* name : {"FreeBoost", "FreeBoostPrompt"}) engine::Scenes::Active().Find(name)->SetActive(true);
         Play(2);
       }, IsNotTried},
      {"late_panel", "BuyLevel", Taps({"Station1/Signpost"})},
      {"CashOut", "NextPage", Taps({"SatsCounter"}), IsNotTried},
      {"cash_out_wallet", "NextPage", Taps({"NextPage"}), IsNotTried},
      {"cash_out_redeem", "Redeem", Taps({"NextPage"})},
      {"cash_out_paid", "KeepDigging", Taps({"SatsCounter", "Redeem", "digger"})},
      {"BonusClaim", "ClaimBonus", Awaits("ClaimBonus")},
      {"cash_out_cooldown", "Okay", Taps({"SatsCounter"})},
      {"cash_out_paused", "Okay", [] { VuzManager::Instance()->Screen().ShowDisabledPopup(); Play(1); }},
      {"cash_out_gamertag", "KeepGamertag", [] { VuzManager::Instance()->Screen().OpenConfirmPopup(); Play(1); }, IsRefused},
      {"RemoveAdsOffer", "BuyRemoveAds", [] {
         // The gamertag's popup refuses the back key, so it is still open from the stop before and
         // must be answered first.
         Tap("KeepGamertag");
         engine::Scenes::Active().Find("RemoveAdsOffer")->Require<Zorv::UI::UiScreen>().Display(false);
         Play(1);
       }},
      {"LevelUp", "TakeLevel", [] { PlayerLevelManager::Instance().AddXp(300); Play(1); }},
      {"MineComplete", "OpenNextMine", [] {
         StageManager::ApplyStageComplete();
         StageManager::LeaveLevel();
         WaitFor("TakeRewards");
         Tap("TakeRewards");
         // A new level shows only if the stage brought enough experience, so this tap depends on
         // its being there.
         if (CanTap("TakeLevel")) Tap("TakeLevel");
         WaitFor("CompleteMine");
         Tap("CompleteMine");
       }},
    };
  }

  static Tour Spells() {
    using enum BackKey;
    return {
      {"Spellbook", "tip_chance/Medal", [] {
         EnterAt(2);
         Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Spells);
         // It has to pay for the two improvements of SpellRewards, as only the first spell is
         // free.
         Wallet(CurrencyType::HardCurrency).SetCurrency(500);
         Play(1);
         SkipTutorial();
         Taps({"OpenUnlocks", "OpenSpellbook", "LearnFree"})();
       }, IsNotTried},
      {"SpellMilestones", "SpellMilestonesScreen/Panel/Close", Taps({"all_income_boost/Medal"})},
      {"SpellRewards", "CollectPrizes", [] {
         // The free lesson gave the first level, and two improvements on top of it bring the
         // prizes, which show only after a moment.
         Taps({"all_income_boost/Learnt/Improve", "all_income_boost/Learnt/Improve"})();
         WaitFor("CollectPrizes");
       }, IsNotTried},
      {"PowerRating", "PowerRatingScreen/Panel/Close", [] {
         for (auto* spell : Gameplay::Artifacts::ArtifactManager::Artifacts()) spell->Unlock();
         // The screens lie on one another and are closed from the top: prizes, book, list of
         // upgrades. Only then is the profile's button free.
         Taps({"CollectPrizes", "SpellbookScreen/Panel/Close", "UnlockScreen/Panel/Close", "OpenProfile", "OpenPowerRating"})();
         Play(1);
       }},
    };
  }

  // Not static like the other tours, because its way needs the device. It reads it through this
  // when it runs, so the tour must not outlive its fixture.
  Tour NewPhone() {
    using enum BackKey;
    return {
      {"options_unlinked", "LinkAccount", [this] {
         Enter();
         Leave(1);
         SwitchToPhone("new");
         // Culture and size are given again after the change of phones, and before Boot reads
         // them.
         PickUpTheDevice();
         services::Get<services::GamesSignInStandIn>().signsInSilently = false;
         Boot();
         app::Play(ParseScript("1 tap Cancel\n3 tap AcceptTerms\n4 tap AgeSlider\n4.5 tap ConfirmAge\n7 tap OpenProfile\n7.5 tap OpenOptions"));
         // The refused sign-in may leave errors, and these are taken here. Each also passes on
         // none, but an error of another kind fails.
         EXPECT_THAT(TakeErrors(), Each(HasSubstr("Canceled")));
       }, IsNotTried},
      {"account_confirmation", "ConfirmAccount", Taps({"LinkAccount", "Sign in", "GamesAccount/Keep"})},
      {"account_choice", "DecideLater", Taps({})},
    };
  }
  // clang-format on

  // Before a start.
  void PickUpTheDevice() const {
    engine::Platform::Get<engine::AppFacts>().deviceCulture = device.language;
    engine::InputFeed::Resize(device.width, device.height);
  }

  Device device;
};

// PlayingFixture already brings the base of a test, so only the parameter's interface is added.
// TestWithParam would bring that base a second time.
class ScreensTest : public ScreenTours, public WithParamInterface<Device> {
 protected:
  void Take(const Tour& tour) {
    // The tour was built before this line, as the argument of the call. That does no harm, since
    // NewPhone's way looks at the device only when it runs, further below.
    device = GetParam();
    services::PermissionsStandIn::AllowNotifications(true);
    PickUpTheDevice();
    const std::set<std::string> vocabulary = VocabularyOf(device.language);
    for (const Stop& stop : tour) {
      SCOPED_TRACE(stop.name);
      // A throw is noted but does not end the tour here, so that the picture of where it got stuck
      // is still taken.
      EXPECT_NO_THROW(stop.way()) << Look().ToString();
      Photograph("screen_" + device.name + "_" + stop.name);
      // An assertion and not an expectation: each way begins where the last stop ended, so after a
      // miss the rest would only fail in its wake.
      ASSERT_TRUE(IsInReach(stop.landmark)) << Look().ToString();
      for (const std::string& text : Look().texts) {
        // These are the traces of a placeholder left unfilled or of markup shown as text.
        EXPECT_THAT(text, Not(AnyOf(HasSubstr("{"), HasSubstr("()"), HasSubstr("<"))));
        for (const std::string& word : WordsOf(text)) EXPECT_TRUE(vocabulary.contains(word)) << word << " in " << text;
      }
      if (stop.backKey == BackKey::IsNotTried) continue;
      PressBack();
      // Both cases in one comparison: after a refused key the landmark must still be in reach,
      // after a closing one it must be gone.
      ASSERT_EQ(IsInReach(stop.landmark), stop.backKey == BackKey::IsRefused) << Look().ToString();
    }
  }
};
// With no prefix a test is called ScreensTest.OfTheFirstDay/de_phone. Four devices and four tours
// make sixteen tests.
INSTANTIATE_TEST_SUITE_P(, ScreensTest,
                         Values(Device{"en_phone", "en-US", 540, 960}, Device{"de_phone", "de-DE", 540, 960},
                                Device{"en_tablet", "en-US", 768, 1024}, Device{"de_tablet", "de-DE", 768, 1024}),
                         PrintToStringParamName());

TEST_P(ScreensTest, OfTheFirstDay) { Take(FirstDay()); }
TEST_P(ScreensTest, OfTheLastStage) { Take(LastStage()); }
TEST_P(ScreensTest, OfTheSpellbook) { Take(Spells()); }
TEST_P(ScreensTest, OfANewPhone) { Take(NewPhone()); }

// Builds the tours for their names alone and runs none of their ways.
TEST_F(ScreenTours, LeaveOutNoScreenWithoutAReason) {
  std::vector<std::string> known;
  for (const auto& [name, reason] : kExcused) known.push_back("screens/" + name);
  for (const Tour& tour : {FirstDay(), LastStage(), Spells(), NewPhone()}) {
    for (const Stop& stop : tour) {
      if (std::isupper(stop.name.front())) known.push_back("screens/" + stop.name);
    }
  }
  // Counts each name, in any order. It fails on a template with neither stop nor excuse, on a name
  // without a template, and on one that is listed twice, as when an excuse is left standing after
  // its screen got a stop.
  EXPECT_THAT(engine::Resources::List("screens"), UnorderedElementsAreArray(known));
}

}  // namespace
}  // namespace app

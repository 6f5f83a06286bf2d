// The league: its door, the search for rivals, the table, and the result that waits when the week is over.
#include "app/whole_game/tours/screen_tour_test.h"
#include "game/economy/place/stage_star_handling.h"

namespace app {
namespace {

// Follows one player through two league weeks in a single running game. The first way sets the
// names and settings before the game starts, and each later way goes on from where the stop before
// it left the player, so the stops can't change places. Both weeks end through Return, which
// closes the earnings before it waits for the prize.
class League : public ScreenTour {
  static void Return(double secondsLater) {
    Leave(secondsLater);
    WaitFor("CollectEarnings");
    PressBack();
    WaitFor("CollectPrize");
    Play(1);
  }

  // clang-format off
  std::vector<Stop> Stops() override {
    using enum BackKey;
    return {
      {"league_door", "OpenLeague", [this] {
         // Three prefixes and two suffixes make the six names that Untranslated lists. A part
         // added here must be added there too, or TestBody takes the new names for untranslated
         // words.
         WriteAsset("data/social/Names.asset", R"({ $type: "DataAssetSocialNameGenerator", data: {
             prefixes: ["Amber", "Flint", "Ruby"], suffixes: ["Mole", "Owl"] } })");
         engine::Preferences::SetString("ReviewCompleted", "true");
         services::RemoteConfigTable::Set("starter_event_enabled", "false");  // Its end would be told of first.
         EnterAt(6);
         Tap("OpenStageProgress");
       }, IsNotTried},
      {"league_search", "League/Panel/Close", [] { Tap("OpenLeague"); Play(4); }, IsNotTried},
      {"league_offline", "League/Panel/Close", [] { Follow("0 offline"); }, IsNotTried},
      {"League", "League/Panel/Close", [] { Follow("0 online"); Play(14); }},
      {"league_place", "OpenStageProgress", [] { PressBack(); }, IsNotTried},
      {"LeagueResult", "CollectPrize", [] { Return(7 * 86400.0); }},
      {"league_won", "CollectPrize", [] {
         Play(2);
         Tap("OpenStageProgress");
         Tap("OpenLeague");
         Play(1);
         PressBack();
         PressBack();
         // This week has stars in it, unlike the one before. They are raised after the league was
         // opened and before the week is over.
         Gameplay::Stages::StageStarHandling::OnStarsGained().Raise(5000);
         Return(7 * 86400.0);
       }},
    };
  }
  // clang-format on

  std::string Untranslated() override { return "AmberMole AmberOwl FlintMole FlintOwl RubyMole RubyOwl"; }
};
const RegisteredTour<League> league("League");

}  // namespace
}  // namespace app

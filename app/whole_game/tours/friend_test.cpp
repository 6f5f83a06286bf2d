// The friend's screens: who is on offer, what one wears, the hire, his work, his rest, and what others paid meanwhile.
#include "app/whole_game/tours/screen_tour_test.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/social/helpers/social_helper_manager.h"

namespace app {
namespace {

// Follows one hired friend through a single session: the choice in the market, the hire, the work,
// the rest and the pay for the player's own hire. The names are written before the game is
// entered, so that the tour knows which ones can appear. The friend's time is not waited out: his
// hire is cleared by a call, and the last stop is reached by a long absence.
class Friend : public ScreenTour {
  using Helpers = Game::Social::SocialHelperManager;

  static void MeetInTheMarket() {
    Tap("FriendPlace");
    Play(4);
  }

  // clang-format off
  std::vector<Stop> Stops() override {
    using enum BackKey;
    return {
      {"friend_in_the_market", "FriendPlace", [this] {
         // Three prefixes and two suffixes make 3 x 2 = 6 names, the six that Untranslated lists.
         // A word added here needs its names added there.
         WriteAsset("data/social/Names.asset", R"({ $type: "DataAssetSocialNameGenerator", data: {
             prefixes: ["Amber", "Flint", "Ruby"], suffixes: ["Mole", "Owl"] } })");
         engine::Preferences::SetString("ReviewCompleted", "true");
         EnterAt(5);
         Play(2);
       }, IsNotTried},
      {"FriendsForHire", "GoodFriend/ChooseFriend", &MeetInTheMarket, IsNotTried},
      {"FriendItem", "FriendItem/Panel/Close", Taps({"GoodFriend/About/Outfit/HeadItem"})},
      {"HireFriend", "ConfirmHire", Taps({"GoodFriend/ChooseFriend"}), IsNotTried},
      {"friend_is_hired", "StayForAdvert", Taps({"ConfirmHire"})},
      {"friend_at_work", "FriendPlace", [] { Play(4); }, IsNotTried},
      {"HiredFriend", "StayForGems", Taps({"FriendPlace"})},
      {"friend_rests", "SkipRest", [] {
         // Ends the hire at once. The next visit to the market then finds him resting.
         Helpers::ClearHelper({});
         Play(2);
         MeetInTheMarket();
       }},
      {"HiredWhileAway", "TakeAllPay", [] {
         // 90000 seconds are 25 hours, an hour more than a day.
         Leave(90000);
         Play(3);
         PressBack();
         Tap("OpenProfile");
         Tap("OpenMinerWasHired");
       }},
    };
  }
  // clang-format on

  std::string Untranslated() override { return "AmberMole AmberOwl FlintMole FlintOwl RubyMole RubyOwl"; }
};
// Not called friend, which is a keyword in C++.
const RegisteredTour<Friend> friendTour("Friend");

}  // namespace
}  // namespace app

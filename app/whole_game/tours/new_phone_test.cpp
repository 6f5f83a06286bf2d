// The screens of a player who takes the game to another phone.
#include "app/whole_game/tours/screen_tour_test.h"
#include "services/backend/games_sign_in_stand_in.h"

namespace app {
namespace {

using namespace testing;

// Plays on one phone, leaves, and boots the game on another, where the account is not linked yet.
// The linking is first cancelled, then fails, then succeeds up to the choice between accounts. The
// errors of the first two tries are taken out and checked in the stop that causes them.
class NewPhone : public ScreenTour {
  // clang-format off
  std::vector<Stop> Stops() override {
    using enum BackKey;
    return {
      {"options_unlinked", "LinkAccount", [this] {
         Enter();
         Leave(1);
         SwitchToPhone("new");
         // TestBody has done this once, before the first stop. The language and the size are set
         // again after the change of phones and before Boot.
         PickUpTheDevice();
         services::Get<services::GamesSignInStandIn>().signsInSilently = false;
         Boot();
         app::Play(ParseScript("1 tap Cancel\n3 tap AcceptTerms\n4 tap AgeSlider\n4.5 tap ConfirmAge\n7 tap OpenProfile\n7.5 tap OpenOptions"));
         EXPECT_THAT(TakeErrors(), Each(HasSubstr("Canceled")));
       }, IsNotTried},
      {"options_link_failed", "LinkAccount", [this] {
         auto& signIn = services::Get<services::GamesSignInStandIn>();
         signIn.FailWith(1);
         Tap("LinkAccount");
         // The failure is meant for the one tap above. The next stop links again and needs a
         // normal answer.
         signIn.AnswerNormally();
         Play(1);
         EXPECT_THAT(TakeErrors(), Each(HasSubstr("InternalError")));
       }, IsNotTried},
      {"account_confirmation", "ConfirmAccount", Taps({"LinkAccount", "Sign in", "GamesAccount/Keep"})},
      {"account_choice", "DecideLater", Taps({})},
    };
  }
  // clang-format on

  std::map<std::string, std::string> Excused() override {
    return {
        {"AccountCard", "a part of account_choice"},
        {"AccountPanel", "a part of Options"},
    };
  }
};
const RegisteredTour<NewPhone> newPhone("NewPhone");

}  // namespace
}  // namespace app

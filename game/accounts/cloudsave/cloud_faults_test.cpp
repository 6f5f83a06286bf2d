// A new phone fetches the mine from a backend that misbehaves: the better save stays, and the game goes on.
#include "game/accounts/auth/auth_fixture_test.h"

namespace Zorv::CloudSave {
namespace {

using namespace testing;
using Authentication::BackendFault;

constexpr int kBarrelsOfTheMine = 70;

// Plays the game on a phone without a save, while the account behind its login may already have
// one in the cloud.
class NewPhoneTest : public Authentication::AuthFixture {
 protected:
  void Open() {
    Start();
    Step(2);
    Consent();
  }
  // An hour's work on another phone.
  void LeaveAMine() {
    // Writes past the game straight into the backend's accounts. The game must be open already,
    // because RecordOf starts from the current local save.
    player = Backend().Accounts().LogIn({services::Identity::Kind::Games, "miner"}, true);
    Backend().Accounts().SetUserData(player, "SaveState",
                                     Serialization::Serializer::Serialize(RecordOf(kBarrelsOfTheMine, 3600)));
  }

  std::string player;
};

// After each text come a download, a forced upload and a short absence. The phone must keep its 1
// barrel and the cloud its text to the letter, since a later version may still be able to read it.
TEST_F(NewPhoneTest, ACloudTextThatCantBeReadIsReportedAndLeftAlone) {
  LogInAndSync();
  barrels->SetValue(1);
  const std::string good = Serialization::Serializer::Serialize(RecordOf(kBarrelsOfTheMine, 3600));
  // Most of the texts claim 9000 seconds of play, far more than the phone has. If one were
  // accepted it would win, so the barrel that stays shows that it was refused.
  const std::string entries = R"({"playTime":9000,"saveState":{"saveStateEntries":)";
  const std::pair<const char*, std::string> texts[] = {
      {"cut off", good.substr(0, good.size() / 2)},
      {"junk", "\xff\x01 junk"},
      {"no record", R"({"error":"busy"})"},
      {"no entries", entries + "{}}}"},
      {"deeply nested", entries + R"({"Gems":)" + std::string(100'000, '[') + std::string(100'000, ']') + "}}}"},
      {"unknown type", entries + R"({"Gems":{"$type":"Game.FromALaterVersion"}}}})"},
      {"a reference to nothing", entries + R"({"Gems":{"$ref":"9"}}}})"},
      {"nothing in place of a list", entries + R"({"CollectedStars":null}}})"},
      {"a stage that isn't there", entries + R"({"Current Stage":{"$content":-1,"$type":"System.Int32"}}}})"},
  };
  for (const auto& [flaw, text] : texts) {
    SCOPED_TRACE(flaw);
    CloseAndReopen();
    SetCloudText(text);
    LogIn();
    Wait(7);
    Manager::UploadSaveState(true);
    Wait(1);
    Leave(1);
    EXPECT_FALSE(IsLoading());
    EXPECT_EQ(barrels->Value(), 1);
    EXPECT_TRUE(CloudText() == text);
    EXPECT_THAT(TakeErrors(), Contains(AnyOf(HasSubstr("Could not convert json"), HasSubstr("Could not verify"))));
  }
}

// Runs with one request and one way of failing at a time. BackendIn confines the fault to that
// request, and the others are answered as usual.
class CloudFaultTest : public NewPhoneTest, public WithParamInterface<std::tuple<const char*, BackendFault>> {
 protected:
  void OpenWithTheFault() {
    const auto& [request, fault] = GetParam();
    fault.begin(BackendIn(request));
    Open();
  }
  // Whoever finds the mine adds to it, and leaves the game for a moment.
  void PlayAWhile() {
    Wait(17);
    // Under some faults the mine hasn't arrived by now, and then there is nothing to add to. Where
    // it has, the count must match that of the last visit before it goes up by one.
    if (barrels->Value() >= kBarrelsOfTheMine) {
      EXPECT_EQ(barrels->Value(), best);
      barrels->SetValue(++best);
    }
    Leave(1);
    Wait(1);
    const auto record = PlayFabHelper::TryGetCloudStateFromPlayFabUserData(Backend().Accounts().UserDataOf(player));
    // Whatever the fault, the few seconds of the new phone must not have replaced the hour in the
    // cloud.
    EXPECT_GE(record.value().playTime, 3600);
  }

  int best = kBarrelsOfTheMine;
};

// Two runs with the fault, with a kill between them, and then a backend that answers normally. If
// both runs find the mine, it grows from 70 to 71 to 72, and phone and cloud must both end at 72;
// if neither does, both end at 70.
TEST_P(CloudFaultTest, TheBetterSaveStaysAndTheGameGoesOn) {
  OpenWithTheFault();
  LeaveAMine();
  PlayAWhile();
  // Without a request there would have been no fault, and the rest would prove nothing.
  EXPECT_GT(Requests(std::get<0>(GetParam())), 0);
  EXPECT_FALSE(IsLoading());
  KillAndReopen();
  OpenWithTheFault();
  PlayAWhile();

  Backend().AnswerNormally();
  AwaitSync();
  Wait(1);
  Leave(1);
  EXPECT_FALSE(IsLoading());
  EXPECT_EQ(Auth::PlayerId(), player);
  EXPECT_EQ(barrels->Value(), best);
  EXPECT_EQ(BarrelsInCloud(), best);
  EXPECT_THAT(TakeErrors(), Each(StartsWith("AuthenticationLogs: ")));
}

// What a new phone asks of the backend, in order.
INSTANTIATE_TEST_SUITE_P(
    EachRequest, CloudFaultTest,
    Combine(Values("LoginWithAndroidDeviceID", "LoginWithGooglePlayGamesServices", "LinkAndroidDeviceID",
                   "GetPlayerCombinedInfo", "GetUserData", "UpdateUserData"),
            ValuesIn(Authentication::kBackendFaults)),
    [](const auto& test) { return std::string(std::get<0>(test.param)) + std::get<1>(test.param).name; });

}  // namespace
}  // namespace Zorv::CloudSave

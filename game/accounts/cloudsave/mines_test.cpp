// No mine is lost that a player would miss, whatever the network, the backend, the phones and their players do: the
// latest decision about the account holds, and among the saves that go back to it, the one that was played for longest
// stays.
#include <map>
#include <set>

#include "engine/text/strings.h"
#include "engine/time/time.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/accounts/auth/choosing_fixture_test.h"
#include "game/analytics/stats/player_stat_time_played.h"
#include "game/sats/history_fixture_test.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::CloudSave {
namespace {

using PlayerStats::PlayerStatTimePlayed;
using Serialization::Serializer;
using services::Identity;

// It tells a mine's descent, with a word for each time that it was played, chosen or put back: "p1 p2 d5 ".
struct Shaft {};
constexpr const char* kDiaryKey = "ShaftDiary";
Save::StaticSaved<Shaft, Save::SaveValueString> savedDiary(kDiaryKey, Save::SaveOnChange());
// What a damage may cost.
Save::StaticSaved<Shaft, Save::SaveValueInt> lamps("ShaftLamps", Save::SaveOnChange());

struct Mine {
  std::string diary;
  double secondsPlayed = 0;
};

class MinesTest : public Authentication::ChoosingFixture<Game::Vuz::HistoryFixture> {
 public:
  using Self = MinesTest;

  void PlayHistory(const std::vector<Happening<Self>>& changes) {
    std::vector<Happening<Self>> choices{
        {9, &Self::PlayOn},    {5, &Self::Wait},           {4, &Self::Upload},      {4, &Self::UpsetBackend},
        {2, &Self::GoOffline}, {1, &Self::SetWrongDate},   {4, &Self::EndTroubles}, {3, &Self::Kill},
        {1, &Self::Restart},   {3, &Self::StayAway},       {7, &Self::ChangePhone}, {3, &Self::AnotherPhoneGoesOn},
        {2, &Self::LoseLamps}, {1, &Self::LoseCloudRecord}};
    choices.insert(choices.end(), changes.begin(), changes.end());
    SwitchToPhone(Phone());
    HistoryFixture::PlayHistory(choices);
    See();
  }

  // Everybody comes online, and takes each phone up twice.
  void ExpectTheRightMineEverywhere() {
    SettleChoice();
    std::string diary;
    for (int visit = 0; visit < 2 * kPhones; ++visit) {
      if (visit == kPhones) diary = InCloud().diary;
      phones = (phones + 1) % kPhones;
      TakeUpOnline();
      if (visit >= kPhones) EXPECT_EQ(Here().diary, diary);
    }
    PlayOn();
    Upload();
    EXPECT_EQ(InCloud().diary, Here().diary) << "It isn't uploaded any more.";

    EXPECT_TRUE(MayStay(Here())) << Here().diary << "stays in place of " << chosen;
    constexpr double kSecondsThatAKillMayCost = 20;
    for (const auto& [place, mines] : seen) {
      for (const Mine& mine : mines) {
        if (!MayStay(mine)) continue;
        EXPECT_GE(Here().secondsPlayed + kSecondsThatAKillMayCost, mine.secondsPlayed) << mine.diary << "of " << place;
      }
    }
  }

  // Two ways to an account beside that of the games service: with nothing, or with a branch of the same mine.
  void GetNewPhone() { LeaveAccount(/*isWiped=*/true); }
  void GetNewAccount() { LeaveAccount(/*isWiped=*/false); }

  void ChooseAnyMine() { TryChoose(random.Chance(0.6)); }
  void PutOffTheChoice() {
    if (!IsChoiceOpen()) return Wait();
    Note("the choice is put off");
    UI::UiScreenManager::OnBackButtonPressed();
    WaitFor(OneOf({0.5, 3.0}));
  }

  void SupportPutsAMineBack() {
    if (backups.empty() || awaited || IsChoiceOpen() || IsToOverwrite()) return Wait();
    auto record = Serializer::Deserialize<CloudSaveState>(backups[random.Next(static_cast<int>(backups.size()))]);
    record.overwriteLocal = true;
    const Mine mine = GoOn(record, "s", 0);
    Note("support puts back " + mine.diary);
    DecideFor(mine.diary);
    PutInCloudMeanwhile(record);
  }

 private:
  static constexpr int kPhones = 3;

  struct Choice {
    bool keepsDevice;
    std::string word;
    std::string diary;
  };

  std::string Standing() const override {
    const auto text = [](const Mine& mine) {
      return engine::FormatInvariant("{0:0} s {1}", mine.secondsPlayed, mine.diary);
    };
    return Phone() + ": " + text(Here()) + "| cloud: " + text(InCloud());
  }
  std::string RequestInTrouble() override {
    return OneOf({"", "", "GetUserData", "UpdateUserData", "UpdateUserData", "UpdateUserData", "replaceSeenUserData",
                  "LinkAndroidDeviceID", "GetPlayerCombinedInfo", "LoginWithGooglePlayGamesServices"});
  }

  std::string Phone() const { return "phone " + std::to_string(phones); }
  static std::string Owner(Identity::Kind kind, const std::string& id) {
    return Backend().Accounts().OwnerOf({kind, id}).value_or("");
  }
  static std::string Account() { return Owner(Identity::Kind::Games, "miner"); }
  bool IsInAccount() const { return Owner(Identity::Kind::AndroidDevice, Phone()) == Account(); }

  static Mine Here() { return {savedDiary->Value().value_or(""), PlayerStatTimePlayed::TotalSecondsPlayed()}; }
  static std::string CloudText() { return Backend().Accounts().UserDataOf(Account())["SaveState"]; }
  static Mine InCloud() {
    const std::string text = CloudText();
    return text.empty() ? Mine() : MineIn(Serializer::Deserialize<CloudSaveState>(text));
  }
  static Mine MineIn(const CloudSaveState& record) {
    const auto& entries = record.saveState->saveStateEntries;
    const auto found = entries.find(kDiaryKey);
    return {found == entries.end() ? "" : Serializer::Convert<std::string>(found->second), record.playTime};
  }
  // Put back by support, and no phone has met it yet.
  static bool IsToOverwrite() {
    const std::string text = CloudText();
    return !text.empty() && Serializer::Deserialize<CloudSaveState>(text).overwriteLocal;
  }

  std::string NextWord(const char* kind) { return kind + std::to_string(++words) + " "; }
  Mine GoOn(CloudSaveState& record, const char* kind, int seconds) {
    const Mine mine{MineIn(record).diary + NextWord(kind), record.playTime + seconds};
    record.playTime = mine.secondsPlayed;
    record.saveState->saveStateEntries[kDiaryKey] = engine::Any::Of(mine.diary);
    record.saveState->saveStateEntries["PlayerStatTimePlayedSaveKey"] = engine::Any::Of(mine.secondsPlayed);
    seen["the cloud"].push_back(mine);
    return mine;
  }
  // An upload may be on its way, or take no look as the last was seconds ago. Whoever wrote at that moment does it
  // again.
  void PutInCloudMeanwhile(const CloudSaveState& record) {
    const auto put = [&] { Backend().Accounts().SetUserData(Account(), "SaveState", Serializer::Serialize(record)); };
    put();
    WaitFor(11);
    if (!MayStay(InCloud()) || InCloud().secondsPlayed < record.playTime) put();
  }

  bool MayStay(const Mine& mine) const {
    const auto isInIt = [&](const std::string& word) { return engine::Contains(mine.diary, word); };
    return mine.diary.starts_with(chosen) && std::ranges::none_of(givenUp, isInIt);
  }
  void DecideFor(const std::string& diary) {
    chosen = diary;
    std::erase_if(givenUp, [&](const std::string& word) { return engine::Contains(diary, word); });
  }
  // A choice has got through once the backend has moved the device, and after a kill it won't any more.
  void SettleChoice(bool isRunOver = true) {
    if (awaited && IsInAccount()) {
      Note("  decided");
      awaited->keepsDevice ? DecideFor(awaited->diary) : void(givenUp.insert(awaited->word));
      awaited.reset();
    }
    if (isRunOver) awaited.reset();
  }
  void See() {
    SettleChoice(/*isRunOver=*/false);
    if (IsInAccount()) seen[Phone()].push_back(Here());
    if (const std::string text = CloudText(); !text.empty() && random.Chance(0.5)) backups.push_back(text);
  }

  void UpsetOthers() override {
    SettleChoice();
    if (daysOff != 0) GoOffline();
    if (random.Chance(0.2)) LoseUploads();
  }
  void LoseUploads() {
    Note("uploads fail");
    Backend().AnswerNormally();
    Backend().MisbehaveOnlyIn("UpdateUserData");
    Backend().FailWith(static_cast<int>(engine::BackendErrorCode::InternalServerError));
  }
  void EndTroubles() override {
    SetDate(0);
    HistoryFixture::EndTroubles();
  }
  // Without the right one there is no secure connection either.
  void SetWrongDate() {
    GoOffline();
    SetDate(OneOf({-4000, 400}));
  }
  void SetDate(int days) {
    if (days != daysOff) Note(engine::FormatInvariant("the date is {0} days off", days));
    engine::Clock::SetUtc(engine::Time::TrustedUtcNow().AddDays(days - std::exchange(daysOff, days)));
  }

  void Write(const std::string& word) {
    savedDiary->SetValue(Here().diary + word);
    lamps->SetValue(words);
    EXPECT_TRUE(Save::SaveManager::CommitNow());
  }
  void PlayOn() {
    if (IsLoading()) return Wait();
    const double seconds = OneOf({60, 100, 400, 9000});
    Note(engine::FormatInvariant("play for {0} s", seconds));
    Step(1, seconds);
    PlayerStatTimePlayed::ManuallySetTimePlayed(Here().secondsPlayed + seconds);
    Write(NextWord("p"));
    See();
  }
  void Upload() {
    Note("upload");
    CloudSaveManager::UploadSaveState();
    WaitFor(OneOf({0.1, 1.0}));
    See();
  }
  // At the same time, with what is in the cloud.
  void AnotherPhoneGoesOn() {
    if (CloudText().empty() || IsToOverwrite()) return Wait();
    auto record = Serializer::Deserialize<CloudSaveState>(CloudText());
    Note("another phone goes on with " + GoOn(record, "o", OneOf({30, 300, 3000})).diary);
    PutInCloudMeanwhile(record);
  }

  void ChangePhone() {
    SettleChoice();
    if (random.Chance(0.5)) Leave(1);
    phones = random.Next(kPhones);
    Note("on to " + Phone());
    SwitchToPhone(Phone());
    SetDate(0);
    Relaunch();
    See();
  }
  void LeaveAccount(bool isWiped) {
    if (!MayStay(InCloud())) return Wait();  // The phone may be the only one that has what was chosen.
    SettleChoice();
    if (isWiped) phones = random.Next(kPhones);
    Note((isWiped ? "a new " : "a new account for ") + Phone());
    seen["the cloud"].push_back(InCloud());
    seen.erase(Phone());
    SwitchToPhone(Phone());
    if (isWiped) WipePhone();
    Backend().Database().Run("DELETE FROM links WHERE id = ?", {Phone()});
    Backend().Accounts().LogIn({Identity::Kind::AndroidDevice, Phone()}, true);
    Relaunch();
    See();
  }

  // What is played offline before they are back doesn't count, and so the player goes online.
  void LoseLamps() {
    SettleChoice();
    if (const int other = random.Next(kPhones); seen.contains("phone " + std::to_string(other))) phones = other;
    Note("the disk of " + Phone() + " has lost a value");
    SwitchToPhone(Phone());
    Disk().Run("UPDATE OR REPLACE preferences SET key = 'lost ' || key WHERE key = 'ShaftLamps'");
    EndTroubles();
    LaunchAndSync();
  }
  void LoseCloudRecord() {
    if (awaited || IsChoiceOpen() || CloudText().empty() || InCloud().diary != Here().diary) return Wait();
    Note("the cloud loses its record");
    Backend().Database().Run("DELETE FROM user_data WHERE player = ?", {Account()});
    seen.erase("the cloud");
  }

  void TryChoose(bool keepsDevice) {
    for (int tries = 0; tries < 10 && !IsInAccount() && !IsChoiceOpen(); ++tries) Pass(1);
    if (IsChoiceOpen()) Pass(0.4);  // It takes no tap while it opens.
    if (!IsChoiceOpen() || IsLoading()) return Wait();
    const std::string word = NextWord("d");
    Write(word);
    Note(keepsDevice ? "this device's mine" : "the account's mine");
    awaited = Choice{keepsDevice, word, Here().diary};
    Choose(keepsDevice);
    // Another phone that met support's record first would take that for the later decision.
    if (IsToOverwrite()) {
      EndTroubles();
      WaitFor(15);
    }
    WaitFor(OneOf({0.1, 0.2, 0.3, 0.5, 1.0, 3.0, 3.5, 4.0, 8.0}));
    See();
  }

  void TakeUpOnline() {
    Note("at last on " + Phone());
    SwitchToPhone(Phone());
    EndTroubles();
    Launch();
    Pass(15);
    if (IsChoiceOpen()) {
      TryChoose(/*keepsDevice=*/false);
      Pass(15);
    }
    EXPECT_FALSE(IsLoading());
    EXPECT_TRUE(IsInAccount() && CloudSaveManager::IsSynced());
    Upload();
    Leave(1);
  }

  std::string chosen;             // How the diary begins of what was decided for last.
  std::set<std::string> givenUp;  // Words of the mines of devices that took the account's.
  std::optional<Choice> awaited;
  std::map<std::string, std::vector<Mine>> seen;  // All that was in the account, by place.
  std::vector<std::string> backups;
  int words = 0;
  int daysOff = 0;
};
INSTANTIATE_TEST_SUITE_P(Seed, MinesTest, Game::Vuz::Seeds());

TEST_P(MinesTest, WhoNeverChoseAnythingKeepsTheMineThatWasPlayedForLongest) {
  PlayHistory({});
  ExpectTheRightMineEverywhere();
}

TEST_P(MinesTest, TheLatestDecisionHolds) {
  PlayHistory({{4, &MinesTest::GetNewPhone},
               {4, &MinesTest::GetNewAccount},
               {12, &MinesTest::ChooseAnyMine},
               {1, &MinesTest::PutOffTheChoice},
               {6, &MinesTest::SupportPutsAMineBack}});
  ExpectTheRightMineEverywhere();
}

}  // namespace
}  // namespace Zorv::CloudSave

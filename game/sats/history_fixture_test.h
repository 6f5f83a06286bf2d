// The fixture of seeded random histories: what the network, the backend, the disk and the player do to the phones of
// one account. The suite plays a few of each kind, and tools/histories plays thousands. A failing one prints what
// happened.
//
//   class BooksTest : public HistoryFixture { ... };
//   INSTANTIATE_TEST_SUITE_P(Seed, BooksTest, Seeds());
//   TEST_P(BooksTest, NoSatIsLost) { PlayHistory<BooksTest>({{8, &BooksTest::Credit}, {3, &BooksTest::Kill}}); ... }
#pragma once

#include <cstdlib>

#include "engine/loop/loop.h"
#include "engine/random/random.h"
#include "engine/storage/preferences.h"
#include "engine/text/format.h"
#include "game/sats/books_fixture_test.h"
#include "game/save/save_manager.h"
#include "services/outside.h"
#include "services/vuz/vuz_stand_in.h"

namespace Game::Vuz {

inline auto Seeds() {
  constexpr int kInTheSuite = 2;  // A history takes several seconds under the sanitizers.
  const char* asked = std::getenv("MINE_HISTORIES");
  return testing::Range(0, asked ? std::atoi(asked) : kInTheSuite);
}

class HistoryFixture : public BooksFixture, public testing::WithParamInterface<int> {
 public:
  // Something that may happen next, and how often it does beside the others.
  template <class Test>
  struct Happening {
    int weight;
    void (Test::*happen)();
  };

  void TearDown() override {
    BooksFixture::TearDown();
    if (HasFailure()) ADD_FAILURE() << "The history of seed " << GetParam() << ", before each line:" << history;
  }

  template <class Test>
  void PlayHistory(const std::vector<Happening<Test>>& choices) {
    constexpr int kMostEvents = 50;
    std::vector<void (Test::*)()> happenings;
    for (const auto& [weight, happen] : choices) happenings.insert(happenings.end(), weight, happen);

    if (random.Chance(0.1)) GoOffline();
    Launch();
    for (int left = random.Range(5, kMostEvents); left > 0; --left) {
      (static_cast<Test*>(this)->*happenings[random.Next(static_cast<int>(happenings.size()))])();
    }
  }

  template <class T>
  T OneOf(std::initializer_list<T> choices) {
    return choices.begin()[random.Next(static_cast<int>(choices.size()))];
  }

  // What each line of the history begins with.
  virtual std::string Standing() const { return Books(); }
  void Note(const std::string& line) {
    history += engine::FormatInvariant("\n  {0,-34} {1}", IsRunning() ? Standing() : "", line);
  }
  void OnPress(const std::string& message, const std::string& button) override {
    Note("  \"" + message.substr(0, message.find_first_of(".:")) + "\": " + button);
  }

  // Around the periods of the client: 7 s, 15 s, 28 s, 180 s.
  void Wait() { WaitFor(OneOf({0.1, 0.2, 0.5, 1.0, 3.0, 7.0, 8.0, 16.0, 30.0, 30.0, 190.0})); }
  void WaitFor(double seconds) {
    Note(engine::FormatInvariant("{0:0.0} s pass", seconds));
    Pass(seconds);
  }

  // Empty for all.
  virtual std::string RequestInTrouble() {
    return OneOf({"", "", "withdrawRequest", "withdrawRequest", "withdrawRequest", "addRequest",
                  "handleBatchedRequests", "setInitial", "processCompletedRequests"});
  }
  void UpsetBackend() {
    const std::string where = RequestInTrouble();
    const int lateness = OneOf({0, 0, 0, 2, 6, 10, 25, 40, 200});
    Backend().AnswerNormally();
    services::RefuseSatsRequestsWith(std::nullopt);
    Backend().MisbehaveOnlyIn(where);
    Backend().AnswerLate(lateness);
    Note(engine::FormatInvariant("the backend is {0} s late in {1}, and {2}", lateness, where.empty() ? "all" : where,
                                 Upset()));
  }

  std::string Upset() {
    switch (random.Next(7)) {
      case 0:
        Backend().StaySilent();
        return "stays silent";
      case 1:
        Backend().LoseAnswers();
        return "acts, but its answers are lost";
      case 2:
        Backend().BreakOffAnswers();
        return "acts, but the connection breaks";
      case 3: {
        const std::string error = OneOf({"CloudScriptHTTPRequestError", "JavascriptException"});
        Backend().BreakOffFunctions(error);
        return "acts, but ends with " + error;
      }
      case 4: {
        const int code = OneOf({1211, 1199, 1123});
        Backend().FailWith(code);
        return "fails with " + std::to_string(code);
      }
      case 5: {
        // Not 102, which tells the game to drop the credits, nor 33, which says that it has paid.
        const int code = OneOf({11, 31, 35, 101, 400});
        services::RefuseSatsRequestsWith(code);
        return "refuses everything with " + std::to_string(code);
      }
      default:
        return "answers";
    }
  }

  void UpsetVuz() {
    auto& vuz = services::Get<services::VuzStandIn>();
    const int how = random.Next(3);
    Note(std::array{"VUZ is 12 s late", "VUZ fails", "VUZ stays silent"}[how]);
    how == 0 ? vuz.AnswerLate(12) : how == 1 ? vuz.FailWith(500) : vuz.StaySilent();
  }

  void GoOffline() {
    Note("offline");
    services::Outside::SetOnline(false);
  }

  void FillDisk() {
    if (fullDisk) return;
    Note("the disk is full");
    fullDisk = Disk();
    fullDisk->RunScript("CREATE TRIGGER full BEFORE INSERT ON preferences BEGIN SELECT RAISE(FAIL, 'full'); END");
  }
  bool IsDiskFull() const { return fullDisk.has_value(); }
  void EmptyDisk() {
    if (fullDisk) fullDisk->RunScript("DROP TRIGGER full");
    fullDisk.reset();
  }

  virtual void EndTroubles() {
    Note("all is well");
    services::Outside::SetOnline(true);
    EmptyDisk();
    Backend().AnswerNormally();
    services::RefuseSatsRequestsWith(std::nullopt);
    services::Get<services::VuzStandIn>().AnswerNormally();
  }

  void Kill() {
    Note("killed");
    StartAgain();
  }

  void Restart() {
    Note("closed and opened");
    engine::Loop::Quit();
    StartAgain();
  }

  void StartAgain() {
    const bool isDiskBehind = engine::Preferences::HasLastFlushFailed();
    KillAndReopen(OneOf({0.0, 700.0, 200'000.0}));
    if (!isDiskBehind) return Relaunch();

    // The cloud may have more than the full disk took. Playing on before it arrives would be playing an older save.
    EndTroubles();
    LaunchAndSync();
  }

  // A run's troubles end with it, so the next may begin in some of its own.
  void Relaunch() {
    EmptyDisk();
    services::Outside::SetOnline(true);
    if (random.Chance(0.15)) GoOffline();
    if (random.Chance(0.3)) UpsetBackend();
    UpsetOthers();
    Launch();
  }
  // Who else is in trouble as a run begins.
  virtual void UpsetOthers() {}

  void StayAway() {
    const int seconds = OneOf({2, 30, 700});
    Note(engine::FormatInvariant("{0} s in the background", seconds));
    Leave(seconds);
  }

  void EndQuietly() {
    EndTroubles();
    // Who has earned more than the backend believes has to wait, from the first credits that it hears of.
    Pass(60);
    Note("a quiet week");
    Leave(7 * 24 * 3600);
    PassQuietMinutes();
    EXPECT_FALSE(IsLoading());
  }

  // Both play on as they are: neither waits for what the other has uploaded.
  void GoOnWithTheOtherPhone() {
    phones = 1 - phones;
    const std::string phone = phones == 0 ? "" : "phone 1";
    Note("meanwhile on " + phone);
    Leave(1);
    SwitchToPhone(phone);
    Relaunch();
  }

  // Whatever the cloud has just now, and whatever that phone had.
  void PickUpAnyPhone() {
    const std::string phone = "phone " + std::to_string(random.Next(3));
    const bool isWiped = random.Chance(0.2);
    Note("on to " + phone + (isWiped ? ", wiped" : ""));
    SwitchToPhone(phone);
    EmptyDisk();
    if (isWiped) WipePhone();
    random.Chance(0.7) ? LaunchAndSync() : Relaunch();
  }

  engine::RandomGenerator random{GetParam()};
  int phones = 0;

 private:
  static bool IsRunning() { return Zorv::Save::SaveManager::IsIntialized(); }

  std::string history;
  std::optional<services::Database> fullDisk;
};

}  // namespace Game::Vuz

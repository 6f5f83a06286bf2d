// Kills a real process in the middle of its saves, again and again.
#include <signal.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <random>

#include "engine/storage/folders.h"
#include "game/save/fields/managed_save_field_cache_helper.h"
#include "game/save/save_fixture_test.h"

namespace Zorv::Save {
namespace {

using Stopwatch = std::chrono::steady_clock;

constexpr int kKills = 200;
// Side by side, each with files of its own: a sanitized process is slow to make.
constexpr int kPhones = 4;

// What the saving process tells the test, in memory that both see.
struct Progress {
  std::atomic<int> begun;
  std::atomic<int> finished;
};

// Some of the Purse's values, loaded without the rest of the game, whose start would take most of the time.
// Each tells the round in which it was saved, and the list spans several pages of the file.
struct Holdings {
  static std::vector<std::string> OresOf(int round) { return {2, std::string(3000, 'a' + round % 26)}; }

  void Set(int round) const {
    coins->SetValue(round);
    ores->SetValue(OresOf(round));
    gold->SetValue(round);
  }

  bool AreOf(int round) const {
    return coins->Value() == round && ores->Value() == OresOf(round) && gold->Value() == round;
  }

  Saved<SaveValueDouble> coins = SaveValue::CreateInstance<SaveValueDouble>("Coins");
  Saved<SaveValueListString> ores = SaveValue::CreateInstance<SaveValueListString>("Ores");
  Saved<SaveValueDouble> gold = SaveValue::CreateInstance<SaveValueDouble>("Gold");
};

// The kernel does it, so that the moment doesn't depend on when another process gets its turn.
void BeKilledAfter(std::chrono::nanoseconds delay) {
  sigevent signal{.sigev_signo = SIGKILL, .sigev_notify = SIGEV_SIGNAL};
  const itimerspec when{.it_value = {delay.count() / 1'000'000'000, delay.count() % 1'000'000'000 | 1}};
  timer_t timer;
  if (timer_create(CLOCK_MONOTONIC, &signal, &timer) != 0 || timer_settime(timer, 0, &when, nullptr) != 0) _exit(1);
}

class SaveKillTest : public SaveFixture {
 protected:
  using Phones = std::array<Progress, kPhones>;

  ~SaveKillTest() override { munmap(&phones, sizeof(Phones)); }

  void OpenFolderOf(int phone) const { engine::Folders::Open(folder / std::to_string(phone)); }

  bool IsAsOfTheLastSave(int phone, const Holdings& holdings) const {
    return holdings.AreOf(phones[phone].finished) || holdings.AreOf(phones[phone].begun);
  }

  // A child's life. It loads and checks what the kill before has left. Then it times one save, and is killed that
  // share of the way into the next.
  [[noreturn]] void CheckAndSave(int phone, double share) {
    engine::Guarded("The saving process", [&] {
      OpenFolderOf(phone);
      const Holdings holdings;
      if (!IsAsOfTheLastSave(phone, holdings)) return;
      int round = static_cast<int>(holdings.coins->Value());
      Stopwatch::duration lastSave{};
      for (int saves = 0; TakeErrors().empty(); ++saves) {
        holdings.Set(++round);
        phones[phone].begun = round;
        if (saves == 1) BeKilledAfter(std::chrono::duration_cast<std::chrono::nanoseconds>(lastSave * share));
        const auto began = Stopwatch::now();
        SaveAll();
        lastSave = Stopwatch::now() - began;
        phones[phone].finished = round;
      }
    });
    _exit(1);
  }

  Phones& phones =
      *new (mmap(nullptr, sizeof(Phones), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) Phones();
};

TEST_F(SaveKillTest, TheNextStartFindsEveryValueAsOfTheLastSave) {
  for (int phone = 0; phone < kPhones; ++phone) {
    OpenFolderOf(phone);
    Holdings().Set(0);
    SaveAll();
    KillAndReopen();  // The file must be closed here before another process opens it.
  }
  ManagedSaveFieldCacheHelper::PopulateCaches();  // Once, and not in every child.

  std::minstd_rand random;
  int killsInsideASave = 0;
  for (int kills = 0; killsInsideASave < kKills && !HasFailure(); kills += kPhones) {
    ASSERT_LT(kills, 10 * kKills) << "The kills keep missing the saves.";
    std::array<pid_t, kPhones> children{};
    for (int phone = 0; phone < kPhones; ++phone) {
      const double share = std::uniform_real_distribution<>()(random);
      children[phone] = fork();
      ASSERT_NE(children[phone], -1);
      if (children[phone] == 0) CheckAndSave(phone, share);
    }
    for (int phone = 0; phone < kPhones; ++phone) {
      int status = 0;
      waitpid(children[phone], &status, 0);
      EXPECT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL) << "A start failed after " << kills << " kills.";
      if (phones[phone].begun > phones[phone].finished) ++killsInsideASave;
    }
  }

  for (int phone = 0; phone < kPhones; ++phone) {
    KillAndReopen();
    OpenFolderOf(phone);
    Start();
    EXPECT_TRUE(IsAsOfTheLastSave(phone, Holdings()));
  }
}

}  // namespace
}  // namespace Zorv::Save

// What a drawn frame costs with each of the large screens open, late in the game.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include "app/hands.h"
#include "app/keen/habit.h"
#include "app/keen/keen_player.h"
#include "app/player.h"
#include "app/session.h"
#include "app/whole_game/cpu_time_test.h"
#include "engine/base/errors.h"
#include "engine/draw/renderer.h"
#include "engine/loop/loop.h"
#include "engine/time/clock.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"
#include "game/economy/wallet/currency_wallet.h"

namespace app {
namespace {

namespace fs = std::filesystem;
using Gameplay::Challenges::ChallengeManager;

// The keen player's game after eight hours. To play it takes minutes, so it stays for the next time.
fs::path LateGame() {
  const fs::path kept = fs::temp_directory_path() / "mine-after-eight-hours";
  if (fs::exists(kept)) return kept;
  const fs::path played = kept.string() + "-" + std::to_string(getpid());
  {
    Session session({.data = played, .seed = 1});
    session.Start();
    Keen::Play(8 * 3600);
    engine::Loop::Quit();
    session.NoteEndTime();
  }
  fs::rename(played, kept);
  return kept;
}

void CloseWhatOpensByItself() {
  Play({}, 8);
  for (; Keen::FrontScreen(); Play({}, 1)) Keen::PressBack();
}

// Every frame is drawn; returns what the longest took, in milliseconds.
double TapAndWatch(const char* control) {
  Hands::Tap(control);
  double longest = 0;
  double start = CpuMilliseconds();
  Play({}, 4, [&](double) {
    benchmark::DoNotOptimize(&engine::Renderer::DrawFrame());
    longest = std::max(longest, CpuMilliseconds() - start);
    start = CpuMilliseconds();
    return true;
  });
  return longest;
}

void DrawnFrame(benchmark::State& state, std::initializer_list<const char*> taps) {
  const fs::path folder = fs::temp_directory_path() / ("mine-screens-" + std::to_string(getpid()));
  fs::copy(LateGame(), folder, fs::copy_options::recursive);
  {
    Session session({.data = folder, .seed = 1});
    session.Start();
    CloseWhatOpensByItself();
    // New challenges, whatever the keen player has won, lost or left waiting.
    if (ChallengeManager::IsChallengeActive()) ChallengeManager::DeselectChallenge();
    ChallengeManager::RequestRefreshChallenges();
    Gameplay::Cosmetics::CosmeticPackHandler::AddPackToQueue("cosmetic_pack03");
    Gameplay::Economy::CurrencyWallet::Gems().AddCurrency(500);
    Play({}, 1);
    engine::Renderer::DrawFrame();
    try {
      for (const char* tap : taps) state.counters["opening_ms"] = TapAndWatch(tap);
    } catch (const engine::Error& error) {
      state.SkipWithError(error.what());  // The other screens have their turn.
    }
    double quickest = 1e9;  // The others are longer mostly because of what else the machine does.
    for ([[maybe_unused]] auto frame : state) {
      const double start = CpuMilliseconds();
      engine::Clock::Pass(1.0 / 60);
      engine::Loop::RunFrame();
      benchmark::DoNotOptimize(&engine::Renderer::DrawFrame());
      quickest = std::min(quickest, CpuMilliseconds() - start);
    }
    state.counters["quickest_ms"] = quickest;
  }
  fs::remove_all(folder);
}

#define WITH(screen, ...) BENCHMARK_CAPTURE(DrawnFrame, with_##screen, {__VA_ARGS__})->Unit(benchmark::kMillisecond)
WITH(nothing);
WITH(wardrobe_hats, "OpenProfile", "OpenWardrobe");
WITH(wardrobe_coats, "OpenProfile", "OpenWardrobe", "CoatsTab");
WITH(wardrobe_tools, "OpenProfile", "OpenWardrobe", "ToolsTab");
WITH(wardrobe_pets, "OpenProfile", "OpenWardrobe", "PetsTab");
WITH(profile, "OpenProfile");
WITH(store, "OpenStore");
WITH(daily_tasks, "OpenTasks", "OpenDailyTasks");
WITH(first_week, "OpenTasks", "OpenFirstWeek");
WITH(checklist, "OpenTasks", "OpenChecklist");
WITH(stars, "OpenStageProgress");
WITH(league, "OpenStageProgress", "OpenLeague");
WITH(upgrades, "OpenUnlocks");
WITH(spellbook, "OpenUnlocks", "OpenSpellbook", "CollectPrizes");
WITH(hub, "SatsCounter", "LookOutside");
WITH(map, "OpenMap");
WITH(castle, "OpenMap", "OpenCastle");
WITH(hall_of_mirrors, "OpenMap", "OpenCastle", "EnterHall");
WITH(challenge, "OpenMap", "OpenCastle", "EnterHall", "EasyChallenge/Unlocked/PlayChallenge", "StartChallenge",
     "BeginRun");
WITH(cavern_door, "CavernDoor/Glitter");
WITH(cavern, "CavernDoor/Glitter", "Dig");
WITH(pack, "OpenProfile", "OpenOpenPacks");  // Their button in the mine may have no place.
WITH(egg, "OpenStore", "BuyAndHatch", "Veil");
#undef WITH

}  // namespace
}  // namespace app

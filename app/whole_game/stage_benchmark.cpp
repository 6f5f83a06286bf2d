// What the last stage costs with everything bought: twelve products, twenty workers and forty customers.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include "app/keen/habit.h"
#include "app/look.h"
#include "app/newcomer.h"
#include "app/session.h"
#include "app/whole_game/full_stage_test.h"
#include "engine/draw/renderer.h"
#include "engine/loop/frame_costs.h"
#include "engine/loop/loop.h"
#include "engine/time/clock.h"
#include "engine/time/time.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/floor/stations/item_station.h"
#include "game/social/helpers/social_helper_manager.h"
#include "game/social/portraits/social_helper_render_texture_cacher.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace app {
namespace {

void OpenAStationsPanel(benchmark::State& state) {
  for (Gameplay::ItemStation* station : engine::Scenes::All<Gameplay::ItemStation>()) {
    if (!TapPointIfInReach(station->Owner())) continue;
    Keen::Tap(station->Owner());
    Play({}, 2);
    const Sight sight = Look();
    if (std::ranges::count(sight.tappable, "BuyLevel") + std::ranges::count(sight.disabled, "BuyLevel") > 0) return;
  }
  state.SkipWithError("No station opens its panel.");
}

void Bring(std::string_view pet, std::string_view slot) {
  using Gameplay::Cosmetics::CosmeticManager;
  const std::string itemId = "cosmetic_pet_" + std::string(pet);
  Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
  CosmeticManager::AddItem(itemId);
  CosmeticManager::UnlockSlot(slot);
  CosmeticManager::EquipItem(CosmeticManager::GetCosmeticFromItemId(itemId)->instanceId, slot);
}

void BringThreePets(benchmark::State&) {
  Bring("hamsterball", "Pet01");
  Bring("capybara", "Pet02");
  Bring("goldfish", "PetPremium");
}

// The first is none.
constexpr std::string_view kPets[] = {"",       "petrock",     "goldfish",  "pigeon",   "mushroom", "frog",
                                      "piggyb", "hamsterball", "babyhippo", "capybara", "bigsnail"};

void BringOnePet(benchmark::State& state) {
  const std::string_view pet = kPets[state.range(0)];
  state.SetLabel(std::string(pet));
  if (!pet.empty()) Bring(pet, "Pet01");
}

// Nobody, the one with the worst clothes, or the one with the best.
void HireAFriend(benchmark::State& state) {
  using namespace Game::Social;
  constexpr const char* kWhom[] = {"nobody", "poor", "good"};
  state.SetLabel(kWhom[state.range(0)]);
  if (state.range(0) == 0) return;
  const auto tier = state.range(0) == 1 ? SocialHelperPlayerTier::Bad : SocialHelperPlayerTier::Good;
  SocialHelperManager::SetActiveHelper(SocialHelperManager::GeneratePlayer(tier), true);
  SocialHelperManager::AddTime(1e6f);
  Play({}, 30);
}

void LookAtFriends(benchmark::State&) { Game::Social::SocialHelperRenderTextureCacher::BeginShowing(); }

void OpenTheLeague(benchmark::State&) { Play(ParseScript("0 tap OpenStageProgress\n1 tap OpenLeague"), 25); }

using Step = void (*)(benchmark::State&);

void OnTheFullStage(benchmark::State& state, Step measured, Step before = nullptr, int stage = 9,
                    const std::string& level = "") {
  const auto folder = std::filesystem::temp_directory_path() / ("mine-stage-" + std::to_string(getpid()));
  {
    Session session({.data = folder, .seed = 1, .level = level});
    SettleOnStage(stage);
    session.Start();
    SendInNewcomer();
    Play({}, 5);
    Gameplay::Tutorial::TutorialManager::Instance()->ForceFullTutorialComplete();
    FillTheStage(engine::Scenes::Loaded().back());
    Play({}, 60);
    // What has opened by itself would lie over the stage.
    for (; Keen::FrontScreen(); Play({}, 1)) Keen::PressBack();
    if (before) before(state);
    engine::Renderer::DrawFrame();
    for ([[maybe_unused]] auto turn : state) measured(state);
  }
  std::filesystem::remove_all(folder);
}

// It also tells what the floor earned in a second, beside the average on which tips and offline earnings are reckoned.
void PlayAnHour(benchmark::State& state) {
  using namespace Gameplay::Economy;
  const double before = CurrencyWallet::Coins().CurrentAmount();
  Play({}, 3600);
  state.counters["earned"].flags = benchmark::Counter::kAvgIterations;
  state.counters["earned"].value += (CurrencyWallet::Coins().CurrentAmount() - before) / 3600;
  state.counters["average"] = CurrentLevelPropertiesAccessor::GetAverageEarningsPerSecond(true);
}

void PlayAndDrawAFrame(benchmark::State&) {
  engine::Clock::Pass(1.0 / 60);
  engine::Loop::RunFrame();
  benchmark::DoNotOptimize(&engine::Renderer::DrawFrame());
}

// One more figure, beside all the others.
void DrawAFrameAndAPortrait(benchmark::State& state) {
  engine::Scenes::Get<Game::Social::SocialHelperRenderTextureCacher>()->CacheRenderTextures();
  PlayAndDrawAFrame(state);
}

// The engine's classes count one by one, the game's by their namespace.
std::string SubsystemOf(std::string_view name) {
  const std::size_t dot = name.rfind('.');
  return std::string(name.starts_with("engine") || dot == name.npos ? name : name.substr(0, dot));
}

// In microseconds a frame, of which some hundredths for each component are the measuring's own.
void SplitTheCostOfFrames(benchmark::State& state) {
  const int firstFrame = engine::Time::FrameCount();
  const engine::FrameCosts costs;
  Play({}, 600);
  const double frames = engine::Time::FrameCount() - firstFrame;
  for (const auto& [name, seconds] : costs.Seconds()) state.counters[SubsystemOf(name)] += seconds * 1e6 / frames;
}

BENCHMARK_CAPTURE(OnTheFullStage, frame_by_subsystem, &SplitTheCostOfFrames)->Iterations(1);
BENCHMARK_CAPTURE(OnTheFullStage, frame_with_three_pets, &SplitTheCostOfFrames, &BringThreePets)->Iterations(1);
BENCHMARK_CAPTURE(OnTheFullStage, hour_without_a_window, &PlayAnHour)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OnTheFullStage, hour_with_three_pets, &PlayAnHour, &BringThreePets)->Unit(benchmark::kMillisecond);
// The same stage, built by hand and drawn in the level editor: its floor has sixteen times as many cells.
BENCHMARK_CAPTURE(OnTheFullStage, hour_on_stage_7, &PlayAnHour, nullptr, 6)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OnTheFullStage, hour_on_drawn_stage, &PlayAnHour, nullptr, 6, "twin_bridges")
    ->Unit(benchmark::kMillisecond);
// None should earn less than the first, which has no pet. Luck makes single hours differ by a tenth.
BENCHMARK_CAPTURE(OnTheFullStage, hour_with_pet, &PlayAnHour, &BringOnePet)
    ->DenseRange(0, std::size(kPets) - 1)
    ->Iterations(8)
    ->Unit(benchmark::kMillisecond);
// Each should earn more than the one before.
BENCHMARK_CAPTURE(OnTheFullStage, hour_with_friend, &PlayAnHour, &HireAFriend, 5)
    ->DenseRange(0, 2)
    ->Iterations(8)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OnTheFullStage, drawn_frame, &PlayAndDrawAFrame)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OnTheFullStage, drawn_frame_with_a_portrait, &DrawAFrameAndAPortrait, &LookAtFriends)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OnTheFullStage, drawn_frame_with_a_panel, &PlayAndDrawAFrame, &OpenAStationsPanel)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OnTheFullStage, drawn_frame_with_the_league, &PlayAndDrawAFrame, &OpenTheLeague)
    ->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace app

// What an open shop of thirty rows costs a frame: left alone, with a price that changes, and drawn.
#include <benchmark/benchmark.h>

#include "engine/draw/renderer.h"
#include "engine/loop/loop.h"
#include "engine/scene/scene_file.h"
#include "engine/time/clock.h"
#include "engine/ui/label.h"

namespace engine {
namespace {

// Passes a fixed sixtieth of a second, so every measured frame advances the clock equally, however
// long it really takes.
void RunFrame() {
  Clock::Pass(1.0 / 60);
  Loop::RunFrame();
}

Object& OpenShop() {
  Object& shop = BuildObject(Json::ParseAuthored(R"({ template: "ui/Canvas", children: [
    { template: "ui/Dialog", overrides: { Panel: { children: [
      { template: "ui/ScrollView", UiRect: { height: 640 } }] } } }] })"));
  const Json row = Json::ParseAuthored(R"({ template: "ui/Card", children: [
    { name: "Picture", UiRect: { size: [48, 48] }, Image: "sprites/icons/pickaxe" },
    { template: "ui/Text", UiRect: { width: "fill" }, Label: { text: "Sharper pickaxes for every miner" } },
    { template: "ui/Button", UiRect: { width: 130 }, overrides: { Caption: { Label: { text: "<sprite=0> 250" } } } }] })");
  for (int i = 0; i < 30; ++i) BuildObject(row, shop.FindBelow("Content"));
  // Runs one frame before any measuring, so the first frame of the new shop is not in the results.
  RunFrame();
  return shop;
}

void ShopAtRest(benchmark::State& state) {
  OpenShop();
  for ([[maybe_unused]] auto frame : state) RunFrame();
  DropStatics();
}
BENCHMARK(ShopAtRest);

void ShopWithAChangingLabel(benchmark::State& state, const char* name) {
  Label& label = OpenShop().FindBelow(name)->Require<Label>();
  int count = 0;
  for ([[maybe_unused]] auto frame : state) {
    // Counts up so that the text differs in every frame; setting the same text again would not
    // measure a change.
    label.SetText(std::to_string(++count));
    RunFrame();
  }
  DropStatics();
}
// The button has a fixed width of 130, whereas the text in the next case fills what its row
// leaves.
BENCHMARK_CAPTURE(ShopWithAChangingLabel, on_a_button, "Caption");
BENCHMARK_CAPTURE(ShopWithAChangingLabel, that_sizes_its_row, "Text");

void ShopDrawn(benchmark::State& state) {
  OpenShop();
  // Runs no loop frame in between, so drawing alone is timed, on an unchanged shop.
  for ([[maybe_unused]] auto frame : state) benchmark::DoNotOptimize(&Renderer::DrawFrame());
  DropStatics();
}
BENCHMARK(ShopDrawn)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine

// What every start-up hook may use, such as the tables: nobody waits for it, and nobody asks whether it is ready.
#pragma once

namespace engine {

// They are laid in this order, before the first hook of HookPhase::BeforeFirstScene runs.
enum class Foundation { SavedFields, SavedValues, Tables, CurrentStage, Language };

//   static const engine::FoundationHook hook(engine::Foundation::Tables, &Tables::Load, &Tables::AreLoaded);
struct FoundationHook {
  FoundationHook(Foundation foundation, void (*lay)(), bool (*isReady)());
};

// One that isn't ready when its turn is over is an error in the log, which fails every test that starts the game.
void LayFoundations();

}  // namespace engine

// Functions that the engine calls at start-up or in every frame. Each is declared beside its code:
//
//   static const engine::StartupHook hook(&SceneLoader::Initialize);
#pragma once

#include <cstdint>

namespace engine {

enum class HookPhase {
  CodeLoaded,
  BeforeFirstScene,
  AfterFirstScene,  // Its objects are created and its loaded notice is raised, but nothing has started.
};

// The order within a phase. Hooks of the last rank must not rely on each other.
enum class HookRank { SaveCache, SaveManager, Data, Conditions, Fonts, Rest };

struct StartupHook {
  explicit StartupHook(void (*function)(), HookPhase phase = HookPhase::BeforeFirstScene,
                       HookRank rank = HookRank::Rest, const char* file = __builtin_FILE(),
                       int line = __builtin_LINE());
};

// Where the engine's own modules take their turn; see Loop::RunFrame. Game code uses component steps instead.
enum class FramePhase { Deliver, Pointer, Advance, Layout, End };

struct FrameTask {
  FrameTask(FramePhase phase, void (*function)(), const char* file = __builtin_FILE(), int line = __builtin_LINE());
};

// By rank, then by source path and line. With a seed other than 0 the last rank runs in a shuffled order.
void RunStartupHooks(HookPhase phase, std::uint32_t shuffleSeed);
void RunFrameTasks(FramePhase phase);

}  // namespace engine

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

// Hooks of one phase must not rely on each other; what all of them may rely on is ready before (foundations.h).
struct StartupHook {
  explicit StartupHook(void (*function)(), HookPhase phase = HookPhase::BeforeFirstScene,
                       const char* file = __builtin_FILE(), int line = __builtin_LINE());
};

// Where the engine's own modules take their turn; see Loop::RunFrame. Game code uses component steps instead.
enum class FramePhase { Deliver, Pointer, Advance, Layout, End };

struct FrameTask {
  FrameTask(FramePhase phase, void (*function)(), const char* file = __builtin_FILE(), int line = __builtin_LINE());
};

// By source path and line; with a seed other than 0 in a shuffled order.
void RunStartupHooks(HookPhase phase, std::uint32_t shuffleSeed);
void RunFrameTasks(FramePhase phase);

}  // namespace engine

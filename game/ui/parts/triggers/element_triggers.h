// Small components that set something off: on a double tap, on request, or when their screen opens.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/ui/pointer_handlers.h"

namespace engine {
class Particles;
class SequencePlayer;
}  // namespace engine

namespace Game::UI {

class DoubleTapEventTrigger : public engine::Component, public engine::ClickHandler {
 public:
  engine::SceneEvent<> onDoubleTap;

  static void Describe(engine::TypeOf<DoubleTapEventTrigger>& type);

 private:
  void WhenClicked(const engine::PointerEvent&) override;

  float maxDelay = 0.5f;  // Real seconds.
  float lastInput = 0;
  bool awaitingSecondInput = false;
};

namespace ImageEmitterExtension {

// Plays it, with that many particles in its first burst.
void Burst(engine::Particles& emitter, int count);

}  // namespace ImageEmitterExtension

class ImageEmitterBurstRequest : public engine::Component {
 public:
  void Burst(int count);

  static void Describe(engine::TypeOf<ImageEmitterBurstRequest>& type);

 private:
  engine::Ref<engine::Particles> emitter;  // None is the one beside it.
};

// Shows a sequence's first frame at the start, and each time that the screen above it opens.
class ResetDirectorTimeOnStart : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ResetDirectorTimeOnStart>& type);

 private:
  void WhenStarted() override;
  void Rewind();

  engine::Ref<engine::SequencePlayer> player;  // None is the one beside it.
};

}  // namespace Game::UI

// Plays a text in on its object's label, letter by letter.
#pragma once

#include <string>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace engine {

// The label has the whole text at once, so its layout holds still. Time is unscaled.
class TextPlayer final : public Component {
 public:
  void Play(std::string text);
  // The text that the label has.
  void Replay();
  // Shows the rest at once.
  void Finish();
  bool IsPlaying() const { return isPlaying; }

  SceneEvent<>& Finished() { return onFinished; }

  static void Describe(TypeOf<TextPlayer>& type);

 private:
  void WhenEnabled() override;
  void Advance() override;

  float lettersPerSecond = 24;
  bool playOnEnable = false;
  SceneEvent<> onFinished;

  bool isPlaying = false;
};

}  // namespace engine

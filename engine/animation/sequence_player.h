// Plays a sequence on its object and those below.
#pragma once

#include "engine/animation/sequence.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace engine {

class SequencePlayer final : public Component {
 public:
  const std::shared_ptr<engine::Sequence>& Sequence() const { return sequence; }
  // Stops the play under way. Another sequence first puts back what the old one changed.
  void SetSequence(std::shared_ptr<engine::Sequence> value);

  // From where it stands; after a stop or its end that is the beginning. Nothing plays on an object that is off.
  void Play();
  // That sequence, from its beginning.
  void Play(std::shared_ptr<engine::Sequence> value);
  // Holds the play where it is, until Play.
  void Pause();
  // The objects stay as they are.
  void Stop();
  bool IsPlaying() const { return status == Status::Playing; }
  bool IsPaused() const { return status == Status::Paused; }

  float Duration() const { return sequence ? sequence->duration : 0; }
  // 0 after a stop; after playing to its end, the duration.
  float Time() const { return static_cast<float>(time); }
  // Passes over the calls between. After a jump to the end, the next frame makes those at the end and stops.
  void SetTime(float seconds);
  void JumpToEnd() { SetTime(Duration()); }
  float Speed() const { return speed; }
  void SetSpeed(float value) { speed = value; }
  void PoseNow();

  // Once for each play: at its end, on Stop, or when the object is switched off.
  SceneEvent<>& Stopped() { return onStopped; }

  static void Describe(TypeOf<SequencePlayer>& type);

 private:
  enum class Status { Stopped, Playing, Paused, Ended };
  // Shared with the step under way, since a call from the sequence may swap it for another.
  struct Binding;

  void WhenEnabled() override;
  void WhenDisabled() override { Stop(); }
  void Advance() override;

  void Bind();
  void EndPlay(Status next);

  std::shared_ptr<engine::Sequence> sequence;
  bool playOnEnable = false;
  bool loop = false;
  bool unscaledTime = false;
  float speed = 1;
  SceneEvent<> onStopped;

  std::shared_ptr<Binding> binding;
  double time = 0;
  Status status = Status::Stopped;
  int plays = 0;
};

}  // namespace engine

// Plays a sequence on its object and those below.
#pragma once

#include "engine/animation/bound_clip.h"
#include "engine/animation/sequence.h"
#include "engine/scene/component.h"

namespace engine {

class ObjectRenderer;

class SequencePlayer final : public Component {
 public:
  // From where it stands; after a stop that is the beginning. Nothing plays on an object that is off.
  void Play();
  // The objects stay as they are.
  void Stop();
  bool IsPlaying() const { return isPlaying; }

  float Duration() const { return sequence ? sequence->duration : 0; }
  float Time() const { return static_cast<float>(time); }
  // Passes over the calls between. After a jump to the end, the next frame makes those at the end and stops.
  void SetTime(float seconds);
  float Speed() const { return speed; }
  void SetSpeed(float value) { speed = value; }
  void PoseNow();

  // Once for each play: at its end, on Stop, or when the object is switched off.
  SceneEvent<>& Stopped() { return onStopped; }

  static void Describe(TypeOf<SequencePlayer>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override { Stop(); }
  void Advance() override;

  void Bind();
  void PoseClips();
  void PoseMaterials() const;
  void CallBetween(double from, double to) const;

  std::shared_ptr<Sequence> sequence;
  bool playOnEnable = false;
  bool loop = false;
  bool unscaledTime = false;
  float speed = 1;
  SceneEvent<> onStopped;

  std::vector<BoundClip> clips;
  std::vector<Ref<ObjectRenderer>> renderers;  // One a material track.
  double time = 0;
  bool isPlaying = false;
  int plays = 0;
};

}  // namespace engine

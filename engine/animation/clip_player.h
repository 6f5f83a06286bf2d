// Plays one clip at a time on its object, or poses it by hand.
#pragma once

#include <deque>
#include <string_view>

#include "engine/animation/bound_clip.h"
#include "engine/scene/component.h"

namespace engine {

// When a clip ends or is stopped, the objects stay as it left them.
class ClipPlayer final : public Component {
 public:
  const std::shared_ptr<Clip>& DefaultClip() const { return clip; }
  // Adds the clip too.
  void SetDefaultClip(const std::shared_ptr<Clip>& value);
  // Under its own name.
  void AddClip(const std::shared_ptr<Clip>& added);

  // From its beginning. A clip that it doesn't have is an error.
  void Play();
  void Play(std::string_view clipName);
  void Stop() { isPlaying = false; }
  bool IsPlaying() const { return isPlaying; }

  // Of the clip played last, or else the default one. Setting the time passes over the calls between.
  float Length() const;
  float Time() const { return static_cast<float>(time); }
  void SetTime(float seconds) { time = seconds; }
  void SetNormalizedTime(float share) { time = share * Length(); }
  void PoseNow();

  static void Describe(TypeOf<ClipPlayer>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override { Stop(); }
  void Advance() override;

  void BindClips();
  BoundClip& Bound(const std::shared_ptr<Clip>& wanted);
  void Begin(BoundClip& next);
  void MakeCurrent(BoundClip& next);

  std::shared_ptr<Clip> clip;
  std::vector<std::shared_ptr<Clip>> otherClips;
  bool playOnEnable = false;
  bool unscaledTime = false;

  std::deque<BoundClip> bound;
  BoundClip* current = nullptr;
  double time = 0;
  bool isPlaying = false;
};

}  // namespace engine

// A clip joined to the objects that it moves. The clip player, the animator and the sequence player all play these.
#pragma once

#include <optional>

#include "engine/animation/clip.h"
#include "engine/math/quaternion.h"
#include "engine/scene/scene_event.h"

namespace engine {

class CanvasGroup;
class Component;
class Graphic;
class Image;
class Object;
class SpriteRenderer;

// The object itself for an empty path; a path that leads nowhere is an error.
Object& AnimatedObject(Object& root, const std::string& path);

class BoundClip {
 public:
  // A target or a call that isn't there is an error.
  BoundClip(std::shared_ptr<engine::Clip> clip, Object& root);

  const std::shared_ptr<engine::Clip>& Clip() const { return clip; }

  // Beyond its length a clip starts over if it loops, and else stays at its end.
  void Pose(double time);
  // Puts back what it changed.
  void Rest();
  // Makes the calls from `from` to just before `to`; those at the end of a clip that doesn't loop when `to` reaches it.
  void CallBetween(double from, double to) const;

 private:
  struct Look {
    Quat rotation;
    Vec3 scale;
    Color color;
    float groupOpacity = 1;
    std::shared_ptr<Sprite> sprite;
    bool active = true;
  };

  struct Target {
    Look Read() const;
    void Write(const ClipTrack& track, const Look& look, Vec3 newOffset);

    Ref<Object> object;
    Ref<CanvasGroup> group;
    Ref<Graphic> graphic;
    Ref<Image> image;
    Ref<SpriteRenderer> renderer;
    std::optional<Look> atRest;
    Vec3 offset;
  };

  template <class T>
  struct BoundField {
    void Pose(float time);
    void Rest();

    Ref<Component> component;
    T* value = nullptr;
    const std::vector<ClipKey<T>>* keys = nullptr;
    std::optional<T> atRest;
  };

  template <class T>
  static BoundField<T> BindField(const Object& object, const std::string& name, const std::vector<ClipKey<T>>& keys);

  std::shared_ptr<engine::Clip> clip;
  std::vector<Target> targets;  // One a track.
  std::vector<BoundField<float>> numbers;
  std::vector<BoundField<bool>> flags;
  std::vector<SceneEvent<>> calls;
};

}  // namespace engine

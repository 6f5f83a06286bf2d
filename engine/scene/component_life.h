// Leads components through their steps. For the engine alone.
#pragma once

#include <span>
#include <vector>

namespace engine {

class Component;
class Object;

enum class FrameStep { Start, Fixed, EachFrame, Advance, AfterUpdate, Gui };

class ComponentLife {
 public:
  // After their objects were switched on or off: first every WhenCreated, then every WhenEnabled or WhenDisabled.
  static void FollowObjects(std::span<Component* const> components);
  static void FollowFlags(Component& component);

  static void Run(FrameStep step);
  // Spares one that has nothing to do a frame step, until it wants the step again. Wanted in the middle of that very
  // step, it comes from the next frame on.
  static void Decline(Component& component, FrameStep step);
  static void Want(Component& component, FrameStep step);

  static void TellFocus(bool hasFocus);
  static void TellPause(bool isPaused);
  static void TellQuit();

  static void DestroyLater(Object& object);
  static void DestroyLater(Component& component);
  // Only between entries into game code: this is the one place that frees objects and components.
  static void CarryOutDestroys();

 private:
  static void Enlist(Component& component, FrameStep step);
  static void EnlistForFrames(Component& component);
  static void Tidy(FrameStep step);
  static bool ComesFirst(const Component* a, const Component* b);
  // Marks those that it lists as destroyed.
  static void ListUnended(const Object& object, std::vector<Component*>& ending);
  static void End(std::span<Component* const> components);
  template <class Notice>
  static void TellAll(Notice notice);
};

}  // namespace engine

// Base of everything that gives an object behaviour.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/ref.h"
#include "engine/scene/component_kind.h"
#include "engine/scene/routine.h"
#include "engine/types/type_of.h"

namespace engine {

class Object;

// What stays as it is when an object gets another parent.
enum class Keep { WorldPlacement, LocalPlacement };

// A class's mark: lower numbers start and take their frame steps first. Equal ones go by order of creation.
struct StepOrder {
  int order = 0;
};

class Component : public Trackable {
 public:
  static constexpr float kFixedStepSeconds = 0.02f;

  Component() = default;
  Component(const Component&) = delete;
  Component& operator=(const Component&) = delete;
  ~Component() override;

  // Not yet there in the constructor.
  Object& Owner() const { return *owner; }
  // None for a class that isn't registered.
  const Type* GetType() const { return kind ? kind->type : nullptr; }
  // A dynamic_cast for whoever asks many. Like the owner, it isn't there in the constructor.
  template <class T>
  T* As() {
    KindSet& others = *kindsOtherThan<T>;
    if (others.Has(*kind)) return nullptr;
    T* found = dynamic_cast<T*>(this);
    if (!found) others.Add(*kind);
    return found;
  }
  std::string NameInLog() const override;

  // The flag gates WhenEnabled, WhenStarted and the frame steps. Operations, handlers and routines go on without it.
  bool IsEnabled() const { return enabled; }
  void SetEnabled(bool value);
  bool IsActiveAndEnabled() const;

  // Carried out at the end of the frame.
  void DestroyComponent();

  // The first step runs inside this call. The routine ends when the object is switched off or destroyed.
  RoutineHandle StartRoutine(Routine routine);
  void StopAllRoutines();

  static void Describe(TypeOf<Component>& type);

 private:
  // The steps of a life. They are private so that an override can't call down to one of these empty ones: a frame step
  // that lands here takes the component off that step's list.

  // Once, inside the call that first makes its object active; for a whole tree before any WhenEnabled.
  virtual void WhenCreated() {}
  virtual void WhenEnabled() {}
  // Once, at the beginning of the next frame. No frame step comes before it.
  virtual void WhenStarted() {}
  virtual void WhenDisabled() {}
  // Only if it was created.
  virtual void WhenDestroyed() {}

  virtual void FixedStep();
  virtual void EachFrame();
  // After the routines: where animators, particles and walkers move.
  virtual void Advance();
  virtual void AfterUpdate();
  virtual void GuiPass();

  virtual void WhenFocusChanged(bool /*hasFocus*/) {}
  virtual void WhenPauseChanged(bool /*isPaused*/) {}
  virtual void WhenQuitting() {}
  // Its object got another place among its siblings, or it or one above it another parent.
  virtual void WhenRearranged(Keep /*kept*/) {}

  friend class Object;
  friend class ComponentLife;

  Object* owner = nullptr;
  bool enabled = true;
  bool isCreated = false;
  bool isRunning = false;  // Between WhenEnabled and WhenDisabled.
  bool hasStarted = false;
  bool isDestroyed = false;
  std::uint8_t wantedSteps = 0xFF;
  std::uint8_t listedSteps = 0;
  std::int64_t serial = 0;
  ComponentKind* kind = nullptr;
  std::size_t placeInKind = 0;
  std::vector<RoutineHandle> routines;
};

}  // namespace engine

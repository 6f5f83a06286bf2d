/*
 * Takes components through their lives and runs their frame steps. FollowObjects creates those
 * whose object is active, and FollowFlags compares what should run with what does and tells the
 * component of a change. Running components join a step's list as newcomers; Run tidies that list
 * if needed and then walks it. Destroying only makes a note, until CarryOutDestroys gives
 * everything doomed its last steps, clears it from the lists and lets it go.
 */
#include "engine/scene/component_life.h"

#include <algorithm>
#include <array>
#include <tuple>

#include "engine/base/errors.h"
#include "engine/base/log.h"
#include "engine/base/static.h"
#include "engine/loop/frame_costs.h"
#include "engine/scene/object.h"
#include "engine/scene/scenes.h"
#include "engine/types/type.h"

namespace engine {
namespace {

constexpr std::array kFrameSteps{FrameStep::Fixed, FrameStep::EachFrame, FrameStep::Advance, FrameStep::AfterUpdate,
                                 FrameStep::Gui};

// Its members change only between runs of the step, so that a step may switch anything on and off.
struct StepList {
  std::vector<Component*> members;
  std::vector<Component*> newcomers;
  // False once there may be newcomers to merge or members to drop, which Run then has done before
  // its walk.
  bool isTidy = true;
};

struct State {
  // One for each of kFrameSteps and one for Start, which isn't among them. The step's own value is
  // the index, so it must stay below this size.
  std::array<StepList, kFrameSteps.size() + 1> lists;
  std::int64_t componentsCreated = 0;
  std::vector<Ref<Object>> doomedObjects;
  std::vector<Ref<Component>> doomedComponents;
};
constinit Static<State> state;

StepList& ListOf(FrameStep step) { return state->lists[static_cast<std::size_t>(step)]; }
std::uint8_t BitOf(FrameStep step) { return static_cast<std::uint8_t>(1 << static_cast<int>(step)); }

// An object without a valid scene counts as a template.
bool RefusesAsTemplate(const Object& doomed) {
  if (doomed.GetScene().IsValid()) return false;
  Log::Error("A template can't be destroyed, only its copies.", &doomed);
  return true;
}

void ListBelow(const Object& object, std::vector<Ref<Object>>& list) {
  for (Object* child : object.Children()) {
    list.emplace_back(child);
    ListBelow(*child, list);
  }
}

}  // namespace

void ComponentLife::FollowObjects(std::span<Component* const> components) {
  for (Component* component : components) {
    // Asked anew for each component, since an earlier WhenCreated may have switched the object
    // off. Those passed over for that stay uncreated until a later call finds the object active.
    if (component->isCreated || component->isDestroyed || !component->owner->IsActiveInHierarchy()) continue;
    // Marked before the call, so that a WhenCreated that leads back here doesn't run twice.
    component->isCreated = true;
    component->serial = ++state->componentsCreated;
    Guarded(component, [&] { component->WhenCreated(); });
  }
  for (Component* component : components) {
    // Before WhenDisabled, which may switch the object on again and start afresh.
    if (!component->owner->IsActiveInHierarchy()) component->StopAllRoutines();
    FollowFlags(*component);
  }
}

void ComponentLife::FollowFlags(Component& component) {
  const bool shouldRun = component.isCreated && !component.isDestroyed && component.IsActiveAndEnabled();
  if (shouldRun == component.isRunning) return;
  // Set before the notices, which may change the flags and come back here: the inner call then
  // compares with the new state.
  component.isRunning = shouldRun;
  if (!shouldRun) {
    Guarded(&component, [&] { component.WhenDisabled(); });
    return;
  }
  // One that hasn't started goes on the Start list alone; Run puts it on the frame lists when its
  // turn comes.
  if (component.hasStarted) {
    EnlistForFrames(component);
  } else {
    Enlist(component, FrameStep::Start);
  }
  Guarded(&component, [&] { component.WhenEnabled(); });
}

void ComponentLife::Run(FrameStep step) {
  StepList& list = ListOf(step);
  if (!list.isTidy) Tidy(step);
  for (Component* component : list.members) {
    // Switched off since the list was tidied, perhaps by a component before it in this same walk.
    // It is skipped now, and dropped by the next Tidy unless it runs again by then.
    if (!component->isRunning) {
      list.isTidy = false;
      continue;
    }
    Guarded(component, [&] {
      switch (step) {
        case FrameStep::Start:
          // Set before WhenStarted, so that a component that switches itself off and on in there
          // counts as started. Declining Start clears its bit, so it isn't listed for a start
          // again.
          component->hasStarted = true;
          Decline(*component, step);
          EnlistForFrames(*component);
          return component->WhenStarted();
        case FrameStep::Fixed:
          return component->FixedStep();
        case FrameStep::EachFrame:
          return component->EachFrame();
        case FrameStep::Advance:
          return component->Advance();
        case FrameStep::AfterUpdate:
          return component->AfterUpdate();
        case FrameStep::Gui:
          return component->GuiPass();
      }
    });
    if (FrameCosts::IsMeasuring() && component->GetType()) FrameCosts::Book(component->GetType()->fullName);
  }
}

// The component stays among the members for now, because Run may be walking them.
void ComponentLife::Decline(Component& component, FrameStep step) {
  component.wantedSteps &= ~BitOf(step);
  ListOf(step).isTidy = false;
}

// Takes back a Decline. One that isn't running or hasn't started needs no listing here, as
// FollowFlags or its start will see to that.
void ComponentLife::Want(Component& component, FrameStep step) {
  if (component.wantedSteps & BitOf(step)) return;
  component.wantedSteps |= BitOf(step);
  if (component.isRunning && component.hasStarted) Enlist(component, step);
}

void ComponentLife::Enlist(Component& component, FrameStep step) {
  // The listed bit covers members and newcomers alike, so one switched off and on between two
  // tidyings isn't listed twice.
  if (!(component.wantedSteps & BitOf(step)) || (component.listedSteps & BitOf(step))) return;
  component.listedSteps |= BitOf(step);
  ListOf(step).newcomers.push_back(&component);
  ListOf(step).isTidy = false;
}

void ComponentLife::EnlistForFrames(Component& component) {
  for (const FrameStep step : kFrameSteps) Enlist(component, step);
}

void ComponentLife::Tidy(FrameStep step) {
  StepList& list = ListOf(step);
  // The members are in order already, so only the newcomers are sorted before the merge. With
  // equal stepOrder, members with serials 2 and 5 and newcomers 7 and 3 become 2, 3, 5, 7.
  std::ranges::sort(list.newcomers, &ComesFirst);
  const auto firstNewcomer = list.members.insert(list.members.end(), list.newcomers.begin(), list.newcomers.end());
  std::inplace_merge(list.members.begin(), firstNewcomer, list.members.end(), &ComesFirst);
  list.newcomers.clear();

  // Goes over the merged newcomers too: one that was switched off before its first run leaves
  // here. Clearing the listed bit is what lets it be enlisted again.
  std::erase_if(list.members, [step](Component* component) {
    if (component->isRunning && (component->wantedSteps & BitOf(step))) return false;
    component->listedSteps &= ~BitOf(step);
    return true;
  });
  list.isTidy = true;
}

bool ComponentLife::ComesFirst(const Component* a, const Component* b) {
  return std::tie(a->kind->stepOrder, a->serial) < std::tie(b->kind->stepOrder, b->serial);
}

template <class Notice>
void ComponentLife::TellAll(Notice notice) {
  // Collected up front, so components that a notice adds aren't told. Disabled ones and those on
  // inactive objects are, provided they were created.
  std::vector<Component*> components = Scenes::Persistent().All<Component>(Include::Inactive);
  std::ranges::copy(Scenes::All<Component>(Include::Inactive), std::back_inserter(components));
  std::erase_if(components, [](const Component* component) { return !component->isCreated; });
  std::ranges::sort(components, &ComesFirst);
  for (Component* component : components) Guarded(component, [&] { notice(*component); });
}

void ComponentLife::TellFocus(bool hasFocus) {
  TellAll([=](Component& component) { component.WhenFocusChanged(hasFocus); });
}

void ComponentLife::TellPause(bool isPaused) {
  TellAll([=](Component& component) { component.WhenPauseChanged(isPaused); });
}

void ComponentLife::TellQuit() {
  TellAll([](Component& component) { component.WhenQuitting(); });
}

void ComponentLife::DestroyLater(Object& object) { state->doomedObjects.emplace_back(object); }

void ComponentLife::DestroyLater(Component& component) { state->doomedComponents.emplace_back(component); }

void ComponentLife::End(std::span<Component* const> components) {
  // The callers have set isDestroyed, so this switches off whatever still runs. All get
  // WhenDisabled before the first WhenDestroyed.
  for (Component* component : components) FollowFlags(*component);
  for (Component* component : components) {
    // Clearing the flag in the same step keeps WhenDestroyed from running a second time. Routines
    // are stopped afterwards, since WhenDestroyed may have started one.
    if (std::exchange(component->isCreated, false)) Guarded(component, [&] { component->WhenDestroyed(); });
    component->StopAllRoutines();
  }
}

// Must not be called from within a step, since Tidy would change the members that Run is walking.
void ComponentLife::CarryOutDestroys() {
  // The last steps may doom others.
  while (!state->doomedObjects.empty() || !state->doomedComponents.empty()) {
    std::vector<Ref<Object>> objects = std::exchange(state->doomedObjects, {});
    const std::vector<Ref<Component>> components = std::exchange(state->doomedComponents, {});
    std::erase_if(objects, [](const Ref<Object>& object) { return !object || RefusesAsTemplate(*object); });
    // From here on there is no rescue: one that a last step moves elsewhere goes all the same.
    for (std::size_t i = 0, roots = objects.size(); i < roots; ++i) ListBelow(*objects[i], objects);

    // All of them take their last steps while all are still there.
    std::vector<Component*> ending;
    for (const Ref<Component>& component : components) {
      // One that was doomed twice is taken only once, as its flag is set by then.
      if (component && !std::exchange(component->isDestroyed, true)) ending.push_back(component.Get());
    }
    // So does whatever these steps put on or below them.
    do {
      for (const Ref<Object>& object : objects) ListUnended(*object, ending);
      End(ending);
      for (const Ref<Object>& object : objects) object->activeInHierarchy = false;
    } while (!std::exchange(ending, {}).empty());

    // The lists hold plain pointers, so each must let go of the ended components before these are
    // freed. None of them is running any more, which is what makes Tidy drop them.
    Tidy(FrameStep::Start);
    for (const FrameStep step : kFrameSteps) Tidy(step);
    for (const Ref<Component>& component : components) {
      if (component) component->owner->Free(*component);
    }
    for (const Ref<Object>& object : objects) {
      if (object) object->Detach();
    }
  }
}

// Marks what it lists, so the next round finds only components that were added since; a round that
// finds none ends the loop.
void ComponentLife::ListUnended(const Object& object, std::vector<Component*>& ending) {
  for (const auto& component : object.components) {
    if (!std::exchange(component->isDestroyed, true)) ending.push_back(component.get());
  }
  for (const Object* child : object.children) ListUnended(*child, ending);
}

}  // namespace engine

// What shows which season is on: its name, its icon, its colours, and how long it lasts.
#include <algorithm>

#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cosmetics/season/season_actions.h"
#include "game/localisation/formats/timer_display.h"

namespace Gameplay::Cosmetics {

namespace {

using engine::Component;
using engine::Ref;
using engine::Registered;
using engine::SceneEvent;
using engine::TypeOf;
using Manager = CosmeticDeliveryManager;

// Ties an object to one set. Both setters below keep a list of these and pass each set on to all
// of them.
struct CosmeticDeliverySetDependantObject {
  // Switches off as well as on, so each call settles the object's state whatever it was before. If
  // two options share an object, the later one in the list decides.
  void SetCurrentSet(CosmeticPackSet set) const { targetObject->SetActive(set == targetSet); }

  CosmeticPackSet targetSet{};
  Ref<engine::Object> targetObject;

  static void Describe(TypeOf<CosmeticDeliverySetDependantObject>& type) {
    type.Field("targetSet", &CosmeticDeliverySetDependantObject::targetSet)
        .Field("targetObject", &CosmeticDeliverySetDependantObject::targetObject);
  }
};

// Follows the season by itself: the base brings the current set at start and the later ones after
// it. Of options for halloween and travel, halloween switches the first on and the second off. A
// set that no option names switches all of them off.
class CosmeticDeliverySetDependantObjectSetter : public CosmeticDeliverySetDependantAction {
 public:
  static void Describe(TypeOf<CosmeticDeliverySetDependantObjectSetter>& type) {
    type.Base<CosmeticDeliverySetDependantAction>().Field("options",
                                                          &CosmeticDeliverySetDependantObjectSetter::options);
  }

 private:
  void OnSetCurrentSet(CosmeticPackSet set) override {
    for (const CosmeticDeliverySetDependantObject& option : options) option.SetCurrentSet(set);
  }

  std::vector<CosmeticDeliverySetDependantObject> options;
};
const Registered<CosmeticDeliverySetDependantObjectSetter> dependantObjectSetter;

// For a set that the scene names.
class CosmeticDeliverySetObjectSetter : public Component {
 public:
  // Public because the scene calls it as an operation and passes the set. This component
  // subscribes to nothing, so its objects stay as the scene has them until the first call.
  void OnSetCurrentSet(CosmeticPackSet set) {
    for (const CosmeticDeliverySetDependantObject& option : options) option.SetCurrentSet(set);
  }

  static void Describe(TypeOf<CosmeticDeliverySetObjectSetter>& type) {
    type.Base<Component>()
        .Field("options", &CosmeticDeliverySetObjectSetter::options)
        .Operation("OnSetCurrentSet", &CosmeticDeliverySetObjectSetter::OnSetCurrentSet);
  }

 private:
  std::vector<CosmeticDeliverySetDependantObject> options;
};
const Registered<CosmeticDeliverySetObjectSetter> objectSetter;

class CosmeticDeliverySetNameSetter : public CosmeticDeliverySetDependantAction {
 public:
  static void Describe(TypeOf<CosmeticDeliverySetNameSetter>& type) {
    type.Base<CosmeticDeliverySetDependantAction>().Field("text", &CosmeticDeliverySetNameSetter::text);
  }

 private:
  void OnSetCurrentSet(CosmeticPackSet set) override {
    // A set without a name leaves the label's text as it was.
    if (const auto name = Manager::TryGetSetName(set)) text->SetText(*name);
  }

  Ref<engine::Label> text;
};
const Registered<CosmeticDeliverySetNameSetter> nameSetter;

class CosmeticDeliveryCurrentSetIconSetter : public CosmeticDeliverySetDependantAction {
 public:
  static void Describe(TypeOf<CosmeticDeliveryCurrentSetIconSetter>& type) {
    type.Base<CosmeticDeliverySetDependantAction>().Field("image", &CosmeticDeliveryCurrentSetIconSetter::image);
  }

 private:
  void OnSetCurrentSet(CosmeticPackSet set) override {
    // A null icon is skipped, so the image keeps its former sprite instead of turning blank.
    if (const auto icon = Manager::TryGetSetIcon(set)) image->SetSprite(icon);
  }

  Ref<engine::Image> image;
};
const Registered<CosmeticDeliveryCurrentSetIconSetter> iconSetter;

// Turns the state into a yes or no for the scene. The base delivers the present state at start, so
// the scene event is raised then too and not just on a change.
class CosmeticDeliveryStateDependantEvent : public CosmeticDeliveryStateDependantAction {
 public:
  static void Describe(TypeOf<CosmeticDeliveryStateDependantEvent>& type) {
    type.Base<CosmeticDeliveryStateDependantAction>()
        .Field("validStates", &CosmeticDeliveryStateDependantEvent::validStates)
        .Field("stateMatchAction", &CosmeticDeliveryStateDependantEvent::stateMatchAction);
  }

 private:
  void SetState(CosmeticPackState state) override {
    // Raised with false as well as with true, so one scene event can both show and hide. With
    // Preview and Active in the list, Concluded raises false. An empty list raises false for each
    // state.
    stateMatchAction.Raise(std::ranges::count(validStates, state) > 0);
  }

  std::vector<CosmeticPackState> validStates;
  SceneEvent<bool> stateMatchAction;
};
const Registered<CosmeticDeliveryStateDependantEvent> stateEvent;

class CosmeticDeliveryTimeRemainingDisplay : public Zorv::Timing::TimerDisplay {
 public:
  static void Describe(TypeOf<CosmeticDeliveryTimeRemainingDisplay>& type) { type.Base<TimerDisplay>(); }

 private:
  void WhenStarted() override {
    // The event brings only later values, so without this the display would stay unset until the
    // next one. The time left counts towards the start during the preview and towards the end once
    // the set is on.
    UpdateDisplay(Manager::RemainingTimeInState());
    Manager::OnSetRemainingTime() += {this, [this](engine::TimeSpan left) { UpdateDisplay(left); }};
  }
};
const Registered<CosmeticDeliveryTimeRemainingDisplay> timeDisplay;

}  // namespace

}  // namespace Gameplay::Cosmetics

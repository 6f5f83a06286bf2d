// What shows which season is on: its name, its icon, its colours, and how long it lasts.
#include <algorithm>

#include "engine/draw/object_renderer.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cosmetics/season/season_actions.h"
#include "game/framework/time/timer_display.h"

namespace Gameplay::Cosmetics {

namespace {

using engine::Component;
using engine::Ref;
using engine::Registered;
using engine::SceneEvent;
using engine::TypeOf;
using Manager = CosmeticDeliveryManager;

struct CosmeticDeliverySetMaterial {
  CosmeticPackSet set{};
  std::shared_ptr<engine::Material> material;

  static void Describe(TypeOf<CosmeticDeliverySetMaterial>& type) {
    type.Field("set", &CosmeticDeliverySetMaterial::set).Field("material", &CosmeticDeliverySetMaterial::material);
  }
};

class CosmeticDeliverySetDependantMaterialSetter : public CosmeticDeliverySetDependantAction {
 public:
  static void Describe(TypeOf<CosmeticDeliverySetDependantMaterialSetter>& type) {
    using Self = CosmeticDeliverySetDependantMaterialSetter;
    type.Base<CosmeticDeliverySetDependantAction>()
        .Field("materialIndex", &Self::materialIndex)
        .Field("targetRenderer", &Self::targetRenderer)
        .Field("setMaterials", &Self::setMaterials)
        .Field("defaultMaterial", &Self::defaultMaterial);
  }

 private:
  void WhenStarted() override {
    CosmeticDeliverySetDependantAction::WhenStarted();
    Manager::OnSetState() += {this, &CosmeticDeliverySetDependantMaterialSetter::Refresh};
  }
  void OnSetCurrentSet(CosmeticPackSet set) override {
    cachedCurrentSet = set;
    Refresh();
  }

  void Refresh() {
    const auto own = std::ranges::find(setMaterials, cachedCurrentSet, &CosmeticDeliverySetMaterial::set);
    const bool isOn = Manager::AnySetActive() && own != setMaterials.end();
    auto materials = targetRenderer->SharedMaterials();
    if (materialIndex < 0 || materialIndex >= std::ssize(materials)) return;
    materials[materialIndex] = isOn ? own->material : defaultMaterial;
    targetRenderer->SetMaterials(std::move(materials));
  }

  int materialIndex = 0;
  Ref<engine::ObjectRenderer> targetRenderer;
  std::vector<CosmeticDeliverySetMaterial> setMaterials;
  std::shared_ptr<engine::Material> defaultMaterial;
  CosmeticPackSet cachedCurrentSet{};
};
const Registered<CosmeticDeliverySetDependantMaterialSetter> materialSetter;

struct CosmeticDeliverySetDependantObject {
  void SetCurrentSet(CosmeticPackSet set) const { targetObject->SetActive(set == targetSet); }

  CosmeticPackSet targetSet{};
  Ref<engine::Object> targetObject;

  static void Describe(TypeOf<CosmeticDeliverySetDependantObject>& type) {
    type.Field("targetSet", &CosmeticDeliverySetDependantObject::targetSet)
        .Field("targetObject", &CosmeticDeliverySetDependantObject::targetObject);
  }
};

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
    if (const auto name = Manager::TryGetSetName(set)) text->SetText(*name);
  }

  Ref<engine::Label> text;
};
const Registered<CosmeticDeliverySetNameSetter> nameSetter;

class CosmeticDeliverySetNameHandler : public Component {
 public:
  void OnSetCurrentSet(CosmeticPackSet set) {
    if (const auto name = Manager::TryGetSetName(set)) text->SetText(engine::Format(format, *name));
  }

  static void Describe(TypeOf<CosmeticDeliverySetNameHandler>& type) {
    type.Base<Component>()
        .Field("text", &CosmeticDeliverySetNameHandler::text)
        .Field("format", &CosmeticDeliverySetNameHandler::format)
        .Operation("OnSetCurrentSet", &CosmeticDeliverySetNameHandler::OnSetCurrentSet);
  }

 private:
  Ref<engine::Label> text;
  std::string format = "{0}";
};
const Registered<CosmeticDeliverySetNameHandler> nameHandler;

class CosmeticDeliverySetToggle : public Component {
 public:
  void SetCosmeticSet(CosmeticPackSet set) { (set == targetSet ? onSetMatch : onSetNotMatch).Raise(); }

  static void Describe(TypeOf<CosmeticDeliverySetToggle>& type) {
    type.Base<Component>()
        .Field("targetSet", &CosmeticDeliverySetToggle::targetSet)
        .Field("onSetMatch", &CosmeticDeliverySetToggle::onSetMatch)
        .Field("onSetNotMatch", &CosmeticDeliverySetToggle::onSetNotMatch)
        .Operation("SetCosmeticSet", &CosmeticDeliverySetToggle::SetCosmeticSet);
  }

 private:
  CosmeticPackSet targetSet{};
  SceneEvent<> onSetMatch;
  SceneEvent<> onSetNotMatch;
};
const Registered<CosmeticDeliverySetToggle> setToggle;

class CosmeticDeliveryCurrentSetIconSetter : public CosmeticDeliverySetDependantAction {
 public:
  static void Describe(TypeOf<CosmeticDeliveryCurrentSetIconSetter>& type) {
    type.Base<CosmeticDeliverySetDependantAction>().Field("image", &CosmeticDeliveryCurrentSetIconSetter::image);
  }

 private:
  void OnSetCurrentSet(CosmeticPackSet set) override {
    if (const auto icon = Manager::TryGetSetIcon(set)) image->SetSprite(icon);
  }

  Ref<engine::Image> image;
};
const Registered<CosmeticDeliveryCurrentSetIconSetter> iconSetter;

class CosmeticDeliveryStateDependantEvent : public CosmeticDeliveryStateDependantAction {
 public:
  static void Describe(TypeOf<CosmeticDeliveryStateDependantEvent>& type) {
    type.Base<CosmeticDeliveryStateDependantAction>()
        .Field("validStates", &CosmeticDeliveryStateDependantEvent::validStates)
        .Field("stateMatchAction", &CosmeticDeliveryStateDependantEvent::stateMatchAction);
  }

 private:
  void SetState(CosmeticPackState state) override {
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
    UpdateDisplay(Manager::RemainingTimeInState());
    Manager::OnSetRemainingTime() += {this, [this](engine::TimeSpan left) { UpdateDisplay(left); }};
  }
};
const Registered<CosmeticDeliveryTimeRemainingDisplay> timeDisplay;

}  // namespace

}  // namespace Gameplay::Cosmetics

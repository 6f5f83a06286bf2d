// Show in a scene which season runs.
#include <algorithm>

#include "engine/draw/object_renderer.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/cosmetics/season/season_actions.h"

namespace Gameplay::Cosmetics {
namespace {

using engine::Component;
using engine::Ref;
using engine::Registered;
using engine::SceneEvent;
using engine::TypeOf;
using Manager = CosmeticDeliveryManager;

// One row of the setter's table. If two rows name the same set, the search stops at the first, so
// the later one has no effect.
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
  // Refresh depends on AnySetActive as well as on the set, so it must also run when that state
  // changes. That event brings no set along, which is why the last one is kept in
  // cachedCurrentSet.
  void WhenStarted() override {
    CosmeticDeliverySetDependantAction::WhenStarted();
    Manager::OnSetState() += {this, &CosmeticDeliverySetDependantMaterialSetter::Refresh};
  }
  void OnSetCurrentSet(CosmeticPackSet set) override {
    cachedCurrentSet = set;
    Refresh();
  }

  // Looks up the row for the cached set, then takes the renderer's material list, swaps a single
  // entry and hands the whole list back. The other materials keep their places.
  void Refresh() {
    const auto own = std::ranges::find(setMaterials, cachedCurrentSet, &CosmeticDeliverySetMaterial::set);
    // Without an active set the default wins, even if the cached set has a row. own may be the end
    // iterator, so it may be read only where isOn is true.
    const bool isOn = Manager::AnySetActive() && own != setMaterials.end();
    auto materials = targetRenderer->SharedMaterials();
    // An index outside the renderer's list changes nothing: with two materials only 0 and 1 pass.
    // std::ssize is signed, so a negative index is compared as such.
    if (materialIndex < 0 || materialIndex >= std::ssize(materials)) return;
    materials[materialIndex] = isOn ? own->material : defaultMaterial;
    targetRenderer->SetMaterials(std::move(materials));
  }

  int materialIndex = 0;
  Ref<engine::ObjectRenderer> targetRenderer;
  std::vector<CosmeticDeliverySetMaterial> setMaterials;
  std::shared_ptr<engine::Material> defaultMaterial;
  // Holds the value-initialised set until the first OnSetCurrentSet, so a state change that comes
  // earlier looks up that one.
  CosmeticPackSet cachedCurrentSet{};
};
const Registered<CosmeticDeliverySetDependantMaterialSetter> materialSetter;

class CosmeticDeliverySetNameHandler : public Component {
 public:
  void OnSetCurrentSet(CosmeticPackSet set) {
    // A set for which no name is found leaves the label with its former text. With the format
    // "Now: {0}" and the name "Winter" the label reads "Now: Winter".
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
  // Raises exactly one of the two events on each call. No earlier result is remembered, so the
  // same set given twice raises the same event twice.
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

}  // namespace
}  // namespace Gameplay::Cosmetics

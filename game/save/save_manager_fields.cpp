// How the SaveManager fills declared fields: static ones at start-up, those of components as their scenes load.
#include "engine/scene/scenes.h"
#include "game/framework/lifecycle/scene_helper.h"
#include "game/save/fields/declared_field.h"
#include "game/save/save_manager_state.h"

namespace Zorv::Save {
namespace {

using Cache = ManagedSaveLookupCacheAccessor;

// Gives the fields carrying the attribute for the component's runtime class, as a view of the
// cache's own list. A component without a type, or a class the cache has no list for, gives an
// empty span, so the loops over it simply do nothing.
template <class Attribute>
std::span<const engine::Field* const> FieldsOf(const engine::Component& component) {
  const engine::Type* type = component.GetType();
  const FieldInfos* fields = type ? Cache::TryGetManagedSaveFieldInfosForType<Attribute>(*type) : nullptr;
  if (!fields) return {};
  return *fields;
}

// The cast to void* yields the start of the complete object, whichever base the Component
// reference stands for. InitializeVariantSaveValues does the same cast from ISaveValueVariant, so
// both reach the same slot.
std::shared_ptr<void>& HeldBy(const engine::Field& field, engine::Component& component) {
  return Save::HeldBy(field, dynamic_cast<void*>(&component));
}

// The start-up caching can ask only the class (IsVariantOwner), while here there is an object to
// cast. A class that implements the interface without describing it would be cached as single
// values and then filled as variants, so the mismatch throws.
const ISaveValueVariant* AsVariantOwner(const engine::Component& component) {
  const auto* owner = dynamic_cast<const ISaveValueVariant*>(&component);
  if (owner && !IsVariantOwner(*component.GetType())) {
    throw engine::Error("The Describe of " + component.GetType()->fullName + " lacks Implements<ISaveValueVariant>().");
  }
  return owner;
}

}  // namespace

void SaveRegistry::CacheSaveValuesAndInitializeStaticValues() {
  for (const auto& [type, fields] : Cache::GetManagedSaveFieldLookup<ManagedSaveValueAttribute>()) {
    TryAddSaveCategory(*type);
    for (const engine::Field* field : fields) {
      // A static field has one holder for the whole class, so it gets a single value even where
      // the class has variants.
      if (field->IsStatic() || !IsVariantOwner(*type)) {
        CacheSingleValue(*type, *field);
      } else {
        CacheVariantValues(*type, *field);
      }
    }
  }
}

// Creates the value under the attribute's key and files it under its class. An instance field's
// value is listed and registered too, but no field receives it here, as no component is at hand.
void SaveRegistry::CacheSingleValue(const engine::Type& type, const engine::Field& field) {
  const auto& attribute = *field.marks.Find<ManagedSaveValueAttribute>();
  const std::shared_ptr<SaveValue> value =
      CreateSaveValue(attribute.saveKey, *ClassOfField<SaveValueClass>(field), field.name, GetSecurityCheckType(field));
  if (field.IsStatic()) {
    Save::HeldBy(field) = value;
    value->SetSaveOnChangeValue(attribute.saveOnValueChange);
  }
  if (type.FindMark<BlockContainedSaveValuesFromRuntimeResetAttribute>()) value->SetBlockRuntimeReset(true);
  state->singleSaveValuesByContainingTypeLookup[&type].push_back(value);
  RegisterValueAsManaged(value);
}

// Persistent components are gathered along with those of the loaded scene, so one that was made
// after the last load gets its values now. Those already filled keep theirs, because held fields
// are skipped.
void SaveRegistry::OnLoadedScene(const engine::Scene& scene) {
  std::vector<engine::Component*> components = Lifecycle::SceneHelper::GetAllComponentsInScene(scene);
  for (engine::Component* component : Lifecycle::SceneHelper::GetAllComponentsInPersistentScene())
    components.push_back(component);

  // Single values are set on the whole list of components before the first multi-save value is. As
  // the two are separate calls, a blocked single field does not keep a component from its
  // multi-save values.
  for (const auto initialize : {&InitializeSingleValues, &InitializeMultiSaveValues}) {
    for (engine::Component* component : components) engine::Guarded(component, [&] { initialize(*component); });
  }
}

// For a component made after its scene was loaded, which would otherwise wait for the next load.
// Calling it again leaves the fields that already hold a value as they are.
void SaveManager::InitializeManagedSaveValuesOnObject(engine::Component& component) {
  SaveRegistry::InitializeSingleValues(component);
  SaveRegistry::InitializeMultiSaveValues(component);
}

// Unlike InitializeSingleValues, this replaces whatever the fields hold and takes no notice of
// blockAutoInitialization. The values are those of the variant the owner reports at the time of
// the call.
void SaveManager::InitializeVariantSaveValues(ISaveValueVariant& owner, const engine::Type& type) {
  const FieldInfos* fields = Cache::TryGetManagedSaveFieldInfosForType<ManagedSaveValueAttribute>(type);
  if (!fields) return;
  for (const engine::Field* field : *fields) {
    // An inherited field's value is filed under the class that declares the field, not under the
    // given type. DeleteVariant counts on this when it goes through the ancestors.
    const auto value =
        SaveRegistry::CreateAndCacheVariantSaveValue(*field->declaredBy, *field, owner.SaveValueVariant());
    value->SetSaveOnChangeValue(field->marks.Find<ManagedSaveValueAttribute>()->saveOnValueChange);
    Save::HeldBy(*field, dynamic_cast<void*>(&owner)) = value;
  }
}

void SaveRegistry::InitializeSingleValues(engine::Component& component) {
  for (const engine::Field* field : FieldsOf<ManagedSaveValueAttribute>(component)) {
    // Ends the pass for this component instead of skipping one field, so fields listed after a
    // blocked one stay empty. With oil, wick (blocked) and glass, only oil is filled.
    if (field->marks.Find<ManagedSaveValueAttribute>()->blockAutoInitialization) return;
    if (!HeldBy(*field, component)) InstantiateManagedSaveValue(component, *field);
  }
}

void SaveRegistry::InstantiateManagedSaveValue(engine::Component& component, const engine::Field& field) {
  const auto& attribute = *field.marks.Find<ManagedSaveValueAttribute>();
  const SaveValueClass& valueClass = *ClassOfField<SaveValueClass>(field);
  std::shared_ptr<SaveValue> value;
  if (const ISaveValueVariant* owner = AsVariantOwner(component)) {
    value = CreateAndCacheVariantSaveValue(*field.declaredBy, field, owner->SaveValueVariant());
    // Keys are joined without a separator, so this one may be taken by a value of another class.
    if (const SaveValue& found = *value; typeid(found) != valueClass.id) {
      // The field's slot is a shared_ptr<void> and would take a value of any class. Base key "Ore"
      // with variant "Box" and base key "OreBox" with the empty variant both give "OreBox", for
      // instance.
      SaveSlot::ThrowOtherClass(valueClass.id, typeid(found));
    }
  } else {
    // Without a key of its own, the field takes one from the object's name: "Hall" and "oil" give
    // "HalloilSaveKey". Renaming the object or the field therefore leads to another key, and what
    // was stored under the old one is no longer found.
    const std::string saveKey =
        attribute.saveKey.empty() ? component.Owner().Name() + std::string(field.name) + "SaveKey" : attribute.saveKey;
    value = SaveValue::CreateInstance(valueClass, saveKey, GetSecurityCheckType(field));
  }
  value->SetSaveOnChangeValue(attribute.saveOnValueChange);
  HeldBy(field, component) = value;
}

void SaveRegistry::InitializeMultiSaveValues(engine::Component& component) {
  for (const engine::Field* field : FieldsOf<ManagedMultiSaveValueAttribute>(component)) {
    const auto& attribute = *field->marks.Find<ManagedMultiSaveValueAttribute>();
    // Here a blocked field is merely skipped and the ones after it are still filled, in contrast
    // to InitializeSingleValues.
    if (attribute.blockAutoInitialization || HeldBy(*field, component)) continue;
    // The derived key has no "SaveKey" ending here: "Hall" and "hours" give "Hallhours".
    const std::string baseSaveKey =
        attribute.saveKey.empty() ? component.Owner().Name() + std::string(field->name) : attribute.saveKey;
    const ISaveValueVariant* owner = AsVariantOwner(component);
    // Values are filed under the component's runtime class, not the declaring one as with single
    // values. An unknown group gives null and leaves the field empty.
    HeldBy(*field, component) = CreateAndInitializeMultiSaveValue(
        *component.GetType(), *ClassOfField<MultiSaveValueClass>(*field), baseSaveKey,
        owner ? owner->SaveValueVariant() : "", attribute.group, field->name, GetSecurityCheckType(*field));
  }
}

}  // namespace Zorv::Save

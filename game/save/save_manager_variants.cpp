// How the SaveManager gives each object of a class save values of its own.
#include <algorithm>

#include "engine/loop/loop.h"
#include "engine/text/compare.h"
#include "game/save/fields/declared_field.h"
#include "game/save/save_manager_state.h"

namespace Zorv::Save {
namespace {

using Cache = ManagedSaveLookupCacheAccessor;

// Keeps the variants in ascending order.
SaveManager::Values& ValuesOfVariant(SaveManager::ValuesByVariant& byVariant, std::string_view variant) {
  if (byVariant.contains(variant)) return byVariant.at(variant);
  SaveManager::ValuesByVariant sorted;
  for (auto& [other, values] : byVariant) {
    // Puts the new variant in front of the first one that sorts after it; for later ones
    // try_emplace finds it there and does nothing. Adding "B" to "A" and "C" copies "A", inserts
    // "B", then copies "C".
    if (engine::CollatesBefore(variant, other)) sorted.try_emplace(variant);
    sorted[other] = std::move(values);
  }
  byVariant = std::move(sorted);
  // A variant that sorts after all others was not inserted by the loop and is added at the end
  // here.
  return byVariant[variant];
}

}  // namespace

void VariantIdCollection::Describe(engine::TypeOf<VariantIdCollection>& type) {
  type.Field("collection", &VariantIdCollection::collection);
}

// Must run before any variant is looked up or registered, since TryGetVariantsForType dereferences
// the value without a check. A repeated call finds the managed value and merely makes sure that it
// is populated.
void SaveRegistry::PrepareEstablishedVariantIds() {
  auto& established = state->saveValueEstablishedVariantsByType;
  if (!FindManaged(EstablishedVariantIdsByTypeSaveKey)) {
    const std::shared_ptr<SaveValue> value =
        SaveValue::CreateInstance(SaveValue::ClassOf<SaveValueEstablishedVariantIdsByType>(),
                                  EstablishedVariantIdsByTypeSaveKey, CheckType::Unsecured);
    // A runtime reset must not forget which variants exist, or their stored values would not be
    // created again at the next start.
    value->SetBlockRuntimeReset(true);
    RegisterValueAsManaged(value);
    established = Saved<SaveValueEstablishedVariantIdsByType>(value);
  }
  if (!established->IsPopulated()) established->SetValue({});
}

const SaveManager::ByType<SaveManager::ValuesByVariant>& SaveManager::VariantSaveValuesByContainingTypeLookup() {
  return state->variantSaveValuesByContainingTypeLookup;
}

// Null if the class has no entry. The list is the stored one, not a copy: RegisterVariant and
// DeleteOwnVariant change it, so a caller that creates or deletes variants while reading it needs
// a copy first.
const std::vector<std::string>* SaveRegistry::TryGetVariantsForType(const engine::Type& type) {
  const auto& established = state->saveValueEstablishedVariantsByType->Value();
  const auto found = established.find(type.name);
  return found == established.end() ? nullptr : &found->second.collection;
}

bool SaveRegistry::HasTypeRegisteredVariant(const engine::Type& type, std::string_view variant) {
  const std::vector<std::string>* variants = TryGetVariantsForType(type);
  return variants && std::ranges::count(*variants, variant) > 0;
}

void SaveRegistry::RegisterVariant(const engine::Type& type, std::string_view variant) {
  // Comes before the early return, because a variant known from an earlier run still needs the
  // entry that marks its class in this one.
  state->variantSaveValuesByContainingTypeLookup.try_emplace(&type);
  if (HasTypeRegisteredVariant(type, variant)) return;
  // Value() is altered in place here, which is why the list has to be saved explicitly below.
  std::vector<std::string>& variants = state->saveValueEstablishedVariantsByType->Value()[type.name].collection;
  variants.emplace_back(variant);
  std::ranges::sort(variants, engine::CollatesBefore);
  if (engine::Loop::IsGameRunning()) state->saveValueEstablishedVariantsByType->Save();
}

// Creates the values for the variants that the class is already known to have. A class without
// known variants gets none, unless something is stored under the bare base key.
void SaveRegistry::CacheVariantValues(const engine::Type& type, const engine::Field& field) {
  const std::string& baseSaveKey = field.marks.Find<ManagedSaveValueAttribute>()->saveKey;
  const bool isBlocked = type.FindMark<BlockContainedSaveValuesFromRuntimeResetAttribute>() != nullptr;
  state->variantSaveValuesByContainingTypeLookup.try_emplace(&type);

  const std::vector<std::string>* established = TryGetVariantsForType(type);
  // Copied because creating the values below goes through RegisterVariant, which works on the
  // stored list.
  std::vector<std::string> variants = established ? *established : std::vector<std::string>();
  if (variants.empty()) {
    // What was stored before the class had variants becomes the empty variant's.
    const std::shared_ptr<SaveValue> probe =
        CreateSaveValue(baseSaveKey, *ClassOfField<SaveValueClass>(field), field.name, GetSecurityCheckType(field));
    if (isBlocked) probe->SetBlockRuntimeReset(true);
    if (probe->IsPopulated()) {
      RegisterVariant(type, "");
      variants.emplace_back();
    }
  }
  for (const std::string& variant : variants) {
    const std::shared_ptr<SaveValue> value = CreateAndCacheVariantSaveValue(type, field, variant);
    if (isBlocked) value->SetBlockRuntimeReset(true);
  }
  // Needed even if no variant was found, so that a stored key met later can be traced back to this
  // class.
  UpdateVariantBaseSaveKeyLookup(type, baseSaveKey);
}

// Goes down to the children too, since they inherit the field and a key with this base may belong
// to one of them. The count check keeps a class from being listed twice.
void SaveRegistry::UpdateVariantBaseSaveKeyLookup(const engine::Type& type, std::string_view baseSaveKey) {
  TypeList& types = state->variantBaseSaveKeyToContainingTypeLookup[baseSaveKey];
  if (std::ranges::count(types, &type) == 0) types.push_back(&type);
  if (const TypeList* children = Cache::TryGetChildrenOfVariant(type)) {
    for (const engine::Type* child : *children) UpdateVariantBaseSaveKeyLookup(*child, baseSaveKey);
  }
}

std::shared_ptr<SaveValue> SaveRegistry::CreateAndCacheVariantSaveValue(const engine::Type& type,
                                                                        const engine::Field& field,
                                                                        std::string_view variant) {
  const std::string& baseSaveKey = field.marks.Find<ManagedSaveValueAttribute>()->saveKey;
  const std::string saveKey = CreateSaveKey(baseSaveKey, variant);
  // Keys are joined from base and variant, so the value found may have been made for another field
  // and class. Callers that need a certain class must check it, as InstantiateManagedSaveValue
  // does.
  if (std::shared_ptr<SaveValue> managed = FindManaged(saveKey)) {
    RegisterVariant(type, variant);  // A loaded save state may have dropped its id.
    return managed;
  }

  std::shared_ptr<SaveValue> value = CreateSaveValue(saveKey, *ClassOfField<SaveValueClass>(field), field.name,
                                                     GetSecurityCheckType(field), baseSaveKey);
  ValuesOfVariant(state->variantSaveValuesByContainingTypeLookup[&type], variant).push_back(value);
  RegisterValueAsManaged(value);
  RegisterVariant(type, variant);
  return value;
}

// Creates the variant as a whole, with the inherited fields, which the cache's lists include.
// Static fields among the single ones are left out because they have no variants.
void SaveRegistry::CreateAndCacheVariantSaveValues(const engine::Type& type, std::string_view variant) {
  // Registered up front, so that the id is known even if no field follows or the variant is empty,
  // which the multi-save path would not register.
  RegisterVariant(type, variant);
  if (const FieldInfos* fields = Cache::TryGetManagedSaveFieldInfosForType<ManagedSaveValueAttribute>(type)) {
    for (const engine::Field* field : *fields) {
      if (!field->IsStatic()) CreateAndCacheVariantSaveValue(type, *field, variant);
    }
  }
  if (const FieldInfos* fields = Cache::TryGetManagedSaveFieldInfosForType<ManagedMultiSaveValueAttribute>(type)) {
    for (const engine::Field* field : *fields) CreateMultiSaveValueOfField(type, *field, variant);
  }
}

std::shared_ptr<SaveValue> SaveRegistry::TryCreatePossibleVariantFromSaveKey(std::string_view saveKey) {
  std::string_view baseSaveKey;
  for (const auto& [candidate, types] : state->variantBaseSaveKeyToContainingTypeLookup) {
    // The longest base key wins: with "Ore" and "OreBox", the key "OreBoxAnn" belongs to "OreBox"
    // and variant "Ann", not to "Ore" and "BoxAnn". An empty base key cannot be chosen, as it is
    // no longer than the initial one.
    if (candidate.size() > baseSaveKey.size() && saveKey.starts_with(candidate)) baseSaveKey = candidate;
  }
  if (baseSaveKey.empty()) return nullptr;

  const engine::Type* owner = nullptr;
  for (const engine::Type* type : state->variantBaseSaveKeyToContainingTypeLookup.at(baseSaveKey)) {
    // The search goes on after a hit, so the last class in the list with variants becomes the
    // owner. Classes are appended before their children, and a child's fields include the
    // inherited ones.
    if (state->variantSaveValuesByContainingTypeLookup.contains(type) ||
        state->multiSaves.variantValuesByContainingType.contains(type)) {
      owner = type;
    }
  }

  // The key of a multi-save value's copy goes on with the group's variant, which is no part of the owner's.
  std::optional<std::string_view> variant = saveKey.substr(baseSaveKey.size());
  const auto& declarations = state->multiSaves.baseSaveKeyToDeclaration;
  if (declarations.contains(baseSaveKey)) variant = WithoutGroupVariant(*variant, *declarations.at(baseSaveKey).field);
  if (!owner || !variant) return nullptr;

  CreateAndCacheVariantSaveValues(*owner, *variant);
  // The variant now exists, but that does not prove the key belongs to it. A single value is
  // looked for first, then a copy inside a multi-save value.
  const std::shared_ptr<SaveValue> value = FindManaged(saveKey);
  return value ? value : TryCreatePossibleMultiSaveVariantSaveValueFromSaveKey(saveKey);
}

// Values of inherited fields are filed under the class that declares them, so the ancestors have
// to give up the variant as well as the type itself.
void SaveManager::DeleteVariant(const engine::Type& type, std::string_view variant) {
  const std::string id(variant);  // The caller's view may be of the very list that it leaves.
  if (const TypeList* ancestors = Cache::TryGetParentTypesWithManagedSaveFields(type)) {
    for (const engine::Type* ancestor : *ancestors) SaveRegistry::DeleteOwnVariant(*ancestor, id);
  }
  SaveRegistry::DeleteOwnVariant(type, id);
}

void SaveRegistry::DeleteOwnVariant(const engine::Type& type, std::string_view variant) {
  auto& byType = state->variantSaveValuesByContainingTypeLookup;
  if (byType.contains(&type)) {
    // The index operator adds an empty entry if the variant has no values; the erase after the
    // loop removes it again. Until then this list keeps the values alive, though they have left
    // the managed lookup.
    for (const auto& value : byType.at(&type)[variant]) {
      state->managedSaveValueInstanceLookup.erase(value->SaveKey());
      value->ResetValue();
    }
    byType.at(&type).erase(variant);
  }
  DeleteVariantMultiSave(type, variant);

  auto& established = *state->saveValueEstablishedVariantsByType;
  // at() would throw for a class without an entry, hence the check. The entry itself stays when
  // its last variant goes, so readers have to expect an empty list.
  if (TryGetVariantsForType(type)) std::erase(established.Value().at(type.name).collection, variant);
  established.Save();
}

}  // namespace Zorv::Save

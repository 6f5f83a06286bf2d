// How the SaveManager keeps the multi-save groups and their values.
#include <algorithm>

#include "game/framework/logging/category_log.h"
#include "game/save/fields/declared_field.h"
#include "game/save/log_categories.h"
#include "game/save/save_manager_state.h"

namespace Zorv::Save {
namespace {

using Cache = ManagedSaveLookupCacheAccessor;

// Dereferences without a check, so it may be given only fields that carry the multi-save
// attribute, such as those of the cache's list for it.
const ManagedMultiSaveValueAttribute& AttributeOf(const engine::Field& field) {
  return *field.marks.Find<ManagedMultiSaveValueAttribute>();
}

constexpr Debugging::CategoryLog<Debugging::SaveLogs> kLog(typeid(SaveManager));

}  // namespace

// The groups and their current variants must be in place before the fields are walked, since
// creating a value looks up both.
void SaveRegistry::CacheMultiSaveValuesAndInitializeStaticValues() {
  // Emptied before the settings are asked for, so without settings no group or value of an earlier
  // run remains.
  SaveManagerState::MultiSaves& multiSaves = state->multiSaves = {};
  if (!SaveManager::Settings()) return;
  for (const MultiSaveGroupInfo& info : SaveManager::Settings()->MultiSaveSettings().groupInfos) {
    // try_emplace keeps the first entry when two infos have the same group name.
    multiSaves.groupInfoLookup.try_emplace(info.groupName, info);
  }
  for (const auto& [group, info] : multiSaves.groupInfoLookup) {
    multiSaves.groupToCurrentVariantLookup[group] = engine::First(info.variants);
  }

  for (const auto& [type, fields] : Cache::GetManagedSaveFieldLookup<ManagedMultiSaveValueAttribute>()) {
    for (const engine::Field* field : fields) {
      // A field of an unknown group is logged by the lookup and left out altogether. Whatever gets
      // into baseSaveKeyToDeclaration thus has a known group, which the at() calls on
      // groupInfoLookup further down rely on.
      if (!TryGetMultiSaveGroupInfo(AttributeOf(*field).group)) continue;
      if (IsVariantOwner(*type)) {
        // An instance field's value is dropped here by its local pointer but lives on in
        // uniqueIdToMultiSaveLookup. A component that later asks for the same id is handed that
        // very value.
        CacheVariantMultiSaveValues(*type, *field);
      } else if (const auto value = CreateMultiSaveValueOfField(*type, *field, ""); field->IsStatic()) {
        HeldBy(*field) = value;
      }
      multiSaves.baseSaveKeyToDeclaration.insert({AttributeOf(*field).saveKey, {type, field}});
    }
  }
}

void SaveRegistry::CacheVariantMultiSaveValues(const engine::Type& type, const engine::Field& field) {
  const ManagedMultiSaveValueAttribute& attribute = AttributeOf(field);
  UpdateVariantBaseSaveKeyLookup(type, attribute.saveKey);
  // The empty entry marks the class as one with variants even before it has a value.
  // TryCreatePossibleVariantFromSaveKey looks for just this entry when it seeks the owner of a
  // key, and the children need it as well because they inherit the field.
  state->multiSaves.variantValuesByContainingType.try_emplace(&type);
  if (const TypeList* children = Cache::TryGetChildrenOfVariant(type)) {
    for (const engine::Type* child : *children) state->multiSaves.variantValuesByContainingType.try_emplace(child);
  }

  if (const auto* established = TryGetVariantsForType(type); established && !established->empty()) {
    // Walks a copy, because creating a value leads to RegisterVariant, which can add to and sort
    // the list that established points into.
    for (const std::string& variant : std::vector(*established)) CreateMultiSaveValueOfField(type, field, variant);
    return;
  }

  // What was stored before the class had variants becomes the empty variant's.
  bool isAnyPopulated = false;
  // Looks under the keys that the empty variant would use: base key "Ore" with group variants "A"
  // and "B" gives "OreA" and "OreB". One stored copy is enough to establish the empty variant.
  for (const std::string& groupVariant : state->multiSaves.groupInfoLookup.at(attribute.group).variants) {
    isAnyPopulated |= CreateSaveValue(CreateSaveKey(attribute.saveKey, groupVariant),
                                      ClassOfField<MultiSaveValueClass>(field)->saveValueClass, field.name,
                                      GetSecurityCheckType(field), attribute.saveKey)
                          ->IsPopulated();
  }
  if (!isAnyPopulated) return;
  // Has to be done by hand, as CreateAndInitializeMultiSaveValue registers only variants that are
  // not empty.
  RegisterVariant(type, "");
  CreateMultiSaveValueOfField(type, field, "");
}

// Takes the attribute's key as it stands. The fallback to an object's name exists only in
// InitializeMultiSaveValues, where there is a component to ask.
std::shared_ptr<MultiSaveValue> SaveRegistry::CreateMultiSaveValueOfField(const engine::Type& type,
                                                                          const engine::Field& field,
                                                                          std::string_view containingVariant) {
  const ManagedMultiSaveValueAttribute& attribute = AttributeOf(field);
  return CreateAndInitializeMultiSaveValue(type, *ClassOfField<MultiSaveValueClass>(field), attribute.saveKey,
                                           containingVariant, attribute.group, field.name, GetSecurityCheckType(field));
}

// Hands back the value that already has this base key and variant, or else makes, files and
// returns a new one. Gives null if the group is unknown, so callers must check either the group
// beforehand or the result.
std::shared_ptr<MultiSaveValue> SaveRegistry::CreateAndInitializeMultiSaveValue(
    const engine::Type& containingType, const MultiSaveValueClass& valueClass, std::string_view baseSaveKey,
    std::string_view containingVariant, std::string_view group, std::string_view valueTitle, CheckType checkType) {
  const MultiSaveGroupInfo* info = TryGetMultiSaveGroupInfo(group);
  if (!info) return nullptr;
  // Done before the search for an existing value, so that a variant whose id was dropped is
  // registered again even when its value is still there.
  if (!containingVariant.empty()) {
    UpdateVariantBaseSaveKeyLookup(containingType, baseSaveKey);
    RegisterVariant(containingType, containingVariant);
  }
  TryAddSaveCategory(containingType);

  SaveManagerState::MultiSaves& multiSaves = state->multiSaves;
  const std::string uniqueId = GetMultiSaveInstanceUniqueId(baseSaveKey, containingVariant);
  if (multiSaves.uniqueIdToMultiSaveLookup.contains(uniqueId)) {
    const std::shared_ptr<MultiSaveValue>& existing = multiSaves.uniqueIdToMultiSaveLookup.at(uniqueId);
    // Ids are joined from key and variant, so different pairs can meet in one id. The class of the
    // current copy tells whether the value found is of the kind the field expects; if not, handing
    // it out would give the field a foreign type.
    if (const SaveValue& copy = existing->Current(); typeid(copy) != valueClass.saveValueClass.id) {
      SaveSlot::ThrowOtherClass(valueClass.saveValueClass.id, typeid(copy));
    }
    return existing;
  }

  std::shared_ptr<MultiSaveValue> value(valueClass.make());
  value->Initialize(valueClass.saveValueClass, group, info->variants, baseSaveKey, containingVariant, valueTitle,
                    checkType);
  // A value made after the group was switched starts with the group's present variant, not with
  // the first one. The at() cannot miss, because each known group was given a current variant at
  // start-up.
  value->TrySetCurrentVariant(multiSaves.groupToCurrentVariantLookup.at(group));
  multiSaves.uniqueIdToMultiSaveLookup[uniqueId] = value;
  // The empty variant counts as having none, so such a value is filed with the single ones even if
  // its class has variants.
  if (containingVariant.empty()) {
    multiSaves.singleValuesByContainingType[&containingType].push_back(value);
  } else {
    multiSaves.variantValuesByContainingType[&containingType][containingVariant].push_back(value);
  }
  return value;
}

std::string SaveRegistry::GetMultiSaveInstanceUniqueId(std::string_view baseSaveKey, std::string_view variant) {
  return CreateSaveKey(baseSaveKey, variant);
}

// The pointer leads into groupInfoLookup and holds until
// CacheMultiSaveValuesAndInitializeStaticValues clears it. Null comes with a logged error, so
// callers need not log again.
const MultiSaveGroupInfo* SaveRegistry::TryGetMultiSaveGroupInfo(std::string_view group) {
  const auto& groups = state->multiSaves.groupInfoLookup;
  if (groups.contains(group)) return &groups.at(group);
  kLog.Error("Cannot create MultiSaveValue as the group: " + std::string(group) + " doesn't exist");
  return nullptr;
}

// Searches the values of all groups. The pointers do not own anything; uniqueIdToMultiSaveLookup
// keeps the values alive.
std::vector<MultiSaveValue*> SaveRegistry::GetAllValuesInGroup(std::string_view group) {
  std::vector<MultiSaveValue*> values;
  for (const auto& [uniqueId, value] : state->multiSaves.uniqueIdToMultiSaveLookup) {
    if (value->Group() == group) values.push_back(value.get());
  }
  return values;
}

// An unknown group or variant is logged and changes nothing.
void SaveManager::SetMultiSaveGroupVariant(std::string_view group, std::string_view variant) {
  const std::string complaint = "Tried to set variant in MultiSave group. But the ";
  const auto& groups = state->multiSaves.groupInfoLookup;
  if (!groups.contains(group)) return kLog.Error(complaint + "group '" + std::string(group) + "' doesn't exist");
  if (std::ranges::count(groups.at(group).variants, variant) == 0) {
    return kLog.Error(complaint + "variant '" + std::string(variant) + "' doesn't exist in group '" +
                      std::string(group) + "'");
  }
  for (MultiSaveValue* value : SaveRegistry::GetAllValuesInGroup(group)) value->TrySetCurrentVariant(variant);
  // Remembered for values yet to be created, which CreateAndInitializeMultiSaveValue sets to this
  // variant.
  state->multiSaves.groupToCurrentVariantLookup[group] = variant;
}

const engine::OrderedMap<std::string, std::string>& SaveManager::GroupToCurrentVariantLookup() {
  return state->multiSaves.groupToCurrentVariantLookup;
}

// Resets one copy of each value in the group, whichever variant is current. An unknown group has
// no values, so nothing happens and nothing is logged.
void SaveManager::ResetMultiSaveGroupVariantSaveValues(std::string_view group, std::string_view variant) {
  for (MultiSaveValue* value : SaveRegistry::GetAllValuesInGroup(group)) {
    if (std::ranges::count(value->Variants(), variant) > 0) value->GetSaveValueVariant(variant).ResetValue();
  }
}

// The values are reset but stay in the lookups, so creating the same variant again returns the
// same objects. The contains checks keep a class or variant without values from gaining an entry.
void SaveRegistry::DeleteVariantMultiSave(const engine::Type& type, std::string_view variant) {
  auto& byType = state->multiSaves.variantValuesByContainingType;
  if (!byType.contains(&type) || !byType.at(&type).contains(variant)) return;
  for (const auto& value : byType.at(&type).at(variant)) value->ResetAllValues();
}

// Takes off the longest variant of the field's group that the text ends with; none when it ends with none.
std::optional<std::string_view> SaveRegistry::WithoutGroupVariant(std::string_view variants,
                                                                  const engine::Field& field) {
  // Tells "no variant matches" from "an empty variant matches": the first leaves it unset, the
  // second sets it to 0 and the text comes back whole.
  std::optional<std::size_t> longest;
  for (const std::string& groupVariant : state->multiSaves.groupInfoLookup.at(AttributeOf(field).group).variants) {
    // With variants "Hard" and "VeryHard", the text "BobVeryHard" ends with both. The longer one
    // counts, 8 of 11 characters, which leaves "Bob" rather than "BobVery".
    if (variants.ends_with(groupVariant)) longest = std::max(longest.value_or(0), groupVariant.size());
  }
  if (!longest) return std::nullopt;
  return variants.substr(0, variants.size() - *longest);
}

// Works backwards from a stored key to the value it belongs to and creates that value. Gives null
// when no declared multi-save field fits the key.
std::shared_ptr<SaveValue> SaveRegistry::TryCreatePossibleMultiSaveVariantSaveValueFromSaveKey(
    std::string_view saveKey) {
  const auto& baseSaveKeys = state->variantBaseSaveKeyToContainingTypeLookup;
  const auto first =
      std::ranges::find_if(baseSaveKeys, [&](const auto& entry) { return saveKey.starts_with(entry.first); });
  const auto& declarations = state->multiSaves.baseSaveKeyToDeclaration;
  if (first == baseSaveKeys.end() || !declarations.contains(first->first)) return nullptr;

  const auto [type, field] = declarations.at(first->first);
  // With base key "Ore" and group variants "A" and "B", the key "OreBobA" leaves "BobA" after the
  // base, and "Bob" once the group's variant is off.
  const auto containingVariant = WithoutGroupVariant(saveKey.substr(first->first.size()), *field);
  if (!containingVariant) return nullptr;
  // The creation cannot give null here, since a declaration is recorded only for a field whose
  // group is known. The key names one copy within the value, so the value is asked for that copy.
  return CreateMultiSaveValueOfField(*type, *field, *containingVariant)->TryGetSaveValueWithKey(saveKey);
}

}  // namespace Zorv::Save

/*
 * Keeps one save value for each variant of a group and lets the game work with one of them at a
 * time. Initialize fills the list of copies in the order of the variants, so one index finds both
 * a variant and its copy. The current index starts at 0 and moves only when a known variant is
 * chosen. The grab function follows it, so that only the current copy has one. Lookups by variant
 * or by key, and the checks and resets of all copies, leave the current variant as it is.
 */
#include "game/save/values/multi_save_value.h"

#include <algorithm>

#include "game/save/save_registry.h"

namespace Zorv::Save {

MultiSaveValue::MultiSaveValue() = default;

// Pure virtual in the header to keep the class abstract, but the destructors of derived classes
// still call it, so it needs a body.
MultiSaveValue::~MultiSaveValue() = default;

// The group's variant comes last, after the key made for the owner's variant, so the copies of one
// owner differ only in their ending.
std::string MultiSaveValue::CreateSaveKey(std::string_view baseSaveKey, std::string_view groupVariant,
                                          std::string_view containingVariant) {
  return SaveValue::CreateSaveKeyFromVariant(baseSaveKey, containingVariant).append(groupVariant);
}

std::shared_ptr<MultiSaveValue> MultiSaveValue::Create(const MultiSaveValueClass& valueClass,
                                                       const engine::Type& containingType,
                                                       std::string_view containingVariant, std::string_view group,
                                                       std::string_view baseSaveKey, CheckType checkType) {
  return SaveRegistry::CreateAndInitializeMultiSaveValue(containingType, valueClass, baseSaveKey, containingVariant,
                                                         group, baseSaveKey, checkType);
}

void MultiSaveValue::Initialize(const SaveValueClass& saveValueClass, std::string_view groupName,
                                const std::vector<std::string>& groupVariants, std::string_view key,
                                std::string_view ownerVariant, std::string_view title, CheckType checkType) {
  group = groupName;
  variants = groupVariants;
  baseSaveKey = key;
  containingVariant = ownerVariant;
  valueTitle = title;

  // The index starts at 0, so Current and CurrentVariant need at least one entry.
  if (variants.empty()) throw engine::Error("The multi-save group " + group + " has no variants.");
  for (const std::string& variant : variants) {
    // Two equal variants would give two copies the same save key. The count covers the whole list,
    // so the first of the two is already refused.
    if (std::ranges::count(variants, variant) > 1) {
      throw engine::Error("The multi-save group " + group + " has the variant '" + variant + "' twice.");
    }
    // One copy for each variant, added in the same order, which every lookup by index relies on.
    allSaveValues.push_back(SaveRegistry::CreateSaveValue(CreateSaveKey(baseSaveKey, variant, containingVariant),
                                                          saveValueClass, valueTitle, checkType, baseSaveKey));
    SaveRegistry::RegisterValueAsManaged(allSaveValues.back());
  }
}

// An unknown variant changes nothing and gives false, where GetSaveValueVariant throws.
bool MultiSaveValue::TrySetCurrentVariant(std::string_view variant) {
  const auto found = std::ranges::find(variants, variant);
  if (found == variants.end()) return false;
  current = found - variants.begin();
  OnVariantChanged();
  return true;
}

// Hands the function out at once, so it may be set before or after the variant is chosen.
void MultiSaveValue::SetGrabFunction(engine::Action<SaveValue&> function) {
  grabSaveValueFunction = std::move(function);
  OnVariantChanged();
}

// All are cleared first, as the copy that was current before isn't remembered. Going from variant
// 0 to 1 takes the function from copy 0 and gives it to copy 1. Clearing afterwards would take it
// from the current one too.
void MultiSaveValue::OnVariantChanged() {
  for (const auto& copy : allSaveValues) copy->grabSaveValueFunction = nullptr;
  Current().grabSaveValueFunction = grabSaveValueFunction;
}

SaveValue& MultiSaveValue::GetSaveValueVariant(std::string_view variant) const {
  const auto found = std::ranges::find(variants, variant);
  if (found == variants.end()) {
    throw engine::Error("The variant '" + std::string(variant) + "' was not found in the group " + group + ".");
  }
  return *allSaveValues[found - variants.begin()];
}

// Expects the full key of a copy, as CreateSaveKey makes it, and not the base key. The caller
// shares ownership of what it gets, or gets null.
std::shared_ptr<SaveValue> MultiSaveValue::TryGetSaveValueWithKey(std::string_view saveKey) const {
  const auto found = std::ranges::find(allSaveValues, saveKey, &SaveValue::SaveKey);
  return found == allSaveValues.end() ? nullptr : *found;
}

bool MultiSaveValue::IsAnyValuePopulated() const { return std::ranges::any_of(allSaveValues, &SaveValue::IsPopulated); }

// Not the opposite of IsAnyValuePopulated: with one copy populated and another not, both are true.
bool MultiSaveValue::IsAnyValueUnpopulated() const {
  return !std::ranges::all_of(allSaveValues, &SaveValue::IsPopulated);
}

// Resets the copies of the other variants too, and keeps the current variant and the grab
// function.
void MultiSaveValue::ResetAllValues() {
  for (const auto& copy : allSaveValues) copy->ResetValue();
}

}  // namespace Zorv::Save

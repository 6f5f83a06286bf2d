/*
 * Answers questions about declared save fields from the tables of ManagedSaveFieldCacheHelper. A
 * hook on engine::Foundation::SavedFields hands Initialize to the start-up, which has the tables
 * built, sets a flag and then tells the listeners. The lookups go straight to the helper and don't
 * look at that flag.
 */
#include "game/save/fields/managed_save_lookup_cache_accessor.h"

#include "engine/base/static.h"
#include "engine/loop/foundations.h"

namespace Zorv::Save {
namespace {

struct State {
  bool isInitialized = false;
};
constinit engine::Static<State> state;

}  // namespace

void ManagedSaveLookupCacheAccessor::Initialize() {
  Helper::PopulateCaches();
  // Set before the event, so that a listener that asks for types by attribute finds IsInitialized
  // true and doesn't start Initialize again from within.
  state->isInitialized = true;
  InitializedAction().Raise();
}
static const engine::FoundationHook hook(engine::Foundation::SavedFields, &ManagedSaveLookupCacheAccessor::Initialize,
                                         &ManagedSaveLookupCacheAccessor::IsInitialized);

const FieldInfos* ManagedSaveLookupCacheAccessor::TryGetFieldInfosMarkedWithManagedSaveAttribute(
    std::string_view saveKey) {
  return Find(Helper::GetSaveKeyToDeclaredFieldInfosLookup(), saveKey);
}

const TypeList* ManagedSaveLookupCacheAccessor::TryGetParentTypesWithManagedSaveFields(const engine::Type& type) {
  return Find(Helper::GetChildWithSaveFieldsToParentWithSaveFieldsLookup(), &type);
}

const TypeList* ManagedSaveLookupCacheAccessor::TryGetChildrenOfVariant(const engine::Type& type) {
  return Find(Helper::GetParentToChildVariants(), &type);
}

bool ManagedSaveLookupCacheAccessor::IsInitialized() { return state->isInitialized; }

}  // namespace Zorv::Save

// How save values come into being.
#include "engine/loop/loop.h"
#include "game/framework/logging/category_log.h"
#include "game/save/fields/managed_save_lookup_cache_accessor.h"
#include "game/save/log_categories.h"
#include "game/save/save_registry.h"
#include "game/save/values/save_value.h"

namespace Zorv::Save {

constexpr Debugging::CategoryLog<Debugging::SaveLogs> kLog;

void SaveValue::ThrowExceptionIfTryingToCreateInstanceAndSaveManagerIsNotInitialized(std::string_view saveKey) {
  // Outside a running game values may be made without the SaveManager.
  if (!engine::Loop::IsGameRunning() || SaveManager::IsIntialized()) return;
  throw engine::Error("SaveValueKey: " + std::string(saveKey) +
                      ". You cannot create an instance of a save value before the SaveManager is Initialized. Do a "
                      "check to see if SaveManager.IsInitialized and if not, listen for SaveManager.InitializedAction");
}

std::string SaveValue::CreateSaveKeyFromVariant(std::string_view baseSaveKey, std::string_view variant) {
  // Joined without a separator: "Lockers" and "2" give "Lockers2".
  return std::string(baseSaveKey).append(variant);
}

const engine::Type& SaveValue::OwnerType(const ISaveValueVariant& owner) {
  const engine::Type* type = engine::TypeRegistry::Find(typeid(owner));
  if (!type) throw engine::Error(engine::CodeName(typeid(owner)) + " owns save values, but is not a registered type.");
  return *type;
}

// Gives null both for an unknown key and for a value of another class; only the second is logged.
std::shared_ptr<SaveValue> SaveValue::TryGetManagedInstance(const SaveValueClass& valueClass,
                                                            std::string_view saveKey) {
  std::shared_ptr<SaveValue> managed = SaveRegistry::FindManaged(saveKey);
  if (!managed) return nullptr;
  const SaveValue& found = *managed;
  // The classes must match exactly, so a value of a class derived from the wanted one is refused
  // too.
  if (typeid(found) == valueClass.id) return managed;
  kLog.Error("Tried to get a SaveValue instance of type: " + engine::CodeName(valueClass.id) +
             " but the SaveKey: " + std::string(saveKey) + " returned a type of: " + engine::CodeName(typeid(found)));
  return nullptr;
}

std::shared_ptr<SaveValue> SaveValue::CreateInstance(const SaveValueClass& valueClass, std::string_view saveKey,
                                                     CheckType checkType, std::string_view baseSaveKey) {
  ThrowExceptionIfTryingToCreateInstanceAndSaveManagerIsNotInitialized(saveKey);
  if (std::shared_ptr<SaveValue> managed = TryGetManagedInstance(valueClass, saveKey)) {
    // The managed value takes over the new check type, but no check is run for it here.
    managed->SetSecurityCheckType(checkType);
    return managed;
  }

  using Cache = ManagedSaveLookupCacheAccessor;
  const FieldInfos* fields = Cache::TryGetFieldInfosMarkedWithManagedSaveAttribute(saveKey);
  // For a variant such as "Lockers2" without fields of its own, the declarations of "Lockers" are
  // used, and with them its protection.
  if (!fields && !baseSaveKey.empty()) fields = Cache::TryGetFieldInfosMarkedWithManagedSaveAttribute(baseSaveKey);

  std::shared_ptr<SaveValue> value(valueClass.make());
  value->instanceId = engine::Guid::New();
  value->saveKey = saveKey;
  value->saveValueSecurityCheckType = checkType;
  value->saveValueSecurity = SaveValueSecurity(saveKey);
  if (fields) value->declaredFieldInfos = *fields;
  // Needs declaredFieldInfos, so it comes after they are copied.
  value->isProtected = value->IsDeclaredWith<ProtectedSaveValueAttribute>();
  for (const engine::Field* field : value->declaredFieldInfos) {
    // If several fields name a protected member, the last one counts.
    if (const auto* member = field->marks.Find<ProtectedMemberAttribute>()) value->protectedMember = member->name;
  }
  SaveRegistry::RegisterSaveValueInstance(value);
  // Loading uses the key, the protection and the protected member to open the entry and to decide
  // what may be logged, so all of them must be set by now.
  value->Initialize();
  // Comes after the load, whose wasUnreadable flag keeps an unreadable text from being reported a
  // second time.
  value->PerformSecurityCheck();
  return value;
}

std::shared_ptr<SaveValue> SaveValue::CreateInstanceVariant(const SaveValueClass& valueClass,
                                                            std::string_view baseSaveKey, std::string_view variant,
                                                            const engine::Type& ownerType, CheckType checkType) {
  ThrowExceptionIfTryingToCreateInstanceAndSaveManagerIsNotInitialized(baseSaveKey);
  const std::string saveKey = CreateSaveKeyFromVariant(baseSaveKey, variant);
  // Tries the managed value first, then what the registry can make from the full key, and creates
  // one itself last. The given checkType is used only in that last case; a value found earlier
  // keeps its own.
  std::shared_ptr<SaveValue> value = TryGetManagedInstance(valueClass, saveKey);
  if (!value) value = SaveRegistry::TryCreatePossibleVariantFromSaveKey(saveKey);
  // Passes the base key along so that the declarations can be found under it.
  if (!value) value = CreateInstance(valueClass, saveKey, checkType, baseSaveKey);
  // Also done for a value that already existed, but not when creating one throws.
  SaveRegistry::RegisterVariant(ownerType, variant);
  return value;
}

}  // namespace Zorv::Save

// One value that lasts from run to run, whatever its type.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/action.h"
#include "engine/storage/guid.h"
#include "game/save/values/save_handle.h"
#include "game/save/values/save_value_security.h"
#include "game/save/values/save_value_variant.h"

namespace Zorv::Save {

class SaveValue;

// A class of save values, as a thing to hand around.
struct SaveValueClass {
  const std::type_info& id;
  SaveValue* (*make)();
};

// Holds a value in memory and keeps it, as JSON text, in one entry of the preferences. All the work is done here, on
// the value's description, so that a SaveValueOf<T> costs next to no code.
class SaveValue : public engine::Trackable {
 public:
  using Root = SaveValue;
  using CheckType = SaveValueSecurityCheckType;
  using FieldInfos = std::vector<const engine::Field*>;

  // Each gives the managed value under its key, or else a new one loaded from the entry. Calling one before the
  // SaveManager is initialised is an error. The class of a variant's owner must be Registered.
  template <class V>
  static Saved<V> CreateInstance(std::string_view saveKey, CheckType checkType = CheckType::Unsecured) {
    return Saved<V>(CreateInstance(ClassOf<V>(), saveKey, checkType));
  }
  template <class V>
  static Saved<V> CreateInstanceVariant(std::string_view baseSaveKey, const ISaveValueVariant& owner,
                                        CheckType checkType = CheckType::Unsecured) {
    return CreateInstanceVariant<V>(baseSaveKey, owner.SaveValueVariant(), OwnerType(owner), checkType);
  }
  template <class V>
  static Saved<V> CreateInstanceVariant(std::string_view baseSaveKey, std::string_view variant,
                                        const engine::Type& ownerType, CheckType checkType = CheckType::Unsecured) {
    return Saved<V>(CreateInstanceVariant(ClassOf<V>(), baseSaveKey, variant, ownerType, checkType));
  }
  template <class V>
  static std::vector<Saved<V>> CreateMultipleVariantInstances(std::string_view baseSaveKey,
                                                              const std::vector<std::string>& variants,
                                                              const engine::Type& ownerType,
                                                              CheckType checkType = CheckType::Unsecured) {
    ThrowExceptionIfTryingToCreateInstanceAndSaveManagerIsNotInitialized(baseSaveKey);
    std::vector<Saved<V>> values;
    for (const std::string& variant : variants) {
      values.push_back(CreateInstanceVariant<V>(baseSaveKey, variant, ownerType, checkType));
    }
    return values;
  }
  // A value whose key has a variant appended takes its declarations from `baseSaveKey`.
  static std::shared_ptr<SaveValue> CreateInstance(const SaveValueClass& valueClass, std::string_view saveKey,
                                                   CheckType checkType, std::string_view baseSaveKey = {});

  static std::string CreateSaveKeyFromVariant(std::string_view baseSaveKey, std::string_view variant);
  static std::shared_ptr<SaveValue> TryGetManagedInstance(const SaveValueClass& valueClass, std::string_view saveKey);
  static const engine::Type& OwnerType(const ISaveValueVariant& owner);
  template <class V>
  static const SaveValueClass& ClassOf() {
    static constexpr SaveValueClass kClass{typeid(V), []() -> SaveValue* { return new V(); }};
    return kClass;
  }

  SaveValue(const SaveValue&) = delete;
  SaveValue& operator=(const SaveValue&) = delete;
  ~SaveValue() override;

  const engine::Guid& InstanceId() const { return instanceId; }
  bool operator==(const SaveValue& other) const { return instanceId == other.instanceId; }
  const std::string& SaveKey() const { return saveKey; }
  const std::string& Description() const { return description; }
  void SetDescription(std::string_view text) { description = text; }
  std::string NameInLog() const override;

  const FieldInfos& DeclaredFieldInfos() const { return declaredFieldInfos; }
  template <class Mark>
  bool IsDeclaredWith() const {
    for (const engine::Field* field : declaredFieldInfos) {
      if (field->marks.Find<Mark>()) return true;
    }
    return false;
  }
  bool IsProtected() const { return isProtected; }
  // As a whole or in a member: its text is never quoted.
  bool HoldsCredentials() const { return isProtected || !protectedMember.empty(); }

  // It holds real data: it was stored, assigned, or filled in place.
  bool IsPopulated() const { return isPopulated; }
  void OnSetValueForFirstTime() { isPopulated = true; }
  bool RunCollectionPopulatedCheck();
  // IsPopulated, after a look at what was changed through Value() without an assignment.
  bool RunPopulatedCheck();
  bool HasSaveData() const;
  bool IsSavedValueDifferentToCurrentValue() const;
  // Its entry couldn't be read, and nobody has given it a value since. Until then no save touches the entry.
  bool KeepsUnreadableText() const;

  // These write the entry, and a commit takes it to the disk within five seconds, together with all other values.
  void Save();
  void Save(std::string_view text);
  void Load();
  void ResetValue(bool force = false);
  // Its part in a commit: like Save, but quick when it hasn't changed, and a default that nobody set gets no entry.
  void SaveIfChanged();

  std::string GetSerializedSavedValue() const;
  // A copy, without protected members; none for an absent value.
  engine::Any TryGetValueAsObject() const;

  bool SaveOnChangeValue() const { return saveOnChangeValue; }
  void SetSaveOnChangeValue(bool save) { saveOnChangeValue = save; }
  // Assignments are ignored and nothing is written; what is changed in place is undone when the block ends.
  bool BlockChanges() const { return blockChanges; }
  void SetBlockChanges(bool block);
  // Stops Save, but not the write of an assignment that saves on change.
  bool BlockSaves() const { return blockSaves; }
  void SetBlockSaves(bool block) { blockSaves = block; }
  bool BlockRuntimeReset() const { return blockRuntimeReset; }
  void SetBlockRuntimeReset(bool block) { blockRuntimeReset = block; }

  void SetSecurityCheckType(CheckType checkType) { saveValueSecurityCheckType = checkType; }
  bool HasDetectedTamper() const { return hasDetectedTamper; }
  void UpdateSaveSecurity();
  // Runs by itself when the value is made, by the check type that it has then.
  void PerformSecurityCheck();

 protected:
  SaveValue(const engine::Type& valueType, void* valueAddress);

  void OnRead();
  // These take the address of a value of its type; the first moves from it.
  void OnSetValue(void* newValue);
  void Write(const void* written);

  virtual void ProcessSave();
  virtual void OnInitializeComplete() {}

  engine::Action<SaveValue&> grabSaveValueFunction;

 private:
  friend class MultiSaveValue;

  static void ThrowExceptionIfTryingToCreateInstanceAndSaveManagerIsNotInitialized(std::string_view saveKey);
  static std::shared_ptr<SaveValue> CreateInstanceVariant(const SaveValueClass& valueClass,
                                                          std::string_view baseSaveKey, std::string_view variant,
                                                          const engine::Type& ownerType, CheckType checkType);

  virtual void MoveIn(void* newValue) = 0;

  void Initialize();
  bool IsCheckedNow() const;
  bool IsCollection() const;
  bool HoldsDefault() const;
  bool HasChangedSinceWritten();
  // None unless it is a number, a truth value or an enumeration.
  std::optional<std::uint64_t> Bits() const;
  void NoteAsWritten();
  std::string StoredText() const;
  std::string Opened(const std::string& stored) const;
  // None when the text can't be read.
  engine::Any LoadValue();
  void ReportUnreadable(const std::string& reason);
  void SetUnreadableTextAside();
  void WriteText(std::string_view text);
  void RunGrabFunction();

  const engine::Type& valueType;
  void* valueAddress;

  engine::Guid instanceId;
  std::string saveKey;
  std::string description;
  std::string protectedMember;
  FieldInfos declaredFieldInfos;
  CheckType saveValueSecurityCheckType = CheckType::Unsecured;
  SaveValueSecurity saveValueSecurity;
  std::optional<std::string> valueOnBlock;  // As JSON text, which makes it a deep copy.
  std::optional<std::uint64_t> bitsWritten;

  bool blockChanges = false;
  bool blockSaves = false;
  bool blockRuntimeReset = false;
  bool saveOnChangeValue = false;
  bool isPopulated = false;
  bool isProtected = false;
  bool hasDetectedTamper = false;
  bool wasUnreadable = false;
  bool wasRead = false;
  bool wasAssignedSinceWritten = false;
  bool isPopulatedCheckQueued = false;
};

}  // namespace Zorv::Save

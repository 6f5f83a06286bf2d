// One value in several copies, of which the game sees one: normal play keeps its coins while a challenge has its own.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/save/values/save_value_of.h"

namespace Zorv::Save {

class MultiSaveValue;

struct MultiSaveValueClass {
  const SaveValueClass& saveValueClass;
  MultiSaveValue* (*make)();
};

// Owns one ordinary save value for each variant of a group, and starts on the group's current one. It is never stored
// itself.
class MultiSaveValue {
 public:
  using Root = MultiSaveValue;
  using CheckType = SaveValueSecurityCheckType;

  // Each gives the one value with that key and owner's variant; none when the group doesn't exist.
  template <class M>
  static Saved<M> CreateMultiSaveValue(const engine::Type& containingType, std::string_view group,
                                       std::string_view baseSaveKey, CheckType checkType = CheckType::Unsecured) {
    return Saved<M>(Create(ClassOf<M>(), containingType, "", group, baseSaveKey, checkType));
  }
  template <class M>
  static Saved<M> CreateMultiSaveValueVariant(const ISaveValueVariant& owner, std::string_view group,
                                              std::string_view baseSaveKey,
                                              CheckType checkType = CheckType::Unsecured) {
    return Saved<M>(
        Create(ClassOf<M>(), SaveValue::OwnerType(owner), owner.SaveValueVariant(), group, baseSaveKey, checkType));
  }

  static std::string CreateSaveKey(std::string_view baseSaveKey, std::string_view groupVariant,
                                   std::string_view containingVariant);
  template <class M>
  static const MultiSaveValueClass& ClassOf() {
    static const MultiSaveValueClass kClass{SaveValue::ClassOf<typename M::SaveValueType>(),
                                            []() -> MultiSaveValue* { return new M(); }};
    return kClass;
  }

  MultiSaveValue(const MultiSaveValue&) = delete;
  MultiSaveValue& operator=(const MultiSaveValue&) = delete;
  virtual ~MultiSaveValue() = 0;

  const engine::Guid& InstanceId() const { return instanceId; }
  bool operator==(const MultiSaveValue& other) const { return instanceId == other.instanceId; }
  std::string UniqueId() const { return baseSaveKey + containingVariant; }
  const std::string& BaseSaveKey() const { return baseSaveKey; }
  const std::string& ContainingVariant() const { return containingVariant; }
  const std::string& Group() const { return group; }
  const std::string& ValueTitle() const { return valueTitle; }

  const std::vector<std::string>& Variants() const { return variants; }
  const std::string& CurrentVariant() const { return variants[current]; }
  bool TrySetCurrentVariant(std::string_view variant);

  // In the order of the variants.
  const std::vector<std::shared_ptr<SaveValue>>& AllSaveValues() const { return allSaveValues; }
  // A variant that the group doesn't have is an error.
  SaveValue& GetSaveValueVariant(std::string_view variant) const;
  std::shared_ptr<SaveValue> TryGetSaveValueWithKey(std::string_view saveKey) const;

  bool IsCurrentValuePopulated() const { return Current().IsPopulated(); }
  bool IsAnyValuePopulated() const;
  bool IsAnyValueUnpopulated() const;
  void ResetAllValues();

 protected:
  MultiSaveValue();

  SaveValue& Current() const { return *allSaveValues[current]; }
  void SetGrabFunction(engine::Action<SaveValue&> function);

 private:
  friend class SaveRegistry;

  static std::shared_ptr<MultiSaveValue> Create(const MultiSaveValueClass& valueClass,
                                                const engine::Type& containingType, std::string_view containingVariant,
                                                std::string_view group, std::string_view baseSaveKey,
                                                CheckType checkType);

  // Creates and loads the copies, and has them managed.
  void Initialize(const SaveValueClass& saveValueClass, std::string_view groupName,
                  const std::vector<std::string>& groupVariants, std::string_view key, std::string_view ownerVariant,
                  std::string_view title, CheckType checkType);
  void OnVariantChanged();

  engine::Guid instanceId = engine::Guid::New();
  std::string baseSaveKey;
  std::string containingVariant;
  std::string group;
  std::string valueTitle;
  std::vector<std::string> variants;
  std::vector<std::shared_ptr<SaveValue>> allSaveValues;
  std::size_t current = 0;
  engine::Action<SaveValue&> grabSaveValueFunction;
};

// MultiSaveValueOf<SaveValueDouble>
template <class V>
class MultiSaveValueOf final : public MultiSaveValue {
 public:
  using SaveValueType = V;
  using T = typename V::ValueType;

  V& CurrentSaveValue() const { return static_cast<V&>(Current()); }
  T& Value() { return CurrentSaveValue().Value(); }
  operator const T&() { return Value(); }  // NOLINT(google-explicit-constructor)
  void SetValue(T value) { CurrentSaveValue().SetValue(std::move(value)); }
  T& GetVariantValue(std::string_view variant) { return static_cast<V&>(GetSaveValueVariant(variant)).Value(); }

  void SetAllValues(const T& value) {
    for (const auto& copy : AllSaveValues()) static_cast<V&>(*copy).SetValue(value);
  }
  void SetUnpopulatedValues(const T& value) {
    for (const auto& copy : AllSaveValues()) {
      if (!copy->IsPopulated()) static_cast<V&>(*copy).SetValue(value);
    }
  }

  // Only the copy of the current variant runs it.
  void SetGrabSaveValueFunction(GrabFunction<T> function) { SetGrabFunction(std::move(function.assign)); }
};

}  // namespace Zorv::Save

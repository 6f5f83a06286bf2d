// The ordered map that the game uses wherever a map is stored.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/errors.h"
#include "engine/base/ordered_map.h"
#include "engine/types/enums.h"
#include "engine/types/tags.h"

namespace Zorv::Serialization {

// The base of every typed dictionary.
class SerializableDictionaryBase {
 protected:
  // An error while the game runs; in a tool, a line in the error log.
  static void RefuseRepeatedKey(const std::string& keyText);
};

// A list of records, with an index that is built on first use. Saved text has it as [{"Key":..,"Value":..}, ...], and
// asset files as any map. A list from an asset file may repeat a key; then the last record of that key is found.
// Keys are whole numbers, enumerations, texts or references, and an empty reference is an error.
template <class TKey, class TValue>
class SerializableDictionary : public SerializableDictionaryBase {
  template <class Owner, class Value>
  class Walk;

 public:
  using key_type = TKey;
  using mapped_type = TValue;
  using Pair = std::pair<TKey, TValue>;

  struct SerializableKeyValuePair {
    std::string displayName;
    TKey Key;
    TValue Value;
  };

  SerializableDictionary() = default;
  SerializableDictionary(std::initializer_list<Pair> pairs) {
    for (const Pair& pair : pairs) Add(pair);
  }

  template <class Map>
  static SerializableDictionary FromDictionary(const Map& fromDictionary) {
    SerializableDictionary dictionary;
    for (const auto& [key, value] : fromDictionary) dictionary.Add(key, value);
    return dictionary;
  }

  static engine::OrderedMap<TKey, TValue> ToDictionary(const SerializableDictionary& fromSerializableDictionary) {
    engine::OrderedMap<TKey, TValue> map;
    for (const auto& [key, value] : fromSerializableDictionary) map.insert_or_assign(key, value);
    return map;
  }

  // A missing key is an error.
  const TValue& Item(const TKey& key) const {
    if (const TValue* value = TryGetValue(key)) return *value;
    throw engine::Error("The key '" + KeyText(key) + "' was not found.");
  }
  TValue& Item(const TKey& key) { return const_cast<TValue&>(std::as_const(*this).Item(key)); }

  // A key that is there keeps its place.
  void SetItem(TKey key, TValue value) {
    TValue* present = TryGetValue(key);
    if (!present) return Append(std::move(key), std::move(value));
    *present = std::move(value);
    ++version.changes;
  }

  const TValue* TryGetValue(const TKey& key) const {
    const auto found = KeyPositions().find(Present(key));
    return found == KeyPositions().end() ? nullptr : &list[found->second].Value;
  }
  TValue* TryGetValue(const TKey& key) { return const_cast<TValue*>(std::as_const(*this).TryGetValue(key)); }

  bool ContainsKey(const TKey& key) const { return TryGetValue(key) != nullptr; }
  int Count() const { return static_cast<int>(list.size()); }
  bool IsReadOnly() const { return false; }

  // Snapshots, for walks that change the dictionary.
  std::vector<TKey> Keys() const { return Column(&SerializableKeyValuePair::Key); }
  std::vector<TValue> Values() const { return Column(&SerializableKeyValuePair::Value); }

  void Add(TKey key, TValue value) {
    if (ContainsKey(key)) return RefuseRepeatedKey(KeyText(key));
    Append(std::move(key), std::move(value));
  }

  bool Remove(const TKey& key) {
    const auto removed = KeyPositions().extract(Present(key));
    if (!removed) return false;
    list.erase(list.begin() + removed.mapped());
    IndexFrom(removed.mapped(), *keyPositions);
    ++version.changes;
    return true;
  }

  void Clear() {
    list.clear();
    keyPositions.reset();
    ++version.changes;
  }

  // Of a pair only the key is compared.
  void Add(const Pair& pair) { Add(pair.first, pair.second); }
  bool Contains(const Pair& pair) const { return ContainsKey(pair.first); }
  bool Remove(const Pair& pair) { return Remove(pair.first); }

  void CopyTo(std::span<Pair> array, int arrayIndex) const {
    if (std::ssize(array) - arrayIndex < Count()) throw engine::Error("arrayIndex");
    if (arrayIndex < 0 && !list.empty()) throw engine::Error("The index is outside the array.");
    for (const SerializableKeyValuePair& record : list) array[arrayIndex++] = {record.Key, record.Value};
  }

  // for (const auto& [key, value] : dictionary). A change of the dictionary fails the walk's next step.
  auto begin() const { return Walk<const SerializableDictionary, const TValue>(*this); }
  auto begin() { return Walk<SerializableDictionary, TValue>(*this); }
  std::default_sentinel_t end() const { return {}; }

  // A template, so that a class derived from a dictionary is described too.
  template <class Self>
  static void Describe(engine::TypeOf<Self>& type) {
    using Plain = SerializableDictionary;
    type.template AsPairs<&Plain::Clear, &Plain::Append, static_cast<void (Plain::*)(TKey, TValue)>(&Plain::Add)>();
    if constexpr (std::is_same_v<Self, Plain>) {
      type.Name(engine::GenericTag("Zorv.Serialization.SerializableDictionary`2",
                                   {&engine::TypeFor<TKey>(), &engine::TypeFor<TValue>()}));
    }
  }

 private:
  struct KeyHash {
    std::size_t operator()(const TKey& key) const {
      if constexpr (requires { key.Get(); }) {
        return std::hash<const void*>()(key.Get());
      } else {
        return std::hash<TKey>()(key);
      }
    }
  };
  using Positions = std::unordered_map<TKey, std::uint32_t, KeyHash>;

  // Assigning another dictionary counts as a change too.
  struct Version {
    Version() = default;
    Version(const Version&) noexcept {}
    Version& operator=(const Version&) noexcept {
      ++changes;
      return *this;
    }
    unsigned changes = 0;
  };

  template <class Owner, class Value>
  class Walk {
   public:
    explicit Walk(Owner& owner) : owner(&owner), changes(owner.version.changes) {}

    std::pair<const TKey&, Value&> operator*() const { return {owner->list.at(at).Key, owner->list.at(at).Value}; }
    Walk& operator++() {
      if (owner->version.changes != changes) throw engine::Error("The dictionary was changed during a walk over it.");
      ++at;
      return *this;
    }
    bool operator==(std::default_sentinel_t) const { return at >= owner->list.size(); }

   private:
    Owner* owner;
    unsigned changes;
    std::size_t at = 0;
  };

  static std::string KeyText(const TKey& key) {
    if constexpr (std::is_enum_v<TKey>) {
      return engine::EnumName(key);
    } else if constexpr (std::is_integral_v<TKey>) {
      return std::to_string(key);
    } else if constexpr (std::is_convertible_v<TKey, std::string>) {
      return key;
    } else if constexpr (requires { key->NameInLog(); }) {
      return key ? key->NameInLog() : "";
    } else {
      return engine::TypeFor<TKey>().fullName;
    }
  }

  static const TKey& Present(const TKey& key) {
    if constexpr (requires { key.operator->(); }) {
      if (!key) throw engine::Error("A key can't be an empty reference.");
    }
    return key;
  }

  void Append(TKey key, TValue value) {
    if (keyPositions) (*keyPositions)[key] = static_cast<std::uint32_t>(list.size());
    list.push_back({KeyText(key), std::move(key), std::move(value)});
    ++version.changes;
  }

  Positions& KeyPositions() const {
    if (!keyPositions) keyPositions = MakeKeyPositions();
    return *keyPositions;
  }

  Positions MakeKeyPositions() const {
    for (const SerializableKeyValuePair& record : list) Present(record.Key);
    Positions positions(list.size());
    IndexFrom(0, positions);
    return positions;
  }

  void IndexFrom(std::uint32_t first, Positions& positions) const {
    for (std::uint32_t position = first; position < list.size(); ++position) positions[list[position].Key] = position;
  }

  template <class Cell>
  std::vector<Cell> Column(Cell SerializableKeyValuePair::*cell) const {
    std::vector<Cell> cells;
    cells.reserve(list.size());
    for (const SerializableKeyValuePair& record : list) cells.push_back(record.*cell);
    return cells;
  }

  std::vector<SerializableKeyValuePair> list;
  mutable std::optional<Positions> keyPositions;
  Version version;
};

}  // namespace Zorv::Serialization

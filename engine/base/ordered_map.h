// A map that keeps the order of insertion.
#pragma once

#include "engine/base/errors.h"
#include "engine/base/ordered_table.h"

namespace engine {

// Assigning to a key keeps its place; a key that is erased and added again goes to the end.
template <class Key, class Value>
class OrderedMap : public detail::OrderedTable<Key, std::pair<const Key, Value>> {
  using Table = detail::OrderedTable<Key, std::pair<const Key, Value>>;
  using KeyView = detail::KeyView<Key>;

 public:
  using mapped_type = Value;
  using typename Table::iterator;

  using Table::Table;

  // A missing key is an engine::Error.
  Value& at(const KeyView& key) {
    const iterator entry = this->find(key);
    if (entry == this->end()) throw Error("The key " + Quoted(key) + "was not found.");
    return entry->second;
  }
  const Value& at(const KeyView& key) const { return const_cast<OrderedMap*>(this)->at(key); }

  Value& operator[](const KeyView& key) { return try_emplace(key).first->second; }

  template <class... Arguments>
  std::pair<iterator, bool> try_emplace(const KeyView& key, Arguments&&... arguments) {
    if (const iterator present = this->find(key); present != this->end()) return {present, false};
    return this->insert({Key(key), Value(std::forward<Arguments>(arguments)...)});
  }

  std::pair<iterator, bool> insert_or_assign(const KeyView& key, Value value) {
    const iterator present = this->find(key);
    if (present == this->end()) return this->insert({Key(key), std::move(value)});
    present->second = std::move(value);
    return {present, false};
  }

 private:
  static std::string Quoted(const KeyView& key) {
    if constexpr (std::is_same_v<Key, std::string>) {
      return "'" + std::string(key) + "' ";
    } else if constexpr (std::is_integral_v<Key> || std::is_enum_v<Key>) {
      return std::to_string(static_cast<long long>(key)) + " ";
    } else {
      return "";
    }
  }
};

}  // namespace engine

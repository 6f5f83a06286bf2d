// What OrderedMap and OrderedSet have in common: entries in the order of insertion, found by key.
#pragma once

#include <list>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>

namespace engine::detail {

// Text keys are looked up by view, so that asking allocates nothing.
template <class Key>
using KeyView = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;

// Entry is `const Key` or a pair that begins with it. Entries never move: references and iterators stay valid until
// their own entry is erased, and the index can view the keys where they stand.
template <class Key, class Entry>
class OrderedTable {
  using Entries = std::list<std::remove_const_t<Entry>>;

 public:
  using key_type = Key;
  using value_type = std::remove_const_t<Entry>;
  using const_iterator = typename Entries::const_iterator;
  using iterator = std::conditional_t<std::is_const_v<Entry>, const_iterator, typename Entries::iterator>;

  OrderedTable() = default;
  OrderedTable(std::initializer_list<value_type> initial) : OrderedTable(initial.begin(), initial.end()) {}
  template <class Iterator>
  OrderedTable(Iterator first, Iterator last) {
    for (; first != last; ++first) insert(*first);
  }
  OrderedTable(const OrderedTable& other) : OrderedTable(other.begin(), other.end()) {}
  OrderedTable(OrderedTable&&) noexcept = default;
  OrderedTable& operator=(const OrderedTable& other) { return *this = OrderedTable(other); }
  OrderedTable& operator=(OrderedTable&&) noexcept = default;

  iterator begin() { return entries.begin(); }
  iterator end() { return entries.end(); }
  const_iterator begin() const { return entries.begin(); }
  const_iterator end() const { return entries.end(); }
  auto rbegin() const { return entries.rbegin(); }
  auto rend() const { return entries.rend(); }

  size_t size() const { return entries.size(); }
  bool empty() const { return entries.empty(); }
  bool contains(const KeyView<Key>& key) const { return index.contains(key); }

  iterator find(const KeyView<Key>& key) {
    const auto found = index.find(key);
    return found == index.end() ? end() : found->second;
  }
  const_iterator find(const KeyView<Key>& key) const { return const_cast<OrderedTable*>(this)->find(key); }

  // Appends the entry unless its key is there already, and tells whether it did.
  std::pair<iterator, bool> insert(value_type entry) {
    if (const iterator present = find(KeyOf(entry)); present != end()) return {present, false};
    const iterator added = entries.insert(entries.end(), std::move(entry));
    index.emplace(KeyOf(*added), added);
    return {added, true};
  }

  iterator erase(const_iterator entry) {
    index.erase(KeyOf(*entry));
    return entries.erase(entry);
  }

  bool erase(const KeyView<Key>& key) {
    const const_iterator entry = find(key);
    if (entry == end()) return false;
    erase(entry);
    return true;
  }

  void clear() {
    index.clear();
    entries.clear();
  }

  // The order counts.
  bool operator==(const OrderedTable& other) const { return entries == other.entries; }

 private:
  static const Key& KeyOf(const value_type& entry) {
    if constexpr (std::is_const_v<Entry>) {
      return entry;
    } else {
      return entry.first;
    }
  }

  Entries entries;
  std::unordered_map<KeyView<Key>, iterator> index;
};

}  // namespace engine::detail

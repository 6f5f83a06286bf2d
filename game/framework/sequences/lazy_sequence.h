// A sequence whose items are worked out as they are asked for.
#pragma once

#include <functional>
#include <iterator>
#include <optional>
#include <utility>
#include <vector>

namespace Zorv::Helper {

// Each loop over it starts afresh, and a loop that stops early leaves the rest undone.
template <class Item>
class LazySequence {
 public:
  // Gives the items of one pass, one a call, and then none.
  using Pass = std::function<std::optional<Item>()>;

  class Iterator {
   public:
    using value_type = Item;
    using difference_type = std::ptrdiff_t;

    explicit Iterator(Pass started) : pass(std::move(started)), item(pass()) {}

    const Item& operator*() const { return *item; }
    Iterator& operator++() {
      item = pass();
      return *this;
    }
    void operator++(int) { ++*this; }
    bool operator==(std::default_sentinel_t) const { return !item; }

   private:
    Pass pass;
    std::optional<Item> item;
  };

  // A pass may refer to what `startPass` holds: the sequence must outlive its loops.
  explicit LazySequence(std::function<Pass()> startPass) : startPass(std::move(startPass)) {}

  Iterator begin() const { return Iterator(startPass()); }
  std::default_sentinel_t end() const { return {}; }

  std::vector<Item> ToVector() const {
    std::vector<Item> items;
    for (const Item& item : *this) items.push_back(item);
    return items;
  }

 private:
  std::function<Pass()> startPass;
};

// What a lazy sequence reads from: a named container by reference, a temporary one by value.
template <class Source>
struct HeldSource {
  Source items;
};

}  // namespace Zorv::Helper

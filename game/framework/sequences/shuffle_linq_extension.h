// Any sequence in random order.
#pragma once

#include "engine/random/random.h"
#include "game/framework/sequences/lazy_sequence.h"

namespace ShuffleLinqExtension {

// Fisher-Yates, one draw for each item that is taken. Each loop copies the source and draws anew from `generator`,
// which must outlive the sequence.
template <class Source>
auto Shuffle(Source&& source, engine::RandomGenerator& generator) {
  using Item = std::iter_value_t<decltype(std::begin(source))>;

  Zorv::Helper::HeldSource<Source> held{std::forward<Source>(source)};
  return Zorv::Helper::LazySequence<Item>([held = std::move(held), &generator] {
    std::vector<Item> left;
    for (const auto& item : held.items) left.push_back(item);

    return [left = std::move(left), &generator]() mutable {
      if (left.empty()) return std::optional<Item>();
      const int drawn = generator.Next(static_cast<int>(left.size()));
      std::optional<Item> item = std::exchange(left[drawn], Item(left.back()));
      left.pop_back();
      return item;
    };
  });
}

}  // namespace ShuffleLinqExtension

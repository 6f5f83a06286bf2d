// Operations on any sequence.
#pragma once

#include <type_traits>
#include <unordered_set>

#include "game/framework/sequences/lazy_sequence.h"

namespace LinqExtension {

// The items whose key has not occurred before, in their order. The source is read anew by each loop.
template <class Source, class KeySelector>
auto DistinctBy(Source&& source, KeySelector keySelector) {
  using Item = std::iter_value_t<decltype(std::begin(source))>;
  using Key = std::decay_t<std::invoke_result_t<KeySelector, const Item&>>;

  Zorv::Helper::HeldSource<Source> held{std::forward<Source>(source)};
  return Zorv::Helper::LazySequence<Item>([held = std::move(held), keySelector] {
    return [&held, &keySelector, place = std::begin(held.items), seen = std::unordered_set<Key>()]() mutable {
      // Step past the item handed out last only now, since the source may be lazy too.
      if (!seen.empty()) ++place;
      for (; place != std::end(held.items); ++place) {
        if (seen.insert(std::invoke(keySelector, *place)).second) return std::optional<Item>(*place);
      }
      return std::optional<Item>();
    };
  });
}

}  // namespace LinqExtension

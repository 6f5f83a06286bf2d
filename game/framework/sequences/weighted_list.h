// A random pick in which each value's chance follows its weight.
#pragma once

#include <vector>

#include "engine/base/errors.h"
#include "engine/random/random.h"

namespace Zorv::Helper {

template <class T>
struct WeightedValue {
  float weight = 0;
  T value{};
};

// Weights must not be negative.
template <class T>
class WeightedList {
 public:
  int Count() const { return static_cast<int>(list.size()); }

  float TotalWeight() const {
    float total = 0;
    for (const WeightedValue<T>& entry : list) total += entry.weight;
    return total;
  }

  void Add(T value, float weight) { list.push_back({weight, std::move(value)}); }

  // Only the first entry with that value.
  void Remove(const T& value) {
    for (auto entry = list.begin(); entry != list.end(); ++entry) {
      if (entry->value != value) continue;
      list.erase(entry);
      return;
    }
  }

  // One draw from the shared generator; on a boundary the earlier entry wins. An empty list is an error.
  T PickRandom() const {
    if (list.empty()) throw engine::Error("There is nothing to pick from an empty weighted list.");
    float rest = engine::Random::Value() * TotalWeight();
    for (const WeightedValue<T>& entry : list) {
      if (rest <= entry.weight) return entry.value;
      rest -= entry.weight;
    }
    return list.back().value;  // Rounding left a little over.
  }

 private:
  std::vector<WeightedValue<T>> list;
};

}  // namespace Zorv::Helper

// Reads a list by a stored index, which may point past a list that has since shrunk.
#pragma once

#include <algorithm>
#include <vector>

namespace Gameplay::Stages {

// An empty list is an error.
template <class T>
const T& ClampedAt(const std::vector<T>& list, int index) {
  return list.at(std::max(0, std::min(index, static_cast<int>(list.size()) - 1)));
}

}  // namespace Gameplay::Stages

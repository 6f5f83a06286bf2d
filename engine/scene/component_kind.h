// A class that components were made of. Searches ask each kind only once what it is, and go only to where they will
// find something.
#pragma once

#include <cstddef>
#include <vector>

#include "engine/base/static.h"

namespace engine {

class Component;
struct Type;

struct ComponentKind {
  static ComponentKind& Of(const Component& component);
  static const std::vector<ComponentKind*>& All();

  std::size_t number = 0;
  const Type* type = nullptr;  // None for a class that isn't registered.
  int stepOrder = 0;
  std::vector<Component*> members;  // Those that are on an object, in no order.
};

class KindSet {
 public:
  bool Has(const ComponentKind& kind) const { return kind.number < isIn.size() && isIn[kind.number]; }
  void Add(const ComponentKind& kind) {
    if (kind.number >= isIn.size()) isIn.resize(kind.number + 1);
    isIn[kind.number] = true;
  }

 private:
  std::vector<char> isIn;  // By number.
};

// Those that turned out to be no T.
template <class T>
inline constinit Static<KindSet> kindsOtherThan;

}  // namespace engine

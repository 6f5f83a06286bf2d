// A short cut between two places of the floor, such as a pair of portals.
#pragma once

#include "engine/scene/object.h"

namespace engine {

// Walkers use it both ways while it is on. It joins the places where its two objects stood when it was enabled.
class NavigationLink : public Component {
 public:
  static constexpr float kCostsItsLength = -1;

  // The cost is the distance that a walker would rather go on foot.
  void Join(Object& startObject, Object& endObject, float crossingCost = kCostsItsLength);

  static void Describe(TypeOf<NavigationLink>& type);

 private:
  void WhenEnabled() override { Open(); }
  void WhenDisabled() override;
  void Open() const;

  Ref<Object> start;
  Ref<Object> end;
  float cost = kCostsItsLength;
};

}  // namespace engine

// A cluster of crystals on the gallery's floor, with places around it at which to dig.
#pragma once

#include <vector>

#include "engine/scene/object.h"

namespace app {

class CrystalStation : public engine::Component {
 public:
  bool HasFreePlace() const { return !freePlaces.empty(); }
  // The nearest of the free ones; it is the caller's until it is given back.
  engine::Ref<engine::Object> TakePlace(engine::Vec3 near);
  void GiveBack(engine::Ref<engine::Object> place) { freePlaces.push_back(std::move(place)); }

  static void Describe(engine::TypeOf<CrystalStation>& type);

 private:
  std::vector<engine::Ref<engine::Object>> freePlaces;
};

}  // namespace app

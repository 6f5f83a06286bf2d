// Gives walkers ground to walk on.
#pragma once

#include "engine/navigation/floor_data.h"
#include "engine/scene/component.h"

namespace engine {

// Its data counts while it is on. The boxes lie relative to the object's place, and are neither turned nor scaled.
class NavigationFloor : public Component {
 public:
  const FloorData& Data() const { return data; }
  void SetData(FloorData value);

  static void Describe(TypeOf<NavigationFloor>& type);

 private:
  void WhenEnabled() override { Lay(); }
  void WhenDisabled() override;
  void Lay() const;

  FloorData data;
};

}  // namespace engine

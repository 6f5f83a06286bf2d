// The gallery's floor: it peoples itself with miners and shoppers, and knows where they are needed.
#pragma once

#include <vector>

#include "app/gallery/counter_line.h"
#include "engine/scene/scene_event.h"

namespace app {

class Market : public engine::Component {
 public:
  // Of the lines with a free place the shortest; may be none.
  CounterLine* ShortestLine() const;
  // Of the lines with an open order and a free station the one with the most orders; may be none.
  CounterLine* NeediestLine() const;

  engine::Vec3 AnywhereInTheEntrance() const { return AnywhereIn(*entrance); }
  engine::Vec3 ExitNear(engine::Vec3 place) const;
  engine::Vec3 AnywhereInTheMine() const { return AnywhereIn(*mine); }
  int Served() const;

  static void Describe(engine::TypeOf<Market>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override;
  // An area is the square of side 1 around an object, as it is scaled.
  static engine::Vec3 AnywhereIn(const engine::Object& area);

  engine::Ref<engine::Object> miner;
  engine::Ref<engine::Object> shopper;
  int miners = 20;
  int shoppers = 40;
  engine::Ref<engine::Object> mine;
  engine::Ref<engine::Object> square;
  engine::Ref<engine::Object> entrance;
  std::vector<engine::Ref<engine::Object>> exits;
  engine::SceneEvent<int> onServed;  // With the number so far.

  std::vector<engine::Ref<CounterLine>> lines;
};

}  // namespace app

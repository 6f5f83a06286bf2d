// Passes a scene event's number or point on as a text.
#pragma once

#include <string>

#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Zorv::Helper {

class EventListenerConvertToStringEvent : public engine::Component {
 public:
  void OnReceiveValue(int value);
  void OnReceiveValue(float value);
  void OnReceiveValue(double value);
  // "(1.00, 2.50, 0.00)" in every culture.
  void OnReceiveValue(engine::Vec3 value);

  static void Describe(engine::TypeOf<EventListenerConvertToStringEvent>& type);

  engine::SceneEvent<std::string> receivedValueEvent;
};

}  // namespace Zorv::Helper

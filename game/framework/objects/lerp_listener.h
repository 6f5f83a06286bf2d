// Turns a fraction, such as a timer's, into a value between two others for a scene event.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Zorv::Helper {

// A subclass supplies the interpolation for its type; this class holds the two ends and raises the
// event with the result. Nothing is raised when an end is set, so a new end shows only with the
// next Lerp.
template <class T>
class LerpListener : public engine::Component {
 public:
  // The fraction is handed on as it comes, not held between 0 and 1.
  void Lerp(float lerpTime) { valueUpdatedEvent.Raise(GetLerpValue(minValue, maxValue, lerpTime)); }

  void SetMinValue(T value) { minValue = value; }
  void SetMaxValue(T value) { maxValue = value; }
  void SetMinAndMax(T min, T max) {
    minValue = min;
    maxValue = max;
  }

  static void Describe(engine::TypeOf<LerpListener>& type) {
    type.template Base<engine::Component>()
        .Field("minValue", &LerpListener::minValue)
        .Field("maxValue", &LerpListener::maxValue)
        .Field("valueUpdatedEvent", &LerpListener::valueUpdatedEvent)
        .Operation("Lerp", &LerpListener::Lerp)
        .Operation("SetMinValue", &LerpListener::SetMinValue)
        .Operation("SetMaxValue", &LerpListener::SetMaxValue);
  }

  engine::SceneEvent<T> valueUpdatedEvent;

 protected:
  // The ends arrive as they were set; nothing here makes sure that min is the smaller.
  virtual T GetLerpValue(T min, T max, float lerpTime) const = 0;

 private:
  T minValue{};
  T maxValue{};
};

}  // namespace Zorv::Helper

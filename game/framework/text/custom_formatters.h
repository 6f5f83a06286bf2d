// Components that put a scene event's text or number into a format, such as "x{0}" or "{0:N0} m", and pass it on.
#pragma once

#include <string>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Zorv::Helper {

class CustomFormatter : public engine::Component {
 public:
  void SetWithFormat(const std::string& text);
  static void Describe(engine::TypeOf<CustomFormatter>& type);

  engine::SceneEvent<std::string> onSetWithFormat;

 private:
  std::string format = "{0}";
};

class CustomNumberFormatter : public engine::Component {
 public:
  void SetIntValue(int value);
  void SetFloatValue(float value);
  void SetDoubleValue(double value);
  static void Describe(engine::TypeOf<CustomNumberFormatter>& type);

  engine::SceneEvent<std::string> onSetValue;

 private:
  std::string format = "{0}";
};

}  // namespace Zorv::Helper

// A sample of a button in a list of rows, which tells whose it is when pressed.
#pragma once

#include <string>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Zorv::Data {

class ExampleDataUILookupButton : public engine::Component {
 public:
  void Setup(int id, const std::string& title);
  void OnButtonPressed() { buttonPressedAction.Raise(Id); }

  static void Describe(engine::TypeOf<ExampleDataUILookupButton>& type);

  int Id = 0;
  engine::Event<int> buttonPressedAction;

 private:
  engine::SceneEvent<std::string> titleSetEvent;
};

}  // namespace Zorv::Data

// A sample of a button in a list of rows, which tells whose it is when pressed.
#include <string>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"

namespace Zorv::Data {

class ExampleDataUILookupButton : public engine::Component {
 public:
  void Setup(int id, const std::string& title) {
    Id = id;
    titleSetEvent.Raise(title);
  }
  void OnButtonPressed() { buttonPressedAction.Raise(Id); }

  static void Describe(engine::TypeOf<ExampleDataUILookupButton>& type) {
    type.Base<engine::Component>()
        .Field("titleSetEvent", &ExampleDataUILookupButton::titleSetEvent)
        .Operation("OnButtonPressed", &ExampleDataUILookupButton::OnButtonPressed);
  }

  int Id = 0;
  engine::Event<int> buttonPressedAction;

 private:
  engine::SceneEvent<std::string> titleSetEvent;
};
static const engine::Registered<ExampleDataUILookupButton> registered;

}  // namespace Zorv::Data

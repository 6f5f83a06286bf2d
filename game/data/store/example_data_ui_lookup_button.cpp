/*
 * Gives a button its id and title, and lets the scene reach its title event and its press.
 */
#include "game/data/store/example_data_ui_lookup_button.h"

#include "engine/types/describe.h"

namespace Zorv::Data {

void ExampleDataUILookupButton::Setup(int id, const std::string& title) {
  // Set before the event, so a listener that reads Id finds the new one.
  Id = id;
  titleSetEvent.Raise(title);
}

void ExampleDataUILookupButton::Describe(engine::TypeOf<ExampleDataUILookupButton>& type) {
  type.Base<engine::Component>()
      .Field("titleSetEvent", &ExampleDataUILookupButton::titleSetEvent)
      .Operation("OnButtonPressed", &ExampleDataUILookupButton::OnButtonPressed);
}
static const engine::Registered<ExampleDataUILookupButton> registered;

}  // namespace Zorv::Data

#include "game/sats/agecheck/age_check_handler.h"

#include "game/framework/logging/debug_logger.h"
#include "game/save/saved.h"

namespace Zorv::AgeCheck {

struct AgeCheckHandler::State {
  Save::Saved<Save::SaveValueBool> saveValueShownAgePanel;
  Save::Saved<Save::SaveValueInt> saveValueUserAge;
  engine::Event<> assigned;
};
constinit engine::Static<AgeCheckHandler::State> AgeCheckHandler::state;

engine::Event<>& AgeCheckHandler::Assigned() { return state->assigned; }

bool AgeCheckHandler::HasAssignedAge() { return state->saveValueUserAge && state->saveValueUserAge->Value() > 0; }

void AgeCheckHandler::AssignUserAge(int age) {
  state->saveValueUserAge->SetValue(age);
  state->saveValueShownAgePanel->SetValue(true);
  Assigned().Raise();
  Debugging::DebugLogger::Log<AgeCheckLogs>("Age assigned as: " + std::to_string(age) + ".");
}

void AgeCheckHandler::Describe(engine::TypeOf<AgeCheckHandler>& type) {
  type.StaticField("saveValueShownAgePanel", state, &State::saveValueShownAgePanel,
                   Save::ManagedSaveValueAttribute("ageCheckUserShownPanel", /*saveOnValueChange=*/true))
      .StaticField("saveValueUserAge", state, &State::saveValueUserAge,
                   Save::ManagedSaveValueAttribute("ageCheckUserAgeValue", /*saveOnValueChange=*/true));
}
static const engine::Registered<AgeCheckHandler> registered;

}  // namespace Zorv::AgeCheck

#include "game/sats/agecheck/age_check_handler.h"

#include "game/framework/logging/debug_logger.h"
#include "game/sats/log_categories.h"
#include "game/save/saved.h"

namespace Zorv::AgeCheck {
namespace {

using namespace Zorv::Save;

StaticSaved<AgeCheckHandler, SaveValueBool> saveValueShownAgePanel("ageCheckUserShownPanel", SaveOnChange());
StaticSaved<AgeCheckHandler, SaveValueInt> saveValueUserAge("ageCheckUserAgeValue", SaveOnChange());

}  // namespace

bool AgeCheckHandler::HasAssignedAge() { return saveValueUserAge.IsLoaded() && saveValueUserAge->Value() > 0; }

void AgeCheckHandler::AssignUserAge(int age) {
  saveValueUserAge->SetValue(age);
  saveValueShownAgePanel->SetValue(true);
  Assigned().Raise();
  Debugging::DebugLogger::Log<AgeCheckLogs>("Age assigned as: " + std::to_string(age) + ".");
}

}  // namespace Zorv::AgeCheck

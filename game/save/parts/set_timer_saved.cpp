/*
 * Adds to SetTimer a saved copy of the time remaining. The copy is read once, at the start, and
 * written after each update and reset.
 */
#include "game/save/parts/set_timer_saved.h"

#include "engine/types/describe.h"

namespace Zorv::Timing {

void SetTimerSaved::Initialize() {
  SetTimer::Initialize();
  if (saveVariant.empty()) {
    throw engine::Error("SetTimerSaved component doesn't have its saveVariant set. Set it in the inspector");
  }
}

void SetTimerSaved::WhenStarted() {
  // Initialize may have run already, and has to come first, since it refuses a timer without a
  // saveVariant.
  if (!TimerIsInitialized()) Initialize();
  if (!savedTimeRemaining)
    savedTimeRemaining = Save::SaveValue::CreateInstance<Save::SaveValueDouble>(TimeRemainingSaveKey);
  // A saved 120 resumes at 120, while 0 or less leaves the time that SetTimer has set. It must
  // precede the base's WhenStarted, which then starts from the restored time.
  if (savedTimeRemaining->Value() > 0) SetTimeRemaining(savedTimeRemaining->Value());
  SetTimer::WhenStarted();
}

void SetTimerSaved::UpdateTimer() {
  SetTimer::UpdateTimer();
  StoreTimeRemaining();
}

void SetTimerSaved::ResetTimer() {
  SetTimer::ResetTimer();
  StoreTimeRemaining();
}

void SetTimerSaved::StoreTimeRemaining() {
  // ResetTimer is public and can come before WhenStarted has created the value. Nothing is stored
  // then.
  if (savedTimeRemaining) savedTimeRemaining->SetValue(TimeRemaining());
}

void SetTimerSaved::Describe(engine::TypeOf<SetTimerSaved>& type) {
  type.Base<SetTimer>()
      .Implements<Save::ISaveValueVariant>()
      .Field("savedTimeRemaining", &SetTimerSaved::savedTimeRemaining,
             Save::ManagedSaveValueAttribute(TimeRemainingSaveKey))
      .Field("saveVariant", &SetTimerSaved::saveVariant);
}
static const engine::Registered<SetTimerSaved> registered;

}  // namespace Zorv::Timing

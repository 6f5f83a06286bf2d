// A countdown of frames that goes on, in the next run, where it stopped.
#pragma once

#include "game/framework/time/set_timer.h"
#include "game/save/saved.h"

namespace Zorv::Timing {

class SetTimerSaved : public SetTimer, public Save::ISaveValueVariant {
 public:
  static constexpr std::string_view TimeRemainingSaveKey = "SetTimerSavedTimeRemaining";

  void ResetTimer() override;
  std::string SaveValueVariant() const override { return saveVariant; }

  static void Describe(engine::TypeOf<SetTimerSaved>& type);

 private:
  void Initialize() override;
  void WhenStarted() override;
  void UpdateTimer() override;
  void StoreTimeRemaining();

  Save::Saved<Save::SaveValueDouble> savedTimeRemaining;
  std::string saveVariant;
};

}  // namespace Zorv::Timing

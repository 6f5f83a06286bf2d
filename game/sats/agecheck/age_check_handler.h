// The age that a new player gives, once, and what it is too low for.
#pragma once

#include "engine/base/event.h"
#include "engine/types/type_of.h"

namespace Zorv::AgeCheck {

enum class AgeLimitType { Unassigned, SatoshiEarnings };

// The slider of the panel.
struct AgeCheckSettings {
  int MinValue() const { return setMinAsStartingValue ? startingSliderValue : defaultMinSliderValue; }
  int MaxValue() const { return defaultMaxSliderValue; }
  int StartingValue() const { return useStartingSliderValue ? startingSliderValue : defaultMinSliderValue; }

  int defaultMinSliderValue = 0;
  int defaultMaxSliderValue = 100;
  int startingSliderValue = 0;
  bool useStartingSliderValue = false;
  bool setMinAsStartingValue = true;

  static void Describe(engine::TypeOf<AgeCheckSettings>& type);
};

class AgeCheckHandler {
 public:
  // Whoever has completed this step played before the game asked for an age, and isn't asked.
  static constexpr const char* TargetTutorialStep = "OpenShop";

  static bool HasAssignedAge();
  // Saves it at once.
  static void AssignUserAge(int age);
  static inline engine::StaticEvent<> Assigned;

  // Everybody is while the check isn't enabled, and so is a player from before the game asked.
  static bool IsUserOfAge(AgeLimitType limit);

  // Remote values.
  static bool Enabled();
  static AgeCheckSettings Settings();
  static int SatoshiEarningsMinAge();

  // From the run's first fetch of those on.
  static bool IsInitialized();
  static inline engine::StaticEvent<> Initialized;
};

}  // namespace Zorv::AgeCheck

// The age that a new player gives, once.
#pragma once

#include "engine/base/event.h"

namespace Zorv::AgeCheck {

// TODO(sats): it only keeps the age: no feature is limited by it.
class AgeCheckHandler {
 public:
  // Whoever has completed this step played before the game asked for an age, and isn't asked.
  static constexpr const char* TargetTutorialStep = "OpenShop";

  static bool HasAssignedAge();
  // Saves it at once.
  static void AssignUserAge(int age);
  static inline engine::StaticEvent<> Assigned;
};

}  // namespace Zorv::AgeCheck

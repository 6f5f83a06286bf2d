// The hub's clock, which the settings choose.
#pragma once

#include "engine/time/date_time.h"
#include "game/earnhub/chosen_class.h"

namespace Zorv::EarningHub {

// A family. A member needs no Describe of its own, only its Registered line.
class IEarnHubBaseTimeProvider {
 public:
  virtual ~IEarnHubBaseTimeProvider() = default;
  virtual engine::DateTime UtcNow() const = 0;

  static void Describe(engine::TypeOf<IEarnHubBaseTimeProvider>&) {}
  template <class Member>
  static void Describe(engine::TypeOf<Member>& type) {
    type.template Base<IEarnHubBaseTimeProvider>();
  }
};

// EarningHubManager::Settings().BaseTime().GetProvider()->UtcNow()
struct DropdownUtcTimeProvider : ChosenClass<IEarnHubBaseTimeProvider> {
  using ChosenClass::ChosenClass;
};

}  // namespace Zorv::EarningHub

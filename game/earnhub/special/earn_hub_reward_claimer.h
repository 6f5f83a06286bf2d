// Who pays the hub's sats.
#pragma once

#include <string>

#include "game/earnhub/chosen_class.h"

namespace Zorv::EarningHub::SpecialOffer {

// A family, of which the hub's settings name one. A member needs no Describe of its own, only its Registered line.
class IEarnHubRewardClaimer {
 public:
  virtual ~IEarnHubRewardClaimer() = default;
  // An error when it can't be paid now. The credit's id keeps one reward from being paid twice, from whichever phone.
  virtual void OnSatoshiRewardEarned(int satoshis, const std::string& creditId) = 0;

  static void Describe(engine::TypeOf<IEarnHubRewardClaimer>&) {}
  template <class Member>
  static void Describe(engine::TypeOf<Member>& type) {
    type.template Base<IEarnHubRewardClaimer>();
  }
};

struct DropdownRewardClaimer : ChosenClass<IEarnHubRewardClaimer> {
  using ChosenClass::ChosenClass;

  // A name that no class has is an error.
  IEarnHubRewardClaimer& GetClaimer() const {
    const std::shared_ptr<IEarnHubRewardClaimer> claimer = GetProvider();
    if (!claimer) throw engine::Error("No class pays the hub's sats by the name of '" + Value() + "'.");
    return *claimer;  // It lasts for the run.
  }
};

}  // namespace Zorv::EarningHub::SpecialOffer

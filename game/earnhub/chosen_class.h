// A class that the hub's settings choose by its full name, such as
// "Game.EarningHub.EarnHubBaseTimeProviderTrustedClock".
#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/base/static.h"
#include "game/framework/ids/dropdown_variable.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::EarningHub {

// Interface is a family whose members have a Registered line.
template <class Interface>
class ChosenClass : public Helper::DropdownVariable {
 public:
  using DropdownVariable::DropdownVariable;

  // The run's one object of that class; null for a name that no class has.
  std::shared_ptr<Interface> GetProvider() const {
    const auto [entry, isNew] = cacheProviders->try_emplace(Value());
    if (isNew) entry->second = Helper::AssemblyHelper::TryCreateInstance<Interface>(Value());
    return entry->second;
  }

 private:
  static inline engine::Static<std::map<std::string, std::shared_ptr<Interface>>> cacheProviders;
};

}  // namespace Zorv::EarningHub

// Which provider tells the public IP address.
#pragma once

#include <memory>

#include "engine/assets/asset.h"
#include "engine/base/ordered_map.h"
#include "game/framework/ids/dropdown_variable.h"
#include "game/framework/web/own_address/public_ip_address_provider.h"

namespace Zorv::General {

// Its value is a provider's full class name.
class DropdownIpProvider : public Helper::DropdownVariable {
 public:
  using DropdownVariable::DropdownVariable;

  // A value that names no provider is an error.
  std::shared_ptr<IPublicIpAddressProvider> GetProvider();

 private:
  engine::OrderedMap<std::string, std::shared_ptr<IPublicIpAddressProvider>> cacheProviders;
};

class DataIpSettings : public engine::Asset {
 public:
  std::shared_ptr<IPublicIpAddressProvider> Provider() { return ipProvider.GetProvider(); }

  static void Describe(engine::TypeOf<DataIpSettings>& type);

 private:
  void FillInMissingProvider();

  DropdownIpProvider ipProvider;
};

}  // namespace Zorv::General

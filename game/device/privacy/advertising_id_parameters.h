// The ids by which advertisers know the phone, as parameters.
#pragma once

#include "game/framework/web/parameters/watching_parameter.h"

namespace Zorv::Privacy::Tracking {

// It also reports an update at each return to the game: the player may have reset the id meanwhile.
class ParameterAdvertisingId : public General::Parameters::WatchingParameter<> {
 public:
  bool HasParameter() const override;
  std::string Value() override;

 private:
  std::string GetKey() const override { return "advertisingId"; }
  engine::Event<>& Source() const override;
  void OnInitialize(engine::Action<> onParameterUpdated) override;
  void OnDispose() override;
  void OnFocus(bool hasFocus);
};

class ParameterAdvertisingIdType : public General::Parameters::ReadyParameter<std::string> {
 public:
  std::string Value() override { return "gaid"; }

 private:
  std::string GetKey() const override { return "advertisingIdType"; }
};

// Its key tells which of the two the value is.
class ParameterAdvertisingIdWithDeviceIdFallback : public General::Parameters::WatchingParameter<> {
 public:
  bool HasParameter() const override { return true; }
  std::string Value() override;

 private:
  std::string GetKey() const override;
  engine::Event<>& Source() const override;
};

class ParameterVendorId : public General::Parameters::ReadyParameter<std::string> {
 public:
  bool HasParameter() const override;
  std::string Value() override { return {}; }

 private:
  std::string GetKey() const override { return "vendorId"; }
};

}  // namespace Zorv::Privacy::Tracking

// Parameters about the device and its operating system.
#pragma once

#include "game/framework/web/parameters/parameter.h"

namespace Zorv::General::Parameters {

namespace OSVersionHelper {

// The number of the Android version; on another system its whole description.
std::string GetOSVersionFull();

}  // namespace OSVersionHelper

class ParameterDeviceId : public ReadyParameter<std::string> {
 public:
  std::string Value() override;

 protected:
  std::string GetKey() const override { return "deviceId"; }
};

class ParameterDeviceModel : public ReadyParameter<std::string> {
 public:
  std::string Value() override;

 protected:
  std::string GetKey() const override { return "deviceModel"; }
};

// Either android, iphone or the name of another platform as the enumeration spells it.
class ParameterDeviceType : public ReadyParameter<std::string> {
 public:
  std::string Value() override;

 protected:
  std::string GetKey() const override { return "deviceType"; }
};

// The system's description unshortened, where the two classes below cut it down.
class ParameterOS : public ReadyParameter<std::string> {
 public:
  std::string Value() override;

 protected:
  std::string GetKey() const override { return "os"; }
};

// Keeps the points of a version: Android OS 7.1.2 / API-25 gives 7.1.2.
class ParameterOSVersion : public ReadyParameter<std::string> {
 public:
  std::string Value() override;

 protected:
  std::string GetKey() const override { return "OS_version"; }
};

// On Android this is the shorter of the two, 7 for the same description. Elsewhere it is the whole
// description, including what follows a slash.
class ParameterOSVersionFull : public ReadyParameter<std::string> {
 public:
  std::string Value() override;

 protected:
  // Differs from OS_version in more than spelling, so a receiver cannot swap the two keys.
  std::string GetKey() const override { return "osVersion"; }
};

}  // namespace Zorv::General::Parameters

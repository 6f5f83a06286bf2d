// Parameters about the app and its session.
#pragma once

#include "game/framework/web/parameters/parameter.h"

namespace Zorv::General::Parameters {

// Like the other classes here it supplies just a value and a key; the rest comes from
// ReadyParameter.
class ParameterAppBundleId : public ReadyParameter<std::string> {
 public:
  std::string Value() override;

 protected:
  // The parameter's own key. An address that lists the class in a table sends the table's key
  // instead.
  std::string GetKey() const override { return "bundleId"; }
};

class ParameterAppName : public ReadyParameter<std::string> {
 public:
  std::string Value() override;

 protected:
  std::string GetKey() const override { return "appName"; }
};

class ParameterAppNameSnakeCase : public ReadyParameter<std::string> {
 public:
  std::string Value() override;

 protected:
  // Both spellings of the name share this key, so the key alone does not tell which one was sent.
  std::string GetKey() const override { return "appName"; }
};

class ParameterAppVersion : public ReadyParameter<std::string> {
 public:
  std::string Value() override;

 protected:
  std::string GetKey() const override { return "version"; }
};

class ParameterBuildVersion : public ReadyParameter<std::string> {
 public:
  std::string Value() override;

 protected:
  std::string GetKey() const override { return "build"; }
};

// In a query the value is written as a capitalised word, such as dev=False for an entry with the
// key dev.
class ParameterDevMode : public ReadyParameter<bool> {
 public:
  bool Value() override;

 protected:
  std::string GetKey() const override { return "devMode"; }
};

// Unix time in seconds.
class ParameterTimestamp : public ReadyParameter<int> {
 public:
  int Value() override;

 protected:
  std::string GetKey() const override { return "timestamp"; }
};

}  // namespace Zorv::General::Parameters

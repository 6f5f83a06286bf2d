// How a subsystem adds values of its own to the "session_info" event.
#pragma once

#include <memory>
#include <vector>

#include "game/framework/web/parameters/parameter.h"

namespace Zorv::Analytics::SessionInfo {

// A family: a member needs only its Registered line, and a Describe with an Order where its place matters.
class SessionInfoExternalParameterSource {
 public:
  using Parameters = std::vector<std::shared_ptr<General::Parameters::Parameter>>;

  virtual ~SessionInfoExternalParameterSource() = default;
  // New ones at each call.
  virtual Parameters CreateParameters() const = 0;

  static void Describe(engine::TypeOf<SessionInfoExternalParameterSource>&) {}
  template <class Source>
  static void Describe(engine::TypeOf<Source>& type) {
    type.template Base<SessionInfoExternalParameterSource>();
  }
};

}  // namespace Zorv::Analytics::SessionInfo

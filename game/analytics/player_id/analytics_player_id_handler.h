// How a subsystem adds the player's id at another service to the "ident" event.
#pragma once

#include <string>

#include "engine/base/action.h"
#include "engine/types/type_of.h"

namespace Zorv::Analytics::PlayerId {

// A family: a member names this base in its Describe, with the Order of its parameter.
class AnalyticsPlayerIdHandler : public engine::Trackable {
 public:
  virtual std::string IdParameterName() const = 0;
  // Empty while it isn't known.
  virtual std::string PlayerId() const = 0;
  // Calls back whenever the id becomes known or may have changed, perhaps at once.
  virtual void Initialize(const engine::Action<>& onIdRetrieved) = 0;

  static void Describe(engine::TypeOf<AnalyticsPlayerIdHandler>&) {}
};

}  // namespace Zorv::Analytics::PlayerId

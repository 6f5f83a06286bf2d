// Waits a little for the login, and gives the player's id.
#pragma once

#include <string>

#include "engine/storage/guid.h"
#include "game/framework/time/async_call.h"

namespace Zorv::Authentication {

// It never fails: after four seconds without a login it gives the id of an earlier run, or none.
class AsyncCallAuthPlayerId : public Timing::AsyncCall<std::string> {
  void ProcessCall(engine::Action<std::string> onComplete, engine::Action<> onFail) override;
  void Conclude();

  engine::Action<std::string> report;
  engine::Guid timer;
};

}  // namespace Zorv::Authentication

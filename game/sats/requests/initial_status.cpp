/*
 * Tracks the request for the starting balance, so that one is under way at a time. Sending starts
 * a wait that ends with the answer or after five seconds, whichever is first. The state is kept in
 * memory only and begins anew with each run.
 */
#include "game/sats/requests/initial_status.h"

#include "engine/base/static.h"
#include "game/framework/logging/category_log.h"
#include "game/sats/log_categories.h"
#include "game/sats/requests/routine_instance.h"

namespace Zorv::Security {
namespace {

constexpr Debugging::CategoryLog<Debugging::ServerSatsLog> kLog;

constexpr double kWaitSeconds = 5;

struct State {
  bool waitingForResponse = false;
  engine::RoutineHandle waitForResponseRoutine;
  bool hasSentAndReceived = false;
};
constinit engine::Static<State> state;

engine::Routine WaitForResponse() {
  co_await engine::RealSeconds{kWaitSeconds};
  state->waitingForResponse = false;
}

}  // namespace

bool InitialStatus::WaitingForResponse() { return state->waitingForResponse; }
bool InitialStatus::HasSentAndReceived() { return state->hasSentAndReceived; }

void InitialStatus::RegisterAsSent() {
  state->waitingForResponse = true;
  // An older timer left running would end the wait for the new request too early.
  state->waitForResponseRoutine.Stop();
  state->waitForResponseRoutine = RoutineInstance::Instance()->StartRoutine(WaitForResponse());
  kLog.Info("[InitialStatus]: Initial request sent.");
}

void InitialStatus::TryRegisterAsReceived() {
  state->waitingForResponse = false;
  std::exchange(state->waitForResponseRoutine, {}).Stop();
  // The exchange makes only the first answer of a run write to the log.
  if (!std::exchange(state->hasSentAndReceived, true))
    kLog.Info("[InitialStatus]: Initial request successes and noted.");
}

}  // namespace Zorv::Security

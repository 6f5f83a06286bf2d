// Carries one withdrawal from the wallet to the backend, and brings its result back.
#pragma once

#include <memory>
#include <string>

#include "engine/base/event.h"
#include "engine/scene/routine.h"
#include "game/sats/withdraw/action_response.h"

namespace Zorv::Security {
class ServerRequestHandlerBase;
}

namespace Game::Vuz {

class ISatWithdrawHandler {
 public:
  virtual ~ISatWithdrawHandler() = default;

  // A retry repeats a withdrawal whose answer never came.
  virtual void Withdraw(int amount, std::string transactionId, bool isRetry) = 0;
  virtual engine::Routine Co_Withdraw(int amount) = 0;
  // Raised with the result of the withdraw request. A withdrawal that fails before it is sent tells the player itself.
  virtual engine::Event<ActionResponse>& Callback() = 0;
  // Stops what runs, and forgets the last request and the callback's handlers.
  virtual void Reset() = 0;
};

// Before it asks for the payment it brings the ledger up to date: the starting balance, the pending credits, and the
// device's address.
class ServerWithdrawHandler : public ISatWithdrawHandler, public engine::Trackable {
 public:
  // How long each of those steps may take.
  static constexpr float StepTimeoutSeconds = 15;

  void Withdraw(int amount, std::string transactionId, bool isRetry) override;
  engine::Routine Co_Withdraw(int amount) override;
  engine::Event<ActionResponse>& Callback() override { return callback; }
  void Reset() override;

  // The one last sent, if any.
  const std::shared_ptr<Zorv::Security::Request>& Request() const { return request; }
  // For its answer and its errors, until one of them gives a result: also after the time-out has given up.
  void ListenToWithdraw();
  bool IsDeliveringResult() const { return isDeliveringResult; }

 private:
  void SendWithdrawal(int amount);
  void OnAnswer(const Zorv::Security::RequestResponse& answer);
  void OnError(const Zorv::Security::SatoshiSystemError& error, const Zorv::Security::ServerRequestHandlerBase* handler,
               const Zorv::Security::RequestResponse* answer);
  void StopListening();
  void Deliver(const ActionResponse& result);

  std::string transactionId;
  bool isRetry = false;
  engine::RoutineHandle withdrawRoutine;
  engine::Event<ActionResponse> callback;
  std::shared_ptr<Zorv::Security::Request> request;
  bool isDeliveringResult = false;
};

class SatoshiWithdraw {
 public:
  static ISatWithdrawHandler& Handler() { return ServerHandlerClass(); }
  static ServerWithdrawHandler& ServerHandlerClass();
};

}  // namespace Game::Vuz

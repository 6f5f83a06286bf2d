// The result of a withdrawal, as the wallet gets it.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "game/sats/requests/request_response.h"

struct ActionResponse {
  // What the answer says was paid, or without a word on that all of the `requested` sats.
  int WithdrawnSats(int requested) const;

  bool error = false;
  std::string response;  // A message.
  std::string type;
  std::string data;  // JSON text.
  std::int64_t responseCode = 0;
  std::string amount;    // In millisats; empty when the answer has none.
  int retainedSats = 0;  // What the backend kept back of the withdrawal.
  std::optional<Zorv::Security::SatoshiSystemError> satoshiSystemError;
};

// Reads the backend's answers to a withdraw request. What is missing or malformed in them reads as empty.
namespace WithdrawHelper {

// From the payment service's answer.
ActionResponse GenerateResponse(const engine::Json& vuz);

ActionResponse ResultOfAnswer(const Zorv::Security::RequestResponse& answer);
// There is no answer when the call itself failed. A retry that was "already processed" is a success.
ActionResponse ResultOfError(const Zorv::Security::SatoshiSystemError& error,
                             const Zorv::Security::RequestResponse* answer, bool wasRetry);

}  // namespace WithdrawHelper

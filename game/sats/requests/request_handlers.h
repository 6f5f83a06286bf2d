// What is done with the answer to each kind of sats request.
#pragma once

#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <variant>

#include "engine/base/event.h"
#include "game/sats/requests/request_response.h"

namespace Zorv::Security {

// A call that reached its server function.
struct CompletedCall {
  RequestResponse response;
  std::optional<std::string> scriptError;
};

// One is made for every send, and lives until one of its two callbacks has run.
class ServerRequestHandlerBase {
 public:
  using Record = std::variant<std::shared_ptr<Request>, RetryRequestData>;

  explicit ServerRequestHandlerBase(Record clientRequest) : clientRequest(std::move(clientRequest)) {}
  virtual ~ServerRequestHandlerBase() = default;

  // None for a batched re-send.
  std::shared_ptr<Request> ClientRequest() const;
  const std::string& ClientRequestId() const;

  virtual void OnRequestCompleted(const CompletedCall& call) = 0;
  virtual void OnErrorReceived(int backendErrorCode) = 0;

 private:
  Record clientRequest;
};

class AddRequestHandler final : public ServerRequestHandlerBase {
 public:
  using ServerRequestHandlerBase::ServerRequestHandlerBase;
  void OnRequestCompleted(const CompletedCall& call) override;
  void OnErrorReceived(int backendErrorCode) override;
};

class InitialRequestHandler final : public ServerRequestHandlerBase {
 public:
  using ServerRequestHandlerBase::ServerRequestHandlerBase;
  void OnRequestCompleted(const CompletedCall& call) override;
  void OnErrorReceived(int backendErrorCode) override;
};

class WithdrawRequestHandler final : public ServerRequestHandlerBase {
 public:
  using ServerRequestHandlerBase::ServerRequestHandlerBase;
  void OnRequestCompleted(const CompletedCall& call) override;
  void OnErrorReceived(int backendErrorCode) override;
};

class ProcessedReceiptsHandler final : public ServerRequestHandlerBase {
 public:
  using ServerRequestHandlerBase::ServerRequestHandlerBase;
  void OnRequestCompleted(const CompletedCall& call) override;
  void OnErrorReceived(int backendErrorCode) override;
};

class RetryRequestHandler final : public ServerRequestHandlerBase {
 public:
  using ServerRequestHandlerBase::ServerRequestHandlerBase;
  void OnRequestCompleted(const CompletedCall& call) override;
  void OnErrorReceived(int backendErrorCode) override;
};

// For components of the loaded scenes that want to hear of good answers.
class IServerAddResponseListener {
 public:
  virtual ~IServerAddResponseListener() = default;
  virtual void OnAddRequestProcessed(const RequestResponse& response) = 0;
};

class IServerWithdrawResponseListener {
 public:
  virtual ~IServerWithdrawResponseListener() = default;
  virtual void OnWithdrawRequestProcessed(const RequestResponse& response) = 0;
};

// Reports the failures of all sats requests. Those that answer true have found theirs, and the handler stops.
class SatoshiSystemErrorHandler {
 public:
  using Handler = ServerRequestHandlerBase;

  static void OnErrorHandlePlayFabError(const Handler& handler, int backendErrorCode);
  static bool OnResponseHandlePlayFabError(const Handler& handler, const CompletedCall& call);
  static bool HandleNoResponse(const Handler& handler, const RequestResponse& response);
  // NoResponseFromServer in an answer is reported, but stops nothing.
  static bool HandleCustomError(const Handler& handler, const RequestResponse& response,
                                std::initializer_list<SatoshiSystemErrorCode> ignored = {});

  // The handler's class tells the kind of request. There is no answer when the call itself failed.
  static inline engine::StaticEvent<SatoshiSystemError, const Handler*, const RequestResponse*> ErrorReceived;
};

}  // namespace Zorv::Security

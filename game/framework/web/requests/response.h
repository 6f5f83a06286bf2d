// The answer to a web request, whatever happened.
#pragma once

#include <optional>
#include <string>

#include "engine/storage/bytes.h"
#include "game/framework/web/requests/error.h"

namespace Zorv::Web {

class Response {
 public:
  virtual ~Response() = default;

  void Initialize();
  void Initialize(std::string url);
  // A success when the code is from 200 to 299.
  void Initialize(std::string url, std::int64_t status);
  // A success, with its body as text, as bytes, or both.
  void Initialize(std::string url, std::int64_t status, std::string text, engine::Bytes bytes);
  void Initialize(std::string url, std::int64_t status, std::optional<Web::Error> failure);

  bool IsInitialized() const { return isInitialized; }
  const std::string& RequestUrl() const { return requestUrl; }
  // 200 for every success.
  std::int64_t Code() const { return code; }
  bool Success() const { return success; }
  const std::string& Payload() const { return payload; }
  const engine::Bytes& PayloadData() const { return payloadData; }
  const std::optional<Web::Error>& Error() const { return error; }

  void SetIsInitialized(bool value) { isInitialized = value; }
  void SetCode(std::int64_t value) { code = value; }
  void SetSuccess(bool value) { success = value; }
  void SetPayload(std::string value) { payload = std::move(value); }
  void SetError(std::optional<Web::Error> value) { error = std::move(value); }

  static void Describe(engine::TypeOf<Response>& type);

 protected:
  // Where a typed response makes its content from the payload.
  virtual void OnInitialize() {}
  virtual void OnAfterDeserialize() { Initialize(); }

  // For content that came from elsewhere than a request.
  void InitializeAsSuccess();
  // The payload came, but can't be used: the code stays, and the error has the status 422.
  void Reject(std::string message);

 private:
  bool isInitialized = false;
  std::string requestUrl;
  std::int64_t code = 0;
  bool success = false;
  std::string payload;
  engine::Bytes payloadData;
  std::optional<Web::Error> error;
};

}  // namespace Zorv::Web

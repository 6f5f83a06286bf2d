/*
 * Fills a response in stages: each longer overload stores what it knows and hands on to a shorter
 * one, so the hook for derived classes runs when address, code and body are in place. Reading a
 * stored response leads to the same hook by default, which lets a typed response rebuild its
 * content from the payload.
 */
#include "game/framework/web/requests/response.h"

#include "engine/types/describe.h"
#include "game/framework/web/requests/web_request.h"

namespace Zorv::Web {

void Response::Initialize() {
  // The hook may still turn a success into a failure through Reject, so success is final only
  // after this call.
  OnInitialize();
  isInitialized = true;
}

void Response::Initialize(std::string url) {
  requestUrl = std::move(url);
  Initialize();
}

void Response::Initialize(std::string url, std::int64_t status) {
  code = status;
  success = status >= 200 && status <= 299;
  Initialize(std::move(url));
}

void Response::Initialize(std::string url, std::int64_t status, std::string text, engine::Bytes bytes) {
  code = status;
  success = true;
  payload = std::move(text);
  payloadData = std::move(bytes);
  Initialize(std::move(url));
}

// success isn't set here: on a new response it stays false, even when failure is empty.
void Response::Initialize(std::string url, std::int64_t status, std::optional<Web::Error> failure) {
  code = status;
  error = std::move(failure);
  Initialize(std::move(url));
}

void Response::InitializeAsSuccess() { Initialize(requestUrl, WebRequest::kCodeSuccess); }

void Response::Reject(std::string message) {
  success = false;
  error.emplace(WebRequest::ErrorUnprocessableContent, std::move(message));
}

void Response::Describe(engine::TypeOf<Response>& type) {
  type.Field("IsInitialized", &Response::isInitialized)
      .Field("requestUrl", &Response::requestUrl)
      .Field("code", &Response::code)
      .Field("success", &Response::success)
      .Field("payload", &Response::payload)
      .Field("payloadData", &Response::payloadData)
      .Field("error", &Response::error)
      .AfterRead(&Response::OnAfterDeserialize);
}
static const engine::Registered<Response> registered;

}  // namespace Zorv::Web

// GET requests that always end in a Response: nothing is thrown at the caller.
#pragma once

#include <set>
#include <string>
#include <type_traits>

#include "engine/base/event.h"
#include "game/framework/web/pictures/picture_responses.h"

namespace Zorv::Web {

template <class T>
class ResponseWithObject;

//   WebRequest::Get({.url = address, .timeout = 7}, {this, &Offer::OnAnswer});
struct RequestInfo {
  std::string url;
  // Seconds for the first sending and all retries together; 0 for no limit.
  float timeout = 0;
  bool alwaysRetryOnConnectionFailure = false;
  // For UnsubscribeFromRequest. Of several requests with one id only the first to end is delivered.
  std::string requesterId;
};

class WebRequest {
 public:
  static constexpr int kCodeSuccess = 200;
  static constexpr int ErrorCodeTimeout = 408;
  static constexpr int ErrorUnprocessableContent = 422;

  // The callback is called at most once, in a later frame. Retries stop when it ends with its owner.
  static void Get(RequestInfo requestInfo, engine::Action<Response> onResponse);
  static void GetTexture(RequestInfo requestInfo, engine::Action<ResponseWithTexture> onResponse);

  // Needs response_with_object.h.
  template <class T>
  static void Get(RequestInfo requestInfo, std::type_identity_t<engine::Action<ResponseWithObject<T>>> onResponse) {
    GetTyped(std::move(requestInfo), std::move(onResponse), Body::Text);
  }

  // A request with this id is no longer retried, and ends without calling its callback.
  static void UnsubscribeFromRequest(const std::string& requesterId);
  static const std::set<std::string>& ActiveRequesterIds();

  // A call for an address in here sends nothing, and shares the next answer for that address. Whoever puts an address
  // in, after asking for it, takes it out again.
  static std::set<std::string>& ActiveRequestUrls();

  // With the answer of every request that ends, delivered or not.
  static inline engine::StaticEvent<Response> GotResponseAction;

 private:
  enum class Body { Text, Bytes };

  template <class Typed>
  static void GetTyped(RequestInfo requestInfo, engine::Action<Typed> onResponse, Body body) {
    const auto convert = [onResponse, body](const Response& plain) {
      Typed typed;
      InitializeFrom(plain, typed, body);
      onResponse(typed);
    };
    Get(std::move(requestInfo), {onResponse.Owner(), convert});
  }

  static void InitializeFrom(const Response& plain, Response& typed, Body body);
};

}  // namespace Zorv::Web

/*
 * Runs each GET as an object that looks at its call in every update until there is an answer to
 * give. Begin either sends or listens for the answer to another request for the same address;
 * Watch waits for the result or the time limit, and then retries or terminates. Terminate hands
 * one response to the requester and afterwards raises it for all listeners. The set of ids is
 * shared by all requests, and an id must be in it before its request begins, because a missing id
 * means that the requester is gone.
 */
#include "game/framework/web/requests/web_request.h"

#include "engine/base/static.h"
#include "engine/net/http.h"
#include "engine/time/time.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Web {
namespace {

using Hub = Lifecycle::LifecycleEventBroadcaster;

constexpr float kRetrySeconds = 0.5F;

struct State {
  std::set<std::string> activeRequestUrls;
  std::set<std::string> activeRequesterIds;
};
constinit engine::Static<State> state;

// One call of Get. Whatever it waits for, the next frame or the next try, keeps it alive.
class Request : public std::enable_shared_from_this<Request> {
 public:
  Request(RequestInfo info, engine::Action<Response> onResponse)
      : info(std::move(info)), onResponse(std::move(onResponse)) {}

  void Begin() {
    // Addresses are compared whole, so another query string makes another address. A request that
    // only listens never gets to Watch, so its timeout doesn't apply.
    if (!state->activeRequestUrls.contains(info.url)) return Send();
    WebRequest::GotResponseAction() += {shared_from_this(), &Request::Overhear};
  }

 private:
  void Overhear(const Response& response) {
    if (response.RequestUrl() != info.url) return;
    // Comes off before the delivery, so an answer raised during the callback can't be delivered
    // here again.
    WebRequest::GotResponseAction() -= {shared_from_this(), &Request::Overhear};
    Deliver(response);
  }

  void Send() {
    call = engine::Http::Send({info.url});
    Hub::UpdateAction() += {shared_from_this(), &Request::Watch};
  }

  void Watch() {
    // Only exactly 0 means no limit: with -1 even an elapsed time of 0 is too long, and the first
    // check ends the request.
    didTimeout = info.timeout != 0 && (engine::Time::UtcNow() - startTime).TotalSeconds() >= info.timeout;
    if (!didTimeout && !call->IsDone()) return;
    // Send subscribes again on a retry, so a subscription left here would have Watch run twice in
    // one update.
    Hub::UpdateAction() -= {shared_from_this(), &Request::Watch};

    if (call->result == engine::HttpResult::ConnectionError && !didTimeout && info.alwaysRetryOnConnectionFailure) {
      // Not on the phone's clock: with a wrong date no connection is made, and the player may put it right meanwhile.
      Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kRetrySeconds, {shared_from_this(), &Request::Retry},
                                                             /*ignoreSceneLoadIncreasedDeltaTime=*/false);
      return;
    }
    Terminate();
  }

  void Retry() {
    // The request still ends properly, so listeners to GotResponseAction hear of its last failure.
    if (RequesterIsGone()) return Terminate();
    Send();
  }

  bool RequesterIsGone() const {
    // An empty callback that never had an owner doesn't count as gone; hadOwner tells the two
    // apart.
    if (hadOwner && !onResponse) return true;
    return !info.requesterId.empty() && !state->activeRequesterIds.contains(info.requesterId);
  }

  Response MakeResponse() const {
    Response response;
    // A success wins over a time-out noticed in the same update.
    if (call->Succeeded()) {
      response.Initialize(info.url, WebRequest::kCodeSuccess, call->body, {call->body.begin(), call->body.end()});
    } else {
      const Error error =
          didTimeout ? Error(WebRequest::ErrorCodeTimeout, "Request timed out") : Error(call->status, call->error);
      response.Initialize(info.url, error.Status(), error);
    }
    return response;
  }

  void Deliver(const Response& response) {
    // Must be read before the id is erased, or each request with an id would look abandoned.
    const bool isWanted = !RequesterIsGone();
    // Before the callback, which may well ask again under the same id.
    state->activeRequesterIds.erase(info.requesterId);
    if (isWanted) onResponse(response);
  }

  void Terminate() {
    const Response response = MakeResponse();
    Deliver(response);
    WebRequest::GotResponseAction().Raise(response);
  }

  RequestInfo info;
  engine::Action<Response> onResponse;
  // Reads onResponse, so it has to be declared after it.
  bool hadOwner = onResponse.Owner() != nullptr;
  engine::DateTime startTime = engine::Time::UtcNow();
  engine::HttpCall call;
  bool didTimeout = false;
};

}  // namespace

void WebRequest::Get(RequestInfo requestInfo, engine::Action<Response> onResponse) {
  if (!requestInfo.requesterId.empty()) state->activeRequesterIds.insert(requestInfo.requesterId);
  std::make_shared<Request>(std::move(requestInfo), std::move(onResponse))->Begin();
}

void WebRequest::GetTexture(RequestInfo requestInfo, engine::Action<ResponseWithTexture> onResponse) {
  GetTyped(std::move(requestInfo), std::move(onResponse), Body::Bytes);
}

void WebRequest::UnsubscribeFromRequest(const std::string& requesterId) {
  state->activeRequesterIds.erase(requesterId);
}

const std::set<std::string>& WebRequest::ActiveRequesterIds() { return state->activeRequesterIds; }

std::set<std::string>& WebRequest::ActiveRequestUrls() { return state->activeRequestUrls; }

void WebRequest::InitializeFrom(const Response& plain, Response& typed, Body body) {
  if (!plain.Success()) {
    typed.Initialize(plain.RequestUrl(), plain.Code(), plain.Error());
  } else if (body == Body::Text) {
    typed.Initialize(plain.RequestUrl(), plain.Code(), plain.Payload(), {});
  } else {
    // Each typed response gets the body in one form only, so it isn't carried twice.
    typed.Initialize(plain.RequestUrl(), plain.Code(), "", plain.PayloadData());
  }
}

}  // namespace Zorv::Web

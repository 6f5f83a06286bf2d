/*
 * Carries requests from sending to delivery on the main thread. Connect applies the routes,
 * refuses what may not be reached and starts a transfer; Settle moves the transfers and the local
 * peer by turns and follows redirects; EndIfOverdue ends what took too long. An ended exchange
 * keeps its outcome in the open list until Update hands it over, or until GetBlocking takes its
 * own out. All of it shares one State, made on first use.
 */
#include "engine/net/http.h"

#include <curl/curl.h>

#include <algorithm>
#include <list>
#include <map>

#include "engine/base/errors.h"
#include "engine/loop/hooks.h"
#include "engine/net/http_transfer.h"
#include "engine/net/url.h"
#include "engine/time/clock.h"

namespace engine {
namespace {

constexpr double kLongestSilence = 30;
constexpr int kMostRedirects = 10;
// Turns with the local peer in one frame; beyond the quick ones each waits a millisecond for the system to catch up.
constexpr int kQuickTurns = 4;
// With a millisecond's wait each, this bounds a frame to roughly five seconds.
constexpr int kMostTurns = 5000;
constexpr int kBlockingStepMilliseconds = 10;

// A request from its sending until its end is delivered.
struct Exchange {
  bool IsOver() const { return outcome.IsDone(); }
  // The response is taken by value because it may come out of the very transfer that is destroyed
  // here.
  void End(HttpResponse response) {
    outcome = std::move(response);
    transfer.reset();
  }

  HttpRequest request;
  Action<HttpResponse> onEnd;
  // What the caller's HttpCall points to. It stays in progress until Update fills it from the
  // outcome, so no end shows before its delivery.
  std::shared_ptr<HttpResponse> delivered = std::make_shared<HttpResponse>();
  HttpResponse outcome;
  std::unique_ptr<HttpTransfer> transfer;
  int numberAtPeer = 0;  // 0 when it went elsewhere.
  int redirects = 0;
  // Not renewed by a redirect, so the request's timeout covers the whole chain.
  double sentAt = Clock::RealSeconds();
  double lastHeardAt = sentAt;
  std::size_t bytesHeard = 0;
};

struct State {
  // Declared before the open exchanges so that it is destroyed after them: each transfer takes
  // itself out of this set.
  std::unique_ptr<CURLM, decltype(&curl_multi_cleanup)> multi{nullptr, curl_multi_cleanup};
  // A list, because GetBlocking holds on to its element while others come and go.
  std::list<Exchange> open;
  std::map<std::string, std::string> routes;
  Ref<LocalPeer> peer;
  int sentToPeer = 0;
  bool outsideAllowed = false;
};
constinit Static<State> state;

// The address to connect to, or none for a text that is no web address.
std::optional<std::string> Routed(const std::string& address) {
  const std::optional<Url> url = Url::Parse(address);
  if (!url) return std::nullopt;
  const auto route = state->routes.find(url->host);
  if (route == state->routes.end()) return address;
  // The route replaces scheme, host and port together; only path and query are kept.
  return route->second + url->path + (url->query.empty() ? "" : "?" + url->query);
}

void Connect(Exchange& exchange) {
  const std::optional<std::string> address = Routed(exchange.request.url);
  const std::optional<Url> url = address ? Url::Parse(*address) : std::nullopt;
  if (!url) return exchange.End({HttpResult::DataError, 0, "Not an http or https address"});
  // Judged after routing, so an outside host that is routed to this machine passes.
  if (!url->IsLoopback() && !state->outsideAllowed) {
    return exchange.End({HttpResult::ConnectionError, 0, "Cannot reach hosts outside this machine"});
  }

  // The slash keeps a base address ending in port 80 from matching one with port 8080.
  const bool toPeer = state->peer && address->starts_with(state->peer->BaseAddress() + "/");
  // Counted up before use, so the first number is 1 and 0 stays free for requests that go
  // elsewhere. A redirect to the peer gets a new number.
  exchange.numberAtPeer = toPeer ? ++state->sentToPeer : 0;
  const std::string header =
      toPeer ? std::string(LocalPeer::kNumberHeader).append(": ").append(std::to_string(exchange.numberAtPeer)) : "";
  if (!state->multi) state->multi.reset(curl_multi_init());
  exchange.transfer =
      std::make_unique<HttpTransfer>(state->multi.get(), exchange.request, *address, !url->IsLoopback(), header);
}

// Redirects are followed here and not by libcurl, so that they too obey the routes and stay on this machine.
void EndOrRedirect(Exchange& exchange) {
  HttpResponse& response = exchange.transfer->Response();
  const std::string next = response.Succeeded() ? exchange.transfer->RedirectAddress() : "";
  if (next.empty()) return exchange.End(std::move(response));

  const int status = response.status;
  // The tenth redirect is still followed; the eleventh ends the request.
  if (++exchange.redirects > kMostRedirects) {
    return exchange.End(
        {HttpResult::DataError, status, "Too many redirects (HTTP status " + std::to_string(status) + ")"});
  }
  // 307 and 308 repeat the request as it was. After other redirects the body is dropped, which
  // turns a POST into a GET.
  if (status != 307 && status != 308) exchange.request.body.reset();
  exchange.request.url = next;
  Connect(exchange);
}

bool IsOnItsWayAtPeer(const Exchange& exchange) {
  return !exchange.IsOver() && exchange.numberAtPeer != 0 && state->peer &&
         !state->peer->IsHolding(exchange.numberAtPeer);
}

void Settle() {
  for (int turn = 0; turn < kMostTurns; ++turn) {
    if (state->peer) state->peer->Serve();
    HttpTransfer::MoveAll(state->multi.get());
    for (Exchange& exchange : state->open) {
      if (exchange.transfer && exchange.transfer->Response().IsDone()) EndOrRedirect(exchange);
    }
    // Requests to real servers never keep the loop going. A redirect to the peer that was just
    // begun does, so a whole chain can finish in one frame.
    if (std::none_of(state->open.begin(), state->open.end(), IsOnItsWayAtPeer)) return;
    if (turn >= kQuickTurns) curl_multi_poll(state->multi.get(), nullptr, 0, 1, nullptr);
  }
}

void EndIfOverdue(Exchange& exchange, double now) {
  // An ended exchange has no transfer left to ask.
  if (exchange.IsOver()) return;
  const std::size_t bytes = exchange.transfer->BytesReceived();
  // Compares for a difference and not for growth, because a redirect starts again with an empty
  // body.
  if (std::exchange(exchange.bytesHeard, bytes) != bytes) exchange.lastHeardAt = now;

  // A timeout of 10 ends the request after 10 seconds at the latest. One of 60 also raises the
  // allowed silence from 30 to 60, so this error comes first. With 0 only the silence counts.
  if (exchange.request.timeout > 0 && now - exchange.sentAt >= exchange.request.timeout) {
    exchange.End({HttpResult::ConnectionError, 0, std::string(HttpResponse::kTimeoutError)});
  } else if (now - exchange.lastHeardAt >= std::max(kLongestSilence, exchange.request.timeout)) {
    exchange.End({HttpResult::ConnectionError, 0, "Connection timed out"});
  }
}

// Answers count before deadlines: one that came while the game was in the background is still good.
void Advance() {
  // There is no set of transfers as long as every request failed before connecting.
  if (state->multi) Settle();
  const double now = Clock::RealSeconds();
  for (Exchange& exchange : state->open) EndIfOverdue(exchange, now);
}

std::list<Exchange>::iterator Open(HttpRequest request, Action<HttpResponse> onEnd) {
  Exchange exchange{std::move(request), std::move(onEnd)};
  // May end the exchange at once; it is listed all the same, so that even this failure is
  // delivered later by Update.
  Connect(exchange);
  return state->open.insert(state->open.end(), std::move(exchange));
}

// A clock that is handed its time gets the wait handed in, and only a real server is really waited for.
void WaitAStep(const Exchange& exchange) {
  if (Clock::FollowsMachine() || exchange.numberAtPeer == 0) {
    curl_multi_poll(state->multi.get(), nullptr, 0, kBlockingStepMilliseconds, nullptr);
  }
  // Steps of 0.01 seconds bring such a clock to the 3 seconds of kLongestBlock after 300 rounds,
  // so the wait ends.
  if (!Clock::FollowsMachine()) Clock::Pass(kBlockingStepMilliseconds / 1000.0);
}

const FrameTask task(FramePhase::Deliver, &Http::Update);

}  // namespace

HttpCall Http::Send(HttpRequest request, Action<HttpResponse> onEnd) {
  return Open(std::move(request), std::move(onEnd))->delivered;
}

HttpResponse Http::GetBlocking(std::string url) {
  const auto exchange = Open({std::move(url), kLongestBlock}, {});
  // Moves the other requests on too, but leaves their delivery to Update.
  for (Advance(); !exchange->IsOver(); Advance()) WaitAStep(*exchange);
  HttpResponse response = std::move(exchange->outcome);
  // Taken out here, or Update would deliver it a second time.
  state->open.erase(exchange);
  return response;
}

// The host must be given in lower case, since the lookup uses the lower-case host from Url::Parse.
void Http::RouteHost(std::string host, std::string baseAddress) {
  state->routes[std::move(host)] = std::move(baseAddress);
}

void Http::SetLocalPeer(LocalPeer& peer) { state->peer = peer; }

void Http::AllowOutsideHosts() { state->outsideAllowed = true; }

void Http::Update() {
  if (!state.IfMade() || state->open.empty()) return;
  Advance();

  // Taken out first, since a handler may send the next request.
  std::list<Exchange> ended;
  for (auto next = state->open.begin(); next != state->open.end();) {
    // Steps on before the splice, which moves this element into the other list.
    const auto exchange = next++;
    if (exchange->IsOver()) ended.splice(ended.end(), state->open, exchange);
  }
  for (Exchange& exchange : ended) {
    *exchange.delivered = std::move(exchange.outcome);
    // Each response is filled in just before its own handler, so a handler still sees the later
    // calls as in progress.
    Guarded(exchange.onEnd.Owner(), [&] { exchange.onEnd(*exchange.delivered); });
  }
}

}  // namespace engine

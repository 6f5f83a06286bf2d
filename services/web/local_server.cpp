#include "services/web/local_server.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <limits>

#include "engine/base/errors.h"
#include "engine/net/http.h"
#include "engine/net/url.h"
#include "services/stand_ins.h"
#include "services/web/standard_routes.h"

namespace services {

LocalServer::LocalServer() : listener(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0)) {
  sockaddr_in place{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}};
  socklen_t size = sizeof place;
  auto* address = reinterpret_cast<sockaddr*>(&place);
  if (bind(listener, address, size) != 0 || listen(listener, SOMAXCONN) != 0 ||
      getsockname(listener, address, &size) != 0) {
    close(listener);
    throw engine::Error("The local server can't listen on a loopback port.");
  }
  baseAddress = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port));
  engine::Http::SetLocalPeer(*this);
  AddStandardRoutes(*this);
}

LocalServer::~LocalServer() { close(listener); }

void LocalServer::Route(const std::string& address, Handler handler) {
  const std::optional<engine::Url> url = engine::Url::Parse(address);
  if (!url) throw engine::Error("A route needs a web address, not \"" + address + "\".");
  engine::Http::RouteHost(url->host, baseAddress + "/" + url->host);
  routes["https://" + url->host + url->path] = std::move(handler);
}

void LocalServer::Route(const std::string& address, const ServerReply& reply) {
  Route(address, [reply](const ServerRequest&) { return reply; });
}

std::optional<ServerReply> LocalServer::Browse(const std::string& address) {
  const std::optional<engine::Url> url = engine::Url::Parse(address);
  if (!url) return std::nullopt;
  const std::string page = "https://" + url->host + url->path;
  if (!FindRoute(page)) return std::nullopt;
  if (lineIsCut) return ServerReply{.status = 0};
  return Answer({.method = "GET", .address = page, .query = url->query});
}

void LocalServer::CutTheLine() {
  lineIsCut = true;
  for (ServerConnection& connection : connections) connection.Break();
}

int LocalServer::TimesAsked(const std::string& address) const {
  const auto found = timesAsked.find(address);
  return found == timesAsked.end() ? 0 : found->second;
}

void LocalServer::Serve() {
  for (int accepted; (accepted = accept4(listener, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC)) >= 0;) {
    ++connectionCount;
    connections.emplace_back(accepted);
  }
  if (lineIsCut) connections.clear();

  for (ServerConnection& connection : connections) {
    if (const std::optional<ServerRequest> request = connection.Receive()) connection.Queue(Answer(*request));
    connection.SendIfDue();
  }
  connections.remove_if([](const ServerConnection& connection) { return connection.IsOver(); });
}

bool LocalServer::IsHolding(int requestNumber) const {
  return std::any_of(connections.begin(), connections.end(),
                     [&](const ServerConnection& connection) { return connection.IsHolding(requestNumber); });
}

// The exact address, or else the longest beginning. A copy, since a handler may replace its own route.
LocalServer::Handler LocalServer::FindRoute(const std::string& address) const {
  auto route = routes.find(address);
  for (std::size_t length = address.size(); route == routes.end() && length > 0; --length) {
    route = routes.find(address.substr(0, length) + "*");
  }
  return route == routes.end() ? nullptr : route->second;
}

ServerReply LocalServer::Answer(const ServerRequest& request) {
  ++timesAsked[request.address];
  Note(request.method + " " + request.address);
  if (IsSilent()) return {.late = std::numeric_limits<double>::infinity()};
  if (Failure()) return {.status = *Failure(), .late = Lateness()};

  const Handler handler = FindRoute(request.address);
  ServerReply reply{.status = handler ? 500 : 404};
  if (handler) engine::Guarded(this, [&] { reply = handler(request); });
  reply.late += Lateness();
  return reply;
}

static const Installed<LocalServer> installed(InstallRank::First);

}  // namespace services

// The web, as far as the game can tell: an HTTP server on a free loopback port, served from the main loop.
#pragma once

#include <functional>
#include <list>
#include <map>
#include <optional>

#include "engine/net/local_peer.h"
#include "services/stand_in.h"
#include "services/web/server_connection.h"

namespace services {

// Routes go by the addresses that the game's settings hold; the HTTP client is told to send their hosts here.
// Failing, it answers every request with that code as its status.
class LocalServer final : public engine::LocalPeer, public StandIn {
 public:
  using Interface = engine::LocalPeer;
  using Handler = std::function<ServerReply(const ServerRequest&)>;

  LocalServer();
  LocalServer(const LocalServer&) = delete;
  LocalServer& operator=(const LocalServer&) = delete;
  ~LocalServer() override;

  // Adds or replaces the route of an https address without a query. One that ends in "*" takes all that begin so.
  void Route(const std::string& address, Handler handler);
  void Route(const std::string& address, const ServerReply& reply);

  // What a browser on this phone gets, which waits for no frame. None where no route leads.
  std::optional<ServerReply> Browse(const std::string& address);

  // Connections break as soon as they are made, and so do the open ones. A handler that calls it loses its reply.
  void CutTheLine();
  void MendTheLine() { lineIsCut = false; }

  // How many requests have arrived for an address (without its query).
  int TimesAsked(const std::string& address) const;
  // How many connections were made, those on a cut line too.
  int ConnectionCount() const { return connectionCount; }

  const std::string& BaseAddress() const override { return baseAddress; }
  void Serve() override;
  bool IsHolding(int requestNumber) const override;

 private:
  Handler FindRoute(const std::string& address) const;
  ServerReply Answer(const ServerRequest& request);

  int listener = -1;
  std::string baseAddress;
  std::map<std::string, Handler> routes;
  bool lineIsCut = false;
  std::list<ServerConnection> connections;
  std::map<std::string, int> timesAsked;
  int connectionCount = 0;
};

}  // namespace services

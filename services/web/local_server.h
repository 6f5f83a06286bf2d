// The web, as far as the game can tell: an HTTP server on a free loopback port, served from the main loop.
#pragma once

#include <functional>
#include <list>
#include <map>

#include "engine/net/local_peer.h"
#include "services/web/server_connection.h"

namespace services {

// Routes go by the addresses that the game's settings hold; the HTTP client is told to send their hosts here.
class LocalServer final : public engine::LocalPeer {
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

  // How every request is treated from now on.
  void AnswerNormally() { manner = {}; }
  void AnswerLate(double seconds) { manner = {.late = seconds}; }
  void FailWith(int status) { manner = {.failure = status}; }
  void StaySilent();
  // Connections break as soon as they are made, and so do the open ones.
  void CutTheLine();

  // How many requests have arrived for an address (without its query).
  int TimesAsked(const std::string& address) const;
  // How many connections were made, those on a cut line too.
  int ConnectionCount() const { return connectionCount; }

  const std::string& BaseAddress() const override { return baseAddress; }
  void Serve() override;
  bool IsHolding(int requestNumber) const override;

 private:
  struct Manner {
    double late = 0;
    int failure = 0;
    bool lineIsCut = false;
  };

  const Handler* FindRoute(const std::string& address) const;
  ServerReply Answer(const ServerRequest& request);

  int listener = -1;
  std::string baseAddress;
  std::map<std::string, Handler> routes;
  Manner manner;
  std::list<ServerConnection> connections;
  std::map<std::string, int> timesAsked;
  int connectionCount = 0;
};

}  // namespace services

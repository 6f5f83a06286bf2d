// One client's connection to the local server: a request comes in, a reply goes out, and it closes.
#pragma once

#include <optional>
#include <string>

namespace services {

struct ServerRequest {
  std::string method;
  std::string address;  // As the game knows it, without the query: "https://time.mine.example/utc".
  std::string query;
  std::string contentType;
  std::string body;
  int number = 0;
};

struct ServerReply {
  int status = 200;
  std::string body;
  // Further header lines, each ending in "\r\n".
  std::string headers;
  // Seconds on the engine's clock; infinity for never.
  double late = 0;
};

// Never waits: each call does what the socket allows now.
class ServerConnection {
 public:
  explicit ServerConnection(int socket) : socket(socket) {}
  ServerConnection(const ServerConnection&) = delete;
  ServerConnection& operator=(const ServerConnection&) = delete;
  ~ServerConnection();

  // Gives the request once, when it is whole.
  std::optional<ServerRequest> Receive();
  void Queue(const ServerReply& reply);
  void SendIfDue();
  void Break() { stage = Stage::Over; }

  bool IsHolding(int requestNumber) const { return number == requestNumber && stage == Stage::Holding; }
  bool IsOver() const { return stage == Stage::Over; }

 private:
  enum class Stage { Receiving, Holding, Sending, Over };

  int socket;
  Stage stage = Stage::Receiving;
  std::string received;
  int number = 0;
  double dueAt = 0;
  std::string unsent;
};

}  // namespace services

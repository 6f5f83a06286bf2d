#include "services/web/server_connection.h"

#include <sys/socket.h>
#include <unistd.h>

#include <array>
#include <cerrno>
#include <charconv>

#include "engine/net/local_peer.h"
#include "engine/time/clock.h"

namespace services {
namespace {

constexpr std::size_t kLargestRequest = 16 << 20;

// Gives what stands before the separator, and leaves what follows it.
std::string_view TakeUntil(std::string_view& text, std::string_view separator) {
  const std::string_view taken = text.substr(0, text.find(separator));
  text.remove_prefix(std::min(text.size(), taken.size() + separator.size()));
  return taken;
}

int NumberOrZero(std::string_view text) {
  int number = 0;
  std::from_chars(text.data(), text.data() + text.size(), number);
  return std::max(number, 0);
}

// None while some of it is still to come. The first segment of the path is the host that the game asked for.
std::optional<ServerRequest> Parse(std::string_view text) {
  if (text.find("\r\n\r\n") == std::string_view::npos) return std::nullopt;
  std::string_view head = TakeUntil(text, "\r\n\r\n");
  std::string_view firstLine = TakeUntil(head, "\r\n");

  ServerRequest request;
  request.method = TakeUntil(firstLine, " ");
  std::string_view target = TakeUntil(firstLine, " ");
  request.address = "https:/" + std::string(TakeUntil(target, "?"));
  request.query = target;

  std::size_t length = 0;
  while (!head.empty()) {
    std::string_view value = TakeUntil(head, "\r\n");
    const std::string_view name = TakeUntil(value, ": ");
    if (name == "Content-Length") length = NumberOrZero(value);
    if (name == "Content-Type") request.contentType = value;
    if (name == engine::LocalPeer::kNumberHeader) request.number = NumberOrZero(value);
  }
  if (text.size() < length) return std::nullopt;
  request.body = text.substr(0, length);
  return request;
}

}  // namespace

ServerConnection::~ServerConnection() { close(socket); }

std::optional<ServerRequest> ServerConnection::Receive() {
  std::array<char, 16384> chunk;
  ssize_t count = 0;
  while ((count = recv(socket, chunk.data(), chunk.size(), 0)) > 0 && received.size() < kLargestRequest) {
    received.append(chunk.data(), count);
  }
  const bool stillOpen = count < 0 && (errno == EAGAIN || errno == EINTR);
  if (!stillOpen) stage = Stage::Over;
  if (stage != Stage::Receiving) return std::nullopt;

  std::optional<ServerRequest> request = Parse(received);
  if (request) number = request->number;
  return request;
}

void ServerConnection::Queue(const ServerReply& reply) {
  if (IsOver()) return;
  unsent = "HTTP/1.1 " + std::to_string(reply.status) + " \r\nContent-Length: " + std::to_string(reply.body.size()) +
           "\r\nConnection: close\r\n" + reply.headers + "\r\n" + reply.body;
  dueAt = engine::Clock::RealSeconds() + reply.late;
  stage = Stage::Holding;
}

void ServerConnection::SendIfDue() {
  if (stage == Stage::Holding && engine::Clock::RealSeconds() >= dueAt) stage = Stage::Sending;
  if (stage != Stage::Sending) return;

  const ssize_t count = send(socket, unsent.data(), unsent.size(), MSG_NOSIGNAL);
  if (count > 0) unsent.erase(0, count);
  if (unsent.empty() || (count < 0 && errno != EAGAIN && errno != EINTR)) stage = Stage::Over;
}

}  // namespace services

// One exchange with one server, as libcurl carries it out.
#pragma once

#include "engine/net/http_message.h"

struct curl_slist;

namespace engine {

class HttpTransfer {
 public:
  // Joins libcurl's set of running transfers, and leaves it when destroyed.
  HttpTransfer(void* multi, const HttpRequest& request, const std::string& address, bool mayUseProxy,
               const std::string& extraHeader);
  HttpTransfer(const HttpTransfer&) = delete;
  HttpTransfer& operator=(const HttpTransfer&) = delete;
  ~HttpTransfer();

  // Moves every transfer of the set on, as far as that goes without waiting.
  static void MoveAll(void* multi);

  std::size_t BytesReceived() const { return response.body.size(); }
  // In progress until the exchange is over.
  HttpResponse& Response() { return response; }
  // Where the server sends the client next, or nothing.
  std::string RedirectAddress() const;

 private:
  static std::size_t Receive(char* bytes, std::size_t, std::size_t count, HttpTransfer* transfer);
  void AddHeader(const std::string& line);
  void End(int code);

  void* multi;
  void* easy;
  curl_slist* headers = nullptr;
  HttpResponse response;
};

}  // namespace engine

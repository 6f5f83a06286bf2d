/*
 * Wraps one libcurl transfer, which joins the shared set in the constructor and leaves it in the
 * destructor. MoveAll drives the whole set: libcurl hands arriving bytes to Receive, and for each
 * finished transfer MoveAll finds the object again and calls End. End sorts the outcome into a
 * result, and until then the response counts as in progress.
 */
#include "engine/net/http_transfer.h"

#include <curl/curl.h>

#include "engine/base/errors.h"

namespace engine {
namespace {

// 64 MiB, or 67,108,864 bytes.
constexpr std::size_t kLargestBody = 64 << 20;

}  // namespace

HttpTransfer::HttpTransfer(void* multi, const HttpRequest& request, const std::string& address, bool mayUseProxy,
                           const std::string& extraHeader)
    : multi(multi), easy(curl_easy_init()) {
  if (!easy) throw Error("The system can't make an HTTP request.");
  curl_easy_setopt(easy, CURLOPT_URL, address.c_str());
  curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");
  // Lets MoveAll get from libcurl's handle back to this object, which therefore must stay at its
  // address.
  curl_easy_setopt(easy, CURLOPT_PRIVATE, this);
  curl_easy_setopt(easy, CURLOPT_WRITEDATA, this);
  curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &Receive);
  if (!mayUseProxy) curl_easy_setopt(easy, CURLOPT_PROXY, "");
  if (!extraHeader.empty()) AddHeader(extraHeader);
  if (request.body) {
    // Must come before the body is copied: the copy takes this many bytes, while without a size it
    // would end at the first zero byte.
    curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body->size()));
    // Copied, so the request may change or go away while the transfer runs.
    curl_easy_setopt(easy, CURLOPT_COPYPOSTFIELDS, request.body->data());
    AddHeader("Content-Type: " + request.contentType);
    AddHeader("Expect:");  // Or libcurl would ask leave before it sends a long body.
  }
  // Set after the last AddHeader, since the list is empty until the first line is added.
  curl_easy_setopt(easy, CURLOPT_HTTPHEADER, headers);
  curl_multi_add_handle(multi, easy);
}

// The header list goes last, because the handle refers to it until its cleanup.
HttpTransfer::~HttpTransfer() {
  curl_multi_remove_handle(multi, easy);
  curl_easy_cleanup(easy);
  curl_slist_free_all(headers);
}

void HttpTransfer::MoveAll(void* multi) {
  int count = 0;
  curl_multi_perform(multi, &count);
  while (const CURLMsg* message = curl_multi_info_read(multi, &count)) {
    if (message->msg != CURLMSG_DONE) continue;
    void* transfer = nullptr;
    curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
    // Only records the outcome. The transfer stays in the set until its owner destroys it, so
    // nothing disappears during this loop.
    static_cast<HttpTransfer*>(transfer)->End(message->data.result);
  }
}

std::string HttpTransfer::RedirectAddress() const {
  const char* address = nullptr;
  // The text belongs to the handle, so the caller gets a copy.
  curl_easy_getinfo(easy, CURLINFO_REDIRECT_URL, &address);
  return address ? address : "";
}

std::size_t HttpTransfer::Receive(char* bytes, std::size_t, std::size_t count, HttpTransfer* transfer) {
  // Taking fewer bytes than offered makes libcurl break the transfer off. With a status of 200,
  // End then reports a DataError.
  if (transfer->BytesReceived() + count > kLargestBody) return 0;
  transfer->response.body.append(bytes, count);
  return count;
}

void HttpTransfer::AddHeader(const std::string& line) {
  // A line break would begin a header of the caller's making.
  headers = curl_slist_append(headers, line.substr(0, line.find_first_of("\r\n")).c_str());
}

void HttpTransfer::End(int code) {
  long status = 0;
  curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
  response.status = static_cast<int>(status);
  const std::string reason = curl_easy_strerror(static_cast<CURLcode>(code));

  // The status comes before libcurl's code, so a 404 whose body broke off is still a StatusError.
  // A redirect's 302 counts as a success, which the client relies on to follow it.
  if (status >= 400) {
    response.result = HttpResult::StatusError;
    response.error = "HTTP status " + std::to_string(status);
  } else if (code == CURLE_OK) {
    response.result = HttpResult::Success;
  } else if (status == 0) {
    // No status means that no answer arrived at all.
    response.result = HttpResult::ConnectionError;
    response.error = reason;
  } else {
    response.result = HttpResult::DataError;
    response.error = reason + " (HTTP status " + std::to_string(status) + ")";
  }
}

}  // namespace engine

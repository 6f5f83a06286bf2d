/*
 * Takes web addresses apart and encodes or decodes their pieces with libcurl's functions. The
 * texts libcurl allocates go through Taken, which copies them into a string and frees them. Parse
 * returns nothing for a bad address, while a failed encoding or decoding throws.
 */
#include "engine/net/url.h"

#include <curl/curl.h>

#include <cctype>
#include <memory>

#include "engine/base/errors.h"

namespace engine {
namespace {

std::string Taken(char* text, std::optional<std::size_t> length = std::nullopt) {
  if (!text) throw Error("The text is too long for an address.");
  // Owned before the copy is made, so the text is freed even if the copy throws.
  const std::unique_ptr<char, decltype(&curl_free)> owned(text, curl_free);
  return length ? std::string(text, *length) : std::string(text);
}

std::string Piece(CURLU* url, CURLUPart which) {
  char* text = nullptr;
  // A part the address doesn't have, such as a query, comes out as an empty string.
  return curl_url_get(url, which, &text, 0) == CURLUE_OK ? Taken(text) : "";
}

}  // namespace

std::optional<Url> Url::Parse(const std::string& text) {
  const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parsed(curl_url(), curl_url_cleanup);
  if (curl_url_set(parsed.get(), CURLUPART_URL, text.c_str(), 0) != CURLUE_OK) return std::nullopt;
  const std::string scheme = Piece(parsed.get(), CURLUPART_SCHEME);
  if (scheme != "http" && scheme != "https") return std::nullopt;

  Url url{Piece(parsed.get(), CURLUPART_HOST), Piece(parsed.get(), CURLUPART_PATH),
          Piece(parsed.get(), CURLUPART_QUERY)};
  // Hosts are compared as plain text for routes and loopback names, so case must not matter. The
  // inner cast is needed because tolower is undefined for negative values.
  for (char& c : url.host) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
  return url;
}

// An empty text must not get there: a length of 0 tells the library to look for the text's end itself.
std::string PercentEncode(std::string_view text) {
  if (text.empty()) return "";
  return Taken(curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size())));
}

std::string PercentDecode(std::string_view text) {
  if (text.empty()) return "";
  int length = 0;
  char* decoded = curl_easy_unescape(nullptr, text.data(), static_cast<int>(text.size()), &length);
  // The length is passed on because decoded text may hold zero bytes: "a%00b" gives 3 bytes, not
  // 1.
  return Taken(decoded, length);
}

}  // namespace engine

/*
 * Turns the description of a GET or a POST into an engine request. The factory methods only store
 * their arguments as one alternative of a variant, and the encoding waits until MakeRequest is
 * called. The empty alternative, which Get uses, leaves the request without body and content type.
 */
#include "game/framework/web/requests/web_request_info.h"

#include "engine/net/url.h"
#include "engine/storage/guid.h"
#include "game/framework/web/addresses/url_helper.h"

namespace Zorv::Web {
namespace {

// Nothing in a header's value may end its quotes or its line.
std::string HeaderSafe(std::string_view text) {
  std::string safe;
  // Only these three characters are encoded: a quote becomes %22, while a percent sign passes
  // unchanged.
  for (const char c : text)
    safe += c == '"' || c == '\r' || c == '\n' ? engine::PercentEncode({&c, 1}) : std::string{c};
  return safe;
}

std::string MultipartBody(const WebRequestInfo::Sections& sections, const std::string& boundary) {
  std::string body;
  for (const MultipartFormSection& section : sections) {
    body += "--" + boundary + "\r\nContent-Disposition: form-data; name=\"" + HeaderSafe(section.name) + "\"";
    if (!section.fileName.empty()) body += "; filename=\"" + HeaderSafe(section.fileName) + "\"";
    if (!section.contentType.empty()) body += "\r\nContent-Type: " + HeaderSafe(section.contentType);
    // The empty line ends the section's headers, and the last line break belongs to the boundary
    // that follows. The data goes in as it is, so a boundary chosen by the caller must not occur
    // in it.
    body += "\r\n\r\n" + section.data + "\r\n";
  }
  // Two more dashes after the boundary close the body; without sections this is all of it.
  return body + "--" + boundary + "--\r\n";
}

}  // namespace

WebRequestInfo WebRequestInfo::Get(std::string url) { return {std::move(url), {}}; }

WebRequestInfo WebRequestInfo::Post(std::string url, std::string postData, std::string contentType) {
  return {std::move(url), Raw{std::move(postData), std::move(contentType)}};
}

WebRequestInfo WebRequestInfo::Post(std::string url, FormFields formFields) {
  return {std::move(url), std::move(formFields)};
}

WebRequestInfo WebRequestInfo::Post(std::string url, Sections sections, std::string boundary) {
  return {std::move(url), Multipart{std::move(sections), std::move(boundary)}};
}

engine::HttpRequest WebRequestInfo::MakeRequest() const {
  engine::HttpRequest request{url};
  if (const auto* raw = std::get_if<Raw>(&content)) {
    request.body = raw->postData;
    request.contentType = raw->contentType;
  } else if (const auto* form = std::get_if<FormFields>(&content)) {
    request.body = UrlHelper::BuildQueryString(*form);
    request.contentType = "application/x-www-form-urlencoded";
  } else if (const auto* multipart = std::get_if<Multipart>(&content)) {
    // Held in a variable because the body and the content type must name the same boundary.
    const std::string boundary = multipart->boundary.empty() ? engine::Guid::New().ToString() : multipart->boundary;
    request.body = MultipartBody(multipart->sections, boundary);
    request.contentType = "multipart/form-data; boundary=" + boundary;
  }
  return request;
}

}  // namespace Zorv::Web

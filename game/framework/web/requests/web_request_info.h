// A description of a GET or a POST, from which the engine's request is built.
#pragma once

#include <string>
#include <variant>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/net/http_message.h"

namespace Zorv::Web {

struct MultipartFormSection {
  std::string name;
  std::string data;
  // Both may be empty.
  std::string fileName;
  std::string contentType;
};

class WebRequestInfo {
 public:
  using FormFields = engine::OrderedMap<std::string, std::string>;
  using Sections = std::vector<MultipartFormSection>;

  static WebRequestInfo Get(std::string url);
  static WebRequestInfo Post(std::string url, std::string postData, std::string contentType);
  static WebRequestInfo Post(std::string url, FormFields formFields);
  // Without a boundary each request gets a random one.
  static WebRequestInfo Post(std::string url, Sections sections, std::string boundary = "");

  std::string_view Method() const { return std::holds_alternative<std::monostate>(content) ? "GET" : "POST"; }
  engine::HttpRequest MakeRequest() const;

 private:
  struct Raw {
    std::string postData;
    std::string contentType;
  };
  struct Multipart {
    Sections sections;
    std::string boundary;
  };
  using Content = std::variant<std::monostate, Raw, FormFields, Multipart>;

  WebRequestInfo(std::string url, Content content) : url(std::move(url)), content(std::move(content)) {}

  std::string url;
  Content content;
};

}  // namespace Zorv::Web

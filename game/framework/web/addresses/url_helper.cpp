#include "game/framework/web/addresses/url_helper.h"

#include "engine/net/url.h"
#include "engine/text/strings.h"

namespace Zorv::Web {

std::string UrlHelper::BuildUrl(const std::string& baseUrl, const QueryParameters& parameters) {
  return parameters.empty() ? baseUrl : baseUrl + "?" + BuildQueryString(parameters);
}

std::string UrlHelper::BuildQueryString(const QueryParameters& parameters) {
  std::vector<std::string> items;
  for (const auto& [key, value] : parameters) {
    if (!key.empty()) items.push_back(engine::PercentEncode(key) + "=" + engine::PercentEncode(value));
  }
  return engine::Join(items, "&");
}

QueryParameters UrlHelper::ParseParameters(std::string_view urlWithParams) {
  QueryParameters parameters;
  const std::size_t mark = urlWithParams.find('?');
  if (mark == std::string_view::npos) return parameters;

  for (const std::string& item : engine::Split(urlWithParams.substr(mark + 1), '&')) {
    const std::vector<std::string> sides = engine::Split(item, '=');
    if (sides.size() == 2) parameters.try_emplace(engine::PercentDecode(sides[0]), engine::PercentDecode(sides[1]));
  }
  return parameters;
}

std::string UrlHelper::GetBaseUrl(std::string_view urlWithParams) {
  const std::size_t mark = urlWithParams.find('?');
  return std::string(mark == 0 ? urlWithParams : urlWithParams.substr(0, mark));
}

}  // namespace Zorv::Web

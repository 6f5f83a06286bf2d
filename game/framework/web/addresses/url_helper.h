// Builds and takes apart the queries of web addresses.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/ordered_map.h"

namespace Zorv::Web {

using QueryParameters = engine::OrderedMap<std::string, std::string>;

namespace UrlHelper {

// The base is taken exactly as given.
std::string BuildUrl(const std::string& baseUrl, const QueryParameters& parameters);
// Without the "?". A pair with an empty key is left out.
std::string BuildQueryString(const QueryParameters& parameters);

// Only items with exactly one "=" count, and of a repeated key the first.
QueryParameters ParseParameters(std::string_view urlWithParams);
std::string GetBaseUrl(std::string_view urlWithParams);

}  // namespace UrlHelper
}  // namespace Zorv::Web

// Where VUZ and our middleware in front of it are found.
#pragma once

#include <string>

#include "engine/types/type_of.h"
#include "game/framework/web/addresses/url_container.h"

namespace VUZZorv {

struct DataVuzConnection {
  Zorv::Web::UrlContainer middlewareApiBaseUrl;
  Zorv::Web::UrlContainer vuzApiBaseUrl;

  static void Describe(engine::TypeOf<DataVuzConnection>& type);
};

class ConnectionManager {
 public:
  // The row as it was at the first use in this run.
  static const DataVuzConnection& ConnectionData();

  // Both end in "/".
  static std::string MiddlewareApiBaseUrl() { return ConnectionData().middlewareApiBaseUrl.Url(); }
  static std::string VuzApiBaseUrl() { return ConnectionData().vuzApiBaseUrl.Url(); }

  // Seconds for an answer. A cash-out gives up after ten, and a request that still hangs would take the next try along.
  static constexpr double kPatience = 9;
};

}  // namespace VUZZorv

// The link to the VUZ app, which tells VUZ who sent the player.
#pragma once

#include <memory>
#include <string>

namespace Zorv::Web {
class UrlWithParams;
}

namespace VUZZorv {

class VUZImpressionUrlGenerator {
 public:
  // Remote configuration may replace it.
  static std::shared_ptr<Zorv::Web::UrlWithParams> ImpressionUrlWithParams();
  static std::string GetImpressionUrl();
};

}  // namespace VUZZorv

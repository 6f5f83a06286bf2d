#include "game/sats/vuz/vuz_impression_url_generator.h"

#include "game/framework/logging/debug_logger.h"
#include "game/sats/log_categories.h"
#include "game/sats/vuz/vuz_auth_settings.h"

namespace VUZZorv {

using Zorv::Debugging::DebugLogger;
using Zorv::Debugging::VUZZorvLogs;

class ParameterVuzLoginImpressionCompanyName : public Zorv::General::Parameters::ReadyParameter<std::string> {
  std::string GetKey() const override { return "company_name"; }
  std::string Value() override { return " (" + VUZAuthSettings::Instance().CompanyName() + ")"; }
};
static const engine::Registered<ParameterVuzLoginImpressionCompanyName> registered;

std::shared_ptr<Zorv::Web::UrlWithParams> VUZImpressionUrlGenerator::ImpressionUrlWithParams() {
  return VUZAuthSettings::Instance().VuzImpressionUrlWithParams().Value();
}

std::string VUZImpressionUrlGenerator::GetImpressionUrl() {
  std::string link = ImpressionUrlWithParams()->GetFormattedUrl();
  DebugLogger::Log<VUZZorvLogs>("VUZ Impression Link: " + link, typeid(VUZImpressionUrlGenerator));
  return link;
}

}  // namespace VUZZorv

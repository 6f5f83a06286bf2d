/*
 * Builds the link to the VUZ app from the settings asset and supplies the company name as a
 * parameter for links.
 */
#include "game/sats/vuz/vuz_impression_url_generator.h"

#include "game/framework/logging/category_log.h"
#include "game/sats/log_categories.h"
#include "game/sats/vuz/vuz_auth_settings.h"

namespace VUZZorv {

using Zorv::Debugging::VUZZorvLogs;

constexpr Zorv::Debugging::CategoryLog<VUZZorvLogs> kLog(typeid(VUZImpressionUrlGenerator));

class ParameterVuzLoginImpressionCompanyName : public Zorv::General::Parameters::ReadyParameter<std::string> {
  std::string GetKey() const override { return "company_name"; }
  // The space and the brackets are part of the value: a company name of "Acme" gives " (Acme)".
  std::string Value() override { return " (" + VUZAuthSettings::Instance().CompanyName() + ")"; }
};
static const engine::Registered<ParameterVuzLoginImpressionCompanyName> registered;

std::shared_ptr<Zorv::Web::UrlWithParams> VUZImpressionUrlGenerator::ImpressionUrlWithParams() {
  return VUZAuthSettings::Instance().VuzImpressionUrlWithParams().Value();
}

std::string VUZImpressionUrlGenerator::GetImpressionUrl() {
  // Formatted anew at each call, so a changed configuration or parameter shows in the next link.
  std::string link = ImpressionUrlWithParams()->GetFormattedUrl();
  kLog.Info("VUZ Impression Link: " + link);
  return link;
}

}  // namespace VUZZorv

/*
 * Downloads the device's address from the echo URL that the web service settings hold for the
 * wanted family. The body is returned trimmed, since an answer may end in a line break.
 */
#include "game/framework/web/own_address/public_ip_address_provider_ipify.h"

#include "engine/base/errors.h"
#include "engine/net/http.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/framework/web/web_service_settings.h"

namespace Zorv::General {
namespace {

std::string DownloadAddress(const std::string& echoUrl) {
  try {
    const engine::HttpResponse response = engine::Http::GetBlocking(echoUrl);
    // Turns a failed response into an exception, so that it is wrapped below just like an error
    // thrown by the download itself.
    if (!response.Succeeded()) throw engine::Error(response.error);
    return engine::Trim(response.body);
  } catch (const engine::Error&) {
    std::throw_with_nested(engine::Error("Could not retrieve public IP address."));
  }
}

}  // namespace

std::string PublicIpAddressProviderIpify::GetUserIp(IpAddressFamily addressFamily) {
  switch (addressFamily) {
    case IpAddressFamily::IPv4:
      return DownloadAddress(Web::WebServiceSettings::Get().ipv4EchoUrl);
    case IpAddressFamily::IPv6:
      return DownloadAddress(Web::WebServiceSettings::Get().ipv6EchoUrl);
  }
  // Reached only by a value that is neither enumerator, and without a request.
  return "";
}

void PublicIpAddressProviderIpify::Describe(engine::TypeOf<PublicIpAddressProviderIpify>& type) {
  type.Implements<IPublicIpAddressProvider>();
}
static const engine::Registered<PublicIpAddressProviderIpify> registered;

}  // namespace Zorv::General

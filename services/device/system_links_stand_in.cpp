#include "services/device/system_links_stand_in.h"

#include <algorithm>
#include <array>
#include <cctype>

#include "services/stand_ins.h"

namespace services {

namespace {

struct Scheme {
  std::string_view prefix;
  engine::OverlayKind kind;
  std::string_view app;
};

constexpr std::array<Scheme, 4> kSchemes{{
    {"http:", engine::OverlayKind::WebPage, "Browser"},
    {"https:", engine::OverlayKind::WebPage, "Browser"},
    {"market:", engine::OverlayKind::OtherApp, "Store"},
    {"mailto:", engine::OverlayKind::OtherApp, "Mail"},
}};

const Scheme& SchemeOf(std::string_view address) {
  const auto lower = [](unsigned char letter) { return std::tolower(letter); };
  for (const Scheme& scheme : kSchemes) {
    if (std::ranges::equal(address.substr(0, scheme.prefix.size()), scheme.prefix, {}, lower)) return scheme;
  }
  throw engine::Error("No app opens the address \"" + std::string(address) + "\".");
}

}  // namespace

void SystemLinksStandIn::OpenAddress(std::string_view address) {
  Note("OpenAddress " + std::string(address));
  const Scheme& scheme = SchemeOf(address);
  ThrowIfFailing("Opening an address");
  const std::size_t mark = address.find('?');
  const auto page = pages.find(address.substr(0, mark));
  if (page == pages.end()) return Visit(scheme.kind, scheme.app, address);

  const std::string query(mark == std::string_view::npos ? "" : address.substr(mark + 1));
  Answer([shown = page->second(query)] { engine::SystemOverlay::Show(shown); });
}

bool SystemLinksStandIn::StartApp(std::string_view package) {
  Note("StartApp " + std::string(package));
  if (Failure() || !IsInstalled(package)) return false;
  Visit(engine::OverlayKind::OtherApp, "Another app", package);
  return true;
}

void SystemLinksStandIn::OpenAppSettings() {
  Note("OpenAppSettings");
  ThrowIfFailing("Opening the app's settings");
  Answer([this] { engine::SystemOverlay::Show(appSettingsPage()); });
}

void SystemLinksStandIn::SendLink(const std::string& link) {
  Answer([this, link] { linkReceived.Raise(link); });
}

void SystemLinksStandIn::Visit(engine::OverlayKind kind, std::string_view title, std::string_view message) {
  const engine::Overlay page{.kind = kind,
                             .title = std::string(title),
                             .message = std::string(message),
                             .buttons = {{"Back"}},
                             .secondsLeft = secondsAway};
  Answer([page] { engine::SystemOverlay::Show(page); });
}

static const Installed<SystemLinksStandIn> installed(InstallRank::First);

}  // namespace services

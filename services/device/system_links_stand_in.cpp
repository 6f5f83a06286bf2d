#include "services/device/system_links_stand_in.h"

#include <algorithm>
#include <array>
#include <cctype>

#include "services/stand_ins.h"
#include "services/web/local_server.h"
#include "services/web/simple_page.h"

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
    // Only the address is lowered, as the prefixes already are, so "HTTPS:" matches. substr stops
    // at the end of a short address, so "http" without its colon is merely unequal.
    if (std::ranges::equal(address.substr(0, scheme.prefix.size()), scheme.prefix, {}, lower)) return scheme;
  }
  throw engine::Error("No app opens the address \"" + std::string(address) + "\".");
}

// A page of the local server, open until the player has read it.
engine::Overlay Browser(const ServerReply& reply) {
  engine::Overlay page{.kind = engine::OverlayKind::WebPage, .title = "Browser", .buttons = {{"Back"}}};
  if (reply.status != 200) page.message = "This page can't be reached.";
  // Any status but 200 parses an empty text, which leaves the message set above.
  for (const SimplePage::Block& block : SimplePage::Parse(reply.status == 200 ? reply.body : "").blocks) {
    // A heading is the title only while no text has come. Heading A, text B, heading C give the
    // title A and a message of B and C with an empty line between.
    if (block.kind == SimplePage::Kind::Heading && page.message.empty()) {
      page.title = block.text;
    } else {
      page.message += (page.message.empty() ? "" : "\n\n") + block.text;
    }
  }
  return page;
}

}  // namespace

void SystemLinksStandIn::OpenAddress(std::string_view address) {
  Note("OpenAddress " + std::string(address));
  // Comes before the check for failure, so an unknown scheme throws in either case.
  const Scheme& scheme = SchemeOf(address);
  ThrowIfFailing("Opening an address");
  const std::size_t mark = address.find('?');
  // Pages are found without the query: "x?lang=de" looks up "x" and hands "lang=de" to its
  // function. Without a mark, substr takes the whole address.
  const auto page = pages.find(address.substr(0, mark));
  if (page == pages.end()) {
    const std::optional<ServerReply> reply = Get<LocalServer>().Browse(std::string(address));
    if (!reply) return Visit(scheme.kind, scheme.app, address);
    return Answer([shown = Browser(*reply)] { engine::SystemOverlay::Show(shown); });
  }
  const std::string query(mark == std::string_view::npos ? "" : address.substr(mark + 1));
  Answer([shown = page->second(query)] { engine::SystemOverlay::Show(shown); });
}

bool SystemLinksStandIn::StartApp(std::string_view package) {
  Note("StartApp " + std::string(package));
  // A failure looks like an app that isn't installed; it doesn't throw as OpenAddress does.
  if (Failure() || !IsInstalled(package)) return false;
  Visit(engine::OverlayKind::OtherApp, "Another app", package);
  return true;
}

void SystemLinksStandIn::OpenAppSettings() {
  Note("OpenAppSettings");
  ThrowIfFailing("Opening the app's settings");
  // appSettingsPage has to be set by then, as calling an empty std::function throws.
  // PermissionsStandIn sets it in its constructor.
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

// PermissionsStandIn gets this one in its constructor, so it is installed first.
static const Installed<SystemLinksStandIn> installed(InstallRank::First);

}  // namespace services

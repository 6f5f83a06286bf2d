// Other apps, as pages that cover the game for a while. Nothing outside the game is ever opened.
#pragma once

#include <functional>
#include <map>
#include <set>

#include "engine/platform/system_links.h"
#include "engine/platform/system_overlay.h"
#include "services/stand_in.h"

namespace services {

// Late, a page opens late; silent, it never does.
class SystemLinksStandIn : public engine::SystemLinks, public StandIn {
 public:
  using Interface = engine::SystemLinks;

  void OpenAddress(std::string_view address) override;
  bool IsInstalled(std::string_view package) const override { return installedApps.contains(package); }
  bool StartApp(std::string_view package) override;
  void OpenAppSettings() override;
  std::string StartLink() const override { return startLink; }

  // The browser shows that page, until the player leaves it, for this address with any query.
  using Page = std::function<engine::Overlay(const std::string& query)>;
  void AddPage(std::string address, Page page) { pages[std::move(address)] = std::move(page); }

  // As if the player followed a link to the game.
  void SendLink(const std::string& link);

  double secondsAway = 3;
  std::set<std::string, std::less<>> installedApps;
  std::string startLink;
  // Made by whoever keeps the switches that it shows.
  std::function<engine::Overlay()> appSettingsPage;

 private:
  void Visit(engine::OverlayKind kind, std::string_view title, std::string_view message);

  std::map<std::string, Page, std::less<>> pages;
};

}  // namespace services

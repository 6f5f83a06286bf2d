// What fills the sections of the platforms screen.
#include <algorithm>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/earnhub/display/earning_hub_section.h"
#include "game/earnhub/display/hub_tile.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/platforms/earning_hub_platform_manager.h"
#include "game/earnhub/remote/remote_earnings_hub.h"

namespace Zorv::EarningHub::UI {

using Games::EarningHubGamesManager;
using Remote::RemoteEarningsHub;

// Offerwalls or gift cards: a tile for each that has something to offer now.
class EarnHubPlatformsSectionDisplay : public EarningHubSection {
 public:
  // Needs both an available platform of the category and the section's remote switch. Each
  // category but GiftCard, Unassigned included, is looked up as the Offerwall section.
  bool CanShowSection() const override {
    const auto section = platformCategory == EarningHubPlatformCategory::GiftCard ? EarningHubSectionType::Giftcard
                                                                                  : EarningHubSectionType::Offerwall;
    return EarningHubManager::HasAvailablePlatforms(platformCategory) && RemoteEarningsHub::IsSectionEnabled(section);
  }

  static void Describe(engine::TypeOf<EarnHubPlatformsSectionDisplay>& type) {
    type.Base<EarningHubSection>()
        .Field("platformCategory", &EarnHubPlatformsSectionDisplay::platformCategory)
        .Field("platformDisplays", &EarnHubPlatformsSectionDisplay::platformDisplays);
  }

 private:
  void OnSetup() override {
    // The base class calls the hook for the platforms' start. This brings later changes of state
    // to the same method, so the tiles needn't wait for the next opening.
    EarningHubPlatformManager::PlatformStateChanged().Resubscribe(
        {this, &EarnHubPlatformsSectionDisplay::OnEarnPlatformsInitialized});
  }

  // Tile i belongs to platform i of the active list, and a platform that isn't available is passed
  // over without closing the gap: if the first and third of three are available, tiles 0 and 2 are
  // set up.
  void OnEarnPlatformsInitialized() override {
    const auto& platforms = EarningHubPlatformManager::GetActivePlatformsOfType(platformCategory);
    if (platforms.empty()) {
      for (const auto& tile : platformDisplays) tile->Owner().SetActive(false);
      return;
    }
    for (std::size_t i = 0; i < platforms.size(); ++i) {
      if (EarningHubPlatformManager::GetPlatformState(*platforms[i]) != EarningHubPlatformState::Available) continue;
      // Throws if there is no tile at this index, so the scene must hold enough tiles for the
      // category. The unchecked access on the next line relies on this one.
      platformDisplays.at(i)->Owner().SetActive(true);
      platformDisplays[i]->SetupForPlatform(platforms[i]);
    }
    OrderTiles();
  }

  void OnHubDisplayOpenStarted() override {
    for (const auto& tile : platformDisplays) {
      // RefreshDisplay dereferences the platform, so a tile that was never given one must be
      // skipped. The others pick up here what has changed since they were set up.
      if (tile->Platform()) tile->RefreshDisplay();
    }
    OrderTiles();
  }

  // Tiles that are off take no part and aren't moved. The remote ID is what a remote order is
  // matched against; the analytics name counts only when there is no such order.
  void OrderTiles() const {
    std::vector<Option> options;
    for (const auto& tile : platformDisplays) {
      if (!tile->IsActive()) continue;
      options.push_back({&tile->Owner(), tile->Platform()->RemotePlatformID(), tile->Platform()->AnalyticsName()});
    }
    OrderOptions(std::move(options));
  }

  EarningHubPlatformCategory platformCategory = EarningHubPlatformCategory::Unassigned;
  std::vector<engine::Ref<EarningPartnerDisplay>> platformDisplays;
};
static const engine::Registered<EarnHubPlatformsSectionDisplay> platformsSection;

// The maker's other games.
class EarnHubGamesSectionDisplay : public EarningHubSection {
 public:
  bool CanShowSection() const override {
    // One game that is on is enough, and an empty list gives false. GamesDefined fills the list if
    // need be, so this can be asked before the games are initialized.
    return std::ranges::any_of(EarningHubGamesManager::GamesDefined(), &Games::EarningHubGame::IsRemoteEnabled);
  }

  static void Describe(engine::TypeOf<EarnHubGamesSectionDisplay>& type) {
    type.Base<EarningHubSection>().Field("gameDisplays", &EarnHubGamesSectionDisplay::gameDisplays);
  }

 private:
  // Runs SetupGames at once if the games are ready, and otherwise when they are. Until then the
  // tiles have no game, and an opening screen passes them over.
  void OnSetup() override { EarningHubGamesManager::WhenReady({this, &EarnHubGamesSectionDisplay::SetupGames}); }

  void SetupGames() {
    if (EarningHubManager::Settings().V3Settings()->enabled) return;
    // Tile i takes game i whether or not it is switched on, so there must be at least as many
    // tiles as valid games; at(i) throws otherwise.
    const auto& games = EarningHubGamesManager::GamesDefined();
    // A tile is on while its game is, which may be switched on later.
    for (std::size_t i = 0; i < games.size(); ++i) gameDisplays.at(i)->SetupForGame(games[i]);
  }

  void OnHubDisplayOpenStarted() override {
    std::vector<Option> options;
    for (const auto& tile : gameDisplays) {
      if (!tile->Game()) continue;
      // Must come before the test of IsActive, because the refresh is what switches the tile. A
      // game switched off since the last opening drops out of the order here, and one switched on
      // joins it.
      tile->RefreshDisplay();
      if (tile->IsActive()) options.push_back({&tile->Owner(), tile->Game()->RemoteId(), tile->Game()->DisplayName()});
    }
    OrderOptions(std::move(options));
  }

  std::vector<engine::Ref<EarningHubGameDisplay>> gameDisplays;
};
static const engine::Registered<EarnHubGamesSectionDisplay> gamesSection;

}  // namespace Zorv::EarningHub::UI
